/*
 * Fades an object out and then lets the derived class remove it through OnDisappeared(). The fade
 * runs in the object's coroutine queue, either directly or when a timer fires.
 */
#include "game/world/finds/FadingFind.h"

#include "engine/platform/time/Clock.h"
#include "game/world/helpers/GOHelper.h"
#include "game/world/traits/TraitCoroutineQ.h"
#include "game/world/traits/TraitTimeTrigger.h"

engine::Routine FadingFind::Disappear() {
  constexpr float kSpeed = 1.5f;
  engine::Ref<engine::SceneObject> part = FadingPart();
  // The fade takes about 0.67 seconds; with `left` at 0.5 the alpha is 0.25. Without a part the
  // loop is skipped, but OnDisappeared() still runs.
  for (float left = 1; part && left > 0;) {
    left = engine::Clamp01(left - kSpeed * engine::Clock::DeltaTime());
    GOHelper::SetAlpha(part.Get(), left * left);
    co_yield nullptr;
  }
  OnDisappeared();
}

engine::Vector3 FadingFind::GetTargetLookAtPosition() const { return object->Position() + engine::Vector3::Up() * 2; }

void FadingFind::EnqueueDisappear() { GOHelper::GetOrAddComponent<TraitCoroutineQ>(object)->Enqueue(Disappear()); }

void FadingFind::DisappearAt(engine::DateTime time) {
  auto* trigger = GOHelper::GetOrAddComponent<TraitTimeTrigger>(object);
  trigger->StopAll();
  trigger->Run(time, [this] { EnqueueDisappear(); });
}

void FadingFind::ShowPart(std::string_view path, bool active) {
  if (engine::SceneObject* part = object->Find(path)) part->SetActive(active);
}
