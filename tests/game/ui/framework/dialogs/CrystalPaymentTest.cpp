/*
 * Checks the dialog that offers to buy missing materials with crystals. The fixture fills the
 * tables, the player's stores and the icons, then wakes the managers that carry requests to a
 * local peer acting as the town server. Open shows the dialog, Pay presses its button, and
 * RunGameUntil moves the network and the scene on until an answer has arrived. The dialog's two
 * actions write "okay" or "cancel" into told, so a test can see which of them ran and how often.
 */
#include "engine/render/materials/Texture.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Scene.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/core/jobs/JobManager.h"
#include "game/core/jobs/SysJobManager.h"
#include "game/core/jobs/UIJobManager.h"
#include "game/core/timers/TimerManager.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/net/NetworkManager.h"
#include "game/ui/framework/TBackNavigation.h"
#include "game/ui/framework/dialogs/CrystalPaymentWidget.h"
#include "schema/wire/Barn.h"
#include "schema/wire/Common.h"
#include "schema/wire/Silo.h"
#include "tests/support/Fingers.h"
#include "tests/support/RunUntil.h"
#include "tests/support/game/GamePeer.h"
#include "tests/support/game/Records.h"
#include "tests/support/game/WidgetTest.h"

#include <gmock/gmock.h>

#include <algorithm>

namespace {

using testing::ElementsAre;
using testing::UnorderedElementsAre;

// The player has two planks, and wants to build something that needs five planks and three carrots.
class CrystalPaymentTest : public WidgetTest {
 protected:
  CrystalPaymentTest() {
    tables.Set("Stuff", R"({"7": {"Name": "Plank", "Type": "Barn", "CrystalCost": 2},
                            "8": {"Name": "Carrot", "Type": "Silo", "CrystalCost": 1}})");
    DataManager& data = DataManager::Instance();
    data.MyAvatar = data.NewMyAvatar(1);
    data.MyAvatar->Money->SetFreeCrystal(50);
    data.MyAvatar->Stuff = std::make_shared<StorageStuffData>(
        RecordOf<Kivra::BarnInfo>(R"({"BarnItemList": [{"BarnItemRef": 7, "BarnItemCount": 2}]})"), true);
    data.MyAvatar->Seed = std::make_shared<StorageStuffData>(RecordOf<Kivra::SiloInfo>());
    auto icons = engine::AssetSource::OpenFolder("nowhere");
    for (std::string name : {"Plank", "Carrot"}) icons->Put(name, std::make_shared<engine::Texture>(8, 8));
    ResourceHelper::SetArchive(E_BUNDLE_TYPE::GUITexItem, -1, icons);
    for (IManager* manager : Managers()) manager->Awake();
  }
  // The managers, the archive and the player's data are shared by the whole program, so they are
  // taken down here in order: first the sessions, then the managers, and last the data they may
  // still use.
  ~CrystalPaymentTest() override {
    NetworkManager::Instance().EndAuthSessions();
    for (IManager* manager : Managers()) manager->UnloadGame();
    ResourceHelper::SetArchive(E_BUNDLE_TYPE::GUITexItem, -1, nullptr);
    DataManager::Instance().MyAvatar = nullptr;
  }
  static std::vector<IManager*> Managers() {
    return {&NetworkManager::Instance(), &SysJobManager::Instance(), &JobManager::Instance(),
            &UIJobManager::Instance()};
  }
  bool RunGameUntil(const std::function<bool()>& condition) {
    return RunUntil([&] {
      NetworkManager::Instance().Update();
      // A step of zero seconds lets the scene handle what the network brought without moving its
      // clock, so waiting for an answer does not use up animation time.
      engine::Scenes::Run(0);
      return condition();
    });
  }
  GOAction<>::Pointer Tell(std::string text) {
    return GOAction<>::New(root->object)->OnLive([this, text] { told.push_back(text); });
  }
  CrystalPaymentWidget* Open(std::string_view goods) {
    widgets.CrystalPayment(RecordsOf<Kivra::MaterialItem>(goods), Tell("okay"), Tell("cancel"), 40);
    // Gives the dialog time to finish opening before a test touches it.
    engine::Scenes::Run(0.6);
    return widgets.Get<CrystalPaymentWidget>("CrystalPayment Widget");
  }
  // Touches the button twice, because only the second touch spends crystals.
  static void Pay(const CrystalPaymentWidget* dialog) {
    for (int i = 0; i < 2; i++) Fingers::Click(dialog->object->Find("Child/Crystal"));
  }
  static constexpr std::string_view kGoods = R"([{"ItemRef": 7, "Count": 5}, {"ItemRef": 8, "Count": 3}])";

  std::vector<std::string> told;
};

