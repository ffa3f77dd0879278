/*
 * Checks the main HUD in a played town: its counters, its sliding menu, the marks for news and its
 * layout on different screens. The tests begin with ComeHome, which enters the town and finds the
 * HUD that the helpers read from. Most of them then change the player's data or use the menu, let
 * time pass and compare heights, texts or visibility. Many changes of data reach the screen only
 * after one of the SetDirty calls and a short wait.
 */
#include "engine/platform/device/Screen.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/controls/Button.h"
#include "game/core/SceneTransitions.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/avatar/AvatarStatData.h"
#include "game/data/local/PlayerLocalData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/quests/MissionCenterData.h"
#include "game/data/social/MailBoxData.h"
#include "game/data/social/SocialMailBoxData.h"
#include "game/data/town/TownData.h"
#include "game/design/BlueprintStorage.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/screens/hud/MainHUDWidget.h"
#include "game/ui/screens/hud/parts/MainHUDMoney.h"
#include "game/ui/screens/hud/parts/MainHUDSubMenu.h"
#include "schema/design/DailyMission.h"
#include "schema/wire/DailyMission.h"
#include "tests/support/game/PlayedTown.h"

using engine::SceneObject;

namespace {

class MainHUD : public PlayedTown {
 protected:
  // Has to run before any other helper, since the HUD pointer is null until then. The wait after
  // the Normal state gives the HUD time to move into place.
  void ComeHome() {
    Enter();
    WaitForAnswer("TownLoadFinishedReq");
    WaitUntil([this] { return ui.GetCurrentState() == UIState::Normal; });
    Pass(1.5);
    hud = MainHUDWidget::Find();
    ASSERT_TRUE(hud);
  }
  SceneObject* At(std::string_view path) const { return hud->object->At(path); }
  bool IsSeen(std::string_view path) const { return At(path)->IsActive(); }
  float HeightOf(std::string_view path) const { return At(path)->LocalPosition().y; }
  std::string Text(std::string_view path) const { return hud->object->At<engine::Label>(path)->text; }

