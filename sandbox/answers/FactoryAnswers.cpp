/*
 * Runs the factories of a town: their building, the queues of products, and the looks, skills and
 * pets that go with them. No timer is involved. A product is finished once its FinishAt has
 * passed, and work on it begins when the one before it is done, so handlers change a queue by
 * moving dates: Enqueue appends behind the last date, and Advance and SkipTime pull dates forward.
 * This relies on each ProductList staying in the order of its dates.
 */
#include "sandbox/rules/Deeds.h"
#include "sandbox/rules/Gains.h"
#include "sandbox/rules/Ledger.h"
#include "sandbox/rules/Placing.h"

#include <fmt/format.h>

#include <algorithm>
#include <map>

namespace sandbox {
namespace {

// Returns a factory of the player's own town, and refuses one that is still being built. The
// reference points into the town, so changes through it are kept.
Json& WorkingFactory(Act& act, int no) {
  Json& factory = act.Item(act.Home()["FactoryList"], "FactoryNo", no);
  act.Require(factory["State"] == "Normal", "BadFactoryState", "The factory is not built yet");
  return factory;
}

// Finished products are refused, as they can only be collected, and no longer removed or hurried.
Json& UnfinishedProduct(Act& act, Json& factory) {
  Json& product = act.Item(factory["ProductList"], "ProductNo", act.Asked("ProductNo"));
  if (Date(product, "FinishAt") <= Now()) act.Refuse("AlreadyFinishProduct");
  return product;
}

// Returns when the work begins on the product that is finished at `finishAt`, or on a new product.
engine::DateTime StartOf(const Json& factory, engine::DateTime finishAt = engine::DateTime::MaxValue()) {
  // The latest date among the products before it counts, but never one earlier than now. At 10:00,
  // with products due at 9:50 and 10:30, a new product begins at 10:30. For the one due at 10:30
  // the result is 10:00, so the difference is the time it still takes.
  engine::DateTime start = Now();
  for (const Json& other : factory["ProductList"]) {
    if (Date(other, "FinishAt") < finishAt) start = std::max(start, Date(other, "FinishAt"));
  }
  return start;
}

// Gives the product a number and its place at the end of the queue.
Json Enqueue(Json& factory, Json product, int no, engine::TimeSpan time) {
  // The product is not in the list yet, so StartOf sees just those ahead of it.
  product.update({{"ProductNo", no}, {"FinishAt", StartOf(factory) + time}, {"State", "WaitOrComplete"}});
  return factory["ProductList"].emplace_back(product);
}

// Makes all products that are due after `after` ready earlier, by `gain`. Returns them.
Json Advance(Json& factory, engine::DateTime after, engine::TimeSpan gain) {
  Json moved = Json::array();
  for (Json& product : factory["ProductList"]) {
    // A product due exactly at `after` stays as it is. Called with the present time, this leaves
    // finished products alone.
    if (Date(product, "FinishAt") <= after) continue;
    product["FinishAt"] = Date(product, "FinishAt") - gain;
    moved.push_back(product);
    // Only the copy for the client loses its ItemRef; the queue keeps it.
    moved.back().erase("ItemRef");
  }
  return moved;
}

// Moves the factory's work forward by `gain`. Returns false if nothing was being made.
bool SkipTime(Act& act, Json& factory, engine::TimeSpan gain) {
  // All unfinished products move together, because each waits for the one before. With 20 minutes
  // gained, dates of 10:30 and 11:00 become 10:10 and 10:40. A date that lands in the past makes
  // its product finished.
  bool isAtWork = !Advance(factory, Now(), gain).empty();
  // The client receives a negative time span with the days before the dot: 90 minutes become
  // -0.01:30:00.
  act.Show(
      "FactoryProductChangeTimeSkip",
      {{"FactoryNo", factory["FactoryNo"]},
       {"Delta", fmt::format("-{}.{:02}:{:02}:{:02}", gain.Days(), gain.Hours(), gain.Minutes(), gain.Seconds())}});
  return isAtWork;
}

// Returns the time that the product still takes. It is rounded up to whole seconds, as all dates here have no
// fractions.
engine::TimeSpan TimeLeft(const Json& product) {
  // The way through Json drops the fraction of the present second. At 10:00:00.7, a product due at
  // 10:00:30 has 30 seconds left, not 29.3, and skipping these 30 makes it due at 10:00:00, which
  // has passed.
  return Date(product, "FinishAt") - Json(Now()).get<engine::DateTime>();
}

// Takes `count` tickets and returns the time they are worth together. If one is worth 30 minutes,
// three return 90. Comparing this with the time needed is left to the caller.
engine::TimeSpan UseLightning(Act& act, int count) {
  act.Require(act.Row("Ticket", act.Asked("TicketRef")).at("Type") == "Lightning", "BadTicket", "That is no lightning");
  Take(act, Goods::Ticket, act.Asked("TicketRef"), count);
  return engine::TimeSpan::FromMinutes(count * act.Design.Constant("LightningTicketFactorySkipTimeMinute"));
}

// Stores the asked products of one factory and takes them off its queue. Additional yield and
// spared materials are only noted in `more`, for CollectAll to give out. An unfinished product in
// the list leads to a refusal.
void CollectProducts(Act& act, const Json& asked, Json& more) {
  Json& factory = WorkingFactory(act, Number(asked, "FactoryNo"));
  for (int no : List(asked, "ProductNoList")) {
    // A copy, as its entry in the queue is erased at the end of the round.
    Json product = act.Item(factory["ProductList"], "ProductNo", no);
    if (Date(product, "FinishAt") > Now()) act.Refuse("NotFinishProduct");
    const Json& recipe = act.Design.Row("FactoryRecipe", product["ItemRef"]);
    int stuff = product["ItemRef"], count = Number(recipe, "Quantity");
    Harvest(act, stuff, count);
    const Job job{"Factory", factory, nullptr, stuff};
    more.push_back(MoreOf(act, job, stuff, count));
    for (const Json& item : SparedMaterials(act, job, recipe)) more.push_back(item);
    Erase(factory["ProductList"], "ProductNo", no);
    CountDeed(act, "FactoryProductCollect", stuff, count);
  }
  act.Show("FactoryProductChangeUpdate", {{"FactoryNo", factory["FactoryNo"]},
                                          {"RemoveNoList", List(asked, "ProductNoList")},
                                          {"UpdateList", Json::array()}});
}

// The extras wait until the products of all factories are stored, so they cannot take room from
// what the player asked for.
void CollectAll(Act& act, const Json& wishes) {
  Json more = Json::array();
  for (const Json& asked : wishes) CollectProducts(act, asked, more);
  GiveWhatFits(act, more);
}

// Puts the waiting products into the order of the request. Finished products keep their places, and so does the one
// that is being made if it stays first; otherwise it goes on later. The others get new numbers, because the screen
// sorts by number.
void Reorder(Act& act) {
  Json& factory = WorkingFactory(act, act.Asked("FactoryNo"));
  Json& queue = factory["ProductList"];
  Json waiting = Json::array(), removed = Json::array(), added = Json::array();
  // Taken while the queue is still whole, so that new numbers do not clash with those the client
  // is told to remove.
  int next = NextNumber(queue, "ProductNo");
  // The first unfinished product is the one being made, given that the queue is in the order of
  // its dates.
  auto begun = std::find_if(queue.begin(), queue.end(), [](auto& one) { return Date(one, "FinishAt") > Now(); });
  if (begun == queue.end()) act.Refuse("BadReorderState");
  std::map<int, engine::TimeSpan> times;  // the time that each product still takes
  for (const Json& one : queue) {
    // Must be worked out before the queue changes. At 10:00, dates of 10:10 and 10:40 give 10 and
    // 30 minutes: what is left for the product being made, and the full time for the one behind
    // it.
    times[Number(one, "ProductNo")] = Date(one, "FinishAt") - StartOf(factory, Date(one, "FinishAt"));
  }
  Json order = act.AskedList("ProductNoList");
  if (!order.empty() && order[0] == begun->at("ProductNo")) ++begun;
  waiting.insert(waiting.end(), begun, queue.end());
  queue.erase(begun, queue.end());
  for (int no : order) {
    // The request may also name products that kept their places; they are passed over.
    if (Find(queue, "ProductNo", no)) continue;
    // Each product starts behind those already put back. If the two with 10 and 30 minutes left at
    // 10:00 change places, the longer is due at 10:30 and the shorter at 10:40.
    added.push_back(Enqueue(factory, act.Item(waiting, "ProductNo", no), next++, times[no]));
    removed.push_back(no);
    Erase(waiting, "ProductNo", no);
  }
  // Each product put back was struck from `waiting`, so whatever remains was missing from the
  // request and would be lost.
  act.Require(waiting.empty(), "BadProductNoList", "A product is left out");
  act.Show("FactoryProductChangeReorder",
           {{"FactoryNo", factory["FactoryNo"]}, {"RemoveNoList", removed}, {"AddProductList", added}});
}

// Registers building, removing, completing and enlarging factories.
void AddBuildingOfFactories(Answers& answers) {
  const Sort& factories = SortNamed("Factory");
  answers.On("FactoryAddReq", [&factories](Act& act) {
    const Json& row = act.Row("Factory", act.Asked("FactoryRef"));
    // Limits and prices stand in numbered columns, one for each further factory of a kind: whoever
    // has two reads LevLimit3 and Price3. A level limit of 0 means that no more can be built, so
    // it is tested before the player's level.
    std::string tier = std::to_string(CountAlike(act, factories) + 1);
    if (Number(row, "LevLimit" + tier) == 0) act.Refuse("OverflowFactory");
    act.RequireLevel(Number(row, "LevLimit" + tier));
    if (Number(act.Bag, "FieldPoint") < Number(row, "FieldPointLimit" + tier)) act.Refuse("UnderflowFieldPoint");
    int crystals = Number(row, "CrystalPrice" + tier);
    // A price in crystals takes precedence; coins are asked for only where there is none.
    crystals > 0 ? Pay(act, Money::Crystal, crystals) : PayCoins(act, Number(row, "Price" + tier));
    Json fields = UnderConstruction(Number(row, "BuildTime" + tier));
    fields["Capacity"] = row["DefaultSlot"];
    Place(act, factories, fields);
  });
  answers.On("FactoryRemoveReq", [&factories](Act& act) { Remove(act, factories, act.Asked("FactoryNo")); });
  AddCompletion(answers, factories);
  answers.On("FactoryCapacityUpgradeReq", [](Act& act) {
    Json& factory = WorkingFactory(act, act.Asked("FactoryNo"));
    const Json& row = act.Design.Row("Factory", factory["FactoryRef"]);
    int capacity = Number(factory, "Capacity") + 1;
    // The client names the size it expects, so a repeated request is refused once the queue has
    // that size, and is not paid for twice.
    act.Require(act.Asked("Capacity") == capacity, "BadCapacity", "A queue grows by one place");
    if (capacity > Number(row, "MaxSlot")) act.Refuse("OverflowCapacity");
    // The columns count the places added to the default: with a DefaultSlot of 2, growing from 3
    // to 4 costs Slot2.
    Pay(act, Money::Crystal, Number(row, "Slot" + std::to_string(capacity - Number(row, "DefaultSlot"))));
    factory["Capacity"] = capacity;
    act.Show("FactoryChangeCapacity", factory);
  });
}

// Uses a pet to move the work of one kind of factory forward, or of all. Returns when the pet can do so again.
engine::DateTime HurryByPet(Act& act, const Json& pet, engine::DateTime readyAt) {
  const Json& row = act.Row("Pet", Number(pet, "PetRef"));
  // 0 means that the pet cannot help, a positive number names one kind of factory, and a negative
  // one stands for all kinds.
  int kind = Number(row, "ProductTimeSkipFactory");
  act.Require(kind != 0, "BadFactoryType", "The pet knows nothing of factories");
  if (readyAt > Now()) act.Refuse("BadProductTimeSkipAt");
  bool isOfUse = false;
  for (Json& factory : act.Home()["FactoryList"]) {
    if (kind > 0 && factory["FactoryRef"] != kind) continue;
    int minutes = act.Design.Constant("PetFactoryProductTimeSkipMinute");
    // The |= calls SkipTime for every matching factory; a short-circuiting || would stop at the
    // first one that had work.
    isOfUse |= SkipTime(act, factory, engine::TimeSpan::FromMinutes(minutes));
  }
  if (!isOfUse) act.Refuse("BadFactoryType");  // the pet can then still help later
  return Now().AddMinutes(Number(row, "ProductTimeSkipCoolTime"));
}

// The pet at the player's side and the pets in the town help in the same way, but keep the date of
// their next help in different fields. HurryByPet refuses when nothing was being made, so a new
// date is set only after real help.
void AddHelpOfPets(Answers& answers) {
  answers.On("MyPetFactoryProductTimeSkipReq", [](Act& act) {
    Json& pet = act.Bag["MyPet"];
    act.Require(pet.is_object(), "BadMyPet", "No pet is at the player's side");
    pet["WillProductTimeSkipAt"] = HurryByPet(act, pet, Date(pet, "WillProductTimeSkipAt"));
    act.Tell("MyPetChangeProductTimeSkip", pet);
  });
  answers.On("FieldPetFactoryProductTimeSkipReq", [](Act& act) {
    Json& pet = AskedThing(act, SortNamed("FieldPet"));
    // The stored field lacks the At that the message to the client has in its name.
    pet["WillProductTimeSkip"] = HurryByPet(act, pet, Date(pet, "WillProductTimeSkip"));
    act.Show("FieldPetChangeProductTimeSkip",
             {{"FieldPetNo", pet["FieldPetNo"]}, {"WillProductTimeSkipAt", pet["WillProductTimeSkip"]}});
  });
}

// Applies a look to all factories of its kind.
void ApplySkin(Act& act) {
  Json& skins = act.Home()["FactorySkinList"];
  const Json* row = act.Design.Find("FactorySkin", act.Asked("SkinRef"));
  // Default looks need not be bought. They join the list when they are first asked for, not yet
  // applied.
  if (row && row->value("Default", false) && !Find(skins, "SkinRef", act.Asked("SkinRef"))) {
    skins.push_back({{"SkinRef", act.Asked("SkinRef")}, {"Apply", false}});
  }
  // Called only to refuse a look that the player does not have.
  act.Item(skins, "SkinRef", act.Asked("SkinRef"));
  auto factoryOf = [&](const Json& skin) { return Number(act.Design.Row("FactorySkin", skin["SkinRef"]), "Factory"); };
  for (Json& skin : skins) {
    // Looks for other kinds of factory keep their state. Within the kind, the asked one is
    // switched on and the rest off.
    if (factoryOf(skin) != factoryOf(act.Request)) continue;
    skin["Apply"] = skin["SkinRef"] == act.Asked("SkinRef");
    act.Show("FactorySkinChangeState", skin);
  }
}

// Sells a look for coins and materials, once only. It is not applied until ApplySkin is asked to.
void BuySkin(Act& act) {
  const Json* row = act.Design.Find("FactorySkin", act.Asked("SkinRef"));
  act.Require(row, "BadSkinRef", "There is no such look");
  Json& skins = act.Home()["FactorySkinList"];
  if (Find(skins, "SkinRef", act.Asked("SkinRef"))) act.Refuse("AlreadyOwn");
  Pay(act, Money::Coin, Number(*row, "Coin"));
  TakeAll(act, MaterialsOf(*row));
  act.Show("FactorySkinChangeAdd", skins.emplace_back(Json{{"SkinRef", act.Asked("SkinRef")}, {"Apply", false}}));
}

// Buys a skill. If it is still active, its time is extended.
void BuySkill(Act& act) {
  const Json* row = act.Design.Find("FactorySkill", act.Asked("SkillRef"));
  act.Require(row, "BadSkillRef", "There is no such skill");
  Pay(act, Money::Coin, Number(*row, "Coin"));
  TakeAll(act, MaterialsOf(*row));
  Json& skills = act.Bag["FactorySkillList"];
  Json* skill = Find(skills, "SkillRef", act.Asked("SkillRef"));
  // A new skill starts out as ending now, so the next step serves both cases. At 11:00, 60 minutes
  // turn an end of 12:00 into 13:00, while a new or expired skill ends at 12:00.
  if (!skill) skill = &skills.emplace_back(Json{{"SkillRef", act.Asked("SkillRef")}, {"EndAt", Now()}});
  (*skill)["EndAt"] = std::max(Now(), Date(*skill, "EndAt")).AddMinutes(Number(*row, "DurationMinute"));
  act.Tell("FactorySkillChangeEndAt", *skill);
}

}  // namespace

// Registers the answers about factories, including those of the helpers above.
void AddFactoryAnswers(Answers& answers) {
  answers.On("FactorySkillAddReq", BuySkill);
  AddBuildingOfFactories(answers);
  AddHelpOfPets(answers);
  answers.On("FactorySkinBuyReq", BuySkin);
  answers.On("FactorySkinApplyReq", ApplySkin);

  answers.On("FactoryProductAddReq", [](Act& act) {
    Json& factory = WorkingFactory(act, act.Asked("FactoryNo"));
    const Json& recipe = act.Row("FactoryRecipe", act.Asked("ItemRef"));
    act.Require(recipe["Factory"] == factory["FactoryRef"], "BadRecipeFactory", "That is made elsewhere");
    act.RequireLevel(Number(recipe, "LevLimit"));
    const Json& queue = factory["ProductList"];
    auto isUnfinished = [](const Json& product) { return Date(product, "FinishAt") > Now(); };
    // Finished products stay in the list until they are collected, but take up no place in the
    // queue.
    if (std::count_if(queue.begin(), queue.end(), isUnfinished) >= Number(factory, "Capacity")) {
      act.Refuse("OverflowQueue");
    }
    TakeAll(act, MaterialsOf(recipe));
    const Job job{"Factory", factory, nullptr, act.Asked("ItemRef")};
    engine::TimeSpan time = TimeFor(act, job, Number(recipe, "ProcessTime"));
    Json product = Enqueue(factory, {{"ItemRef", act.Asked("ItemRef")}}, NextNumber(queue, "ProductNo"), time);
    act.Show("FactoryProductChangeAdd", {{"FactoryNo", factory["FactoryNo"]}, {"Product", product}});
    CountDeed(act, "FactoryProductAdd", act.Asked("ItemRef"));
  });
  answers.On("FactoryProductRemoveReq", [](Act& act) {
    Json& factory = WorkingFactory(act, act.Asked("FactoryNo"));
    Json product = UnfinishedProduct(act, factory);
    Erase(factory["ProductList"], "ProductNo", product["ProductNo"]);
    engine::DateTime finishAt = Date(product, "FinishAt");
    // Later products move up by the time that the removed one still needed. At 10:00, with dates
    // of 10:10, 10:40 and 11:00, removing the second gains 30 minutes, and the third is then due
    // at 10:30.
    Json moved = Advance(factory, finishAt, finishAt - StartOf(factory, finishAt));
    act.Show("FactoryProductChangeUpdate", {{"FactoryNo", factory["FactoryNo"]},
                                            {"RemoveNoList", Json::array({product["ProductNo"]})},
                                            {"UpdateList", moved}});
    for (const Json& item : MaterialsOf(act.Design.Row("FactoryRecipe", product["ItemRef"]))) {
      Give(act, Goods::Stuff, item["ItemRef"], item["Count"]);
    }
  });
  answers.On("FactoryProductReorderReq", Reorder);

  answers.On("FactoryProductCollectReq", [](Act& act) { CollectAll(act, Json::array({act.Request["Product"]})); });
  answers.On("FactoryProductCollectMultiReq", [](Act& act) { CollectAll(act, act.AskedList("ProductList")); });

  answers.On("FactoryProductFinishNowReq", [](Act& act) {
    Json& factory = WorkingFactory(act, act.Asked("FactoryNo"));
    Json& product = UnfinishedProduct(act, factory);
    // Up to and including this level, finishing at once is free.
    if (act.Level() > act.Design.Constant("FreePlayFactoryProductFinishNowLevel")) {
      PayToSkip(act, "FactoryProductionTime", Date(product, "FinishAt"));
    }
    // The whole queue moves, so unfinished products ahead of this one are finished along with it.
    SkipTime(act, factory, TimeLeft(product));
  });
  answers.On("FactoryProductTimeSkipReq", [](Act& act) {
    Json& factory = WorkingFactory(act, act.Asked("FactoryNo"));
    engine::TimeSpan left = TimeLeft(UnfinishedProduct(act, factory));
    // A ticket gains no more than this product still needs: with 10 minutes left, one worth 30
    // moves the queue by only 10.
    SkipTime(act, factory, std::min(left, UseLightning(act, 1)));
  });
  answers.On("FactoryProductFinishNowByTicketReq", [](Act& act) {
    Json& factory = WorkingFactory(act, act.Asked("FactoryNo"));
    engine::TimeSpan left = TimeLeft(UnfinishedProduct(act, factory));
    // The tickets must cover all the time left, and any surplus is lost. With 50 minutes left and
    // 30 to a ticket, one is refused, and two move the queue by 50.
    if (UseLightning(act, act.Asked("TicketCount")) < left) act.Refuse("BadTicketCount");
    SkipTime(act, factory, left);
  });
}

}  // namespace sandbox
