#include "engine/widgets/TextureWidget.h"
#include "game/characters/AvatarManager.h"
#include "game/characters/PlayerCharacter.h"
#include "game/core/GameManager.h"
#include "game/core/SceneTransitions.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/data/social/AssoicationData.h"
#include "game/data/town/production/FarmData.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/lists/UIReuseGrid.h"
#include "game/ui/screens/guild/fields/GuildCropSeedWidget.h"
#include "game/ui/screens/guild/records/DateSlot.h"
#include "game/ui/screens/guild/records/HistorySlot.h"
#include "game/ui/screens/guild/records/IntegralListWidget.h"
#include "game/ui/screens/guild/stores/AssStorageItemSlot.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/effects/icons/UIPropProfile.h"
#include "game/world/fields/FarmController.h"
#include "game/world/fields/FarmManager.h"
#include "game/world/ground/Ground.h"
#include "game/world/helpers/MathFunctions.h"
#include "game/world/props/SmallProps.h"
#include "tests/game/fields/PlayedFields.h"

#include <fmt/format.h>

namespace {

class GuildLand : public PlayedFields {
 protected:
  static constexpr std::int32_t kCorn = 50003, kPeach = 51005, kBread = 20120;

  static AssoicationData& Guild() { return *DataManager::Instance().AssoicationData; }
  static std::int64_t Own(std::int32_t stuff) { return Me().Seed->FindItemByRefID(stuff); }
  static std::int64_t Guilds(std::int32_t stuff) { return Guild().AssSilo->FindItemByRefID(stuff); }

  void Arrive(const std::string& patch = "") {
    situation = "Guild";
    Enter(patch);
    WaitForAnswer("TownLoadFinishedReq");
    SceneHelper::LeaveTownToAllianceTown();
    WaitForAnswer("TownLoadFinishedReq", 2);
    Pass(2);
  }
  void GoTo(const engine::SceneObject* thing) {
    AvatarManager::Instance().GetPlayerCharacter()->WarpTo(
        MathFunctions::GetLogicPosByPhysicPos(thing->Position() + engine::Vector3(1.5f, 0, 3.5f)));
    Pass(3);
  }
  void OpenStores() {
    for (auto* prop : GameManager::Scene->GetGround()->object->GetComponentsInChildren<FixedIdentity>()) {
      if (prop->type != IdentifierType::AllianceWarehouse) continue;
      GoTo(prop->object);
      Tap(prop->object);
    }
    WaitFor("AssociationStorageWidget");
    Pass(1);
  }
  void Press(const std::string& button, Line line = Line::current()) {
    Touch(button, line);
    Pass(0.8);
  }
  void PressAt(const engine::SceneObject* thing, Line line = Line::current()) {
    finger.Press(PointOf(thing, line));
    Pass(0.05);
    finger.Release();
    Pass(0.8);
  }
  void Amount(std::string_view number) {
    Touch("Amount/Input");
    Pass(0.1);
    Type(number);
    Pass(0.2);
  }
  engine::SceneObject* Goods(std::int32_t stuff) {
    for (auto* grid : WaitFor("AssociationStorageWidget")->GetComponentsInChildren<UIReuseGrid>()) {
      for (auto& cell : grid->ViewCells()) {
        if (cell->CellDataIndex < 0) continue;
        auto row = std::dynamic_pointer_cast<AssStorageItemData>(grid->GetItem(cell->CellDataIndex));
        if (row && row->RefID == stuff && cell->object->IsActive()) return cell->object->At("Child");
      }
    }
    throw std::runtime_error("There is none of " + std::to_string(stuff));
  }
  // Of the calendar that lies there.
  engine::SceneObject* Day(engine::DateTime day) {
    for (auto* grid : WaitFor("GuildDonateRecord Widget")->At("Child/date")->GetComponentsInChildren<UIReuseGrid>()) {
      for (auto& cell : grid->ViewCells()) {
        if (cell->CellDataIndex < 0) continue;
        auto one = std::dynamic_pointer_cast<DateSlotData>(grid->GetItem(cell->CellDataIndex));
        if (one && one->isShow && one->nowtime == day) return cell->object;
      }
    }
    throw std::runtime_error("That day is not in view");
  }
  UIReuseGrid& Records() { return *WaitFor("GuildDonateRecord Widget")->At<UIReuseGrid>("Child/ListPanel/Slots"); }
};

TEST_F(GuildLand, KeepsWhatItsMembersStoreAndNotesItDown) {
  Arrive();
  OpenStores();
  Picture("guild-silo");
  EXPECT_TRUE(Goods(kPeach)->At("Dim")->IsActive()) << "for who is on a higher level";
  PressAt(Goods(kPeach));
  EXPECT_FALSE(Find("FetchWidget"));

  Press("BtnSave");
  Picture("guild-give");
  PressAt(Goods(kCarrot));
  Amount("99");
  EXPECT_EQ(TextOf("Amount/Input/Label"), "14/14");
  Amount("x");
  EXPECT_EQ(TextOf("Amount/Input/Label"), "1/14");
  Amount("9");
  Press("Button-Plus");
  EXPECT_EQ(TextOf("Amount/Input/Label"), "10/14");
  Picture("guild-give-carrots");

  // A refusal leaves the button free.
  constexpr int kStorageError = 30;
  servers->Misbehave("AssociationStorageItemAddReq", {.Result = kStorageError});
  Press("Button-Select");
  WaitForAnswer("AssociationStorageItemAddReq");
  PressAt(Goods(kCarrot));
  Amount("10");
  Press("Button-Select");
  WaitForAnswer("AssociationStorageItemAddReq", 2);
  Pass(0.5);
  EXPECT_EQ(Own(kCarrot), 4);
  EXPECT_EQ(Guilds(kCarrot), 50);

  Press("AssociationStorageWidget/Close");
  PressAt(Goods(kCarrot));
  Amount("5");
  Picture("guild-take");
  Press("FetchWidget/Button-Select");
  WaitForAnswer("AssociationStorageItemRemoveReq");
  WaitUntil([] { return !Find("FetchWidget"); });
  EXPECT_EQ(Own(kCarrot), 9);
  EXPECT_EQ(Guilds(kCarrot), 45);
  EXPECT_EQ(TextOf("AssociationStorageWidget/Tabs/0/Usage"), "72");

  Press("AssociationStorageWidget/Tabs/1");
  PressAt(Goods(kBread));
  Picture("guild-take-bread");
  EXPECT_TRUE(IsWritten("8")) << "of the newer batch";
  Press("FetchWidget/Close");

  EXPECT_EQ(servers->AskAsNeighbour("AssociationStorageItemAddReq",
                                    R"({"AssociationId": 9, "ItemRef": 50001, "Count": 3})"), "Success");
  Press("BtnInquire");
  WaitFor("GuildDonateRecord Widget");
  Pass(1);
  Picture("guild-records-empty");
  Press("Range");
  engine::DateTime today(2026, 1, 1);
  PressAt(Day(today.AddDays(1)));
  EXPECT_TRUE(IsWritten("That day is yet to come."));
  PressAt(Day(today));
  Press("Sure");
  Press("Query");
  WaitForAnswer("AssociationStorageItemQueryReq");
  Pass(0.5);
  Picture("guild-records");
  ASSERT_EQ(Records().Items().size(), 3u);
  auto newest = std::dynamic_pointer_cast<HistorySlotData>(Records().GetItem(0));
  EXPECT_EQ(newest->owm + newest->num + newest->opt, "MarlowCarrotx3Stored");
  EXPECT_TRUE(IsWritten("-20")) << "for five carrots taken out";
  Press("Rank");
  WaitForAnswer("AssociationMemberScoreQueryReq");
  Pass(0.5);
  Picture("guild-scores");
  EXPECT_TRUE(IsWritten("110")) << "90 before, 40 for ten carrots, and 20 less for five";
}

TEST_F(GuildLand, ShowsLongRecordsPageByPage) {
  std::string records;
  for (int i = 0; i < 120; i++) {
    records += fmt::format(R"({}{{"CreateAt": "now-{}.01:00:00", "AccessType": "{}", "ItemRef": 50001, "Count": {},
        "NickName": "Augustus Featherstonehaugh", "Score": {}}})", i ? "," : "", 2 + i / 60, i % 3 ? "Store" : "Collect", i + 1, i * 4);
  }
  Arrive(R"({"Society": {"Guilds": {"9": {"Records": [)" + records + "]}}}}");
  OpenStores();
  Press("BtnInquire");
  WaitFor("GuildDonateRecord Widget");
  Pass(1);
  Press("Range");
  Press("Earlier");
  EXPECT_TRUE(IsWritten("2025-11"));
  Press("Later");
  // The later day first; a third touch begins anew.
  PressAt(Day({2025, 12, 3}));
  PressAt(Day({2025, 12, 5}));
  PressAt(Day({2025, 12, 31}));
  PressAt(Day({2025, 12, 24}));
  Picture("guild-calendar");
  Press("Sure");
  EXPECT_TRUE(IsWritten("2025-12-24     -     2025-12-31"));
  Press("Query");
  WaitForAnswer("AssociationStorageItemQueryReq");
  Pass(0.5);
  Picture("guild-many-records");
  for (std::size_t rows : {50u, 100u, 120u, 120u}) {
    EXPECT_EQ(Records().Items().size(), rows);
    Records().SetPosition(static_cast<int>(rows) - 1);
    Pass(1);
  }
  EXPECT_EQ(servers->CountOf("AssociationStorageItemQueryReq"), 3);
  Picture("guild-last-records");
}

