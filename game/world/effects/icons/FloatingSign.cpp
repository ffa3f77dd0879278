/*
 * Gathers several sources of change in one dirty flag and judges a sign's visibility from it. The
 * subscriptions just raise the flag, and the sampled flag then leads to a single call of isSeen.
 */
#include "game/world/effects/icons/FloatingSign.h"

#include "engine/scene/SceneObject.h"
#include "game/core/events/WorldEventManager.h"
#include "game/data/DataManager.h"
#include "game/ui/framework/UIManager.h"
#include "game/world/effects/icons/UIPropTweenShowHide.h"

void FloatingSign::ShowWhile(engine::Component* sign, engine::ReactiveValue<bool>& viewIsDirty,
                             std::function<bool()> isSeen) {
  // The flag is captured by reference, so it has to live until the sign ends.
  auto soil = [&viewIsDirty] { viewIsDirty = true; };
  UIManager::Instance().State.Subscribe(soil).EndWith(sign);
  WorldEventManager::Instance().OnScenePrepareAsObservable().Subscribe(soil).EndWith(sign);
  viewIsDirty.SampleFrame()
      .Where([](bool isDirty) { return isDirty; })
      .Subscribe([sign, &viewIsDirty, isSeen = std::move(isSeen)] {
        // The filter above drops this false, so clearing the flag doesn't lead to another update.
        viewIsDirty = false;
        if (auto* tween = sign->GetComponent<UIPropTweenShowHide>()) tween->UpdateVisibility(isSeen());
      })
      .EndWith(sign);
}

bool FloatingSign::IsInView(bool isOutdoor) {
  return DataManager::Instance().IsOutdoor() == isOutdoor &&
         UIManager::Instance().GetCurrentState() != UIState::BirdsEyeView;
}
