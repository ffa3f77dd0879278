/*
 * Puts things into the town, moves, finishes and removes them, with one set of functions that a
 * Sort steers: it gives the list or object in the town, the field names and the beginning of the
 * message names. Place() and Move() merge the request into the thing first, and then RequireRoom()
 * tests the place that results. Complete() only accepts things that still wait in the state that
 * UnderConstruction() gives them.
 */
#include "sandbox/rules/Placing.h"

#include "sandbox/Servers.h"
#include "sandbox/rules/Deeds.h"
#include "sandbox/rules/Ledger.h"

namespace sandbox {
namespace {

// Sorts whose path ends in "List" keep an array of things with a number each. The others keep a
// single object, or an array with one thing for each land.
bool IsNumbered(const Sort& sort) { return std::string_view(sort.Path).ends_with("List"); }

void RequireRoom(Act& act, const Sort& sort, const Json& thing) {
  int land = Number(thing, "TownRef");
  act.Require(Find(act.Town["TownRefList"], "TownRef", land), "NotAddedTownRef BadTownRef",
              "The player has no such land");
  // The thing is in the town already when this runs, so Cells is told which one is being placed.
  Cells cells(act.Design, act.Town, &thing);
  cells.MindTheLand(act.Servers.Archives, land);
  act.Require(thing.contains("Pos") && cells.Take(sort, thing), "Bad" + std::string(sort.Name) + "Pos PosErr",
              "There is no room there");
}

// Returns the land, position and direction of a thing. Plots and trees are not turned, and count as facing south.
Json PlaceOf(const Json& thing) {
  return {Number(thing, "TownRef"), thing.value("Pos", Json()), thing.value("Direction", Json("South"))};
}

}  // namespace

Json& AskedThing(Act& act, const Sort& sort) {
  Json& things = sort.In(act.Home());
  if (IsNumbered(sort)) return act.Item(things, sort.No(), act.Asked(sort.No()));
  if (things.is_array()) return act.Item(things, "TownRef", act.Asked("TownRef"));
  act.Require(things.is_object(), "Bad" + sort.Ref(), "The town has none");
  return things;
}

int CountAlike(Act& act, const Sort& sort) {
  int count = 0;
  for (const Json* thing : sort.All(act.Home())) {
    count += Number(*thing, sort.Ref()) == act.Asked(sort.Ref()) && Number(*thing, "TownRef") == act.Asked("TownRef");
  }
  return count;
}

Json& Place(Act& act, const Sort& sort, Json fields, const std::string& change) {
  Json& things = sort.In(act.Home());
  // The request wins over `fields` where both have the same field. MoneyPay is taken out again, so
  // that it is not stored with the thing.
  fields.update(act.Request);
  fields.erase("MoneyPay");
  if (IsNumbered(sort)) {
    // This follows the merge, so a number that came with the request is replaced by the next free
    // one.
    fields[sort.No()] = NextNumber(things, sort.No());
  } else {
    act.Require(things.is_null(), "Bad" + sort.Ref(), "The town has one already");
  }
  Json& thing = IsNumbered(sort) ? things.emplace_back(fields) : things = fields;
  RequireRoom(act, sort, thing);
  act.Show(sort.Name + change, thing);
  CountPossessions(act);
  return thing;
}

Json UnderConstruction(int minutes) { return {{"State", "WaitForBuild"}, {"BuildAt", Now().AddMinutes(minutes)}}; }

void Move(Act& act, const Sort& sort, Json& thing) {
  // This has to be a copy from before the update, because the update changes the thing itself.
  const Json before = PlaceOf(thing);
  thing.update(act.Request);
  // A thing may be put down again where it was, even if that is on a road.
  if (PlaceOf(thing) != before) RequireRoom(act, sort, thing);
  act.Show(sort.Name + std::string("ChangeMove"), thing);
}

Json Remove(Act& act, const Sort& sort, int no) {
  // This is a copy, because the message and the caller still need the fields after the thing is
  // erased.
  Json thing = act.Item(sort.In(act.Home()), sort.No(), no);
  Erase(sort.In(act.Town), sort.No(), no);
  act.Show(sort.Name + std::string("ChangeRemove"), thing);
  return thing;
}

Json& Complete(Act& act, const Sort& sort, bool isHurried) {
  std::string name = sort.Name;
  Json& thing = AskedThing(act, sort);
  act.Require(thing["State"] == "WaitForBuild", "Bad" + name + "State BadBuildingState", "It is finished already");
  if (isHurried) {
    // Factories are hurried for free up to and including the level in this constant. Everything
    // else costs what PayToSkip() takes for the time left until BuildAt.
    bool isFree = name == "Factory" && act.Level() <= act.Design.Constant("FreePlayFactoryCompleteNowLevel");
    if (!isFree) PayToSkip(act, "BuildTime", Date(thing, "BuildAt"));
    // The thing is due at once, so the check of the time below lets it pass.
    thing["BuildAt"] = Now();
  }
  if (Date(thing, "BuildAt") > Now()) act.Refuse("BadBuildTime");
  thing["State"] = "Normal";
  act.Show(name + "ChangeState", thing);
  CountPossessions(act);
  return thing;
}

void AddCompletion(Answers& answers, const Sort& sort) {
  // Both answers keep a reference to `sort`, not a copy, so it must live as long as `answers`.
  answers.On(sort.Name + std::string("CompleteReq"), [&sort](Act& act) { Complete(act, sort, false); });
  answers.On(sort.Name + std::string("CompleteNowReq"), [&sort](Act& act) { Complete(act, sort, true); });
}

}  // namespace sandbox