TEST_F(GuildLand, IsSownFromTheGuildsSiloAndWateredByItsMembers) {
  Arrive();
  GoTo(Soil(3));
  Tap(Soil(3));
  Pass(1.5);
  Picture("guild-seeds");
  std::int64_t own = Own(kCorn), guilds = Guilds(kCorn);
  auto* seed = WaitFor("GuildCrop Seed Widget")->GetComponent<GuildCropSeedWidget>()->GetButton(kCorn);
  Stroke(seed, {Soil(3)});
  Lift();
  WaitForAnswer("AssociationFarmCropAddReq");
  Pass(2);
  EXPECT_TRUE(Plot(3)->Data->HasCrop());
  EXPECT_EQ(Own(kCorn), own);
  EXPECT_EQ(Guilds(kCorn), guilds - 10);

  Tap(Soil(3));
  WaitForAnswer("AssociationFarmCropWaterReq");
  Pass(2);
  Picture("guild-watered");
  Tap(Soil(3));
  Pass(1.5);
  Picture("guild-growing");
  EXPECT_EQ(TextOf("GuildCrop Info Widget/Name"), "Corn");
  std::string before = TextOf("GuildCrop Info Widget/Time");
  Pass(2);
  EXPECT_NE(TextOf("GuildCrop Info Widget/Time"), before);
  PressBack();
  Pass(1);

  auto faces = GameManager::Scene->FXGroup->GetComponentsInChildren<UIPropProfile>();
  ASSERT_EQ(faces.size(), 1u);
  Tap(faces.front()->object);
  WaitForAnswer("AssociationFarmCropWaterRecordReq");
  WaitFor("Guild Other Water Info");
  Pass(1);
  Picture("guild-waterers");
  EXPECT_TRUE(IsWritten("Wren"));
}

}  // namespace
