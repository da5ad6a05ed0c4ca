import { computed, reactive, ref, shallowRef } from 'vue'
import { useLoaded } from '@/ui/useLoaded'
import { freeAsBought, isVideoCourse } from '../course'
import * as requests from './requests'
import { totalsOf } from './totals'
import type { CourseDetails, CourseForm, Curriculum, ServiceLinks } from './types'

/**
 * A course with what is in it and what can be ordered along. Where it is sold in several forms, one of them is chosen,
 * and price, content and add-ons are those of this form. `arrived` is told whenever the course has come.
 */
export function useCourse(id: string | undefined, arrived: () => void) {
  const details = useLoaded(() => requests.courseDetails(id), { show: showDetails })
  const info = computed(() => details.data.value && freeAsBought(details.data.value.info))
  const forms = computed(() => details.data.value?.composes ?? [])
  const chosen = ref(0)
  const offer = computed<CourseForm | undefined>(() => forms.value[chosen.value] ?? info.value)

  const curriculum = useLoaded(() => requests.curriculum(offer.value!.id), { show: showCurriculum })
  /** While another form's add-ons are on their way, the last ones keep their place, but can't be ordered. */
  const bundledId = ref<number>()
  const isBundleComing = computed(() => bundledId.value !== offer.value?.id)
  const bundle = useLoaded(() => requests.bundle(offer.value!.id), {
    show: () => (bundledId.value = offer.value!.id),
  })
  const shownBundle = computed(() =>
    isBundleComing.value && !bundle.isLoading.value ? undefined : bundle.data.value,
  )
  /** Both replies tell these; the later one counts. */
  const links = shallowRef<ServiceLinks>()
  const content = ref<string>()

  /** The lessons of a course that is sold in one form only are loaded once, and anew when some were unlocked. */
  let isBehind = false
  const isKept = () =>
    !isBehind &&
    !forms.value.length &&
    Boolean(info.value && isVideoCourse(info.value) && curriculum.data.value?.lists.length)

  let shownId: number | undefined
  function loadParts(): void {
    isBehind = false
    const isSame = shownId === offer.value!.id
    shownId = offer.value!.id
    if (!isSame) forgetTicks()
    // Whatever is still on its way for another form counts for nothing.
    void (isSame ? curriculum.load() : curriculum.restart())
    void bundle.load()
  }

  function showDetails({ info: course, service_info }: CourseDetails): void {
    arrived()
    links.value = service_info
    content.value ??= course.content
    const first = course.compose_index ?? 0
    if (chosen.value === 0 && forms.value[first]) chosen.value = first
    if (!isKept()) loadParts()
  }

  function showCurriculum({ info: course, service_info }: Curriculum): void {
    if (service_info) links.value = service_info
    if (course) content.value = course.content
  }

  const ticked = reactive(new Set<number>())
  const wasTicked = ref(false)
  function forgetTicks(): void {
    ticked.clear()
    wasTicked.value = false
  }
  const addOns = computed(() => shownBundle.value?.lists ?? [])
  const ordered = computed(() => addOns.value.filter(({ id: addOn }) => ticked.has(addOn)))

  /** Each look at the course begins without add-ons; what is ticked while it loads stays ticked. */
  function reload(): void {
    if (!isKept()) forgetTicks()
    void details.load()
  }

  return {
    details,
    info,
    forms,
    chosen,
    offer,
    curriculum,
    links,
    content,
    addOns,
    companions: computed(() => shownBundle.value?.frees ?? []),
    isBundleComing,
    ticked,
    ordered,
    totals: computed(
      () => offer.value && totalsOf([offer.value, ...ordered.value], wasTicked.value ? 'exact' : 'short'),
    ),

    reload,
    /** Something was bought or unlocked: whoever has the course now is not asked to pay for it. */
    renew(): void {
      isBehind = true
      reload()
    },

    choose(index: number): void {
      chosen.value = index
      loadParts()
    },

    tick(addOn: number): void {
      wasTicked.value = true
      if (!ticked.delete(addOn)) ticked.add(addOn)
    },
  }
}
