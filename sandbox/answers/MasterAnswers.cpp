/*
 * Answers requests about the masters who work for the player: their rooms and work, their meals,
 * and their hire. The handlers share the bag's AvatarMasterList and the room list in
 * MasterWorkSlotChangeBase. A master must first move into a room, which sets ReadyForWork, before
 * SendToWork accepts them. What they bring lies in WorkInfo.WorkStore until EmptyBag moves it into
 * the stores, either when the player collects it or when MoveOut clears the room. When a hire is
 * over, Dismiss goes through MoveOut too, and then removes the master.
 */
#include "sandbox/Answers.h"
#include "sandbox/rules/Deeds.h"
#include "sandbox/rules/Gains.h"
#include "sandbox/rules/Ledger.h"
#include "sandbox/rules/Masters.h"

#include <algorithm>
#include <utility>

namespace sandbox {
namespace {

// Returns the live entry in the bag, so what callers write to it is kept. `asked` is the request
// itself or one entry of a list in it; a missing id reads as 0.
Json& AskedMaster(Act& act, const Json& asked, const std::string& field = "MasterId") {
  Json* master = Find(act.Bag["AvatarMasterList"], "MasterId", asked.value(field, std::int64_t{0}));
  // The master's hire may have just ended.
  if (!master) act.Refuse("BadMaster Error");
  return *master;
}

Json& MasterRooms(Act& act) { return act.Bag["MasterWorkSlotChangeBase"]["MasterWorkSlotDetailList"]; }

// Goods that a master brings count as the player's own harvest. Returns the name of that deed and how many pieces one
// harvest brings. Looks only at the goods, because the master's work may have changed since.
std::pair<std::string, int> HarvestOf(Act& act, int stuff) {
  // Crops and recipes are found directly by the number of the goods. Trees have numbers of their
  // own, so they are searched by their fruit.
  if (const Json* crop = act.Design.Find("Crop", stuff)) return {"FarmCropCollect", Number(*crop, "FruitQty")};
  if (const Json* recipe = act.Design.Find("FactoryRecipe", stuff)) {
    return {"FactoryProductCollect", Number(*recipe, "Quantity")};
  }
  for (auto& [ref, tree] : act.Design.Rows("Tree")) {
    if (Number(tree, "FruitID") == stuff) return {"TreeFruitCollect", Number(tree, "Quantity")};
  }
  // Whatever no crop, recipe or tree yields counts as a product of livestock, one piece per
  // harvest.
  return {"LivestockProductCollect", 1};
}

// Moves goods from the master's bag into the stores: `items`, or all if that is empty. If `mustFit`, only as many as
// there is room for. Returns the bag.
Json EmptyBag(Act& act, Json& master, const Json& items, bool mustFit = true) {
  if (!master.contains("WorkInfo")) return Json::object();
  Json& store = master["WorkInfo"]["WorkStore"];
  // A master who has only chosen a target has a WorkInfo without a WorkStore. The store is then
  // null and counts as an empty bag.
  Json bag = store.is_object() ? store.value("ReapItemDic", Json::object()) : Json::object(), left = Json::object();
  for (auto& [key, count] : bag.items()) {
    int stuff = std::stoi(key);
    bool isWanted = items.empty() || std::ranges::count(items, Json(stuff)) > 0;
    // Without `mustFit` the room is the count itself, so it sets no limit.
    int room = mustFit ? RoomFor(act, stuff) : count.get<int>();
    int taken = isWanted ? std::min(count.get<int>(), room) : 0;
    if (taken > 0) {
      auto [deed, yield] = HarvestOf(act, stuff);
      Give(act, Goods::Stuff, stuff, taken);
      // Exp is for one whole harvest, so it is shared out by piece. Multiplying first keeps the
      // fraction: 7 pieces at Exp 5 and a yield of 3 give 35 / 3 = 11, while dividing first would
      // give 7. The lower limit of 1 prevents a division by zero.
      GainExp(act, Number(act.Design.Row("Stuff", stuff), "Exp") * taken / std::max(yield, 1));
      CountDeed(act, deed, stuff, taken);
    }
    // Goods that were not asked for or did not fit stay in the bag with the count that remains.
    if (taken < count) left[key] = count.get<int>() - taken;
  }
  return store = {{"ReapItemDic", left}};
}

// Ends the master's work and frees their room. If `mustFit`, goods that do not fit into the stores are lost; the player
// was asked before.
void MoveOut(Act& act, Json& master, bool mustFit = true) {
  EndWork(master, "Stop");
  // The bag lies inside WorkInfo, so it must be emptied before WorkInfo is erased. What EmptyBag
  // leaves behind is lost with the erase.
  EmptyBag(act, master, Json::array(), mustFit);
  master.erase("WorkInfo");
  master["ReadyForWork"] = false;
  // A MasterId of 0 marks a free room; MoveIn tests for it.
  if (Json* room = Find(MasterRooms(act), "MasterId", master["MasterId"])) (*room)["MasterId"] = 0;
  act.Answer["MasterWorkSlotChangeBase"] = act.Bag["MasterWorkSlotChangeBase"];
}

// Gives the master the room that the request names. Refuses a room that is missing, locked or
// taken, and a master who is already in one; otherwise one master could hold two rooms.
void MoveIn(Act& act, Json& master) {
  Json* room = Find(MasterRooms(act), "SlotNo", act.Asked("slotNo"));
  if (!room || !room->value("IsUnLock", false) || Number(*room, "MasterId") != 0 ||
      master.value("ReadyForWork", false)) {
    act.Refuse("Error");
  }
  (*room)["MasterId"] = master["MasterId"];
  master["ReadyForWork"] = true;
  act.Answer["MasterWorkSlotChangeBase"] = act.Bag["MasterWorkSlotChangeBase"];
}

// Whether a master who is working right now has this thing among their places. The kind must match
// as well, because plots, trees and other things are numbered in separate lists.
bool IsWorkedOn(Act& act, const std::string& kind, const Json& number) {
  return std::ranges::any_of(List(act.Bag, "AvatarMasterList"), [&](const Json& master) {
    return IsWorking(master) && master["WorkInfo"]["WorkKind"] == kind &&
           std::ranges::count(master["WorkInfo"]["ManPosNoList"], number) > 0;
  });
}

// Returns the numbers of the things to work on: the one that the request names and, for a plot or a tree, those nearby
// on which no master works.
Json Workplaces(Act& act, const std::string& kind) {
  // The reach holds for each axis on its own, so the area is a square: from a plot at X 10 and Y
  // 20 it covers X 6 to 14 and Y 16 to 24.
  constexpr int kReach = 4;
  Json& things = act.Home()[kind + "List"];
  Json* first = Find(things, kind + "No", act.Asked("PosNo"));
  if (!first || IsWorkedOn(act, kind, act.Asked("PosNo"))) act.Refuse("NullManPos");
  bool isSpreadOut = kind == "Farm" || kind == "Tree";
  // Plots and trees are accepted in any state; other things must be Normal.
  if (!isSpreadOut && (*first)["State"] != "Normal") act.Refuse("NullManPos");
  Json numbers = Json::array({act.Asked("PosNo")});
  for (Json& other : things) {
    auto isNear = [&](const char* axis) {
      return std::abs(Number(other["Pos"], axis) - Number((*first)["Pos"], axis)) <= kReach;
    };
    // Positions are compared only between things with the same TownRef.
    if (!isSpreadOut || &other == first || other["TownRef"] != (*first)["TownRef"]) continue;
    if (isNear("X") && isNear("Y") && !IsWorkedOn(act, kind, other[kind + "No"])) numbers.push_back(other[kind + "No"]);
  }
  return numbers;
}

// Starts the work that the request describes. All refusals written here come before WorkInfo is
// replaced, so a refused request leaves the earlier WorkInfo in place.
void SendToWork(Act& act) {
  Json& master = AskedMaster(act, act.Request);
  std::string kind = act.Request.value("WorkKind", "None");
  int target = act.Asked("WorkTarget");
  act.Require(kind != "None", "Error", "No kind of work is named");
  if (!master.value("ReadyForWork", false)) act.Refuse("BadWorkSlot");
  // Must come before Vit is read, so that the check below sees the value that Rest leaves.
  Rest(act, master);
  if (IsWorking(master) || Number(master, "Vit") <= 0) act.Refuse("Error");
  Json places = Workplaces(act, kind);
  // The row itself is not used; the lookup only checks the target. For a farm the target is a
  // crop, for a factory a recipe, and other kinds of work are not looked up.
  if (kind == "Farm" || kind == "Factory") act.Row(kind == "Farm" ? "Crop" : "FactoryRecipe", target);
  if (kind == "Farm" && StockOf(act, target) == 0) act.Refuse("MaterialLack");
  // Replaces the whole WorkInfo, so the work begins with an empty bag. The answer receives a copy
  // made before LetMastersWork runs.
  act.Answer["MasterWorkInfo"] =
      master["WorkInfo"] = {{"MasterId", master["MasterId"]},
                            {"WorkKind", kind},
                            {"WorkTarget", target},
                            {"WorkStatus", "Working"},
                            {"StartTime", Now()},
                            {"EndTime", Now().AddHours(Number(RarityOf(act, master), "WorkHours"))},
                            {"ManPosNoList", places},
                            {"LastPosId", places.front()},
                            {"PayTimes", act.Asked("PayTimes")},
                            {"WorkStore", {{"ReapItemDic", Json::object()}}}};
  LetMastersWork(act);
}

void AddWorkOfMasters(Answers& answers) {
  answers.On("MasterReadyWorkFlagReq", [](Act& act) {
    Json& master = AskedMaster(act, act.Request);
    // Moving out this way keeps the default `mustFit`, so goods without room are lost.
    act.Request.value("WorkFlag", false) ? MoveIn(act, master) : MoveOut(act, master);
  });
  answers.On("MasterWorkSlotDilatationReq", [](Act& act) {
    Json* room = Find(MasterRooms(act), "SlotNo", act.Asked("SlotNo"));
    if (!room || room->value("IsDilatation", false)) act.Refuse("BadSlotNo");
    Pay(act, Money::Crystal, act.Design.Constant("WorkHutSlotIncrementCostCrystal"));
    // IsDilatation stops the same room from being paid for twice, and IsUnLock lets MoveIn accept
    // it.
    room->update({{"IsDilatation", true}, {"IsUnLock", true}});
    Json& house = act.Bag["MasterWorkSlotChangeBase"];
    house["Dilatation"] = Number(house, "Dilatation") + 1;
    act.Answer["WorkSlotChangeBase"] = house;
  });
  answers.On("MasterChooseWorkTargetReq", [](Act& act) {
    Json& master = AskedMaster(act, act.Request);
    if (IsWorking(master)) act.Refuse("Error");
    // Only notes the choice, and creates WorkInfo if there is none. SendToWork takes kind and
    // target from its own request and overwrites both.
    master["WorkInfo"]["WorkKind"] = act.Request.value("WorkKind", "None");
    master["WorkInfo"]["WorkTarget"] = act.Asked("WorkTarget");
  });
  answers.On("MasterSendToWorkReq", SendToWork);
  answers.On("MasterStopWorkReq", [](Act& act) {
    Json& master = AskedMaster(act, act.Request);
    EndWork(master, "Stop");
    // The answer does not tell since when the master rests.
    act.Notify(Act::To::Me, "MasterInfosNoti", {{"MasterInfos", Json::array({master})}});
  });
  answers.On("MasterCollectReq", [](Act& act) {
    for (const Json& wish : act.AskedList("CollectList")) {
      Json& master = AskedMaster(act, wish);
      // The answer is keyed by the master's number as text. If a master is named twice, the later
      // bag replaces the earlier one, and it is the current one.
      act.Answer["MasterWorkStoreDic"][master["MasterId"].dump()] = EmptyBag(act, master, List(wish, "ItemList"));
    }
  });
}

void AddMeals(Answers& answers) {
  answers.On("MasterFeedReq", [](Act& act) {
    Json& master = AskedMaster(act, act.Request);
    act.Require(Number(act.Row("Stuff", act.Asked("StuffRef")), "EatVit") > 0, "BadStuffRef", "That is no food");
    Rest(act, master);
    // A full master is refused before Eat is called.
    if (Number(master, "Vit") >= Number(RarityOf(act, master), "MaxVit")) act.Refuse("MasterFull");
    Eat(act, master, act.Asked("StuffRef"));
    act.Answer["MasterInfo"] = master;
  });
  answers.On("MasterSetAutoEatReq", [](Act& act) {
    Json& master = AskedMaster(act, act.Request);
    master["IsOpenAutoEat"] = act.Request.value("IsOpen", false);
    act.Answer["MasterInfo"] = master;
  });
  answers.On("MasterSetAutoFoodReq", [](Act& act) {
    // Looks up all foods before the old list is cleared, so a refusal here leaves that list as it
    // was.
    for (int food : act.AskedList("ItemList")) act.Row("Stuff", food);
    act.Bag["AutoEatItemList"] = Json::array();
    for (int food : act.AskedList("ItemList")) act.Bag["AutoEatItemList"].push_back(food);
  });
  answers.On("AvatarEnergyFeedReq", [](Act& act) {
    int food = act.Asked("StuffRef"), count = act.Asked("Count"), gain = Number(act.Row("Stuff", food), "EatEnergy");
    act.Require(gain > 0, "BadItemRef", "That gives no energy");
    if (count < 1 || StockOf(act, food) < count) act.Refuse("BadItemCount");
    Take(act, Goods::Stuff, food, count);
    // The limit comes from the last row of the table, not from the player's level. With a limit of
    // 100, an energy of 90 and 4 pieces of 5 each, the result is 100; all 4 pieces are still used
    // up.
    int most = Number(act.Design.Rows("UserEnergy").rbegin()->second, "Max");
    Json& energy = act.Bag["EnergyInfo"];
    energy["Energy"] = std::min(Number(energy, "Energy") + gain * count, most);
    act.Answer["EnergyInfo"] = energy;
    TellGains(act);
  });
}

// Returns the master who can be hired now. The candidates of Masters.json take turns, even if hired ones have left.
Json MasterForHire(Act& act) {
  Json candidates = act.World.Read("Masters");
  // The larger number wins, so the number of a master who has left is not given out again. With 4
  // and 7 the id is 7, and among 5 candidates that picks the one at index 2.
  int id = std::max(NextNumber(act.Bag["AvatarMasterList"], "MasterId"), Number(act.Me.Account, "NextMaster"));
  Json master = candidates.at(static_cast<std::size_t>(id) % candidates.size());
  master.update({{"MasterId", id}, {"AvatarId", act.Me.Id()}, {"masterType", "MasterHire"}, {"Level", 1}});
  master.update({{"Vit", RarityOf(act, master)["MaxVit"]}, {"LastRefreshVitAt", Now()}});
  return master;
}

// Takes the crystals or the ticket, and extends the master's hire by the time that was paid for.
void PayForHire(Act& act, Json& master) {
  constexpr int kFirstTicket = 10001;
  // The constant is a list of prices without brackets, which are added to make it a JSON array.
  const Json prices = Json::parse("[" + act.Design.Named("Constant").at("MasterHireGold").get<std::string>() + "]");
  bool withCrystals = act.Request.value("isEg", false);
  // With crystals, configId is the index of the offer; otherwise it is the number of a ticket. So
  // 2 with crystals and 10003 without both mean offer 2.
  int offer = act.Asked("configId") - (withCrystals ? 0 : kFirstTicket);
  act.Require(offer >= 0 && offer < std::ssize(prices), "BadMaster", "There is no such offer");
  if (!withCrystals && !Find(act.Bag["TicketList"], "TicketRef", kFirstTicket + offer)) act.Refuse("UnderflowCrystal");
  withCrystals ? Pay(act, Money::Crystal, prices[offer]) : Take(act, Goods::Ticket, kFirstTicket + offer, 1);
  // The time comes from the ticket's row even if crystals were paid.
  int seconds = Number(act.Design.Row("Ticket", kFirstTicket + offer), "CommonVal");
  // Time that is left is kept: 2 days left and 7 paid for make 9. A hire that has run out starts
  // again from now.
  master["expireTimer"] = std::max(Now(), Date(master, "expireTimer")).AddSeconds(seconds);
}

// Removes a master. The goods in the bag, the room, the elf and the equipment go back to the player. The goods fit even
// into full stores, because the player was not asked to make room.
bool Dismiss(Act& act, const Json& id) {
  // The id must be in the list, as the result of Find is used directly. MoveOut needs the master's
  // entry, so Erase comes last.
  MoveOut(act, *Find(act.Bag["AvatarMasterList"], "MasterId", id), false);
  for (Json& elf : act.Bag["ElfList"]) {
    if (Number(elf, "MasterId") != id) continue;
    elf["MasterId"] = 0;
    act.Tell("ElfChangeFollow", elf);
  }
  for (Json& piece : act.Bag["EquipInfo"]["equipList"]) {
    // OwnerId means a master only together with the Owner "Master"; pieces of other owners with
    // the same number stay as they are.
    if (piece["Owner"] != "Master" || piece["OwnerId"] != id) continue;
    piece.update({{"Owner", "None"}, {"OwnerId", 0}});
    act.Tell("EquipUpdate", piece);
  }
  Erase(act.Bag["AvatarMasterList"], "MasterId", id);
  act.Answer["masterId"] = id;
  return true;
}

void AddHiring(Answers& answers) {
  // Shows the candidate without storing anything. NextMaster moves on only in MasteHireReq, so
  // asking repeatedly does not use up candidates.
  answers.On("MasteHireInfoReq", [](Act& act) { act.Answer["masterInfo"] = MasterForHire(act); });
  answers.On("MasteHireReq", [](Act& act) {
    Json master = MasterForHire(act);
    // Payment comes first, so a refused one adds no master to the list.
    PayForHire(act, master);
    act.Bag["AvatarMasterList"].push_back(master);
    act.Me.Account["NextMaster"] = Number(master, "MasterId") + 1;
    act.Answer["AvatarMasterList"] = act.Bag["AvatarMasterList"];
  });
  answers.On("MasteRenewReq", [](Act& act) {
    Json& master = AskedMaster(act, act.Request, "masterId");
    act.Require(master["masterType"] == "MasterHire", "BadMaster", "That master is not hired");
    PayForHire(act, master);
    act.Answer["masterInfo"] = master;
  });
  answers.On("MasterRecoveryReq", [](Act& act) {
    if (!act.IsAtHome()) MakeUpForChores(act.Servers, act.Me, Now());  // or the workers' last chores would be lost
    // A copy, because Dismiss erases from the list in the bag while this loop runs, and the id
    // passed to it must outlive that erase.
    const Json masters = List(act.Bag, "AvatarMasterList");
    for (const Json& master : masters) {
      if (IsHired(master)) continue;
      // Each dismissal runs in an Act of its own, so each notice carries its own masterId.
      ActAndTell(act.Servers, act.Me, "MasterRecoveryChangeNotice",
                 [&](Act& leaving) { return Dismiss(leaving, master["MasterId"]); });
    }
    act.Answer["AvatarMasterList"] = List(act.Bag, "AvatarMasterList");
  });
}

}  // namespace

void AddMasterAnswers(Answers& answers) {
  AddWorkOfMasters(answers);
  AddMeals(answers);
  AddHiring(answers);
}

}  // namespace sandbox
