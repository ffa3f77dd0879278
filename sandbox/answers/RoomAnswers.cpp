/*
 * Answers the requests that furnish a house and cover its walls and floors. The handlers find the
 * house through the TownRef of the request, change its lists in place and then show the change.
 * The house carries a running total, InteriorPoint, so a change to the lists has to go together
 * with a change to the points. Pieces of furniture do this through Furnish, which also moves the
 * goods, while coverings do it through Cover, which compares the points before and after.
 */
#include "sandbox/Answers.h"
#include "sandbox/rules/Cells.h"
#include "sandbox/rules/Deeds.h"
#include "sandbox/rules/Ledger.h"

#include <algorithm>
#include <set>

namespace sandbox {
namespace {

Json& AskedHouse(Act& act) { return act.Item(act.Home()["House"], "TownRef", act.Asked("TownRef")); }

int PointsOf(Act& act, int furniture) { return Number(act.Row("Furniture", furniture), "InteriorPoint"); }

// A change of zero ends here, so nothing is shown when the total stays the same. The total stops
// at zero: 5 points and a change of -8 give 0.
void AddPoints(Act& act, Json& house, int points) {
  if (points == 0) return;
  house["InteriorPoint"] = std::max(Number(house, "InteriorPoint") + points, 0);
  act.Show("HouseChangeInteriorPoint", {{"NewInteriorPoint", house["InteriorPoint"]}, {"TownRef", house["TownRef"]}});
  AddProsperity(act, points);
}

// Moves a piece of furniture from the store into the room, or back.
void Furnish(Act& act, Json& house, int furniture, bool isIn) {
  (isIn ? Take : Give)(act, Goods::Furniture, furniture, 1);
  AddPoints(act, house, PointsOf(act, furniture) * (isIn ? 1 : -1));
}

// Returns the points for wallpapers, floors and partitions. Each pattern counts once, however often it is used, because
// a player who has it has enough for the whole house.
int PointsOfCoverings(Act& act, const Json& house) {
  // The set spans the three lists. A wallpaper worth 10 on four slots and a floor worth 5 give 15,
  // not 45.
  std::set<int> coverings;
  for (const char* list : {"WallPaperList", "LinoleumList", "PartitionList"}) {
    for (const Json& slot : List(house, list)) coverings.insert(Number(slot, "FurnitureRef"));
  }
  int points = 0;
  for (int covering : coverings) points += PointsOf(act, covering);
  return points;
}

// Runs `change`, which changes wallpapers, floors or partitions, and updates the house's points.
template <class Change>
void Cover(Act& act, Change change) {
  // The points before must be taken before `change` runs, since it edits the same house. With 30
  // before and 45 after, 15 are added. No goods are taken or given here.
  Json& house = AskedHouse(act);
  int before = PointsOfCoverings(act, house);
  change(house);
  AddPoints(act, house, PointsOfCoverings(act, house) - before);
}

// The test for Pos comes first, so FitsIntoRoom never gets a piece without a position. The same
// piece is returned, which lets a caller check and show it in one step.
const Json& Fitting(Act& act, const Json& piece) {
  act.Require(piece.contains("Pos") && piece["Pos"].is_object() && FitsIntoRoom(act.Design, AskedHouse(act), piece),
              "BadAvatarPos", "There is no room for the piece");
  return piece;
}

}  // namespace

// The inside of the player's house.
void AddRoomAnswers(Answers& answers) {
  answers.On("DecoItemAddReq", [](Act& act) {
    Json& house = AskedHouse(act);
    Json piece = act.Request;
    Furnish(act, house, act.Asked("FurnitureRef"), true);
    // The request calls the furniture FurnitureRef, but a placed piece keeps it as ItemRef. The
    // other fields of the request, such as Pos, stay in the piece.
    piece.erase("FurnitureRef");
    piece.update({{"ItemNo", NextNumber(house["DecoItemList"], "ItemNo")}, {"ItemRef", act.Asked("FurnitureRef")}});
    act.Show("DecoItemChangeAdd", Fitting(act, house["DecoItemList"].emplace_back(piece)));
  });
  // The result points into the list itself, so changes to it are kept. Do not use it after the
  // list has grown or shrunk.
  auto askedPiece = [](Act& act) -> Json& {
    Json* piece = Find(AskedHouse(act)["DecoItemList"], "ItemNo", act.Asked("DecoItemNo"));
    act.Require(piece, "BadDecoItemNo", "There is no such piece");
    return *piece;
  };
  answers.On("DecoItemMoveReq", [askedPiece](Act& act) {
    askedPiece(act).update({{"Pos", act.Request["Pos"]}, {"Direction", act.Request["Direction"]}});
    Fitting(act, askedPiece(act));
    act.Show("DecoItemChangeMove", act.Request);
  });
  answers.On("DecoItemRemoveReq", [askedPiece](Act& act) {
    // This has to come before the erasing, because ItemRef is read from the piece in the list.
    Furnish(act, AskedHouse(act), askedPiece(act)["ItemRef"], false);
    Erase(AskedHouse(act)["DecoItemList"], "ItemNo", act.Asked("DecoItemNo"));
    act.Show("DecoItemChangeRemove", act.Request);
  });
  answers.On("HouseInteriorRemoveAllReq", [](Act& act) {
    Json& house = AskedHouse(act);
    // Furnish takes off the points of the pieces, and Cover below takes off those of the
    // coverings. PointsOfCoverings does not read DecoItemList, so nothing is subtracted twice.
    for (const Json& piece : List(house, "DecoItemList")) Furnish(act, house, piece["ItemRef"], false);
    Cover(act, [](Json& house) {
      for (const char* list : {"DecoItemList", "WallPaperList", "LinoleumList", "PartitionList"}) house.erase(list);
    });
    act.Show("HouseChangeInteriorRemoveAll", Json::object());
  });

  for (std::string covering : {"WallPaper", "Linoleum", "Partition"}) {
    std::string list = covering + "List";
    answers.On(covering + "ReplaceReq", [covering, list](Act& act) {
      Json slots = act.AskedList(list);
      // Each land has its own house. The slots name the land, because a player who is told of them may be in another
      // house.
      for (Json& slot : slots) slot["TownRef"] = act.Asked("TownRef");
      Cover(act, [&](Json& house) {
        for (const Json& slot : slots) {
          // The old covering of the slot goes first, so a slot has no second entry. A FurnitureRef
          // of 0 just empties the slot, and slots that are not named keep what they have.
          Erase(house[list], "SlotNo", Number(slot, "SlotNo"));
          if (Number(slot, "FurnitureRef") != 0) house[list].push_back(slot);
        }
      });
      act.Show(covering + "ChangeReplace", {{list, slots}});
    });
    auto coverAll = [covering, list](Act& act) {
      Cover(act, [&](Json& house) {
        // Starts from an empty list and adds a copy of the request for each slot. A slot count of
        // 4 gives the slots 1 to 4.
        house[list] = Json::array();
        for (int slotNo = 1; slotNo <= Number(act.Row("House", house["HouseRef"]), covering + "SlotCount"); ++slotNo) {
          house[list].emplace_back(act.Request)["SlotNo"] = slotNo;
        }
      });
      act.Show(covering + "ChangeAddAll", act.Request);
    };
    if (covering != "Partition") answers.On(covering + "AddAllReq", coverAll);
    answers.On(covering + "RemoveByRefReq", [covering, list](Act& act) {
      Cover(act, [&](Json& house) {
        // Repeats until no slot has this covering, since one pattern can be on several slots.
        while (Find(house[list], "FurnitureRef", act.Asked("FurnitureRef")))
          Erase(house[list], "FurnitureRef", act.Asked("FurnitureRef"));
      });
      act.Show(covering + "ChangeRemoveByRef", act.Request);
    });
  }
}

}  // namespace sandbox
