/*
 * Sows, harvests and waters the plots in a guild's town. Each handler creates a GuildWork, which
 * checks where the player is, fetches plots with Plot and changes them with Grow, Store or
 * Harvest. The changes gather in news_, so Announce must come last, once for the whole request.
 */
#include "sandbox/Answers.h"
#include "sandbox/rules/Guilds.h"

namespace sandbox {
namespace {

// Work on the guild's fields. The request is answered with a bare result. A notification with the outcome goes to all
// members who are there, including the one who has done the work.
class GuildWork {
 public:
  GuildWork(Act& act, const char* failure) : act_(act), failure_(failure) {
    int guild = GuildIdOf(act.World, act.Me);
    if (guild == 0) act.Refuse("AssociationIdError");
    act.Require(act.TownId == World::GuildTown(guild), "AssociationIdError", "The player is not in the guild's town");
  }

  // The plot must be in the state that the work needs. A number listed twice is refused as well,
  // because the first Grow has already changed that state.
  Json& Plot(int no, bool isSown) {
    Json* plot = Find(act_.Town["FarmList"], "FarmNo", no);
    act_.Require(plot, failure_, "There is no such plot");
    if ((Number(*plot, "CropRef") != 0) != isSown) act_.Refuse(failure_);
    return *plot;
  }

  // Without a helper the last one is cleared, so a new crop can be watered by anybody.
  void Grow(Json& plot, int crop, engine::DateTime ripeAt, std::int64_t helper = 0) {
    Json change = {{"FarmNo", plot["FarmNo"]}, {"CropRef", crop}, {"GrowAt", ripeAt}, {"HelperId", helper}};
    plot.update(change);
    news_["AssociationFarmChangeList"].push_back({{"FarmChangeCropState", change}});
  }

  void Store(int crop, int delta) { ChangeGuildStore(act_, Guild(), crop, delta, news_); }

  void Harvest(int crop) {
    int fruits = YieldOfGuildPlot(act_.World, Guild(), crop);
    Store(crop, fruits);
    RecordInGuild(act_, Guild(), "Collect", crop, fruits);
  }

  void Announce(const char* notification) { act_.Notify(Act::To::Town, notification, news_); }

 private:
  Json& Guild() { return *FindGuild(act_.World, GuildIdOf(act_.World, act_.Me)); }

  Act& act_;
  const char* failure_;
  Json news_ = {{"Result", "Success"}};
};

}  // namespace

void AddGuildFarmAnswers(Answers& answers) {
  answers.On("AssociationFarmCropAddReq", [](Act& act) {
    GuildWork work(act, "AssociationFarmAddError");
    int crop = act.Asked("CropRef"), seeds = 0;
    const Json& row = act.Design.Row("Crop", crop);
    int share = 100 - Number(GuildBagOf(act.World, act.Me), "ShortenTimePercent");
    for (int no : act.AskedList("FarmNoList")) {
      // Multiplies before dividing so that whole numbers lose little. With 60 minutes and 20
      // percent off, 60 * 60 * 80 / 100 gives 2880 seconds.
      work.Grow(work.Plot(no, false), crop, Now().AddSeconds(Number(row, "AssociationCoolTime") * 60 * share / 100));
      seeds += Number(row, "QuantityConsumed");
    }
    work.Store(crop, -seeds);
    work.Announce("AssociationFarmCropAddNoti");
  });
  answers.On("AssociationFarmCropCollectReq", [](Act& act) {
    GuildWork work(act, "AssociationFarmCollectError");
    for (int no : act.AskedList("FarmNoList")) {
      Json& plot = work.Plot(no, true);
      if (Date(plot, "GrowAt") > Now()) act.Refuse("AssociationFarmCollectError");
      // Must come before Grow, which sets the crop to 0.
      work.Harvest(plot["CropRef"]);
      work.Grow(plot, 0, {});
    }
    work.Announce("AssociationFarmCropCollectNoti");
  });
  answers.On("AssociationFarmCropWaterReq", [](Act& act) {
    GuildWork work(act, "AssociationFarmCropWaterError");
    Json& plot = work.Plot(act.Asked("FarmNo"), true);
    // A plot remembers one helper, so this refuses whoever watered it last.
    if (plot["HelperId"] == act.Me.Id()) act.Refuse("AssociationFarmCropRepeatWaterError");
    int minutes = act.Design.Constant("AssociationCropWaterReduceTime");
    work.Grow(plot, plot["CropRef"], Date(plot, "GrowAt").AddMinutes(-minutes), act.Me.Id());
    work.Announce("AssociationFarmCropWaterNoti");
  });
}

}  // namespace sandbox