TEST_F(CrystalPaymentTest, BuysWhatIsMissingAndGoesOnOnce) {
  GamePeer town;
  // The answers are prepared before the peer becomes the town server, so they are ready for the
  // first request.
  town.Answer<Kivra::BarnItemBuyNowReq>(std::make_shared<Kivra::BarnItemBuyNowAck>());
  town.Answer<Kivra::SiloItemBuyNowReq>(std::make_shared<Kivra::SiloItemBuyNowAck>());
  town.BecomeTownServer();
  engine::Ref<CrystalPaymentWidget> dialog = Open(kGoods);
  ASSERT_TRUE(dialog);
  EXPECT_EQ(dialog->GetComponent<engine::Panel>()->depth, 90);
  // Two planks of five are there. The number owned is coloured because it is too small, and [-]
  // ends the colour.
  EXPECT_EQ(dialog->grid->object->Find("7/Value")->GetComponent<engine::Label>()->text, "[FC321D]2[-]/5");
  // Missing are 5 - 2 = 3 planks and, as the silo is empty, 3 carrots. They are kept in separate
  // lists because barn and silo are bought from with separate requests.
  EXPECT_EQ(dialog->lackItem.at(0)->Count(), 3);
  EXPECT_EQ(dialog->lackSeed.at(0)->Count(), 3);
  LookAt("crystals");
  Pay(dialog.Get());
  EXPECT_TRUE(RunGameUntil([&] { return !told.empty(); }));
  engine::Scenes::Run(0.6);
  EXPECT_FALSE(dialog);
  // Two purchases were answered, but the action may run only once, after both.
  EXPECT_THAT(told, ElementsAre("okay"));
  EXPECT_THAT(town.Received(), testing::IsSupersetOf({"BarnItemBuyNowReq", "SiloItemBuyNowReq"}));
  // The peer is a local variable and is gone before the fixture's destructor runs, so the
  // connection is closed while it still exists.
  NetworkManager::Instance().CloseTownServer();
}

TEST_F(CrystalPaymentTest, APurchaseForSomethingElseIsNoReasonToGoOn) {
  GamePeer town;
  town.BecomeTownServer();
  // No answer is prepared in this test, so the purchase stays open and the barn stays locked until
  // the test sends the answer itself.
  Pay(Open(R"([{"ItemRef": 7, "Count": 5}])"));
  const StorageStuffData& barn = *Me().Stuff;
  EXPECT_TRUE(barn.Lock.Value());
  TBackNavigation::OnPressBackKey();
  // The first dialog is cancelled and a second one wants far more planks while the old purchase is
  // still on its way.
  CrystalPaymentWidget* dialog = Open(R"([{"ItemRef": 7, "Count": 900}])");
  EXPECT_TRUE(RunGameUntil([&] { return std::ranges::count(town.Received(), "BarnItemBuyNowReq") > 0; }));
  town.Send(Kivra::BarnItemBuyNowAck());
  EXPECT_TRUE(RunGameUntil([&] { return !barn.Lock.Value(); }));
  // The answer unlocks the barn but belongs to the first dialog. The second must neither run its
  // action nor close.
  EXPECT_THAT(told, ElementsAre("cancel"));
  EXPECT_TRUE(dialog->IsExpanded());
  NetworkManager::Instance().CloseTownServer();
}

TEST_F(CrystalPaymentTest, NeedsNoCrystalsWhenEverythingIsThere) {
  CrystalPaymentWidget* dialog = Open(R"([{"ItemRef": 7, "Count": 2}])");
  EXPECT_EQ(dialog->msgText->text, "You have everything.");
  EXPECT_FALSE(dialog->object->Find("Child/Crystal")->IsActive());
  // The second click must not run the action again.
  for (int i = 0; i < 2; i++) Fingers::Click(dialog->object->Find("Child/Okay"));
  EXPECT_THAT(told, ElementsAre("okay"));
}

TEST_F(CrystalPaymentTest, SeedsHaveTheirOwnPrice) {
  // 40000 is more than a signed 16-bit number can hold, so the check below also shows that the
  // count is not cut short.
  auto seeds = RecordOf<Kivra::MaterialItem>(R"({"ItemRef": 8, "Count": 40000})");
  widgets.CrystalPaymentForCrop(seeds, 17, Tell("okay"), Tell("cancel"), 0);
  engine::Scenes::Run(0.6);
  auto* dialog = widgets.Get<CrystalPaymentWidget>("CrystalPayment Widget");
  // The price is the 17 given by the caller, not the count times the crystal cost from the table.
  EXPECT_EQ(dialog->crystalCountText->text, "17");
  EXPECT_EQ(dialog->lackSeed.at(0)->Count(), 40000);
  Pay(dialog);
  // There is no town server in this test, so the dialog goes on without waiting for a purchase.
  EXPECT_THAT(told, ElementsAre("okay"));
}

TEST_F(CrystalPaymentTest, CancelsOnce) {
  Open(kGoods);
  TBackNavigation::OnPressBackKey();
  // No time passes between the two presses, so the second one meets a dialog that is still
  // closing.
  TBackNavigation::OnPressBackKey();
  engine::Scenes::Run(0.6);
  EXPECT_THAT(told, ElementsAre("cancel"));
  EXPECT_FALSE(widgets.Find("CrystalPayment Widget"));
}

}  // namespace
