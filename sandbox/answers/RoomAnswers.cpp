#include "sandbox/Answers.h"
#include "sandbox/rules/Cells.h"
#include "sandbox/rules/Deeds.h"
#include "sandbox/rules/Ledger.h"

namespace sandbox {
namespace {

Json& AskedHouse(Act& act) { return act.Item(act.Home()["House"], "TownRef", act.Asked("TownRef")); }

// A piece comes out of the store into the room, or goes back.
void Furnish(Act& act, Json& house, int furniture, bool isIn) {
  (isIn ? Take : Give)(act, Goods::Furniture, furniture, 1);
  int points = Number(act.Row("Furniture", furniture), "InteriorPoint");
  house["InteriorPoint"] = Number(house, "InteriorPoint") + (isIn ? points : -points);
  act.Show("HouseChangeInteriorPoint", {{"NewInteriorPoint", house["InteriorPoint"]}, {"TownRef", house["TownRef"]}});
  AddProsperity(act, isIn ? points : -points);
}

const Json& Fitting(Act& act, const Json& piece) {
  act.Require(piece.contains("Pos") && piece["Pos"].is_object() && FitsIntoRoom(act.Design, AskedHouse(act), piece),
              "BadAvatarPos", "There is no room for the piece");
  return piece;
}

}  // namespace

// The inside of the player's house.
void AddRoomAnswers(Answers& answers) {
  answers.On("DecoItemAddReq", [](Act& act) {
    Json &house = AskedHouse(act), piece = act.Request;
    Furnish(act, house, act.Asked("FurnitureRef"), true);
    piece.erase("FurnitureRef");
    piece.update({{"ItemNo", NextNumber(house["DecoItemList"], "ItemNo")}, {"ItemRef", act.Asked("FurnitureRef")}});
    act.Show("DecoItemChangeAdd", Fitting(act, house["DecoItemList"].emplace_back(piece)));
  });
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
    Furnish(act, AskedHouse(act), askedPiece(act)["ItemRef"], false);
    Erase(AskedHouse(act)["DecoItemList"], "ItemNo", act.Asked("DecoItemNo"));
    act.Show("DecoItemChangeRemove", act.Request);
  });
  answers.On("HouseInteriorRemoveAllReq", [](Act& act) {
    Json& house = AskedHouse(act);
    for (const Json& piece : List(house, "DecoItemList")) Furnish(act, house, piece["ItemRef"], false);
    for (const char* list : {"DecoItemList", "WallPaperList", "LinoleumList", "PartitionList"}) house.erase(list);
    act.Show("HouseChangeInteriorRemoveAll", Json::object());
  });

  // Who has a covering has enough of it for the whole house.
  for (std::string covering : {"WallPaper", "Linoleum", "Partition"}) {
    std::string list = covering + "List";
    answers.On(covering + "ReplaceReq", [covering, list](Act& act) {
      Json& slots = AskedHouse(act)[list];
      for (const Json& slot : act.AskedList(list)) {
        Erase(slots, "SlotNo", Number(slot, "SlotNo"));
        if (Number(slot, "FurnitureRef") == 0) continue;
        act.Row("Furniture", slot["FurnitureRef"]);
        slots.emplace_back(slot)["TownRef"] = act.Asked("TownRef");
      }
      act.Show(covering + "ChangeReplace", {{list, act.AskedList(list)}});
    });
    auto coverAll = [covering, list](Act& act) {
      Json& house = AskedHouse(act);
      act.Row("Furniture", act.Asked("FurnitureRef"));
      house[list] = Json::array();
      for (int slotNo = 1; slotNo <= Number(act.Row("House", house["HouseRef"]), covering + "SlotCount"); ++slotNo) {
        house[list].emplace_back(act.Request)["SlotNo"] = slotNo;
      }
      act.Show(covering + "ChangeAddAll", act.Request);
    };
    if (covering != "Partition") answers.On(covering + "AddAllReq", coverAll);
    answers.On(covering + "RemoveByRefReq", [covering, list](Act& act) {
      Json& slots = AskedHouse(act)[list];
      while (Find(slots, "FurnitureRef", act.Asked("FurnitureRef")))
        Erase(slots, "FurnitureRef", act.Asked("FurnitureRef"));
      act.Show(covering + "ChangeRemoveByRef", act.Request);
    });
  }
}

}  // namespace sandbox
