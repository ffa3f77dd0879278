#include "sandbox/Answers.h"
#include "sandbox/Servers.h"
#include "sandbox/rules/Deeds.h"
#include "sandbox/rules/Ledger.h"
#include "sandbox/rules/Mails.h"
#include "sandbox/rules/People.h"

#include <fmt/format.h>

#include <algorithm>

namespace sandbox {
namespace {

constexpr int kSecondsToReadTheAdverts = 60, kSecondsToThinkOfATrade = 45, kSecondsToReachASlot = 1800;

bool IsTrade(const Json& ware) { return ware.value("TraderId", std::int64_t{0}) != 0; }
bool IsSold(const Json& ware) { return ware.value("SellingState", "") == "SoldOut"; }

bool IsExpired(const Json& ware) { return ware.contains("ExpireTime") && Date(ware, "ExpireTime") < Now(); }

// Returns the price for visitors: a tenth more than the owner's price, and at least 1 more.
int PriceForVisitors(const Json& ware) {
  int price = Number(ware, "Price");
  return price + std::max(static_cast<int>(static_cast<float>(price) * 0.1f), 1);
}

// Returns the ware in the slot that the request names, at the stall of the town where the player is. Refuses the
// request if there is none: a visitor may still see a ware that is gone.
Json& AskedWare(Act& act, bool isTrade) {
  Json* ware = Find(act.Town["RoadShop"]["RoadShopItemList"], "SlotNo", act.Asked("SlotNo"));
  if (!ware || IsTrade(*ware) != isTrade) act.Refuse(act.IsAtHome() ? "BadSlotNo" : "AlreadySoldOut");
  return *ware;
}

void PutOnSale(Act& act, Json ware, int extraSlots) {
  Json &shop = act.Home()["RoadShop"], &wares = shop["RoadShopItemList"];
  int slot = act.Asked("SlotNo"), count = act.Asked("Count"), stuff = act.Asked("StuffItemRef");
  act.Require(slot >= 1 && slot <= Number(shop, "Capacity") + extraSlots && !Find(wares, "SlotNo", slot), "BadSlotNo",
              "That slot is not free");
  act.Require(count >= 1 && count <= act.Design.Constant("RoadShopItemSellCountMax"), "BadItemCount",
              "A slot does not take that many");
  Take(act, Goods::Stuff, stuff, count);
  ware.update({{"SlotNo", slot}, {"StuffRef", stuff}, {"Count", count}, {"SellingState", "Selling"}});
  // A trade never expires, because the friend may not come every day.
  if (!IsTrade(ware)) {
    ware["ExpireTime"] = Now().AddMinutes(act.Design.Constant("RoadShopItemSystemBuyTimeMinute"));
    act.Owe(slot * kSecondsToReachASlot, "FolkBuyInPassing", ware);
  }
  wares.push_back(ware);
  act.Show("RoadShopChangeItemAdd", {{"NewItem", ware}});
  CountDeed(act, "RoadShopItemSell", stuff, count);
}

void MarkSold(Act& act, Json& ware, const std::string& buyer) {
  if (IsSold(ware)) act.Refuse("AlreadySoldOut");
  Json person = Person(act.World, buyer);
  ware.update({{"SellingState", "SoldOut"}, {"BuyerId", person["AvatarId"]}, {"Nickname", person["Nickname"]}});
  act.Show("RoadShopChangeItemSellingState", ware);
}

Json BuyWare(Act& act, bool isTrade) {
  act.Require(!act.IsAtHome(), "BadTownPermit", "Nobody buys at their own stall");
  Json& ware = AskedWare(act, isTrade);
  if (IsExpired(ware)) act.Refuse("AlreadySoldOut");
  MarkSold(act, ware, KeyOf(act.World, act.Me));
  return ware;
}

// Empties the slot that the request names. Returns what was in it.
Json ClearSlot(Act& act, bool isTrade, bool isSold) {
  Json& wares = act.Home()["RoadShop"]["RoadShopItemList"];
  Json ware = AskedWare(act, isTrade);
  if (IsSold(ware) != isSold) act.Refuse(isSold ? "NotYetSoldOut" : "AlreadySoldOut");
  Erase(wares, "SlotNo", ware["SlotNo"]);
  act.Show("RoadShopChangeItemRemove", ware);
  return ware;
}

// Puts an advert for the ware into the paper. Tansy reads it, and buys all wares that the stall still advertises.
void Advertise(Act& act, Json& ware) {
  Json& shop = act.Home()["RoadShop"];
  if (Date(shop, "CanAdvertAt") > Now()) act.Refuse("BadAdvertCoolTime");
  shop["CanAdvertAt"] = Now().AddMinutes(act.Design.Constant("RoadShopAdvertCoolTimeMinute"));
  ware["AdvertState"] = "Advert";
  act.Owe(kSecondsToReadTheAdverts, "FolkBuyAdvertised");
}

// Buys all advertised wares and not only the latest, because Marlow's stall begins with three of them. If a person
// plays Marlow, nobody else would buy those.
void LetFolkBuyAdvertised(Act& act) {
  for (Json& ware : act.Town["RoadShop"]["RoadShopItemList"]) {
    if (ware.value("AdvertState", "") == "Advert" && !IsSold(ware)) MarkSold(act, ware, "Tansy");
  }
}

// Returns how much `count` of these goods are worth to the townsfolk.
int WorthOf(Act& act, int stuff, int count) {
  const Json* row = act.Design.Find("Stuff", stuff);
  return row ? Number(*row, "Price") * count : 0;
}

// Called when passers-by have reached the slot, which takes half an hour for each slot. They buy the ware if it is
// unchanged and not too dear. Clients show Juniper as the buyer, whom nobody plays.
void LetFolkBuyInPassing(Act& act) {
  Json* ware = Find(act.Town["RoadShop"]["RoadShopItemList"], "SlotNo", act.Asked("SlotNo"));
  if (!ware || *ware != act.Request) return;
  if (Number(*ware, "Price") > WorthOf(act, Number(*ware, "StuffRef"), Number(*ware, "Count"))) return;
  ware->update({{"SellingState", "SoldOut"}, {"BuyerId", 0}});
  act.Show("RoadShopChangeItemSellingState", *ware);
}

// Answers with the adverts of everybody but the player, as many as there is room for.
void AnswerAdvertPaper(Act& act) {
  std::size_t room = act.Design.Constant("RoadShopAdvertPaperItemCount");
  Json adverts = Json::array();
  for (const std::string& key : Everybody(act.World)) {
    if (adverts.size() == room) break;  // FindTown() would create a town for each of the others, too
    Json seller = Person(act.World, key);
    Json* town = seller["AvatarId"] == act.Me.Id() ? nullptr : act.World.FindTown(seller["AvatarId"]);
    if (!town || !town->contains("RoadShop")) continue;
    for (Json ware : List((*town)["RoadShop"], "RoadShopItemList")) {
      if (adverts.size() == room || IsSold(ware) || IsExpired(ware) || ware.value("AdvertState", "") != "Advert")
        continue;
      ware.update({{"SellerId", seller["AvatarId"]}, {"Nickname", seller["Nickname"]}});
      if (const Player* player = PlayerOf(act.World, key)) ware.update(WishesOf(act, *player));
      adverts.push_back(As("RoadShopAdvertPaperItem", ware));
    }
  }
  act.Me.Account["AdvertPaperUntil"] = Now().AddSeconds(act.Design.Constant("RoadShopAdvertPaperCoolTimeSec"));
  act.Answer["AdvertPaper"] = {{"ItemList", adverts}, {"ExpireAt", act.Me.Account["AdvertPaperUntil"]}};
}

// ---- Trades

// Tells a player of a trade by mail, because the stall shows it only to those who look at it.
void WriteAboutTrade(Act& act, Player& player, const std::string& title, const std::string& text) {
  SendMail(act, player, {{"MailRef", 0}, {"Title", title}, {"Message", text}});
}

void OfferTrade(Act& act) {
  std::string trader = AskedPerson(act, "TraderId", "BadTraderId");
  bool isGift = act.Asked("TradeItemRef") == 0 && act.Asked("TradeItemCount") == 0;
  act.Require(isGift || (act.Design.Find("Stuff", act.Asked("TradeItemRef")) && act.Asked("TradeItemCount") > 0),
              "BadTradeItemRef", "Nobody knows what is asked in return");
  Json offer = As("RoadShopItem", act.Request);
  offer["Nickname"] = Person(act.World, trader)["Nickname"];  // the stall shows for whom the trade is
  PutOnSale(act, std::move(offer), act.Design.Constant("RoadShopItemTradeExtraCapacity"));
  Take(act, Goods::Ticket, TicketOfType(act, "PackageStamp"), act.Design.Constant("OneToOneTradePercelStampCount"));

  Player* player = PlayerOf(act.World, trader);
  if (player) {
    std::string owner = act.Bag["Nickname"], town = act.Town.value("TownName", "my town");
    std::erase(town, '\n');  // the sign breaks its lines within words
    WriteAboutTrade(act, *player, "A trade with " + owner,
                    fmt::format("{} has put something on the stall for you, and for nobody else. Come to {} and have a "
                                "look at it!",
                                owner, town));
  }
  act.Owe(kSecondsToThinkOfATrade, "FolkAcceptTrade", act.Request);
}

void TellOfAcceptedTrade(Act& act, Player& owner, const std::string& trader, const Json& offer) {
  std::string name = Person(act.World, trader)["Nickname"];
  bool isGift = Number(offer, "TradeItemRef") == 0;
  WriteAboutTrade(act, owner, "A trade with " + name,
                  name + (isGift ? " has accepted your present, and says thank you."
                                 : " has accepted your trade. What you have got for it waits at your stall."));
}

// Whether the goods that are asked for are worth no more than those that are given. Otherwise a player could swap a
// carrot for anything.
bool IsWorthIt(Act& act, const Json& offer) {
  return WorthOf(act, Number(offer, "TradeItemRef"), Number(offer, "TradeItemCount")) <=
         WorthOf(act, Number(offer, "StuffRef"), Number(offer, "Count"));
}

void LetFolkAcceptTrade(Act& act) {
  Json* offer = Find(act.Town["RoadShop"]["RoadShopItemList"], "SlotNo", act.Asked("SlotNo"));
  if (!offer || IsSold(*offer) || offer->value("TraderId", Json()) != act.Request["TraderId"]) return;
  std::string trader = KeyOf(act.World, act.Request["TraderId"].get<std::int64_t>());
  if (const Player* player = PlayerOf(act.World, trader)) {
    if (HasPerson(*player)) return;  // a person decides for themselves
    if (act.Servers.Sessions.IsOnline(*player)) {
      return act.Owe(kSecondsToThinkOfATrade, "FolkAcceptTrade", act.Request);
    }
  }
  if (!IsWorthIt(act, *offer)) {
    std::string name = Person(act.World, trader)["Nickname"];
    return WriteAboutTrade(act, act.Me, "A trade with " + name,
                           name + " would not give that much for it. Take it back, and ask for less!");
  }
  MarkSold(act, *offer, trader);
  TellOfAcceptedTrade(act, act.Me, trader, *offer);
}

void AddStallTradeAnswers(Answers& answers) {
  answers.Later("FolkAcceptTrade", LetFolkAcceptTrade);
  answers.On("RoadShopItemTradeSellReq", "BadStuffRef", OfferTrade);
  answers.On("RoadShopItemTradeBuyReq", [](Act& act) {
    Json ware = BuyWare(act, true);
    if (ware["TraderId"] != act.Me.Id()) act.Refuse("BadTraderId");
    if (Number(ware, "TradeItemRef") != 0) Take(act, Goods::Stuff, ware["TradeItemRef"], ware["TradeItemCount"]);
    Give(act, Goods::Stuff, ware["StuffRef"], ware["Count"]);
    if (Player* owner = act.World.FindPlayer(act.TownId)) {
      TellOfAcceptedTrade(act, *owner, KeyOf(act.World, act.Me), ware);
    }
  });
  answers.On("RoadShopItemTradeCollectReq", [](Act& act) {
    Json ware = ClearSlot(act, true, true);
    if (Number(ware, "TradeItemRef") != 0) Give(act, Goods::Stuff, ware["TradeItemRef"], ware["TradeItemCount"]);
  });
  answers.On("RoadShopItemTradeRemoveReq", [](Act& act) {
    Json ware = ClearSlot(act, true, false);
    Give(act, Goods::Stuff, ware["StuffRef"], ware["Count"]);
    Give(act, Goods::Ticket, TicketOfType(act, "PackageStamp"), act.Design.Constant("OneToOneTradePercelStampCount"));
  });
}

void AddStallAdvertAnswers(Answers& answers) {
  answers.Later("FolkBuyAdvertised", LetFolkBuyAdvertised);
  answers.Later("FolkBuyInPassing", LetFolkBuyInPassing);
  answers.On("RoadShopItemAdvertReq", [](Act& act) {
    Json& ware = AskedWare(act, false);
    if (IsSold(ware)) act.Refuse("AlreadySoldOut");
    if (ware.value("AdvertState", "") == "Advert") act.Refuse("AlreadyAdvert");
    Advertise(act, ware);
    act.Answer.update({{"AdvertState", "Advert"}, {"CanAdvertAt", act.Town["RoadShop"]["CanAdvertAt"]}});
  });
  answers.On("RoadShopAdvertCoolTimeSkipReq", [](Act& act) {
    Pay(act, Money::Crystal, act.Design.Constant("RoadShopAdvertCoolTimeSkipCostCrystal"));
    act.Answer["CanAdvertAt"] = act.Home()["RoadShop"]["CanAdvertAt"] = Now();
  });
  answers.On("RoadShopAdvertPaperReq", AnswerAdvertPaper);
  answers.On("RoadShopAdvertPaperNowReq", [](Act& act) {
    PayToSkip(act, "AdvertPaperTime", Date(act.Me.Account, "AdvertPaperUntil"));
    AnswerAdvertPaper(act);
  });
}

void BuyFromTheTownsfolk(Act& act) {
  Json ware = act.Item(act.Town["NpcTownRoadShopItemList"], "SlotNo", act.Asked("SlotNo"));
  Json& bought = act.Me.Account["BoughtFromTownsfolk"];
  bool isGone = std::ranges::count(bought, ware["SlotNo"]) > 0;
  if (isGone || std::exchange(ware["SellingState"], "SoldOut") == "SoldOut") act.Refuse("AlreadySoldOut");
  bought.push_back(ware["SlotNo"]);
  act.Tell("NpcTownRoadShopChangeItemSellingState", ware);
  if (ware["MoneyType"] == "EmeraldTicket") {
    Take(act, Goods::Ticket, TicketOfType(act, "Emerald"), PriceForVisitors(ware));
  } else {
    Pay(act, ware["MoneyType"] == "Crystal" ? Money::Crystal : Money::Coin, PriceForVisitors(ware));
  }
  if (ware["ItemType"] == "Stuff") return Give(act, Goods::Stuff, ware["ItemRef"], ware["ItemCount"]);
  Json item = {{"ItemRef", ware["ItemRef"]}, {"Count", ware["ItemCount"]}};
  Reward(act, {{ware["ItemType"].get<std::string>() + "Reward", Json::array({item})}});
}

}  // namespace

void AddRoadShopAnswers(Answers& answers) {
  answers.On("RoadShopItemSellReq", "BadStuffRef", [](Act& act) {
    act.Require(act.Asked("Price") > 0, "BadItemPrice", "Nothing is sold for nothing");
    Json ware = {{"Price", act.Asked("Price")}, {"AdvertState", "None"}};
    if (act.Request.value("AdvertState", "") == "Advert") Advertise(act, ware);
    PutOnSale(act, ware, 0);
    act.Answer["CanAdvertAt"] = Date(act.Town["RoadShop"], "CanAdvertAt");
  });
  answers.On("RoadShopItemBuyReq", [](Act& act) {
    Json ware = BuyWare(act, false);
    Pay(act, Money::Coin, PriceForVisitors(ware));
    Give(act, Goods::Stuff, ware["StuffRef"], ware["Count"]);
    CountDeed(act, "RoadShopItemBuy", ware["StuffRef"], ware["Count"]);
  });
  answers.On("RoadShopItemIncomeCollectReq",
             [](Act& act) { Earn(act, Money::Coin, ClearSlot(act, false, true)["Price"]); });
  answers.On("RoadShopItemRemoveReq", [](Act& act) {
    Json ware = ClearSlot(act, false, false);
    if (!IsExpired(ware)) Pay(act, Money::Crystal, act.Design.Constant("RoadShopItemDeleteCostCrystal"));
    Give(act, Goods::Stuff, ware["StuffRef"], ware["Count"]);
  });
  answers.On("RoadShopCapacityIncreaseReq", [](Act& act) {
    auto constant = [&](const char* name) { return act.Design.Constant(std::string("RoadShopCapacity") + name); };
    Json& shop = act.Home()["RoadShop"];
    int slots = Number(shop, "Capacity"), bought = std::max(slots - constant("Default"), 0);
    if (slots >= constant("Max")) act.Refuse("OverflowCapacityMax");
    Pay(act, Money::Crystal, constant("IncrementFirstCostCrystal") + bought * constant("IncrementCostCrystal"));
    shop["Capacity"] = slots + 1;
    act.Show("RoadShopChangeCapacity", shop);
  });
  answers.On("RoadShopNoticeModifyReq", [](Act& act) {
    act.Home()["RoadShop"]["Notice"] = act.AskedText("Notice", "RoadShopNoticeLengthMax", "BadUnicodeLength");
    act.Show("RoadShopChangeNotice", act.Town["RoadShop"]);
  });
  answers.On("NpcTownRoadShopItemBuyReq", BuyFromTheTownsfolk);
  AddStallTradeAnswers(answers);
  AddStallAdvertAnswers(answers);
}

}  // namespace sandbox
