#include "engine/scene/Resources.h"
#include "game/core/DataManager.h"
#include "game/core/JobHelper.h"
#include "game/core/ResourceHelper.h"
#include "game/data/BlueprintStorage.h"
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/data/player/StorageTicketData.h"
#include "game/data/social/MailBoxData.h"
#include "game/data/town/TownData.h"
#include "game/data/town/production/FarmData.h"
#include "game/data/town/production/TreeData.h"
#include "schema/wire/AvatarBag.h"
#include "schema/wire/Fame.h"
#include "schema/wire/Farm.h"
#include "schema/wire/TownBag.h"
#include "schema/wire/Tree.h"
#include "tests/sandbox/SandboxTest.h"
#include "tests/support/game/DesignTables.h"

namespace {

// The client's data after a login, filled from the sandbox's answer as the town's set-up does.
class ModelInSandbox : public SandboxTest {
 protected:
  ModelInSandbox() {
    ResourceHelper::SetArchive(E_BUNDLE_TYPE::GameData, -1, world_);
    engine::Resources::SetLocal(world_);
    BlueprintStorage::Instance().Load();
  }
  ~ModelInSandbox() override {
    JobHelper::Clear();
    data_.ClearTownData();
    data_.MyAvatar = nullptr;
    data_.MyAvatarID = 0;
    data_.Avatars.clear();
    DesignTables();  // leaves nothing behind
    ResourceHelper::SetArchive(E_BUNDLE_TYPE::GameData, -1, nullptr);
    engine::Resources::SetLocal(nullptr);
  }

  void Fill(const Kivra::AvatarBag& player, const Kivra::TownBag& town) {
    auto avatar = data_.NewMyAvatar(kGuest);
    avatar->Set(kGuest, player.Nickname(), player.Gender(), *player.Outfit(), player.AvatarLevel(), "",
                player.AvatarFame()->FameRef());
    avatar->SetMyData(player);
    avatar->SetSkillData(player.SkillList());
    avatar->SetMyAssetData(player);
    avatar->SetMyEventData(player);
    data_.NewTown(kGuest, 1, town);
    avatar->SetFromTownBag(town);
    for (const auto& record : town.FarmList()) {
      auto& farm = data_.Farms[record->FarmNo()] = std::make_shared<FarmData>();
      farm->Set(record->FarmNo(), record->FarmRef(), record->TownRef(), 0);
      farm->SetCrop(record->CropRef(), record->GrowAt(), 0, 0);
    }
    for (const auto& record : town.TreeList()) {
      auto& tree = data_.Trees[record->TreeNo()] = std::make_shared<TreeData>();
      tree->Set(record->TreeNo(), record->TreeRef(), record->TownRef());
      tree->SetTreeState(record->State(), record->FruitAt(), record->RemainCount(), 0);
    }
  }

  std::shared_ptr<engine::AssetSource> world_ = DesignTables::OpenWorld();
  DataManager& data_ = DataManager::Instance();
};

}  // namespace

TEST_F(ModelInSandbox, HoldsThePlayerAndTheTown) {
  EnterAt();
  Book();
  ScriptedClient client(sandbox_->TownPort());
  client.Ask<Kivra::TSAccountAuthAck>(SignIn<Kivra::TSAccountAuthReq>());
  auto ack = client.Ask<Kivra::AvatarTownLoginVisitAck>(Visit());
  ASSERT_TRUE(ack && ack->AvatarBag() && ack->TownBag());
  Fill(*ack->AvatarBag(), *ack->TownBag());

  const MyAvatarData& avatar = *data_.MyAvatar;
  EXPECT_EQ(avatar.Nickname.Value(), "Wren");
  EXPECT_EQ(avatar.Level, 10);
  EXPECT_EQ(avatar.Money->Coin(), 2480);
  EXPECT_EQ(avatar.GetStuffCount(50001), 14) << "in the silo";
  EXPECT_EQ(avatar.GetStuffCount(52001), 5) << "in the barn";
  EXPECT_TRUE(avatar.Stuff->CanInsertToStorage(avatar.Stuff->Capacity() - avatar.Stuff->TotalCount()));
  EXPECT_EQ(avatar.Ticket->GetCount(102), 6);
  EXPECT_FALSE(avatar.MailBox->Items.empty());

  EXPECT_TRUE(data_.IsInMyTown());
  EXPECT_EQ(data_.Town->Name.Value(), "Lantern Lake");
  EXPECT_EQ(data_.GetFarmCount(10001, 1), 12);
  EXPECT_EQ(data_.GetTreeCount(20001, 1), 2) << "and a dead one";
  EXPECT_EQ(data_.Trees.At(4)->State(), TreeData::TreeState::Dead);
}
