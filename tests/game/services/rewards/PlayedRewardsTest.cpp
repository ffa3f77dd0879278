/*
 * Grants coins and wheat in a running town and checks when the shown counters follow. The amounts
 * held before the reward are noted first, and the shown ones are compared with them at three
 * moments: after 0.95, 1.55 and 4.55 seconds. The coins land before the wheat, and the storage
 * panel stays up until the wheat has been counted.
 */
#include "engine/widgets/InterfaceRoot.h"
#include "game/core/jobs/JobHelper.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/jobs/AssetJobs.h"
#include "game/ui/flyins/FlyIns.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/hud/MainHUDWidget.h"
#include "game/ui/screens/storage/StorageInfoWidget.h"
#include "schema/wire/Level.h"
#include "schema/wire/Money.h"
#include "schema/wire/Silo.h"
#include "tests/support/game/PlayedTown.h"
#include "tests/support/game/Records.h"

#include <fmt/format.h>

namespace {

using PlayedRewards = PlayedTown;

TEST_F(PlayedRewards, RewardsFlyToTheHUDAndCountWhenTheyLand) {
  Enter();
  WaitForAnswer("TownLoadFinishedReq");
  // The flying rewards need the HUD as their destination, so nothing is granted before it exists.
  WaitUntil([] { return MainHUDWidget::Find() != nullptr; });
  Pass(1);
  MyAvatarData& me = Me();
  std::int32_t coins = me.Money->Coin();
  std::int64_t crops = me.Seed->TotalCount();
  // The record carries the new total as well as the change. The total is built from the present
  // balance, so the test works with whatever the world gives the player.
  auto money = RecordsOf<Kivra::AvatarMoneyChangeBase>(
      fmt::format(R"([{{"AvatarMoneyChangeCoin": {{"NewCoin": {}, "DeltaCoin": 30}}}}])", coins + 30));
  auto wheat = RecordsOf<Kivra::SiloChangeBase>(fmt::format(
      R"([{{"SiloItemChangeCount": {{"SiloItemRef": 20101, "NewItemCount": 50, "DeltaItemCount": 4, "NewTypeCount": {}}}}}])",
      crops + 4));
  JobHelper::Run(Jobs::AcquireAssets({}, AssetArgs().Set(money).Set(wheat), false));

  Pass(0.95);
  Picture("rewards-set-out");
  // The coins have set out but not landed, so the counter still shows the old amount.
  EXPECT_EQ(me.Money->FxCoin.Value(), coins);
  Pass(0.6);
  Picture("rewards-in-flight");
  // Now the coins have landed while the wheat is still on its way, which proves that the two
  // counters wait independently.
  EXPECT_EQ(me.Money->FxCoin.Value(), coins + 30);
  EXPECT_EQ(me.Seed->FxTotalCount, crops);
  EXPECT_TRUE(WidgetManager::Instance().IsActive(StorageInfoWidget::kID));
  Pass(3);
  EXPECT_EQ(me.Seed->FxTotalCount, crops + 4);
  EXPECT_FALSE(WidgetManager::Instance().IsActive(StorageInfoWidget::kID));
  // An effect that had counted but stayed in the scene would pass the checks above, so its absence
  // is checked by itself.
  EXPECT_FALSE(WidgetManager::Instance().GetUIRoot()->GetComponentInChildren<FlyInEffect>(true));
}

}  // namespace
