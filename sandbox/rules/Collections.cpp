/*
 * Keeps lists of the clothes, furniture and decorations a player has had, with each piece entered
 * once. EnterInCollection also tells the client about a new one, while EnterPossessions fills the
 * lists silently from what the player has now.
 */
#include "sandbox/rules/Collections.h"

#include <algorithm>

namespace sandbox {
namespace {

// Enters `ref` in the collection. Returns true if it is new there.
bool Enter(Json& bag, const std::string& kind, int ref) {
  Json& known = bag[kind + "Record"][kind + "List"];
  if (std::ranges::count(known, Json(ref)) > 0) return false;
  known.push_back(ref);
  return true;
}

void EnterAll(Json& bag, const std::string& kind, const Json& things, const std::string& field) {
  for (const Json& thing : things) {
    // A reference of 0 is not entered.
    if (int ref = Number(thing, field)) Enter(bag, kind, ref);
  }
}

}  // namespace

void EnterInCollection(Act& act, const std::string& kind, int ref) {
  if (!Enter(act.Bag, kind, ref)) return;
  // A cloth is told as ClothBagChangeRecordAdd, but its list is still AddClothList.
  act.Tell((kind == "Cloth" ? "ClothBag" : kind) + "ChangeRecordAdd", {{"Add" + kind + "List", Json::array({ref})}});
}

void EnterPossessions(const Player& player) {
  Json& bag = player.Bag;
  EnterAll(bag, "Furniture", List(List(bag, "Furniture"), "FurnitureItemList"), "FurnitureRef");
  for (const Json& house : List(player.Town, "House")) {
    EnterAll(bag, "Furniture", List(house, "DecoItemList"), "ItemRef");
  }
  EnterAll(bag, "Artifact", List(List(bag, "Artifact"), "ArtifactItemList"), "ArtifactRef");
  for (const char* placed : {"FieldDecoList", "NamePlateList"}) {
    EnterAll(bag, "Artifact", List(player.Town, placed), "ArtifactRef");
  }
}

}  // namespace sandbox
