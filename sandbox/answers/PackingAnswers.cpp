/*
 * Turns goods from a player's bag into tokens and back, mints lands, and lists the tokens. The
 * chain's slowness is played out with a "Due" list in the world's state: Pack and Unpack set a
 * box's status, enter a work that falls due some seconds later and owe a "ChainWork".
 * CatchUpWithChain then finishes what is due, whether it runs for that debt, for a sync request or
 * at the start of ListTokens. Unpack goes ahead only if the world's state already records the
 * burning of the token, which this code reads but does not write.
 */
#include "engine/platform/crypto/Chain.h"
#include "engine/platform/crypto/Hash.h"
#include "engine/platform/formats/Ascii.h"
#include "sandbox/Servers.h"
#include "sandbox/rules/Gains.h"
#include "sandbox/rules/Ledger.h"

#include <fmt/format.h>

#include <algorithm>

namespace sandbox {
namespace {

constexpr const char* kBoxContract = "0xb0c5000000000000000000000000000000000001";
constexpr const char* kLandContract = "0x1a4d000000000000000000000000000000000001";
constexpr const char *kElfCoin = "0xe1f0000000000000000000000000000000000001",
                     *kOrvCoin = "0x04f0000000000000000000000000000000000001";
constexpr int kElfTokensOfOld = 1250;  // tokens that existed before players won any
// How many seconds the chain takes to pack or unpack a box.
constexpr double kSeconds = 8;

// A kind of tokens: the name by which clients ask for them, and the list in the player's bag that holds them.
struct Kind {
  const char *Name, *List;
};
// Three of the kinds share BoxParseList, so the list alone does not tell what a box is, and
// IsOfKind has to look at the box itself. A new kind that shares this list needs a rule there too.
constexpr Kind kKinds[] = {{"Silo", "BoxParseList"}, {"Barn", "BoxParseList"},  {"Master", "MasterParseList"},
                           {"Elf", "ElfParseList"},  {"Land", "LandParseList"}, {"StarFarm", "BoxParseList"},
                           {"SBT", "SBTParseList"}};

// A list other than BoxParseList holds a single kind, so its tokens match at once. In BoxParseList
// the classification goes before the item type: a StarProduct with the ItemType "Barn" counts as
// StarFarm and not as Barn. A box without an ItemType counts as Silo.
bool IsOfKind(const Json& token, const Kind& kind) {
  // The string_view on one side makes this compare the characters. Two plain const char pointers
  // would be compared by address.
  if (kind.List != std::string_view("BoxParseList")) return true;
  return token.value("Classification", "") == "StarProduct" ? kind.Name == std::string_view("StarFarm")
                                                            : token.value("ItemType", "Silo") == kind.Name;
}

// Copies the tokens in the order of the bag, whatever their status, so boxes that are still being
// packed are among them.
Json TokensOf(Act& act, const Kind& kind) {
  Json tokens = Json::array();
  for (const Json& token : List(act.Bag, kind.List)) {
    if (IsOfKind(token, kind)) tokens.push_back(token);
  }
  return tokens;
}

// Returns one of the player's lists: "Due" is what the chain has yet to do, as {TokenId, At}, and "Unpacked" holds the
// transactions whose boxes were unpacked.
Json& Work(Act& act, const char* what) { return act.World.State["Tokens"][std::to_string(act.Me.Id())][what]; }

// Numbers run on from one counter for the whole world, which boxes and lands of all players share,
// so two tokens do not get the same number. The first token is "100000", the next "100001". The
// number is returned as text, because tokens keep their TokenId as text.
std::string NextToken(Act& act) {
  constexpr int kFirst = 100'000;
  Json& count = act.World.State["Tokens"]["Count"];
  count = count.is_null() ? kFirst : count.get<int>() + 1;
  return std::to_string(count.get<int>());
}

// The box keeps its ItemId as text while the reward wants a number, hence the conversion, which
// throws if the text does not begin with one.
void GiveBack(Act& act, const Json& box) {
  act.Conclude("ItemUnPackNoti", "ItemUnpackInfo");
  Reward(act, {{"StuffReward",
                {{{"ItemRef", std::stoi(box.at("ItemId").get<std::string>())}, {"Count", box.at("ItemAmount")}}}}});
}

// Finishes the packing and unpacking that the chain has done by now.
void CatchUpWithChain(Act& act) {
  // This is a reference into the world's state, so the assignment below changes the stored list.
  // Before the first packing it is null, which the loop treats as empty.
  Json& works = Work(act, "Due");
  Json& boxes = act.Bag["BoxParseList"];
  Json due = Json::array(), later = Json::array();
  for (const Json& work : works) (Date(work, "At") > Now() ? later : due).push_back(work);
  // What is due leaves the stored list before it is carried out, so the next call finds only the
  // works that were still in the future.
  works = later;
  for (const Json& work : due) {
    // The box is looked up anew for each work, because erasing a box can move the others within
    // the list. A work whose box is gone is dropped.
    Json* box = Find(boxes, "TokenId", work.at("TokenId"));
    if (!box) continue;
    // A work does not say whether it packs or unpacks. The status that the box has by now decides
    // it.
    if (box->value("BoxStatus", "") == "UnPacking") {
      // The goods are given back first, since GiveBack still reads the box that the next line
      // removes.
      GiveBack(act, *box);
      Erase(boxes, "TokenId", work.at("TokenId"));
    } else {
      // This lifts the "Lock" and "Packing" that Pack has set.
      box->update({{"BoxStatus", "Packed"}, {"Status", "Normal"}});
      act.Notify(Act::To::Me, "ItemPackNoti", {{"ItemPackInfo", {{"Result", "Success"}}}});
    }
  }
}

// Enters the work with its date and also owes a "ChainWork" after the same delay, so that the work
// gets done even if the client does not ask. With 8 seconds, a box packed at 12:00:00 is due from
// 12:00:08 on, that second included.
void LetChainWork(Act& act, const Json& token) {
  Work(act, "Due").push_back({{"TokenId", token.at("TokenId")}, {"At", Now().AddSeconds(kSeconds)}});
  act.Owe(kSeconds, "ChainWork");
}

// Wood is held as a ticket whose number comes from the design's constants. Pack passes a count of
// 0 for stars and for glass.
void PayWood(Act& act, int count) { Take(act, Goods::Ticket, act.Design.Constant("Wood_TicketID"), count); }

// ---- Packing

// Returns the row with the amount that the request names. Refuses the request if there is none.
const Json& OfferOf(Act& act, const char* table, const char* column) {
  for (const auto& [key, row] : act.Design.Rows(table)) {
    if (Number(row, column) == act.Asked("ItemAmount")) return row;
  }
  act.Require(false, "BadParam", "packs an amount that no box has");
  // Is not reached, because the failed requirement ends the request. Without it the function would
  // have a path that returns no reference.
  throw std::logic_error("unreachable");
}

// Checks the request and works out the price first, then takes goods and wood, and only then makes
// the box, so a refused request has not made a token or used up a number.
void Pack(Act& act) {
  // A wallet's address has 42 characters, "0x" and 40 hexadecimal digits. Only the length is
  // checked here.
  act.Require(act.Request.value("UserAddress", "").size() == 42, "BadParam", "packs for no wallet");
  int item = act.Asked("ItemId"), count = act.Asked("ItemAmount"), wood = 0;
  const Json& stuff = act.Row("Stuff", item);
  act.Require(stuff.value("CanPack", false) && count > 0, "BadParam", "packs what cannot be packed");
  Json box = {{"ItemId", std::to_string(item)}, {"ItemAmount", count}, {"ItemType", act.Request.value("Type", "Silo")}};
  if (item == act.Design.Constant("Glass_StarProduct_StuffID")) {
    // Glass is exchanged while it is packed. If the row for 100 pieces names article 7 and the
    // amount 1 as what comes after, 100 pieces of glass leave the bag and the box holds one piece
    // of article 7. No wood is due.
    const Json& offer = OfferOf(act, "WrapBoxBulk", "Amount");
    box.update({{"ItemId", std::to_string(Number(offer, "ArticleIDAfter"))}, {"ItemAmount", offer.at("AmountAfter")}});
  } else if (!act.Request.value("IsStar", false)) {
    // The amount is looked up in the column "Level" of this table. Stars skip this step, so they
    // cost no wood and their amount need not be in the table.
    wood = Number(OfferOf(act, "WrapBox", "Level"), "Cost");
  }
  // The client sends the price it has shown to the player. If it differs from the one worked out
  // here, the request ends before anything is taken.
  act.Require(act.Asked("WoodCost") == wood, "BadParam", "names another price");
  // Takes the item and count of the request and not those of the box, which differ for glass.
  Take(act, Goods::Stuff, item, count);
  PayWood(act, wood);

  bool isStar = act.Request.value("IsStar", false), isBarn = box.at("ItemType") == "Barn";
  // The box enters the bag locked and "Packing", and stays so until CatchUpWithChain finds its
  // work due. For name and image, stars go before the item type.
  box.update({{"AvatarId", act.Me.Id()},
              {"ContractAddress", kBoxContract},
              {"TokenId", NextToken(act)},
              {"Name", isStar   ? "Box of stars"
                       : isBarn ? "Crate of goods"
                                : "Sack of seeds"},
              {"Description", "Packed at the stall in Lantern Lake."},
              {"Image", isStar   ? "tokens/stars.png"
                        : isBarn ? "tokens/crate.png"
                                 : "tokens/sack.png"},
              {"Status", "Lock"},
              {"Classification", isStar ? "StarProduct" : "NormalProduct"},
              {"BoxStatus", "Packing"}});
  // Repeats the TokenId as a number. Unpack reports this Id to the client as unpackingBoxId.
  box["Id"] = std::stoi(box.at("TokenId").get<std::string>());
  act.Bag["BoxParseList"].push_back(box);
  act.Answer["fakeBox"] = box;
  LetChainWork(act, box);
}

// Creates two things that belong together: a token in the bag's LandParseList and a town in the
// player's home. Unlike a box, the land is finished at once, so it enters no work for the chain.
void MintLand(Act& act) {
  int ticket = act.Asked("LandTicketId");
  act.Require(act.Row("Stuff", ticket).value("IsMintTicket", false), "TicketIDErr", "that is no deed of a land");
  Take(act, Goods::Stuff, ticket, act.Design.Constant("MintLandWoodCost"));
  PayWood(act, act.Design.Constant("MintLandCount"));
  Json& lands = act.Home()["TownRefList"];
  // The same number becomes the Id of the token and the TownRef of the town and its house, which
  // ties the three together.
  int number = NextNumber(lands, "TownRef");
  Json facts = {{"Name", "New Meadow"},
                {"Description", "Nobody has set foot here yet."},
                {"Image", "lands/meadow.png"},
                {"Classification", "Land"},
                {"Attribute", "Valley"},
                {"Rarity", "R"},
                {"Elf", "Elfin"},
                {"EnvironmentMain", "Green Queen"},
                {"EnvironmentSub", "Aquarium"},
                {"Uniqueitem", "None"},
                {"ResourceRight", "None"},
                {"ResourceCenter", "Fertilizer"},
                {"ResourceLeft", "Root"}};
  // The token copies the facts here, before the town's own spellings are added to them below.
  Json token = facts;
  token.update({{"AvatarId", act.Me.Id()},
                {"ContractAddress", kLandContract},
                {"TokenId", NextToken(act)},
                {"Status", "Normal"},
                {"Id", number},
                {"BoxStatus", "Packed"},
                {"ExpirationDate", 0}});
  act.Bag["LandParseList"].push_back(token);
  act.Answer["FakeLand"] = token;
  // The town's MetaData carries these two facts under both spellings, such as "EnvironmentMain"
  // and "Environment-Main".
  for (const char* place : {"Main", "Sub"}) {
    facts[std::string("Environment-") + place] = facts[std::string("Environment") + place];
  }
  // The town has this date as text, while the token above has it as the number 0.
  facts["ExpirationDate"] = "0";
  lands.push_back({{"TownRef", number},
                   {"IsNftLand", true},
                   {"TownCfgRef", 2},
                   {"BuildRef", 1},
                   {"Lock", true},
                   {"MetaData", facts}});
  act.Home()["House"].push_back({{"HouseRef", 1},
                                 {"TownRef", number},
                                 {"Pos", {{"X", -6}, {"Y", -8}}},
                                 {"Direction", "South"},
                                 {"InteriorPoint", 0}});
  // lands.back() is the town that was added above, so this has to run before anything else is
  // added to the list.
  act.Notify(Act::To::Me, "TownChangeNoti", {{"TownChangeList", {{{"TownChangeAdd", {{"Town", lands.back()}}}}}}});
  TellGains(act);
}

// ---- Unpacking

// Returns the transaction that has burned the token of the request, or an empty string if it was not burned.
std::string BurnOf(Act& act) {
  // A TokenId that cannot be read as a number counts as not burned. Burned tokens are filed under
  // contract address, slash and hexadecimal number, all in lower case, so the spelling of the
  // address in the request does not matter.
  auto number = engine::Chain::ReadNumber(act.Request.value("TokenId", ""));
  if (!number) return "";
  std::string name =
      engine::Ascii::ToLower(act.Request.value("ContractAddress", "") + "/0x" + engine::Hash::ToHex(*number));
  const Json& burned = act.World.State["Chain"]["Burned"];
  // While nothing has been burned this may be null, and value() throws on JSON that is not an
  // object.
  return burned.is_object() ? burned.value(name, "") : "";
}

// Starts the unpacking of a box whose token was burned. The box stays in the bag as "UnPacking",
// and CatchUpWithChain later returns the goods and removes it.
void Unpack(Act& act) {
  std::string burn = BurnOf(act);
  // The test for an empty burn is needed because a request without UnpackTx would otherwise equal
  // the empty result for a token that was not burned.
  act.Require(!burn.empty() && burn == act.Request.value("UnpackTx", ""), "InternalErr", "has not burned that token");
  Json& unpacked = Work(act, "Unpacked");
  // The client asks again if it has not received the answer.
  if (std::ranges::find(unpacked, Json(burn)) != unpacked.end()) return;
  Json* box = Find(act.Bag["BoxParseList"], "TokenId", act.Request.at("TokenId"));
  act.Require(box, "InternalErr", "has no such box");
  // The store is chosen by the type of the goods in the design and not by the ItemType that the
  // box was given.
  bool isSeed = act.Row("Stuff", std::stoi(box->at("ItemId").get<std::string>())).at("Type") == "Silo";
  const Json& store = act.Bag[isSeed ? "Silo" : "Barn"];
  // Adds the box's goods to all that the store holds. With a capacity of 100 and 95 pieces in
  // store, a box of 5 makes 100 and fits, while a box of 10 makes 105 and is refused.
  int total = Number(*box, "ItemAmount");
  for (const Json& goods : List(store, isSeed ? "SiloItemList" : "BarnItemList")) {
    total += Number(goods, isSeed ? "SiloItemCount" : "BarnItemCount");
  }
  if (total > Number(store, isSeed ? "SiloCapacity" : "BarnCapacity")) act.Refuse("NoCapacity");
  // The transaction is noted only after the checks, so a player who was refused for lack of room
  // can send the same one again after making some.
  unpacked.push_back(burn);
  (*box)["BoxStatus"] = "UnPacking";
  act.Answer["BoxStatus"] = "UnPacking";
  act.Answer["unpackingBoxId"] = box->value("Id", 0);
  LetChainWork(act, *box);
}

// ---- The wallet

void ListTokens(Act& act) {
  // Finishes due works first, so that the page shows the boxes as they are now.
  CatchUpWithChain(act);
  auto found = std::ranges::find(kKinds, act.Request.value("itemType", "Silo"), &Kind::Name);
  Json tokens = TokensOf(act, *found);
  // Clients send the page's number as PageSize and its size as PageNumber.
  int size = std::max(act.Asked("PageNumber"), 1), first = size * (std::max(act.Asked("PageSize"), 1) - 1);
  Json page = Json::array();
  // With 10 as PageNumber and 3 as PageSize, size is 10 and first is 20. Of 25 tokens, those at 20
  // to 24 are sent. A page beyond the end is empty.
  for (int i = first; i < std::min<int>(first + size, static_cast<int>(tokens.size())); i++) page.push_back(tokens[i]);
  std::string list = found->List;
  // Only the SBT tokens are answered under another name than that of their list in the bag.
  act.Answer[list == "SBTParseList" ? "SBTList" : list] = page;
  // Despite its name, this is the number of tokens of the kind on all pages together.
  act.Answer["TotalPageSize"] = tokens.size();
}

}  // namespace

void AddPackingAnswers(Answers& answers) {
  // The name has to match the one that LetChainWork owes.
  answers.Later("ChainWork", CatchUpWithChain);
  answers.On("ItemPackReq", "NoResource", Pack);
  answers.On("LandTicketMintReq", "NoResource", MintLand);
  answers.On("ItemUnPackReq", Unpack);
  answers.On("GetNFTsReq", ListTokens);
  answers.On("SyncNFTsReq", CatchUpWithChain);
  answers.On("GetNFTTypeNumReq", [](Act& act) {
    for (const Kind& kind : kKinds) act.Answer["itemDic"][kind.Name] = TokensOf(act, kind).size();
  });
  answers.On("GetOrvElfBalanceReq", [](Act& act) {
    // A player who has won 30 tokens sees 1280. Balances are sent as text.
    int elfTokens = kElfTokensOfOld + Number(act.Me.Account, "ElfTokens");
    act.Answer["TokenBalances"] = {{{"Contract", kElfCoin}, {"Balance", std::to_string(elfTokens)}},
                                   {{"Contract", kOrvCoin}, {"Balance", "38"}}};
  });
  answers.On("RefreshLandReq", [](Act& act) {
    // This request spells the field "tokenId", unlike the unpacking one, and JSON keys are
    // case-sensitive.
    const Json* land = Find(act.Bag["LandParseList"], "TokenId", act.Request.value("tokenId", ""));
    act.Require(land, "NotLand", "that is no token of a land");
    act.Answer["landInfo"] = *land;
  });
  answers.On("GetContractInfoReq", [](Act& act) {
    act.Answer.update({{"SerratRPC", fmt::format("http://127.0.0.1:{}/chain", act.Servers.WebPort)},
                       {"ElfTokenContract", kElfCoin},
                       {"OrvTokenContract", kOrvCoin}});
  });
}

}  // namespace sandbox