  MainHUDWidget* hud = nullptr;
  UIManager& ui = UIManager::Instance();
};

// The height of this slot tells the state of the menu: 0 when it is down, 160 when it is raised.
constexpr const char* kStorageSlot = "RBSafe/SubMenu/6-Storage";

TEST(HUDCounter, WritesMillionsCutOffAtTwoDecimals) {
  // Amounts below a million are written in full. Above that the rest is cut off and not rounded,
  // so 1,239,999 gives 1.23m, and 10.00m keeps its zeros.
  std::pair<double, const char*> cases[] = {
      {0, "0"}, {999'999, "999,999"}, {1'130'000, "1.13m"}, {1'239'999, "1.23m"}, {10'000'000, "10.00m"}};
  for (auto [amount, text] : cases) EXPECT_EQ(MainHUDMoney::ConvertToM(amount), text);
}

TEST_F(MainHUD, FitsEveryShapeOfScreen) {
  ComeHome();
  struct {
    const char* name;
    int width, height;
  } screens[] = {{"hud-20-9", 1600, 720}, {"hud-4-3", 1024, 768}, {"hud-16-9", 1280, 720}};
  for (auto& screen : screens) {
    engine::Screen::SetSize(screen.width, screen.height);
    Pass(0.5);
    Picture(screen.name);
    Touch("MenuBar");
    Pass(1);
    Picture(std::string(screen.name) + "-menu");
    for (const char* button : {"LB/H/FieldDeco", "RT/V/ViewButton", "RT/V/Heart/Add", "LT/H/Profile/ForeFrame"}) {
      PointOf(At(button));
    }
    // Closes the menu again, so the next size starts from the same state.
    Touch("MenuBar");
    Pass(1);
  }
}

TEST_F(MainHUD, CountersRunUpToAGainAndDropAtOnce) {
  ComeHome();
  Me().Money->FxCoin = 100;
  // This short time is enough for the 100 to appear, while the gain of 5,000 below is still
  // counting after 0.1.
  Pass(0.05);
  EXPECT_EQ(Text("RT/V/Coin/Number"), "100");
  Me().Money->FxCoin = 5100;
  Pass(0.1);
  EXPECT_NE(Text("RT/V/Coin/Number"), "100");
  EXPECT_NE(Text("RT/V/Coin/Number"), "5,100");
  Pass(3);
  EXPECT_EQ(Text("RT/V/Coin/Number"), "5,100");

  Me().FXLevel += 2;
  Me().Stat->FxExp = 7;
  Me().Stat->FxMaxExp = 900;
  Pass(2);
  EXPECT_EQ(Text("LT/H/Profile/Gauge/Lv/Value"), std::to_string(Me().FXLevel));
  EXPECT_EQ(Text("LT/H/Profile/Gauge/Rate"), "7/900");
  // Experience above the maximum is written as it is, without being held at 900.
  Me().Stat->FxExp = 1000;
  Pass(2);
  EXPECT_EQ(Text("LT/H/Profile/Gauge/Rate"), "1,000/900") << "at the last level";
}

TEST_F(MainHUD, EverythingEndsInPlaceHoweverTheMenuIsHammered) {
  ComeHome();
  float home = HeightOf("RBSafe/H/Edit");
  // The order matters. Five taps are an odd number and open the menu, one closes it, and four
  // leave it closed, so it is open after the first round alone.
  for (int taps : {5, 1, 4}) {
    for (int i = 0; i < taps; i++) Touch("MenuBar");
    Pass(1);
    bool isOpen = taps == 5;
    EXPECT_EQ(HeightOf(kStorageSlot), isOpen ? 160 : 0) << taps;
    EXPECT_EQ(HeightOf("RBSafe/H/Edit"), isOpen ? home - 200 : home) << taps;
    EXPECT_EQ(IsSeen("RBSafe/H/Panel"), isOpen) << taps;
  }

  Touch("MenuBar");
  // The redraw comes right after the tap, while the menu is still opening. The parts must return
  // to their resting places and not stop halfway.
  MainHUDWidget::SetDirtyView();
  Pass(1);
  EXPECT_EQ(HeightOf("RBSafe/H/Edit"), home) << "a redraw closes the menu";
  EXPECT_EQ(HeightOf(kStorageSlot), 0);
}

TEST_F(MainHUD, ASlotStaysUpUntilItsLastRewardHasLanded) {
  ComeHome();
  MainHUDSubMenu& menu = *hud->GetSubMenu();
  // Holds on a slot are counted: two are taken and one is given back, so the slot stays up, even
  // through a redraw. The setting slot shows that the others are not raised with it.
  menu.AttachSubMenuFX(At(kStorageSlot));
  menu.AttachSubMenuFX(At(kStorageSlot));
  menu.DetachSubMenuFX(At(kStorageSlot));
  Pass(1);
  MainHUDWidget::SetDirtyView();
  Pass(0.1);
  EXPECT_EQ(HeightOf(kStorageSlot), 160);
  EXPECT_EQ(HeightOf("RBSafe/SubMenu/A-Setting"), 0);

  // The player opens the menu while a slot is moving down.
  menu.DetachSubMenuFX(At(kStorageSlot));
  Touch("MenuBar");
  Pass(1);
  PointOf(At(kStorageSlot)->At("BG"));
  // With no reward holding the slot, the submenu must lie at the depth of the HUD itself, even
  // though opening the menu broke into the slot's way down.
  EXPECT_EQ(menu.subMenu->GetComponent<engine::Panel>()->depth, hud->GetComponent<engine::Panel>()->depth);
  EXPECT_TRUE(IsSeen("RBSafe/H/NoticeButton"));
}

TEST_F(MainHUD, MakesRoomForAViewAndComesBack) {
  ComeHome();
  Touch("Ranking");
  Pass(1);
  EXPECT_EQ(ui.GetCurrentState(), UIState::GUIView);
  // The money stays in sight above a view, while the lower corners make room for it.
  EXPECT_TRUE(IsSeen("RT/V/Coin"));
  EXPECT_FALSE(IsSeen("RBSafe/H"));
  EXPECT_FALSE(IsSeen("LB/H"));
  Picture("hud-view");

  PressBack();
  Pass(1);
  EXPECT_EQ(ui.GetCurrentState(), UIState::Normal);
  // Zero means that the corner has come all the way back.
  EXPECT_EQ(At("RBSafe/H")->LocalPosition(), engine::Vector3());
  PointOf(At("LB/H/FieldDeco"));
}

TEST_F(MainHUD, TheCornerComesForDecorationsThatFlyThereAndLeavesAfterTheLast) {
  ComeHome();
  // The HUD is hidden first, so the corner can be in place only because decorations hold it there.
  // Two holds and one release keep it at 0, and the second release sends it out to the left.
  hud->HideAll();
  hud->AttachDecoFX();
  hud->AttachDecoFX();
  hud->DetachDecoFX();
  Pass(1);
  EXPECT_EQ(At("LB/H")->LocalPosition().x, 0);
  hud->DetachDecoFX();
  Pass(0.2);
  EXPECT_LT(At("LB/H")->LocalPosition().x, 0);

  // If the HUD's corner is called back while it moves out, it must not stay in front of all screens.
  hud->ExpandAll();
  Pass(1);
  EXPECT_EQ(hud->object->At<engine::Panel>("LB/H")->depth, hud->GetComponent<engine::Panel>()->depth);
}

TEST_F(MainHUD, MissionsAreMarkedWhenAStepCanBeClaimed) {
  ComeHome();
  std::int32_t points = Designs().DailyMissionStep->Item(1)->Point();
  // The first step can be claimed at exactly its number of points, not one below, and no longer
  // once it has been rewarded. Another group does not set the mark, however many points it has.
  struct {
    const char* group;
    std::int32_t points, rewardedStep;
    bool isMarked;
  } cases[] = {{"DailyMission", points - 1, 0, false},
               {"DailyMission", points, 0, true},
               {"DailyMission", points, 1, false},
               {"TotalMission", 100'000, 0, false}};
  for (auto& c : cases) {
    auto mission = std::make_shared<Kivra::DailyMission>();
    mission->SetMissionPoint(c.points);
    mission->SetRewardedStepRef(c.rewardedStep);
    // The other missions are removed, so the mark depends on this one alone.
    Me().MissionData->Missions = {};
    Me().MissionData->Missions[c.group] = mission;
    MainHUDWidget::SetDirtyNewIcon();
    Pass(0.1);
    EXPECT_EQ(IsSeen("LT/Icons/Header/MissionCenter/New"), c.isMarked) << c.group << " " << c.points;
  }
}

TEST_F(MainHUD, TheMenuIsMarkedOnlyForWhatItHolds) {
  constexpr const char *kMenu = "RBSafe/H/MenuBar/New", *kNet = "RBSafe/SubMenu/1-FishKeepnet";
  ComeHome();
  // Mail would be news as well, so both boxes are emptied to leave the fish as the one reason for
  // a mark.
  Me().MailBox->Items = {};
  Me().SocialMailBox->Items = {};
  auto expectMark = [&](bool isMarked) {
    MainHUDWidget::SetDirtySubMenu();
    MainHUDWidget::SetDirtyNewIcon();
    Pass(0.5);
    EXPECT_EQ(IsSeen(kMenu), isMarked);
  };
  // Without a fish at the start, the first expectation would have nothing to be marked for.
  ASSERT_FALSE(Me().Keepnet.empty());
  expectMark(true);
  EXPECT_TRUE(At(kNet)->IsActiveSelf());

  // The wardrobe has no slot in the menu, so a mark for its news would stay for good.
  DataManager::Instance().Local->SetList(PlayerLocalData::Key::List_NewBodyCloth, std::vector<std::int32_t>{110003});
  // Empties the net but keeps the fish, which are put back for the check below.
  auto fish = std::exchange(Me().Keepnet, {});
  expectMark(false);

  // The menu is marked for a caught fish only at home, where the player can deal with it.
  Me().Keepnet = fish;
  // Another ID makes this town count as someone else's, with the fish still in the net.
  std::int64_t home = std::exchange(Town().ID, 77);
  expectMark(false);
  Town().ID = home;
  expectMark(true);
}

TEST_F(MainHUD, ASecondLineOfIconsIsClearOfTheQuestsAndItsTimesOfEachOther) {
  ComeHome();
  SceneObject* header = At("LT/Icons/Header");
  // Switching on every icon makes the header as full as it can get, so it needs its second line.
  for (SceneObject* icon : header->Children()) icon->SetActive(true);
  header->GetComponent<engine::Grid>()->Reposition();
  Picture("all-icons");
  SceneObject* sixth = header->Children()[5];
  // Half the width of an icon and half that of the button. Middles at least 51 apart mean that the
  // two do not overlap.
  constexpr float kHalfWidths = 36 + 15;
  EXPECT_GE(PointOf(sixth).x - PointOf(WaitFor("Quest Widget/PutAway")).x, kHalfWidths);

  // The times below the icons do not overlap or break inside a number, even with the widest digits.
  At("LT/Icons/Header/LuckyLv")->SetActive(false);
  header->GetComponent<engine::Grid>()->Reposition();
  // Holds the right edge of the previous time and the height of its line. The start lies so far to
  // the left that the first time passes. Edges are compared within one line only, so the icons
  // must be listed from left to right.
  float end = -1e6f, row = 0;
  for (auto& [icon, text, lines] :
       {std::tuple("Invitation", "44:44:44", 1), std::tuple("AllianceRank", "24d 20h 44min", 2),
        std::tuple("IndividualRanking", "20h 44min 44s", 3)}) {
    auto* time = header->At(icon)->At<engine::Label>("Time");
    time->text = text;
    EXPECT_EQ(time->LineCount(), lines) << icon;
    engine::Vector3 place = header->At(icon)->LocalPosition();
    // A time is centred below its icon, so it reaches half its printed width to either side.
    float half = time->PrintedSize().x / 2;
    if (place.y == row) EXPECT_GE(place.x - half, end) << icon;
    end = place.x + half;
    row = place.y;
  }
}

TEST_F(MainHUD, NoButtonLeavesThePlayerStuck) {
  ComeHome();
  for (auto* button : hud->object->GetComponentsInChildren<engine::Button>()) {
    SCOPED_TRACE(button->object->Parent()->Name() + "/" + button->object->Name());
    // These buttons lead to other towns.
    if (button->object->IsChildOf(At("LB/H/Lands"))) continue;
    // Called directly instead of through a touch, so it does not matter whether something lies in
    // front of the button.
    button->OnClick();
    Pass(0.6);
    // Some buttons open nothing, so Back is pressed only when the state has changed.
    if (ui.GetCurrentState() != UIState::Normal) PressBack();
    Pass(0.6);
    EXPECT_EQ(ui.GetCurrentState(), UIState::Normal);
  }
}

TEST_F(MainHUD, AwayFromHomeItShowsTheOwnerAndTheWayBack) {
  ComeHome();
  EXPECT_FALSE(IsSeen("LB/H/MyTown"));
  SceneHelper::LeaveTown(-1, 0);
  WaitUntil([&] { return !DataManager::Instance().IsInMyTown() && ui.GetCurrentState() == UIState::Normal; }, 60);
  Pass(1.5);
  // The HUD is looked up again after the journey, as the pointer from home may no longer be the
  // current one.
  hud = MainHUDWidget::Find();
  Picture("hud-townsfolk");
  for (const char* path : {"LT/H/ResidentProfile", "LB/H/MyTown"}) EXPECT_TRUE(IsSeen(path)) << path;
  for (const char* path : {"LT/H/Profile", "LB/H/FieldDeco", "RBSafe/H/Edit", "RT/V/Coin/Add", "L/H/Social"}) {
    EXPECT_FALSE(IsSeen(path)) << path;
  }

  // With another number, the town counts as a neighbour's.
  Town().ID = 77;
  MainHUDWidget::SetDirtyView();
  Pass(0.1);
  Touch("Social/Button");
  Pass(0.5);
  Picture("hud-neighbour");
  EXPECT_TRUE(IsSeen("L/H/Social/Grid/3-Water"));
  // The slash shows that the water is written as an amount out of a limit.
  EXPECT_NE(Text("L/H/Social/Grid/3-Water/Qty").find('/'), std::string::npos);
  // Puts back the ID of the town that was really loaded before the journey home begins.
  Town().ID = -1;

  Touch("MyTown");
  WaitUntil([&] { return DataManager::Instance().IsInMyTown() && ui.GetCurrentState() == UIState::Normal; }, 60);
}

}  // namespace
