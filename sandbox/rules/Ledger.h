#pragma once

#include "sandbox/Act.h"

#include <string>

// All that the player owns changes here. Each operation changes the player's state and tells them the new amount and
// the difference, or refuses the act with the answer's own word for too little or too much. Where an answer has no word
// for too much, there is always room.
namespace sandbox {

enum class Money { Coin, Heart, Crystal };
// Stuff lies in the silo or the barn, as its row says.
enum class Goods { Stuff, Ticket, Furniture, Artifact, Specialty };
// Tickets: coins for the wheels that were bought, and those that were given.
constexpr int kPaidWheelCoin = 20000, kFreeWheelCoin = 20001;

void Earn(Act& act, Money money, int amount);
// For real money. They are counted apart from those that were given, which are spent first.
void EarnBoughtCrystals(Act& act, int amount);
void Pay(Act& act, Money money, int amount);
// Where the request's MoneyPay offers crystals, as many of them as it takes make up for the coins that it lacks.
void PayCoins(Act& act, int price);
// The PriceCoin, PriceHeart and PriceCrystal of a row.
void PayPrice(Act& act, const Json& row);
// What the offer of that number costs, by the first of its prices: coins, hearts, crystals or tickets.
void PayOffer(Act& act, int saleItem);
// The crystals for not waiting until then, by a column of the table TimeCost. The request's CostCrystalSum or
// CostCrystal is what the player was shown, and they never pay more.
void PayToSkip(Act& act, const std::string& column, engine::DateTime until);

// "Silo" or "Barn", after which the fields of a store are named.
std::string StoreFor(Act& act, int stuff);
void Give(Act& act, Goods goods, int ref, int count);
void Take(Act& act, Goods goods, int ref, int count);
// The first ticket of a type, such as "Megaphone".
int TicketOfType(Act& act, const std::string& type);
// The Material1, Material2 and so on of a row, as one list of {ItemRef, Count}, and the taking of such a list.
Json MaterialsOf(const Json& row);
void TakeAll(Act& act, const Json& materials);
// What was grown or made: the stuff, and the experience for it.
void Harvest(Act& act, int stuff, int count);

void GainExp(Act& act, int exp);
// The Coin, Heart, Crystal, Exp and the lists such as StuffReward of a row. A gift fits even into a full store.
void Reward(Act& act, const Json& row);

// What an offer holds: the Coin, Heart and Crystal of a row, and single things or lists such as Stuff. It has to fit.
void GiveContents(Act& act, const Json& row);

// A piece to wear, {ItemRef, Count}, into the bag for its kind, which counts what one has, and into the wardrobe.
void GiveClothes(Act& act, const Json& item);
// New pieces into the wardrobe alone, and parts of a piece by their own row.
void GiveWear(Act& act, int ref, int count);
// "EquipAdd" or "EquipUpdate", also where the answer has no list for it.
void TellOfWear(Act& act, const std::string& change, const Json& piece);
void GiveFragments(Act& act, int ref, int count);
void GainFame(Act& act, int points);

// What comes back with time, in a field each for how many there are and since when, is as full as it is by now.
void Refill(Json& stock, const std::string& count, const std::string& date, int most, int minutes);
// One of it: a bucket of water, a token. The fields are NAMECount and NAMELastUpdateAt.
void UseRefilling(Act& act, Json& stock, const std::string& name, int most, int minutes);
void UseToken(Act& act, const std::string& type);
// What new land and buildings ask for: the points of the town and of its rooms together.
void AddProsperity(Act& act, int points);
// The town has become prettier, or less so.
void AddFieldPoints(Act& act, int points);

}  // namespace sandbox
