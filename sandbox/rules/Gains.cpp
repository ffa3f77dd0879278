#include "sandbox/rules/Gains.h"

#include "sandbox/rules/Ledger.h"
#include "sandbox/rules/Luck.h"
#include "sandbox/rules/Masters.h"

#include <algorithm>

namespace sandbox {
namespace {

constexpr int kWhole = 10'000, kMostTimeSaved = 9'000;

// Adds the effects of a skill. The value of an effect is its probability, or its size if it is certain. Each level
// above the first adds to the value.
void AddSkill(Design& design, Json& gains, int skill, int level = 1, int land = 0,
              engine::DateTime until = Now().AddDays(3650)) {
  const Json* row = design.Find("SkillV2", skill);
  if (!row) return;  // a missing skill must not keep a player out of their town
  for (int id : row->at("Effects")) {
    const Json& effect = design.Row("SkillV2Effect", id);
    int value = Number(effect, Number(effect, "Prob") < kWhole ? "Prob" : "EffectValue");
    gains.push_back({{"ID", id},
                     {"EffectValue", value + Number(*row, "LevelValue") * (level - 1)},
                     {"SkillId", skill},
                     {"EndTime", until},
                     {"TownRefList", land == 0 ? Json::array() : Json::array({land})}});
  }
}

// Adds the skills of a land, which depend on its rarity, its resources and the elf that lives there.
void AddLand(Design& design, Json& gains, const Json& land) {
  const Json facts = land.value("MetaData", Json::object());
  auto add = [&](const Json& skills, const std::string& name) {
    if (!skills.contains(name)) return;
    AddSkill(design, gains, Number(skills[name], facts.value("Rarity", "")), 1, land["TownRef"]);
  };
  add(design.Named("LandSkill"), "Rarity");
  for (const char* place : {"Resource-Center", "Resource-Left", "Resource-Right"}) {
    add(design.Named("LandSkill"), facts.value(place, ""));
  }
  add(design.Named("LandElfSkill"), facts.value("Elf", ""));
}

// Returns all effects on the player's own work or, if `worker` is given, on that worker's. An elf only helps the player
// or worker whom it follows.
Json GainsOf(Design& design, const Player& player, const Json* worker = nullptr) {
  Json gains = Json::array();
  int energy = Number(player.Bag["EnergyInfo"], "Energy");
  for (const auto& [id, band] : design.Rows("UserEnergy")) {
    if (Number(band, "Min") <= energy && energy <= Number(band, "Max")) AddSkill(design, gains, band["SkillId"]);
  }
  for (const Json& land : player.Town["TownRefList"]) AddLand(design, gains, land);
  const Json rank = RankOf(design, player.Bag);
  for (const char* skill : {"NoPhysicalExertion", "Double", "NoMaterial", "AddProduction", "ProductionTimeReduction"}) {
    AddSkill(design, gains, Number(rank, skill), 1, 0, Date(player.Bag["EquityChangeBase"], "ExpireAt"));
  }
  auto addOwn = [&](const Json& owner, const char* skills) {
    for (int skill : List(owner, skills)) AddSkill(design, gains, skill, Number(owner, "Level"));
  };
  if (worker) addOwn(*worker, "SkillList");
  for (const Json& elf : List(player.Bag, "ElfList")) {
    bool follows = worker ? elf.value("MasterId", Json()) == worker->at("MasterId") : elf.value("FollowLead", false);
    if (follows) addOwn(elf, "Skills");
  }
  return gains;
}

// Whether the effect helps with this job. Some effects are for one kind of work only, and for certain crops or
// products; 0 in their list stands for all.
bool HelpsWith(const Json& effect, const Job& job) {
  const std::string kind = effect.value("EffectObject", "All");
  auto isMeant = [&job](const Json& thing) { return thing == 0 || thing == job.What; };
  return (kind == "All" || kind == job.Kind) &&
         (job.What == 0 || std::ranges::any_of(List(effect, "EffectObjectId"), isMeant));
}

}  // namespace

void RenewGains(Design& design, Player& player) {
  player.Bag["SkillEffectInfo"]["SkillEffectList"] = GainsOf(design, player);
}

Json RankOf(Design& design, const Json& bag) {
  const Json rank = bag.value("EquityChangeBase", Json::object());
  const Json* row = Date(rank, "ExpireAt") > Now() ? design.Find("Equity", Number(rank, "EquityID")) : nullptr;
  return row ? *row : Json::object();
}

void TellGains(Act& act) {
  RenewGains(act.Design, act.Me);
  act.Notify(Act::To::Me, "SkillEffectNoti", {{"SkillEffectInfo", act.Bag["SkillEffectInfo"]}});
}

int ShareOf(Act& act, const Job& job, const std::string& effect) {
  int share = 0;
  for (const Json& gain : GainsOf(act.Design, act.Me, job.Worker)) {
    const Json &row = act.Design.Row("SkillV2Effect", gain["ID"]), &lands = gain["TownRefList"];
    bool isMeant = row["EffectType"] == effect && HelpsWith(row, job) &&
                   (lands.empty() || lands[0] == Number(job.Thing, "TownRef"));
    if (isMeant) share += Number(gain, "EffectValue");
  }
  return share;
}

engine::TimeSpan TimeFor(Act& act, const Job& job, int seconds) {
  int saved = ShareOf(act, job, "ShortenTimeRate") + ShareOf(act, job, "PlayerShortenTimeRate");
  return engine::TimeSpan::FromSeconds(std::int64_t{seconds} * (kWhole - std::min(saved, kMostTimeSaved)) / kWhole);
}

bool HasLuck(Act& act, const Job& job, const char* effect) {
  int share = ShareOf(act, job, effect);
  return share > 0 && Draw(act, kWhole) < share;
}

Json MoreOf(Act& act, const Job& job, int stuff, int count) {
  int more = HasLuck(act, job, "IncreaseDubbleOutput") ? count : 0;
  if (HasLuck(act, job, "IncreaseOutput")) more++;
  return {{"ItemRef", stuff}, {"Count", more}};
}

Json SparedMaterials(Act& act, const Job& job, const Json& recipe) {
  return HasLuck(act, job, "ExemptMaterial") ? MaterialsOf(recipe) : Json::array();
}

void GiveWhatFits(Act& act, const Json& items) {
  for (const Json& item : items) {
    int count = std::min(Number(item, "Count"), RoomFor(act, item["ItemRef"]));
    if (count > 0) Give(act, Goods::Stuff, item["ItemRef"], count);
  }
}

}  // namespace sandbox
