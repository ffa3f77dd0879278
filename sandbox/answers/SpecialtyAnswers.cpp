/*
 * Runs the specialty makers, which produce goods over time and can be helped by one person per
 * product. Placing a maker or collecting from it starts a product and, some seconds later, lets
 * the neighbour offer a hand. When the player helps elsewhere, later steps accept the help and pay
 * for it if nobody plays the owner. The state lies in the maker: a HanderId of 0 means no helper,
 * and HanderAccept says whether the owner agreed. Since much can happen in between, the later
 * steps look up the maker again and quietly stop if it no longer fits.
 */
#include "sandbox/rules/Deeds.h"
#include "sandbox/rules/Guilds.h"
#include "sandbox/rules/Ledger.h"
#include "sandbox/rules/People.h"
#include "sandbox/rules/Placing.h"
#include "sandbox/rules/Shares.h"
#include "sandbox/rules/Today.h"

namespace sandbox {
namespace {

// Seconds until the neighbour offers help, or until the player's help is accepted.
constexpr double kSecondsUntilHand = 20;

const Sort& Makers() { return SortNamed("SpecialtyMaker"); }
const Json& DesignOfMaker(Act& act, const Json& maker) { return act.Design.Row("Specialty", maker.at("SpecialtyRef")); }
std::int64_t HanderOf(const Json& maker) { return maker.value("HanderId", std::int64_t{0}); }

// Whether the maker accepts help from this person. Every visitor counts as a friend of the owner.
bool TakesHandOf(Act& act, const Json& maker, std::int64_t hander) {
  return maker.value("HanderTarget", Json()) != "Guild" ||
         AreGuildMates(act.World, KeyOf(act.World, act.TownId), KeyOf(act.World, hander));
}

// Callers merge this into a maker with update, so its number, SpecialtyRef and HanderTarget stay.
// The last two fields remove the helper of the product before.
Json NewProduction(const Json& row) {
  return {{"FinishAt", Now().AddMinutes(Number(row, "ProcessTime"))},
          {"ProductRef", row["Stuff"]["ItemRef"]},
          {"ProductCount", row["Stuff"]["Count"]},
          {"HanderId", 0},
          {"HanderAccept", false}};
}

void AwaitHand(Act& act, const Json& maker) {
  // Passes the number instead of the maker, which may be changed or removed before the step runs.
  act.Owe(kSecondsUntilHand, "NeighbourOffersHand", {{"SpecialtyMakerNo", maker["SpecialtyMakerNo"]}});
}

void LetNeighbourOfferHand(Act& act) {
  Json* maker = Find(Makers().In(act.Town), "SpecialtyMakerNo", act.Asked("SpecialtyMakerNo"));
  // Several offers may be due for one maker. The first one sets HanderId, and the others then end
  // here.
  if (!maker || HanderOf(*maker) != 0 || IsNeighbourPlayed(act)) return;
  if (!TakesHandOf(act, *maker, HelperOf(act))) return;
  (*maker)["HanderId"] = HelperOf(act);
  act.Show("SpecialtyMakerChangeHand", *maker);
}

// Called when the product is finished at a maker where the player has helped. Pays the player if nobody plays the
// owner, who would have to collect the product first.
void LetHanderBePaid(Act& act) {
  Json* maker = Find(Makers().In(act.Town), "SpecialtyMakerNo", act.Asked("SpecialtyMakerNo"));
  // If somebody plays the owner, the helper is paid in CollectSpecialty instead.
  if (maker && HanderOf(*maker) == act.Me.Id() && Date(*maker, "FinishAt") <= Now() && !IsOwnerPlayed(act)) {
    PayHander(act, *maker);
  }
}

// Called some time after the player has offered help. Accepts it if nobody plays the owner.
void LetNeighbourAcceptHand(Act& act) {
  Json* maker = Find(Makers().In(act.Town), "SpecialtyMakerNo", act.Asked("SpecialtyMakerNo"));
  if (!maker || HanderOf(*maker) != act.Me.Id() || maker->value("HanderAccept", false)) return;
  // Asks again after the same time while the owner is played. This ends when ConfirmHand accepts
  // the help or sets HanderId back to 0, as the line above then returns.
  if (IsOwnerPlayed(act)) return act.Owe(kSecondsUntilHand, "NeighbourAcceptsHand", act.Request);
  (*maker)["HanderAccept"] = true;
  act.Show("SpecialtyMakerChangeHanderConfirm", *maker);
  // The extra second makes sure that the product is finished when LetHanderBePaid compares the
  // times. With 90 seconds left, it runs after 91.
  act.Owe((Date(*maker, "FinishAt") - Now()).TotalSeconds() + 1, "HanderIsPaid", act.Request);
}

void UseHand(Act& act) {
  Json& hands = RestHands(act);
  int count = Number(hands, "HandCount");
  if (count <= 0) act.Refuse("UnderflowSpecialtyMakerHandCount");
  hands["HandCount"] = count - 1;
  act.Answer["HandInfo"] = hands;
}

void LendHand(Act& act) {
  act.Require(!act.IsAtHome(), "BadTownId", "Nobody lends themselves a hand");
  int no = act.Asked("SpecialtyMakerNo");
  Json& maker = act.Item(Makers().In(act.Town), "SpecialtyMakerNo", no);
  if (HanderOf(maker) != 0) act.Refuse("AlreadyHand");
  if (Date(maker, "FinishAt") <= Now()) act.Refuse("NeedToCollectItem");
  if (!TakesHandOf(act, maker, act.Me.Id())) act.Refuse("BadHanderTarget");
  // Comes after the checks, so that a refused offer costs no hand. The hearts are earned right
  // away, whether or not the owner accepts later.
  UseHand(act);
  Earn(act, Money::Heart, Number(DesignOfMaker(act, maker), "HanderHeart"));
  maker["HanderId"] = act.Me.Id();
  act.Show("SpecialtyMakerChangeHand", maker);
  CountDeed(act, "SpecialtyMakerHand", maker["SpecialtyRef"]);
  act.Owe(kSecondsUntilHand, "NeighbourAcceptsHand", {{"SpecialtyMakerNo", no}});
}

void ConfirmHand(Act& act) {
  Json& maker = AskedThing(act, Makers());
  if (HanderOf(maker) == 0) act.Refuse("BadAccept");
  if (maker.value("HanderAccept", false)) act.Refuse("AlreadyHanderAccepted");
  // A request without the field counts as a no. After a no, HanderId is 0 again, and somebody else
  // can help.
  bool isAccepted = act.Request.value("HanderAccept", false);
  maker.update({{"HanderAccept", isAccepted}, {"HanderId", isAccepted ? HanderOf(maker) : 0}});
  act.Show("SpecialtyMakerChangeHanderConfirm", maker);
}

void SkipHandsRest(Act& act) {
  Json& hands = act.Bag["HandInfo"];
  if (Number(hands, "HandCount") >= act.Design.Constant("SpecialtyMakerHandCountMax"))
    act.Refuse("BadSpecialtyMakerHandCount");
  // The price runs to the moment when the rest would end by itself. Afterwards there is one more
  // hand, and the rest starts anew from now.
  PayToSkip(act, "SpecialtyMakerHandCoolTime",
            Date(hands, "LastUpdateAt").AddMinutes(act.Design.Constant("SpecialtyMakerHandCoolTimeMinute")));
  act.Answer["HandInfo"] = hands = {{"HandCount", Number(hands, "HandCount") + 1}, {"LastUpdateAt", Now()}};
}

// Collects the product. The maker then starts the next one by itself.
void CollectSpecialty(Act& act) {
  Json& maker = AskedThing(act, Makers());
  if (Date(maker, "FinishAt") > Now()) act.Refuse("NotYetFinish");
  const Json& row = DesignOfMaker(act, maker);
  if (Number(maker, "ProductCount") > 0) Harvest(act, maker["ProductRef"], maker["ProductCount"]);
  // Must come before the update below, which clears HanderId and HanderAccept. Help that the owner
  // has not accepted brings no reward here and is dropped with the new product.
  if (maker.value("HanderAccept", false)) {
    Reward(act, {{"TicketReward", List(row, "OwnerReward")}});
    PayHander(act, maker);
  }
  maker.update(NewProduction(row));
  act.Show("SpecialtyMakerChangeState", maker);
  AwaitHand(act, maker);
}

// Returns the key of the row with this grade and level in the same group as `alike`, or 0 if there is none.
int FindSpecialty(Act& act, const Json& alike, int grade, int level) {
  for (auto& [key, row] : act.Design.Rows("Specialty")) {
    if (row["GroupID"] == alike["GroupID"] && row["Grade"] == grade && row["Level"] == level) return key;
  }
  return 0;
}

// Takes the materials, and changes the maker to the row `key`. Returns that row.
const Json& RefitMaker(Act& act, Json& maker, int key) {
  // FindSpecialty returns 0 if there is no such row, so callers can pass its result on unchecked.
  act.Require(key != 0, "BadNextSpecialtyRef", "There is nothing higher");
  const Json& next = act.Design.Row("Specialty", key);
  TakeAll(act, MaterialsOf(next));
  // Needs the old row, so it must run before SpecialtyRef changes. From 40 to 55 points, 15 are
  // added.
  AddFieldPoints(act, Number(next, "FieldPoint") - Number(DesignOfMaker(act, maker), "FieldPoint"));
  maker["SpecialtyRef"] = key;
  return next;
}

// Raises a maker to level 1 of the next grade. It must be at the last level of its grade: at grade
// 2, level 5, there may be no row for grade 2, level 6. Besides the materials, it uses up a stored
// maker of the same group and of no higher grade.
void UpgradeMaker(Act& act) {
  Json& maker = AskedThing(act, Makers());
  const Json &row = DesignOfMaker(act, maker), &material = act.Row("Specialty", act.Asked("MaterialSpecialtyRef"));
  int grade = Number(row, "Grade");
  act.Require(FindSpecialty(act, row, grade, Number(row, "Level") + 1) == 0, "BadSpecialtyLevel", "A level is left");
  act.Require(material["GroupID"] == row["GroupID"] && Number(material, "Grade") <= grade, "BadMaterialSpecialtyRef",
              "That maker is no material for this one");
  // NewProduction below would remove the helper, so a maker with one cannot be upgraded.
  if (HanderOf(maker) != 0 || maker.value("HanderAccept", false)) act.Refuse("AlreadyHand");
  Take(act, Goods::Specialty, act.Asked("MaterialSpecialtyRef"), 1);
  const Json& next = RefitMaker(act, maker, FindSpecialty(act, row, grade + 1, 1));
  if (next.contains("MaterialTicket"))
    Take(act, Goods::Ticket, next["MaterialTicket"]["ItemRef"], next["MaterialTicket"]["Count"]);
  engine::DateTime finishAt = Date(maker, "FinishAt");  // the current product does not start anew
  maker.update(NewProduction(next));
  // Keeps the earlier time. If the old product ends at 12:10 and a new one would end at 12:30, it
  // stays 12:10. The product itself is already that of the new grade.
  maker["FinishAt"] = std::min(finishAt, Date(maker, "FinishAt"));
  act.Show("SpecialtyMakerChangeGrade", maker);
}

}  // namespace

void AddSpecialtyAnswers(Answers& answers) {
  // These names must match the ones given to Owe above, or the later steps are not found.
  answers.Later("NeighbourOffersHand", LetNeighbourOfferHand);
  answers.Later("NeighbourAcceptsHand", LetNeighbourAcceptHand);
  answers.Later("HanderIsPaid", LetHanderBePaid);
  answers.On("SpecialtyMakerAddReq", [](Act& act) {
    const Json& row = act.Row("Specialty", act.Asked("SpecialtyRef"));
    act.RequireLevel(Number(row, "LevLimit"));
    Take(act, Goods::Specialty, act.Asked("SpecialtyRef"), 1);
    AddFieldPoints(act, Number(row, "FieldPoint"));
    AwaitHand(act, Place(act, Makers(), NewProduction(row)));
  });
  answers.On("SpecialtyMakerRemoveReq", [](Act& act) {
    // The maker is kept as a value, so it can still be read after it has left the town.
    Json maker = Remove(act, Makers(), act.Asked("SpecialtyMakerNo"));
    if (HanderOf(maker) != 0) act.Refuse("CannotRemoveByHander");
    if (Date(maker, "FinishAt") <= Now()) act.Refuse("NeedToCollectItem");
    Give(act, Goods::Specialty, maker["SpecialtyRef"], 1);
    AddFieldPoints(act, -Number(DesignOfMaker(act, maker), "FieldPoint"));
  });

  answers.On("SpecialtyMakerHanderTargetReq", [](Act& act) {
    Json& maker = AskedThing(act, Makers());
    maker["HanderTarget"] = act.Request.value("HanderTarget", Json("Any"));
    act.Show("SpecialtyMakerChangeHanderTarget", maker);
    // An earlier offer may have come to nothing because of the old target, so the neighbour gets
    // another chance.
    AwaitHand(act, maker);
  });
  answers.On("SpecialtyMakerHandReq", LendHand);
  answers.On("SpecialtyMakerHanderConfirmReq", ConfirmHand);
  answers.On("AvatarSpecialtyMakerHandCoolTimeSkipReq", SkipHandsRest);
  answers.On("SpecialtyMakerCollectReq", CollectSpecialty);

  answers.On("SpecialtyMakerLevelUpReq", [](Act& act) {
    Json& maker = AskedThing(act, Makers());
    const Json& row = DesignOfMaker(act, maker);
    // The same grade, one level up. The current product and its helper stay, since NewProduction
    // is not used.
    RefitMaker(act, maker, FindSpecialty(act, row, Number(row, "Grade"), Number(row, "Level") + 1));
    act.Show("SpecialtyMakerChangeLevel", maker);
  });
  answers.On("SpecialtyMakerUpgradeReq", UpgradeMaker);
}

}  // namespace sandbox
