/*
 * Counts a store's number up while effects bring in goods, and hides itself afterwards. AddFX
 * files each effect under seeds or other goods and starts counting if nothing is being counted.
 * OnUpdateState then runs Count until the total is reached and the effects have ended, waits for
 * HideDelay, and lets TurnOrHide change to a store with running effects or close. AddFX has to
 * come first, because it sets the player's data that the counting reads.
 */
#include "game/ui/screens/storage/StorageInfoWidget.h"

#include "engine/math/Numbers.h"
#include "engine/platform/time/Clock.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/controls/ProgressBar.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/data/social/AssoicationData.h"
#include "game/services/rewards/AssetChangesetManager.h"
#include "game/ui/screens/hud/MainHUDWidget.h"
#include "game/ui/screens/hud/parts/MainHUDSubMenu.h"
#include "game/ui/screens/hud/parts/MainHUDTopMenu.h"

#include <fmt/format.h>
#include <algorithm>
#include <cmath>
#include <utility>

static const engine::Declares<StorageInfoWidget, PopupBaseTooltip> declaredStorageInfoWidget("StorageInfoWidget");

void StorageInfoWidget::Start() {
  SetupViewTransform(object->At("Child"));
  if (MainHUDWidget* hud = MainHUDWidget::Find()) hud->GetTopMenu()->SwitchActiveByPopFX(false);
}

void StorageInfoWidget::AddFX(bool isSeed, std::int64_t fxID) {
  avatarData = DataManager::Instance().MyAvatar;
  (isSeed ? seedIDs : stuffIDs).push_back(fxID);
  // During a count the new ID only joins its list. Otherwise counting starts now, and a pending
  // hide is put off, since OnUpdateState looks at hideAt only in State::None.
  if (state != State::None) return;
  seedIDs.empty() ? UpdateStuffCount() : UpdateSeedCount();
  UpdateQtys();
}

// Depends on state, so the callers set that first. Goods come from the player's own store even in
// the guild's town; only seeds can come from the guild's silo, and if that is absent, the player's
// silo stands in.
const StorageStuffData& StorageInfoWidget::Counted() const {
  DataManager& data = DataManager::Instance();
  if (state == State::Stuff) return *avatarData->Stuff;
  return data.IsInAllianceTown() && data.AssoicationData->AssSilo ? *data.AssoicationData->AssSilo : *avatarData->Seed;
}

void StorageInfoWidget::UpdateSeedCount() {
  state = State::Seed;
  const StorageStuffData& silo = Counted();
  capacity = silo.Capacity();
  progressValue =
      static_cast<float>(DataManager::Instance().IsInAllianceTown() ? silo.TotalCount() : silo.FxTotalCount);
}

void StorageInfoWidget::UpdateStuffCount() {
  state = State::Stuff;
  capacity = Counted().Capacity();
  progressValue = static_cast<float>(Counted().FxTotalCount);
}

void StorageInfoWidget::UpdateQtys() {
  object->At("Child/Icon/0")->SetActive(state == State::Seed);
  object->At("Child/Icon/1")->SetActive(state == State::Stuff);
  // Cutting off the fraction shows an item only once it is fully counted: 41.9 reads as 41. The
  // bar below uses the uncut value and so moves smoothly.
  auto count = engine::RoundToLong(std::trunc(progressValue));
  auto& text = object->At<engine::Label>("Child/Text")->text;
  bool isGuilds = DataManager::Instance().IsInAllianceTown();
  object->At("Child/Gage")->SetActive(!isGuilds);
  if (isGuilds) {
    text = std::to_string(count);
    return;
  }
  text = fmt::format("{}/{}", count, capacity);
  object->At<engine::ProgressBar>("Child/Gage")
      ->SetValue(capacity > 0 ? progressValue / static_cast<float>(capacity) : 0);
}

bool StorageInfoWidget::IsInProgress(const std::vector<std::int64_t>& fxIDs) {
  return std::ranges::any_of(fxIDs, [](std::int64_t id) { return AssetChangesetManager::Instance().IsInProgress(id); });
}

// A hideAt of 0 means that no hiding is planned.
void StorageInfoWidget::OnUpdateState() {
  if (state != State::None) {
    Count();
  } else if (hideAt != 0 && engine::Clock::RealTime() >= hideAt) {
    TurnOrHide();
  }
}

void StorageInfoWidget::Count() {
  constexpr float kPerSecond = 10;
  auto target = static_cast<float>(Counted().FxTotalCount);
  if (progressValue < target) {
    // Adds 10 per second: a frame of 0.05 seconds turns 40 into 40.5. The minimum stops 41.8 at a
    // target of 42 instead of overshooting.
    progressValue = std::min(progressValue + kPerSecond * engine::Clock::DeltaTime(), target);
    return UpdateQtys();
  }
  // Counting ends only after two checks in a row without a running effect. If the total rises in
  // the meantime, the branch above takes over again.
  auto& fxIDs = state == State::Seed ? seedIDs : stuffIDs;
  // Waits one frame more, because the last goods are counted in the frame after their effect has ended.
  if (std::exchange(wasWaiting_, IsInProgress(fxIDs)) || wasWaiting_) return;
  fxIDs.clear();
  state = State::None;
  hideAt = engine::Clock::RealTime() + HideDelay;
}

// Goods take precedence if both stores have running effects. Changing the store sets state again,
// so Count resumes and later plans a new time to hide.
void StorageInfoWidget::TurnOrHide() {
  if (IsInProgress(stuffIDs) || IsInProgress(seedIDs)) {
    IsInProgress(stuffIDs) ? UpdateStuffCount() : UpdateSeedCount();
    return UpdateQtys();
  }
  hideAt = 0;
  Hide();
  // Shows the HUD's banner again. If a slot of the menu is still sparkling, that slot does so later.
  MainHUDWidget* hud = MainHUDWidget::Find();
  if (hud && !hud->GetSubMenu()->IsRunningSpriteAnimation()) hud->GetSubMenu()->DefaultSubMenuActiveByStorageInfo();
}
