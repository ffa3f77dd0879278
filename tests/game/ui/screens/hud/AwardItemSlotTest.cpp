/*
 * Gives one reward slot a series of rewards and checks its icon, count, points, background and
 * selection mark after each. Item data comes from small tables and icons from an archive filled by
 * hand. Because the slot is reused, anything left over from one reward would show up in the next.
 */
#include "engine/render/materials/Texture.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Scene.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/TextureWidget.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/ui/screens/invitation/AwardItemSlot.h"
#include "tests/support/game/WidgetTest.h"

namespace {

using AwardSlots = WidgetTest;

TEST_F(AwardSlots, ShowEachKindOfReward) {
  tables.Set("Stuff", R"({"1": {"Name": "Carrot", "Type": "Silo"}})");
  tables.Set("Ticket", R"({"1": {"Name": "Wheel", "Type": "Gacha"}})");
  tables.Set("Equipment", R"({"1": {"Name": "Hat", "Rarity": 3, "Prosperity": 20}})");
  tables.Set("Furniture", R"({"1": {"Name": "Bed", "InteriorPoint": 4}})");
  // Nothing but the names of these textures is compared, so blank ones will do.
  auto icons = engine::AssetSource::OpenFolder("nowhere");
  for (std::string name : {"AD_Coin", "AD_Dia", "AD_Heart", "AD_Gacha", "Carrot"}) {
    icons->Put(name, std::make_shared<engine::Texture>(8, 8));
  }
  ResourceHelper::SetArchive(E_BUNDLE_TYPE::GUITexItem, -1, icons);
  // An empty icon skips the icon check, and empty points mean that the Add part must be hidden.
  // The points come from Prosperity (20) and InteriorPoint (4). Coin comes again at the end to
  // show that the points of the furniture before it disappear.
  struct {
    RewardCategory type;
    const char *icon, *points;
    bool isSelected;
  } cases[] = {{RewardCategory::Coin, "AD_Coin", "", false},    {RewardCategory::Crystal, "AD_Dia", "", true},
               {RewardCategory::Heart, "AD_Heart", "", false},  {RewardCategory::Stuff, "Carrot", "", false},
               {RewardCategory::Ticket, "AD_Gacha", "", false}, {RewardCategory::Equipment, "", "20", false},
               {RewardCategory::Furniture, "", "4", false},     {RewardCategory::Coin, "AD_Coin", "", false}};
  auto* slot = MakeFrom(R"(<object template="UI/Slots/AwardItemSlot" name="Slot"/>)")->GetComponent<AwardItemSlot>();
  for (auto& c : cases) {
    SCOPED_TRACE(static_cast<int>(c.type));
    slot->UpdateData(std::make_shared<AwardCellData>(c.type, 1, 1200, c.isSelected));
    if (*c.icon) EXPECT_EQ(slot->Icon->texture->Name(), c.icon);
    EXPECT_EQ(slot->Count->text, "1200");
    EXPECT_EQ(slot->Add->IsActive() ? slot->AddCount->text.Value() : "", c.points);
    EXPECT_EQ(slot->Bg->spriteName == "StitchBoxBrown", c.type != RewardCategory::Equipment);
    EXPECT_EQ(slot->Select->IsActive(), c.isSelected);
  }
  TakeComplaints();  // about icons that are in other archives
  // The archive is registered globally and would otherwise serve later tests too.
  ResourceHelper::SetArchive(E_BUNDLE_TYPE::GUITexItem, -1, nullptr);
}

}  // namespace
