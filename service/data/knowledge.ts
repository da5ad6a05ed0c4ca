/** Knowledge points: title, formula and what to remember of it. */
export const knowledge: [title: string, formula: string, text: string][] = [
  [
    '静脉输液滴速的计算',
    String.raw`\text{每分钟滴数}=\dfrac{\text{液体总量(ml)}\times\text{点滴系数}}{\text{输液时间(min)}}`,
    '先把小时换算成分钟。成人一般40~60滴/分，儿童20~40滴/分；年老体弱和心肺疾病病人应减慢。',
  ],
  [
    '静脉输液时间的计算',
    String.raw`\text{输液时间(h)}=\dfrac{\text{液体总量(ml)}\times\text{点滴系数}}{\text{每分钟滴数}\times 60}`,
    '点滴系数是每毫升溶液的滴数，写在输液器的包装上，常用15或20。',
  ],
  [
    '体质指数（BMI）',
    String.raw`BMI=\dfrac{\text{体重(kg)}}{\text{身高}^2(\text{m}^2)}`,
    '我国成人正常值为18.5~23.9，24~27.9为超重，28及以上为肥胖。',
  ],
  [
    '脉压',
    String.raw`\text{脉压}=\text{收缩压}-\text{舒张压}`,
    '正常为30~40mmHg。增大见于主动脉瓣关闭不全、甲状腺功能亢进；减小见于心包积液、心力衰竭。',
  ],
  [
    '平均动脉压',
    String.raw`\text{平均动脉压}=\text{舒张压}+\dfrac{1}{3}\times\text{脉压}`,
    '反映器官的灌注。感染性休克复苏时，一般维持在65mmHg以上。',
  ],
  [
    '预产期的推算',
    String.raw`\text{月份}-3\ (\text{或}+9)\text{，日数}+7`,
    '从末次月经第1天算起，按公历计算。',
  ],
  [
    '小儿体重的估算',
    String.raw`\text{2～12岁体重(kg)}=\text{年龄}\times 2+8`,
    '体重是反映儿童营养状况和计算药量的重要指标。',
  ],
  [
    '小儿血压的估算',
    String.raw`\text{收缩压(mmHg)}=80+\text{年龄}\times 2`,
    '舒张压约为收缩压的三分之二。袖带宽度为上臂长度的二分之一至三分之二。',
  ],
  [
    '烧伤后第一个24小时的补液量',
    String.raw`\text{补液量(ml)}=\text{体重(kg)}\times\text{面积}\times 1.5+2000`,
    '面积是Ⅱ、Ⅲ度烧伤面积的百分数，不带百分号。前8小时输入计算量的一半。',
  ],
  [
    '儿童烧伤面积的估算',
    String.raw`\text{头颈部}=9+(12-\text{年龄})`,
    '单位是百分之一体表面积。儿童头大下肢短，双下肢相应为46-(12-年龄)。',
  ],
  [
    '由心电图计算心率',
    String.raw`\text{心率(次/分)}=\dfrac{60}{\text{R-R间期(s)}}`,
    '心律不齐时，取多个R-R间期的平均值。',
  ],
  [
    '鼻导管吸氧的氧浓度',
    String.raw`\text{吸氧浓度(\%)}=21+4\times\text{氧流量(L/min)}`,
    '慢性阻塞性肺疾病病人应低流量（1~2L/min）持续吸氧。',
  ],
  [
    '氧气筒可供应的时间',
    String.raw`\text{时间(h)}=\dfrac{(\text{压力表压力}-5)\times\text{容积(L)}}{\text{流量(L/min)}\times 60}`,
    '压力单位为kg/cm²。筒内氧气不可用尽，压力降至5kg/cm²时即不可再用，以防灰尘进入引起爆炸。',
  ],
  [
    '静脉补钾的浓度',
    String.raw`\text{浓度}=\dfrac{\text{氯化钾(g)}}{\text{溶液(ml)}}\times 100\%\le 0.3\%`,
    '见尿补钾，尿量超过40ml/h方可补；速度不宜快，严禁静脉推注。',
  ],
  [
    '药液抽取量的计算',
    String.raw`\text{抽取量(ml)}=\dfrac{\text{医嘱剂量}}{\text{药物总量}}\times\text{溶液总量(ml)}`,
    '剂量单位先换算一致，再代入公式，并由两人核对。',
  ],
  [
    '肌酐清除率',
    String.raw`Ccr=\dfrac{(140-\text{年龄})\times\text{体重(kg)}}{72\times Scr(\text{mg/dl})}`,
    '女性的结果再乘0.85。肾功能减退时，许多药物需要按它调整剂量。',
  ],
  ['标准体重', String.raw`\text{标准体重(kg)}=\text{身高(cm)}-105`, '用于计算糖尿病病人的每日总热量。'],
  [
    '血浆渗透压',
    String.raw`2\times(Na^{+}+K^{+})+\text{葡萄糖}+\text{尿素氮}`,
    '单位均为mmol/L，正常值为280~310mOsm/L。',
  ],
  ['呼吸与脉搏的比', String.raw`\text{呼吸}:\text{脉搏}=1:4`, '成人安静时呼吸16~20次/分，脉搏60~100次/分。'],
  [
    '脉搏短绌',
    String.raw`\text{脉率}<\text{心率}`,
    '见于心房颤动。由两名护士同时测量1分钟，记录为心率/脉率。',
  ],
  [
    '体温的换算',
    String.raw`^{\circ}C=\dfrac{5}{9}\times(^{\circ}F-32)`,
    '口温正常为36.3~37.2℃，腋温为36.0~37.0℃，肛温为36.5~37.7℃。',
  ],
]
