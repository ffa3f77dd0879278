/*
 * Plays short effects for gains, each of which destroys its own object at the end. Bonus and gain
 * effects hide their child in Awake and show it from a routine begun in Start, with a shared rise
 * in between. Coins and rubies only set a delayed destruction.
 */
#include "game/ui/framework/views/floating/FloatingGains.h"

#include "engine/scene/Declare.h"
#include "engine/tween/Tweens.h"
#include "engine/widgets/Widget.h"
#include "game/services/rewards/AssetChangesetManager.h"

#include <utility>

using engine::EaseType;
using engine::SceneObject;
using engine::Vector3;

static const engine::Declares<FloatingBonus> bonus("FloatingBonus", [](auto& type) {
  type.Field("startDelayInSec", &FloatingBonus::startDelayInSec);
});
static const engine::Declares<FloatingExp> exp_("FloatingExp");
static const engine::Declares<FloatingFieldPoint> fieldPoint("FloatingFieldPoint");
static const engine::Declares<FloatingCoin> coin("FloatingCoin",
                                                 [](auto& type) { type.Field("duration", &FloatingCoin::duration); });
static const engine::Declares<FloatingRuby> ruby("FloatingRuby",
                                                 [](auto& type) { type.Field("duration", &FloatingRuby::duration); });

// Raises the object by 30 points within five frames.
static engine::Routine Rise(engine::Ref<SceneObject> child) {
  // The steps are 10, 8, 6, 4 and 2, so the rise slows down towards its end.
  for (float step = 10; step > 0; step -= 2) {
    child->SetLocalPosition(child->LocalPosition() + Vector3(0, step));
    co_yield engine::WaitForEndOfFrame();
  }
}

void FloatingBonus::Awake() {
  child = object->Find("Icon");
  child->SetActive(false);
}

void FloatingBonus::Start() { StartRoutine(PlayFX()); }

engine::Routine FloatingBonus::PlayFX() {
  if (startDelayInSec > 0) co_yield engine::WaitForSeconds(startDelayInSec);
  child->SetActive(true);
  // Starts from size zero, so that the tween below grows the icon from nothing while it rises.
  child->SetLocalScale({});
  engine::Tweens::Scale(child.Get(), Vector3::One(), 0.5f).Ease(EaseType::easeOutBounce);
  co_yield Rise(child);
  // The routine ends here and the tween finishes the work: it waits 0.8 seconds, fades for 0.2 and
  // then destroys the object.
  engine::Tweens::Value(object, 1, 0, 0.2f,
                        [this](float alpha) { child->GetComponent<engine::Widget>()->SetAlpha(alpha); })
      .Delay(0.8)
      .Ease(EaseType::easeInQuad)
      .OnComplete([this] { object->Destroy(); });
}

void FloatingGain::Awake() {
  child = object->Find(childName_);
  child->SetActive(false);
}

void FloatingGain::Start() { StartRoutine(PlayFX()); }

engine::Routine FloatingGain::PlayFX() {
  child->SetActive(true);
  co_yield Rise(child);
  ReleaseFX();
  co_yield engine::WaitForSeconds(1.5);
  object->Destroy();
}

void FloatingGain::ReleaseFX() {
  // The id is cleared as it is read. PlayFX and OnDestroy both come here, and the second call
  // finds 0 and does not unassign the effect again.
  if (std::int64_t id = std::exchange(fxID, 0)) AssetChangesetManager::Instance().UnassignFX(id);
}

void FloatingCoin::Start() { object->Destroy(duration); }
void FloatingRuby::Start() { object->Destroy(duration); }
