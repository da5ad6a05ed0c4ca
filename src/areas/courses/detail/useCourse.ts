import { computed, ref, shallowRef } from 'vue'
import { basket, courseBundle } from '@/areas/shop'
import { freeAsBought, isVideoCourse } from '@/ui/courses/course'
import { useLoaded } from '@/ui/useLoaded'
import * as requests from './requests'
import type { CourseDetails, CourseVariant, Curriculum, ServiceLinks } from './types'

/**
 * A course with what is in it and what can be ordered along. Where it is sold in several variants, one of them is
 * chosen, and price, content and add-ons are those of this one. `arrived` is told whenever the course has come.
 */
export function useCourse(id: number, arrived: () => void) {
  const details = useLoaded(() => requests.courseDetails(id), { show: showDetails })
  const info = computed(() => details.data.value && freeAsBought(details.data.value.info))
  const variants = computed(() => details.data.value?.composes ?? [])
  /** By its id. The service says which one comes first; from then on only the person chooses. */
  const chosen = ref<number>()
  const place = computed(() =>
    Math.max(
      0,
      variants.value.findIndex(({ id }) => id === chosen.value),
    ),
  )
  const offer = computed<CourseVariant | undefined>(() => variants.value[place.value] ?? info.value)

  const curriculum = useLoaded(() => requests.curriculum(offer.value!.id), { show: showCurriculum })
  /** While another variant's add-ons are on their way, the last ones keep their place, but can't be ordered. */
  const bundledId = ref<number>()
  const isBundleComing = computed(() => bundledId.value !== offer.value?.id)
  const bundle = useLoaded(() => courseBundle(offer.value!.id), {
    show: () => (bundledId.value = offer.value!.id),
  })
  const isBundleLost = computed(() => isBundleComing.value && !bundle.isLoading.value)
  const shownBundle = computed(() => (isBundleLost.value ? undefined : bundle.data.value))
  const addOns = computed(() => shownBundle.value?.lists ?? [])
  const order = basket({ goods: () => offer.value, offered: () => addOns.value })

  /** Two replies bring these. The later one counts. */
  const links = shallowRef<ServiceLinks>()
  const content = ref<string>()

  /** The lessons of a course without variants are loaded once, and anew when some were unlocked. */
  let isBehind = false
  const isKept = () =>
    !isBehind &&
    !variants.value.length &&
    Boolean(info.value && isVideoCourse(info.value) && curriculum.data.value?.lists.length)

  let shownId: number | undefined
  function loadParts(): void {
    isBehind = false
    const isSame = shownId === offer.value!.id
    shownId = offer.value!.id
    if (!isSame) order.reset()
    // Whatever is still on its way for another variant counts for nothing.
    void (isSame ? curriculum.load() : curriculum.restart())
    void bundle.load()
  }

  function showDetails({ info: course, service_info }: CourseDetails): void {
    arrived()
    links.value = service_info
    content.value ??= course.content
    chosen.value ??= (variants.value[course.compose_index ?? 0] ?? variants.value[0])?.id
    if (!isKept()) loadParts()
  }

  function showCurriculum({ info: course, service_info }: Curriculum): void {
    if (service_info) links.value = service_info
    content.value = course?.content || content.value
  }

  /** Each look at the course begins without add-ons; what is ticked while it loads stays ticked. */
  function reload(): void {
    if (!isKept()) order.reset()
    void details.load()
  }

  return {
    details,
    info,
    variants,
    offer,
    curriculum,
    links,
    content,
    addOns,
    companions: computed(() => shownBundle.value?.frees ?? []),
    isBundleComing,
    isBundleLost,
    bundle,
    order,

    reload,
    /** Something was bought or unlocked: whoever has the course now is not asked to pay for it. */
    renew(): void {
      isBehind = true
      reload()
    },

    chosen: computed({
      get: () => place.value,
      set(index) {
        chosen.value = variants.value[index]!.id
        loadParts()
      },
    }),
  }
}
