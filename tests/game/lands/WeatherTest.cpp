/*
 * Plays the sowing of golden seeds while the weather changes, the screen with the odds of each
 * weather's bag, and the cell that shows item icons. StrokeWithGoldenSeeds leaves the finger down,
 * so a test can let the weather turn before Lift ends the stroke. The servers and DataManager each
 * have their own idea of the weather, and the first test sets the two apart to see how the client
 * recovers.
 */
#include "engine/scene/Template.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextureWidget.h"
#include "engine/widgets/controls/EventTrigger.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/farm/CropSeedWidget.h"
#include "game/ui/screens/shared/CommonItemIconListSlot.h"
#include "game/ui/screens/weather/WeatherHarvestMeterWidget.h"
#include "schema/design/Crop.h"
#include "schema/design/Gacha.h"
#include "schema/wire/Common.h"
#include "tests/game/fields/PlayedFields.h"

namespace {

class GoldenWeather : public PlayedFields {
 protected:
  // The patch of ATurnStopsTheSowing repeats this number as SiloItemRef, and both must agree.
  static constexpr std::int32_t kGoldenSeed = 50102;

  void StrokeWithGoldenSeeds() {
    Tap(Soil(11));
    Pass(1.5);
    engine::SceneObject* seed = WaitFor("Crop Seed Widget")->GetComponent<CropSeedWidget>()->GetButton(kGoldenSeed);
    // Scrolls until the seed is at least 60 to the left of the arrow. The arrow is looked for
    // again after each step, because the condition needs its position and it may be gone by then.
    while (PointOf(seed).x > PointOf(Find("ArrowR")).x - 60) {
      Touch("ArrowR");
      Pass(1);
      if (!Find("ArrowR")) break;
    }
    Stroke(seed, {Soil(11), Soil(12)});
  }

  // Returns nullptr if the open tab has no such prize, which is how the rain tab is shown to lack
  // a prize of the sun.
  static engine::SceneObject* Prize(std::int32_t id) {
    for (auto* slot : Find("Odds")->GetComponentsInChildren<AwardSlot>()) {
      if (slot->data->cardBagContent->ID() == id) return slot->object;
    }
    return nullptr;
  }
};

TEST_F(GoldenWeather, ATurnStopsTheSowing) {
  EnterAt({8.5f, 12.5f}, R"({"Operators": {"WeatherSeconds": 600},
      "Player": {"Silo": {"SiloItemList": {"+": [{"SiloItemRef": 50102, "SiloItemCount": 3}]}}}})");
  EXPECT_TRUE(Find("Weather/Sun"));
  StrokeWithGoldenSeeds();
  // Equals WeatherSeconds, so the weather turns with the finger still down.
  Skip(600);
  servers->CatchUp();
  Pass(1);
  Lift();
  Picture("weather-turned");
  EXPECT_TRUE(IsWritten("golden seeds has turned"));
  Touch("ClosePopUp");
  Pass(6);
  EXPECT_FALSE(Find("Weather/Sun") || Find("Line Noti Drop Star Widget"));
  EXPECT_EQ(servers->CountOf("FarmCropAddReq"), 0);
  EXPECT_FALSE(Plot(11)->IsLocked());

  // The client has missed the change of the weather, and learns of it by the servers' refusal.
  DataManager::Instance().WeatherType = Kivra::Blueprint::GoldenSeedWeatherType::Clear;
  StrokeWithGoldenSeeds();
  Lift();
  Touch("ClosePopUp");
  Pass(1);
  EXPECT_FALSE(Find("Weather/Sun"));
  EXPECT_EQ(InSilo(kGoldenSeed), 3);

  StrokeWithGoldenSeeds();
  Lift();
  WaitForAnswer("FarmCropAddReq", 2);
  // Two plots take two of the three seeds, which the stopped and the refused strokes have left
  // untouched.
  EXPECT_EQ(InSilo(kGoldenSeed), 1);
  WaitUntil(IsFree);
  Tap(Soil(11));
  WaitFor("Card/Name");
  EXPECT_FALSE(Find("LuckyPowderUse")) << "it is up to the weather alone";
}

