/*
 * Answers the requests about farm plots, from placing them to sowing, watering and harvesting. A
 * plot is an entry in the town's FarmList: a CropRef of 0 means that it is bare, and GrowAt is the
 * time at which its crop is ripe. Sowing and harvesting both go through SetCrop, so nothing done
 * for one crop carries over to the next. Handlers work on references into the town and then show
 * the changed plot.
 */
#include "sandbox/rules/Deeds.h"
#include "sandbox/rules/Gains.h"
#include "sandbox/rules/Ledger.h"
#include "sandbox/rules/Placing.h"
#include "sandbox/rules/Shares.h"
#include "sandbox/rules/Stars.h"

namespace sandbox {
namespace {

Json& Plot(Act& act, int no) { return act.Item(act.Town["FarmList"], "FarmNo", no); }

// Refuses bare plots and ripe crops, so callers get a plot whose GrowAt still lies ahead.
Json& GrowingPlot(Act& act) {
  Json& plot = Plot(act, act.Asked("FarmNo"));
  act.Require(Number(plot, "CropRef") != 0, "CropNotExist", "Nothing grows there");
  if (Date(plot, "GrowAt") <= Now()) act.Refuse("NotGrowing");
  return plot;
}

// Sets or removes the plot's crop. Removes everything that was done for the last crop.
void SetCrop(Act& act, Json& plot, int crop, engine::DateTime ripeAt) {
  Json bare = {{"CropRef", crop}, {"GrowAt", ripeAt}};
  // Besides the crop and its time, only these fields survive, where the plot has them. HelperId is
  // dropped, for instance, so the next crop can be watered again.
  for (const char* field : {"FarmNo", "FarmRef", "TownRef", "Pos", "Element"}) {
    if (plot.contains(field)) bare[field] = plot[field];
  }
  act.Show("FarmChangeCropState", plot = bare);
}

// Charges nothing itself. The callers do that afterwards, one in seeds and the other in crystals.
void Sow(Act& act, int no) {
  act.Home();
  int crop = act.Asked("CropRef"), minutes = Number(act.Row("Crop", crop), "CoolTime");
  act.RequireLevel(Number(act.Row("Stuff", crop), "LevLimit"));
  Json& plot = Plot(act, no);
  act.Require(Number(plot, "CropRef") == 0, "CropExist", "Something grows there already");
  SetCrop(act, plot, crop, Now() + TimeFor(act, {"Farm", plot, nullptr, crop}, minutes * 60));
  if (crop == kGoldenSeed) StarOf(act, plot);  // chooses the star now, by the present weather
  CountDeed(act, "FarmCropAdd", crop);
}

void HarvestPlots(Act& act) {
  act.Home();
  Json more = Json::array();
  for (int no : act.AskedList("FarmNoList")) {
    Json& plot = Plot(act, no);
    int crop = Number(plot, "CropRef");
    act.Require(crop != 0, "CropNotExist", "Nothing grows there");
    // A GrowAt equal to the present moment counts as ripe. Finishing early relies on this, as it
    // sets GrowAt to Now().
    if (Date(plot, "GrowAt") > Now()) act.Refuse("BadGrowAt");
    int count = Number(act.Design.Row("Crop", crop), "FruitQty");
    // Must be read before SetCrop clears the plot. With 0, the crop itself is harvested and may
    // bring more; otherwise the star is harvested in its place, with nothing extra.
    int star = StarOf(act, plot);
    Harvest(act, star != 0 ? star : crop, count);
    if (star == 0) more.push_back(MoreOf(act, {"Farm", plot, nullptr, crop}, crop, count));
    SetCrop(act, plot, 0, {});
    CountDeed(act, "FarmCropCollect", crop, count);
  }
  GiveWhatFits(act, more);
}

}  // namespace

void AddFarmAnswers(Answers& answers) {
  const Sort& farms = SortNamed("Farm");
  answers.On("FarmAddReq", [&farms](Act& act) {
    int most = 0;
    // The last row that the player's level reaches wins, so rows must come in ascending order.
    // With 2 plots from level 1 and 4 from level 5, a player of level 3 may have 2.
    for (auto& [level, count] : act.Design.Rows("FarmQty")) most = level <= act.Level() ? count.get<int>() : most;
    if (CountAlike(act, farms) >= most) act.Refuse("OverflowFarm");
    PayCoins(act, Number(act.Row("Farm", act.Asked("FarmRef")), "Price"));
    Place(act, farms);
  });
  answers.On("FarmRemoveReq", [&farms](Act& act) { Remove(act, farms, act.Asked("FarmNo")); });

  answers.On("FarmCropAddReq", [](Act& act) {
    if (act.Asked("CropRef") == kGoldenSeed && act.Request["WeatherType"] != act.Bag["GoldenSeed"]["WeatherType"]) {
      act.Refuse("DifferentWeather");
    }
    for (int no : act.AskedList("FarmNoList")) Sow(act, no);
    // Takes one seed for each listed plot, so three numbers cost 3. A number listed twice is
    // refused in Sow, because the first pass has already planted there.
    Take(act, Goods::Stuff, act.Asked("CropRef"), static_cast<int>(act.AskedList("FarmNoList").size()));
  });
  answers.On("FarmCropAddNowReq", [](Act& act) {
    Sow(act, act.Asked("FarmNo"));
    Pay(act, Money::Crystal, Number(act.Row("Crop", act.Asked("CropRef")), "Crystal"));
  });
  answers.On("FarmCropFinishNowReq", [](Act& act) {
    act.Home();
    Json& plot = GrowingPlot(act);
    // The price depends on the old GrowAt, so this must come before the next line overwrites it.
    if (!IsPlainStarSeed(act, plot["CropRef"])) PayToSkip(act, "FarmProductionTime", Date(plot, "GrowAt"));
    plot["GrowAt"] = Now();
    act.Show("FarmChangeCropState", plot);
  });
  answers.On("StarProductPreCaculateReq", [](Act& act) {
    Json* plot = Find(act.Town["FarmList"], "FarmNo", act.Asked("FarmId"));
    if (!plot || Number(*plot, "CropRef") == 0) act.Refuse("BadParam");
    act.Require(StarOf(act, *plot) != 0, "BadCropRef", "That is no star seed");
    act.Show("FarmChangeCropState", *plot);
  });
  answers.On("FarmCropCollectReq", HarvestPlots);
  answers.On("FarmCropCollectMultiReq", HarvestPlots);

  answers.On("MultiCollectBuyReq", [](Act& act) {
    const Json& row = act.Row("MultiCollect", act.Asked("MultiCollectRef"));
    Take(act, Goods::Ticket, Number(row, "Ticket"), 1);
    Json right = {{"MultiCollectType", row["Type"]}, {"EndAt", Now().AddMinutes(Number(row, "Duration"))}};
    Json& rights = act.Bag["MultiCollectList"];
    auto held = std::ranges::find_if(rights, [&](const Json& one) { return one["MultiCollectType"] == row["Type"]; });
    // There is one entry for each type. Buying again replaces EndAt with a time counted from now,
    // and does not add to what was left.
    held == rights.end() ? rights.push_back(right) : held->update(right);
    act.Tell("MultiCollectChangeState", right);
  });

  answers.On("FarmCropWaterReq", [](Act& act) {
    act.Require(!act.IsAtHome(), "CannotWater", "Only visitors water");
    Json& plot = Plot(act, act.Asked("FarmNo"));
    if (Number(plot, "CropRef") == 0) act.Refuse("CropNotExist");
    // A missing HelperId counts as 0, which means that nobody has watered this crop yet.
    if (plot.value("HelperId", std::int64_t{0}) != 0) act.Refuse("AlreadyWatering");
    Json& bucket = act.Bag["FarmWaterBucketInfo"];
    UseRefilling(act, bucket, "FarmWaterBucket", act.Design.Constant("FarmWaterBucketCountMax"),
                 act.Design.Constant("FarmWaterBucketCoolTimeMinute"));
    act.Answer["FarmWaterBucketInfo"] = bucket;
    plot["HelperId"] = act.Me.Id();
    act.Show("FarmChangeCropState", plot);
    Earn(act, Money::Heart, Number(act.Design.Row("Farm", Number(plot, "FarmRef")), "HelperHeart"));
    CountDeed(act, "FarmCropWater", Number(plot, "CropRef"));
    ThankHelper(act, "FarmCropWater");
  });
}

}  // namespace sandbox
