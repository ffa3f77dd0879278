/*
 * Slides a toast in, lets the rank swell, and slides the toast out again after a pause. The rank
 * and its direction are read once in Start, so they must be set before it runs.
 */
#include "game/ui/screens/fishing/PondFishingRankToastWidget.h"

#include "engine/scene/Declare.h"
#include "engine/tween/Tweens.h"
#include "engine/widgets/Label.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/manager/HideAfter.h"

using engine::EaseType;
namespace Tweens = engine::Tweens;

static const engine::Declares<PondFishingRankToastWidget, WidgetBase> declaredPondFishingRankToastWidget(
    "PondFishingRankToastWidget");

void PondFishingRankToastWidget::Start() {
  viewTransform = object->At("Child");
  viewTransform->SetLocalPosition({0, OffsetY, 0});
  viewTransform->At("Up")->SetActive(rankUp);
  viewTransform->At("Down")->SetActive(!rankUp);
  viewTransform->At("Deco")->SetActive(rankUp);
  auto* rankLabel = viewTransform->At<engine::Label>(rankUp ? "Up/Rank" : "Down/Rank");
  rankLabel->text = StringUtil::GetUIString("PondFishing_Rank", std::to_string(rank));
  SwellRank(rankLabel->object);
  auto stay = [this] {
    // The slide is over, so its id is cleared and OnHide has no running tween to cancel.
    tweenID = 0;
    StartRoutine(HideAfter(this, 1));  // a timer would end with the town, and the toast would stay
  };
  tweenID = Tweens::MoveLocalY(viewTransform.Get(), -OffsetY, TweenMoveTime)
                .Ease(EaseType::easeOutCubic)
                .OnComplete(stay)
                .Id();
}

void PondFishingRankToastWidget::SwellRank(engine::SceneObject* rankLabel) const {
  // The rank grows to 1.3 between 0.2 and 0.4 seconds, and the second tween starts just then to
  // shrink it back by 0.6.
  Tweens::Scale(rankLabel, engine::Vector3::One() * 1.3f, 0.2f).Ease(EaseType::easeOutCubic).Delay(0.2);
  Tweens::Scale(rankLabel, engine::Vector3::One(), 0.2f).Ease(EaseType::easeInCubic).Delay(0.4);
}

bool PondFishingRankToastWidget::OnHide() {
  WidgetBase::OnHide();
  // Stops an entrance that is still running, so that two tweens do not move the toast at once.
  // ForceHide follows when the slide out ends.
  Tweens::Cancel(std::exchange(tweenID, 0));
  Tweens::MoveLocalY(viewTransform.Get(), OffsetY, TweenMoveTime).Ease(EaseType::easeInCubic).OnComplete([this] {
    ForceHide();
  });
  return false;
}