TEST_F(GoldenWeather, EachBagHasItsOwnOdds) {
  EnterAt({8.5f, 12.5f});
  Touch("Weather");
  Pass(1);
  Picture("weather-about");
  Touch("SunTab");
  Pass(0.2);
  EXPECT_EQ(TextOf("Detail/Chance"), "70.000%");
  Tap(Prize(9102));
  Pass(0.2);
  Picture("weather-sun");
  EXPECT_EQ(TextOf("Detail/Chance"), "25.000%");
  EXPECT_FALSE(Prize(9103)->At("Selected")->IsActive());
  Touch("RainTab");
  Pass(0.2);
  Picture("weather-rain");
  // The tab brings its own selection: the 25.000% of the last tap must be gone.
  EXPECT_EQ(TextOf("Detail/Chance"), "70.000%");
  EXPECT_EQ(Prize(9201)->At<engine::Label>("Proportion")->text, "5.000%");
  EXPECT_FALSE(Prize(9103));

  // Without this ID the sun tab still has to open, with an empty chance.
  DataManager::Instance().GoldenSeedClearMasterDataID = 0;
  Touch("SunTab");
  Pass(0.2);
  EXPECT_EQ(TextOf("Detail/Chance"), "");
  Touch("ClosePopUp");
  Pass(1);

  int ledBack = 0;
  WidgetManager::Instance().Show<land::WeatherHarvestMeterWidget>("WeatherHarvestMeterWidget", [&](auto* meter) {
    meter->BackToBaseView = [&] { ledBack++; };
    // The rain tab is asked for before the view is set up, and the chance below must be that of
    // the first prize shown.
    meter->OnPreOnSetupViewAsObservable().Subscribe([meter] { meter->FocusTabAsync("Rain"); }).EndWith(meter);
  });
  Pass(1);
  EXPECT_EQ(TextOf("Detail/Chance"), "70.000%");
  Touch("ClosePopUp");
  // A second tap while the screen closes must not call BackToBaseView again.
  Touch("ClosePopUp");
  Pass(1);
  EXPECT_EQ(ledBack, 1);
  EXPECT_FALSE(Find("WeatherHarvestMeterWidget"));

  Touch("Weather");
  Pass(1);
  Touch("Explanation/Buy");
  Pass(1);
  EXPECT_TRUE(Find("NewAllShop Widget") && !Find("WeatherHarvestMeterWidget")) << "the shop opens in front";
  PressBack();
  Pass(1);
  Touch("Profile/ForeFrame");
  Pass(1);
  Touch("Weather");
  Pass(1);
  EXPECT_FALSE(Find("WeatherHarvestMeterWidget")) << "it would lie behind the profile";
}

using ItemIcons = PlayedTown;

TEST_F(ItemIcons, ShowEveryKindAndForgetTheLastItemOfTheirCell) {
  Enter();
  auto original = engine::Resources::Load<engine::Template>("UI/Slots/CommonItemIconListSlot");
  auto* slot = WidgetManager::Instance()
                   .Spawn(*original, PanelType::Front, WidgetAnchor::Center, {})
                   ->GetComponent<CommonItemIconListSlot>();
  CommonItemIcon& icon = *slot->itemIcon;
  using enum ItemIconType;
  // Type, number and whether there is a picture. Stuff 1234 and RaftPoint have none and get the
  // texture for missing items.
  const std::tuple<ItemIconType, int, bool> cases[] = {
      {Stuff, 50001, true}, {Stuff, 1234, false},    {EquipmentFragment, 1, true}, {Furniture, 40001, true},
      {Ticket, 7000, true}, {Artifact, 41001, true}, {EventPoints, 0, true},       {FreeCrystal, 0, true},
      {Ep, 0, true},        {RaftPoint, 0, false}};
  for (auto [type, ref, hasPicture] : cases) {
    icon.SetItem(type, ref, 1200);
    EXPECT_EQ(icon.iconTexture->texture != ResourceHelper::GetMissingItemIconTexture(), hasPicture) << int(type);
    EXPECT_EQ(icon.countLabel->text, "1,200");
  }
  // The loop ended on RaftPoint, so FreeCrystal can come only from this call, which passes a type
  // of 0 and a reward item with default values.
  icon.SetItem(0, 0, 3, 0, std::make_shared<Kivra::RewardItem>(), {}, {}, {}, {}, {}, 5);
  EXPECT_EQ(icon.GetCurrenItemIconType(), FreeCrystal);

  int clicks = 0;
  slot->UpdateData(
      NormalItemIconListData::Create().WithItem(Coin, 0, 5).WithCallbacks([&] { clicks++; }, {}, {}).Build());
  icon.eventTrigger->OnClick();
  // This item brings no callbacks. The click after it must not reach that of the coins, so the
  // count stays at 1. An amount of 0 is shown as no text.
  slot->UpdateData(NormalItemIconListData::Create().WithItem(Heart, 0, 0).Build());
  icon.eventTrigger->OnClick();
  EXPECT_EQ(clicks, 1);
  EXPECT_EQ(icon.countLabel->text, "");
}

}  // namespace
