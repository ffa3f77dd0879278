#pragma once

#include "sandbox/Act.h"

#include <string>

// Changes to what the player owns. The functions update the player's state, and tell the client the new amount and the
// difference. If the player has too little, or a store is full, they refuse the act with the answer's own result for
// that. If an answer has no result for a full store, the goods fit in.
namespace sandbox {

enum class Money { Coin, Heart, Crystal };
// Stuff lies in the silo or the barn, as its row says.
enum class Goods { Stuff, Ticket, Furniture, Artifact, Specialty };
// The tickets that are coins for the wheels of fortune: bought ones and free ones.
constexpr int kPaidWheelCoin = 20000, kFreeWheelCoin = 20001;

void Earn(Act& act, Money money, int amount);
// Adds crystals that were bought with real money. They are counted apart from free ones, which are spent first.
void EarnBoughtCrystals(Act& act, int amount);
void Pay(Act& act, Money money, int amount);
// Pays a price in coins. If the request's MoneyPay offers crystals, takes only as many coins as it offers, and crystals
// for the rest.
void PayCoins(Act& act, int price);
// Pays the PriceCoin, PriceHeart and PriceCrystal of a row.
void PayPrice(Act& act, const Json& row);
// Pays for the offer of that number. If it has several prices, only the first counts: coins, hearts, crystals or
// tickets.
void PayOffer(Act& act, int saleItem);
// Pays crystals to skip the time until `until`. The price is in the table TimeCost, whose `column` has the times.
// Refuses the act if it is higher than the request's CostCrystalSum or CostCrystal, which the player was shown.
void PayToSkip(Act& act, const std::string& column, engine::DateTime until);

// Returns "Silo" or "Barn", the store for this stuff. The names of the store's fields begin with it.
std::string StoreFor(Act& act, int stuff);
void Give(Act& act, Goods goods, int ref, int count);
void Take(Act& act, Goods goods, int ref, int count);
// Returns the first ticket of a type, such as "Megaphone".
int TicketOfType(Act& act, const std::string& type);
// MaterialsOf() returns the Material1, Material2 and so on of a row as one list of {ItemRef, Count}. TakeAll() takes
// such a list from the player.
Json MaterialsOf(const Json& row);
void TakeAll(Act& act, const Json& materials);
// Gives the player stuff that was grown or made, and the experience for it.
void Harvest(Act& act, int stuff, int count);

void GainExp(Act& act, int exp);
// Gives the player the Coin, Heart, Crystal and Exp of a row, and its lists such as StuffReward. Rewards fit even into
// a full store.
void Reward(Act& act, const Json& row);

// Gives the player the contents of an offer: the Coin, Heart and Crystal of a row, and single things or lists such as
// Stuff. They have to fit into the stores.
void GiveContents(Act& act, const Json& row);

// Puts clothes, {ItemRef, Count}, into the bag for their kind, which counts them, and into the wardrobe.
void GiveClothes(Act& act, const Json& item);
// Puts new clothes into the wardrobe only.
void GiveWear(Act& act, int ref, int count);
// Tells the player of a change to a piece in the wardrobe, "EquipAdd" or "EquipUpdate", also if the answer has no list
// for it.
void TellOfWear(Act& act, const std::string& change, const Json& piece);
void GiveFragments(Act& act, int ref, int count);
void GainFame(Act& act, int points);

// Adds what has grown back by now, one every `minutes` up to `most`. `count` and `date` are the names of the fields
// with the amount and with the time of the last update.
void Refill(Json& stock, const std::string& count, const std::string& date, int most, int minutes);
// Takes one of a stock that grows back, such as buckets of water. Its fields are called NAMECount and NAMELastUpdateAt.
void UseRefilling(Act& act, Json& stock, const std::string& name, int most, int minutes);
void UseToken(Act& act, const std::string& type);
// Changes the total points of the town and its rooms. New land and some buildings require a certain total.
void AddProsperity(Act& act, int points);
// Changes the points for how pretty the town is, and with them the total points.
void AddFieldPoints(Act& act, int points);

}  // namespace sandbox
