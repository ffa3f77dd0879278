/*
 * Changes what the avatar wears, makes and sells clothes, and rewards complete sets. The look is
 * kept twice in the bag: Outfit lists what the player wears, and EquipInfo holds the single pieces
 * of the wardrobe, each with its Owner. For the player both have to change together; for other
 * owners only the wardrobe does. Pieces clash when they share a socket, so the sockets are freed
 * before a new piece goes on. ShowLook comes after the changes, since it sends the outfit as it
 * stands.
 */
#include "sandbox/Answers.h"
#include "sandbox/rules/Ledger.h"
#include "sandbox/rules/People.h"

#include <algorithm>

namespace sandbox {
namespace {

bool IsListed(const Json& list, const Json& value) { return std::find(list.begin(), list.end(), value) != list.end(); }

// Returns the sockets that a piece of clothing takes up. A piece for the whole body takes three.
Json SocketsOf(Act& act, int ref) {
  const Json& sockets = List(act.Row("Equipment", ref), "Sockets");
  // Spelling the body out lets a whole-body piece clash with shoes on "Foot", which the word
  // "Body" alone would not match.
  return IsListed(sockets, "Body") ? Json::array({"UpperBody", "LowerBody", "Foot"}) : sockets;
}

bool ShareASocket(const Json& sockets, const Json& others) {
  return std::any_of(sockets.begin(), sockets.end(), [&](const Json& socket) { return IsListed(others, socket); });
}

// The outfit lists everything that is worn. What is worn on these sockets also stands in a field of its own.
constexpr std::pair<const char*, const char*> kNamedParts[] = {{"Hair", "HairRef"},
                                                               {"Face", "FaceRef"},
                                                               {"UpperBody", "BodyRef"},
                                                               {"HeadAcc", "HeadAccRef"},
                                                               {"BodyAcc", "BodyAccRef"}};

// Puts everything that `owner` wears on these sockets back into the wardrobe.
void TakeOffEquipment(Act& act, const Json& sockets, const Json& owner, std::int64_t ownerId) {
  for (Json& item : act.Bag["EquipInfo"]["equipList"]) {
    // Only for "Master" does the id count: taking a hat off Master 5 leaves the one of Master 7
    // alone. For "Player" it is ignored, and callers pass 0.
    if (item["Owner"] != owner || (owner == "Master" && item.value("OwnerId", std::int64_t{0}) != ownerId)) continue;
    if (!ShareASocket(SocketsOf(act, item["Ref"]), sockets)) continue;
    item.update({{"Owner", "None"}, {"OwnerId", 0}});
    TellOfWear(act, "EquipUpdate", item);
  }
}

// Takes a piece off as a whole, even if only one of its sockets is wanted. Baring "Foot" under a
// whole-body piece drops that piece from the list. Its BodyRef then has to go too, so the fields
// are checked against the kept list and not against the sockets.
void BareSockets(Act& act, const Json& sockets) {
  Json& outfit = act.Bag["Outfit"];
  Json kept = Json::array();
  for (const Json& worn : List(outfit, "EquipRefList")) {
    if (!ShareASocket(SocketsOf(act, worn), sockets)) kept.push_back(worn);
  }
  outfit["EquipRefList"] = kept;
  for (auto [socket, field] : kNamedParts) {
    if (!IsListed(kept, Number(outfit, field))) outfit[field] = 0;
  }
}

// Bares the sockets first, so that the new piece shares none with an older one. A whole-body piece
// lands in BodyRef, because its sockets include "UpperBody".
void PutOn(Act& act, int ref) {
  Json sockets = SocketsOf(act, ref);
  BareSockets(act, sockets);
  Json& outfit = act.Bag["Outfit"];
  outfit["EquipRefList"].push_back(ref);
  for (auto [socket, field] : kNamedParts) {
    if (IsListed(sockets, socket)) outfit[field] = ref;
  }
}

// Puts on a piece, from the wardrobe if it is there, in place of what was worn on its sockets.
void Wear(Act& act, int ref) {
  // Comes before the search, so that a piece that is worn already becomes free and can be found
  // again. The search marks one piece, even if several are alike. If there is none, the outfit
  // still changes.
  TakeOffEquipment(act, SocketsOf(act, ref), "Player", 0);
  for (Json& item : act.Bag["EquipInfo"]["equipList"]) {
    if (item["Ref"] != ref || item["Owner"] != "None") continue;
    item["Owner"] = "Player";
    TellOfWear(act, "EquipUpdate", item);
    break;
  }
  PutOn(act, ref);
}

// Tells the others in the town of the player's new look, because the answer reaches only the player.
void ShowLook(Act& act) {
  Json changes = Json::array();
  for (const char* change : {"OutfitChangeBeauty", "OutfitChangeBasic"}) {
    changes.push_back({{change, As(change, act.Bag["Outfit"])}});
  }
  act.Notify(Act::To::Others, "OutfitChangeNoti", {{"AvatarId", act.Me.Id()}, {"OutfitChangeList", changes}});
}

// The gender is a name or a number from 0 to 2, an index into kGenders: 2 suits a row for
// "Female". A row without a gender suits everyone.
bool SuitsGender(const Json& row, const Json& gender) {
  constexpr const char* kGenders[] = {"Undefined", "Male", "Female"};
  std::string meantFor = row.value("Gender", "Both");
  return meantFor == "Both" || gender == meantFor ||
         (gender.is_number() && gender >= 0 && gender <= 2 && meantFor == kGenders[gender.get<int>()]);
}

// Applies the hair, face and colours of the request.
void TakeFeatures(Act& act) {
  for (auto [socket, field] : {std::pair{"Hair", "HairRef"}, {"Face", "FaceRef"}}) {
    int ref = act.Asked(field);
    if (ref == Number(act.Bag["Outfit"], field)) continue;  // an unchanged part may be 0, or made for the other gender
    // The part must take exactly this one socket, or Wear would clear others along with it.
    act.Require(SocketsOf(act, ref) == Json::array({socket}), std::string("Bad") + field, "wears something else there");
    act.Require(SuitsGender(act.Row("Equipment", ref), act.Bag["Gender"]), std::string("Bad") + socket + "Gender",
                "wears what is made for the other gender");
    Wear(act, ref);
  }
  for (std::string color : {"HairColor", "SkinColor"}) {
    act.Row(color, act.Asked(color + "Ref"));
    act.Bag["Outfit"][color + "Ref"] = act.Asked(color + "Ref");
  }
}

void ReplaceOrigin(Act& act) {
  // Stored first, because TakeFeatures checks the new hair and face against the gender in the bag.
  act.Bag["Gender"] = act.Request.at("Gender");
  TakeFeatures(act);
  act.Tell("OutfitChangeOrigin", act.Request);
  ShowLook(act);
}

void BuyBeauty(Act& act) {
  // A copy, because TakeFeatures overwrites the outfit, and the price depends on what differs from
  // before.
  const Json worn = act.Bag["Outfit"];
  TakeFeatures(act);
  int hearts = 0, crystals = 0;
  auto isOwned = [&](int ref) { return IsListed(List(act.Bag, "OutfitBeautyBoughtList"), ref); };
  auto own = [&](int ref) {
    act.Bag["OutfitBeautyBoughtList"].push_back(ref);
    act.Answer["NewBoughtList"].push_back(ref);
  };
  for (const char* part : {"HairRef", "FaceRef"}) {
    int ref = act.Asked(part), before = Number(worn, part);
    if (ref == before) continue;
    if (before != 0 && !isOwned(before)) own(before);  // the features that the avatar began with stay free
    // Hair and faces are paid for once. Colours are not remembered as bought, so going back to an
    // earlier colour costs its price again.
    if (isOwned(ref)) continue;
    const Json& row = act.Row("Equipment", ref);
    act.RequireLevel(Number(row, "LevLimit"));
    hearts += Number(row, "DisplayShopHeart");
    crystals += Number(row, "DisplayShopCrystal");
    own(ref);
  }
  for (std::string color : {"HairColor", "SkinColor"}) {
    int ref = act.Asked(color + "Ref");
    if (ref == Number(worn, color + "Ref")) continue;
    hearts += Number(act.Row(color, ref), "PriceHeart");
    crystals += Number(act.Row(color, ref), "PriceCrystal");
  }
  const Json& money = act.Bag["AvatarMoney"];
  if (Number(money, "Heart") < hearts) act.Refuse("UnderflowCrystalHeart");
  Pay(act, Money::Heart, hearts);
  Pay(act, Money::Crystal, crystals);
  act.Tell("OutfitChangeBeauty", act.Request);
  ShowLook(act);
}

Json& OwnedEquipment(Act& act, const Json& id) {
  Json* item = Find(act.Bag["EquipInfo"]["equipList"], "Id", id);
  if (!item) act.Refuse("BadTownPermit");  // the answers have no result that fits better
  return *item;
}

void UpdateEquipment(Act& act) {
  Json owner = act.Request.value("Owner", Json("None"));
  std::int64_t ownerId = owner == "Master" ? act.Request.value("OwnerId", std::int64_t{0}) : 0;
  bool putsOn = act.Request.value("Operate", Json()) == "Load";
  for (const Json& id : act.AskedList("EquipIdList")) {
    Json& item = OwnedEquipment(act, id);
    // A piece to put on must be free, and one to take off must belong to the named owner.
    if (item.value("Owner", Json("None")) != (putsOn ? Json("None") : owner)) act.Refuse("BadTownPermit");
    Json sockets = SocketsOf(act, item["Ref"]);
    // When taking off, this already frees the piece and tells the player, so the loop has nothing
    // left to store. When putting on, it makes room: of two hats in one request, the later one
    // stays.
    TakeOffEquipment(act, sockets, owner, ownerId);
    if (owner == "Player") putsOn ? PutOn(act, item["Ref"]) : BareSockets(act, sockets);
    if (!putsOn) continue;
    item.update({{"Owner", owner}, {"OwnerId", ownerId}});
    TellOfWear(act, "EquipUpdate", item);
  }
  if (owner == "Player") ShowLook(act);
}

// Lowers the count in the bags to the number of pieces that the player still has.
void CountInBags(Act& act, const Json& ref) {
  const Json& store = act.Bag["EquipInfo"]["equipList"];
  auto left = std::count_if(store.begin(), store.end(), [&](const Json& piece) { return piece["Ref"] == ref; });
  for (Json& bag : act.Bag["ClothBagList"]) {
    Json* counted = Find(bag["ItemList"], "EquipmentRef", ref);
    // The count is only ever lowered: with 1 piece left, a bag count of 2 becomes 1; with 3 left,
    // a count of 1 stays.
    if (counted) (*counted)["ItemCount"] = std::min<std::int64_t>(Number(*counted, "ItemCount"), left);
    if (left == 0) Erase(bag["ItemList"], "EquipmentRef", ref);
  }
}

void Compose(Act& act) {
  int ref = act.Asked("EquipFragmentRef"), count = act.Asked("Count");
  const Json& row = act.Row("EquipmentFragment", ref);
  Json* chips = Find(act.Bag["EquipFragmentInfo"]["ItemList"], "Ref", ref);
  int needed = Number(row, "CompNum");
  // Divides instead of multiplying, so that a huge count cannot overflow: 25 chips at 10 each make
  // 2 pieces, and a count of 3 is refused. A need of 0 is taken as 1 here, to avoid dividing by
  // zero.
  if (count < 1 || !chips || Number(*chips, "Count") / std::max(needed, 1) < count) act.Refuse("BadTownPermit");
  // Divides for the same reason: 1000 coins for 3 pieces allow a price of 333 each, not 334.
  if (Number(act.Bag["AvatarMoney"], "Coin") / count < Number(row, "CompPrice")) act.Refuse("BadTownPermit");
  Pay(act, Money::Coin, Number(row, "CompPrice") * count);
  (*chips)["Count"] = Number(*chips, "Count") - needed * count;
  act.Tell("EquipFragmentChange", *chips);
  Json& store = act.Bag["EquipInfo"]["equipList"];
  for (int i = 0; i < count; i++) {
    // The number is worked out anew for each piece, with the pieces made before it already in the
    // store.
    store.push_back({{"Id", NextNumber(store, "Id")}, {"Ref", row["EquipID"]}, {"Owner", "None"}});
    act.Tell("EquipAdd", store.back());
  }
}

// Gives the reward for a complete set. `kind` is "Cloth" or "Furniture".
void ClaimSet(Act& act, const std::string& kind) {
  int ref = act.Asked("CollectionRef");
  const Json& row = act.Row(kind + "Collection", ref);
  Json& claimed = act.Bag[kind + "Collection"]["RewardedList"];
  if (IsListed(claimed, ref)) act.Refuse("AlreadyClosed");
  // A place with 0 is empty, so a set may have fewer than 12 items. The record of collected items
  // counts, not what is in the wardrobe now.
  for (int place = 1; place <= 12; place++) {
    int item = Number(row, "Item" + std::to_string(place));
    if (item != 0 && !IsListed(act.Bag[kind + "Record"][kind + "List"], item)) act.Refuse("NotCollectedAll");
  }
  claimed.push_back(ref);
  act.Tell(kind + "CollectionChangeRewarded", {{"CollectionRef", ref}});
  Earn(act, Money::Crystal, Number(row, "RewardCrystal"));
  if (row.contains("Equipment")) GiveClothes(act, row["Equipment"]);
  for (auto [name, goods] : {std::pair{"Furniture", Goods::Furniture},
                             {"Artifact", Goods::Artifact},
                             {"Ticket", Goods::Ticket},
                             {"Specialty", Goods::Specialty}}) {
    if (row.contains(name)) Give(act, goods, Number(row[name], "ItemRef"), Number(row[name], "Count"));
  }
}

}  // namespace

// The avatar's look, its equipment, and the sets that can be collected.
void AddOutfitAnswers(Answers& answers) {
  answers.On("OutfitOriginReplaceReq", [](Act& act) {
    if (act.Bag.value("OutfitOriginReplaced", false)) act.Refuse("AlreadyOutfitReplaced");
    ReplaceOrigin(act);
    act.Bag["OutfitOriginReplaced"] = act.Answer["OutfitOriginReplaced"] = true;
  });
  answers.On("OutfitOriginReplaceReq2", [](Act& act) {
    // Paying is possible only after the free change is used up, so nobody pays for the first one.
    if (!act.Bag.value("OutfitOriginReplaced", false)) act.Refuse("RemainFreeOutfitReplace");
    Pay(act, Money::Crystal, act.Design.Constant("OutfitOriginReplaceCostCrystal"));
    ReplaceOrigin(act);
  });
  answers.On("OutfitBeautyReplaceReq", BuyBeauty);

  answers.On("OutfitAddReq", [](Act& act) {
    int ref = act.Asked("EquipmentRef");
    Json& bags = act.Bag["ClothBagList"];
    auto holds = [ref](Json& bag) { return Find(bag["ItemList"], "EquipmentRef", ref) != nullptr; };
    if (std::none_of(bags.begin(), bags.end(), holds)) act.Refuse("BadItemRef");
    Wear(act, ref);
    act.Tell("OutfitChangeBasic", act.Bag["Outfit"]);
    ShowLook(act);
  });
  answers.On("OutfitRemoveReq", [](Act& act) {
    Json socket = act.Request.value("Socket", Json());
    act.Require(socket == "HeadAcc" || socket == "BodyAcc", "BadItemRef", "takes off what is no accessory");
    TakeOffEquipment(act, Json::array({socket}), "Player", 0);
    BareSockets(act, Json::array({socket}));
    act.Tell("OutfitChangeBasic", act.Bag["Outfit"]);
    ShowLook(act);
  });

  answers.On("EquipUpdateAllReq", UpdateEquipment);
  answers.On("EquipFragmentSynthesisReq", Compose);
  answers.On("EquipSellReq", [](Act& act) {
    for (const Json& id : act.AskedList("EquipIdList")) {
      // A copy, because the entry is erased before its reference is needed for the bags and the
      // price.
      Json item = OwnedEquipment(act, id);
      if (item.value("Owner", Json("None")) != "None") act.Refuse("BadTownPermit");
      Erase(act.Bag["EquipInfo"]["equipList"], "Id", id);
      CountInBags(act, item["Ref"]);
      act.Tell("EquipDel", item);
      Earn(act, Money::Coin, Number(act.Row("Equipment", item["Ref"]), "SellPrice"));
    }
  });

  answers.On("ClothCollectionRewardCollectReq", [](Act& act) { ClaimSet(act, "Cloth"); });
  answers.On("FurnitureCollectionRewardCollectReq", [](Act& act) { ClaimSet(act, "Furniture"); });
}

}  // namespace sandbox
