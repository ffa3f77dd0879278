#pragma once

#include <memory>

class LockableBase;

// The locks of requests that belong to no single data object, one for each feature.
namespace LockStorage {

extern std::shared_ptr<LockableBase> Boat;
extern std::shared_ptr<LockableBase> ClothBag;  // buying what is being tried on, and a new look
extern std::shared_ptr<LockableBase> CraftShop;
extern std::shared_ptr<LockableBase> DailyGift;
extern std::shared_ptr<LockableBase> FacilityStorage;
extern std::shared_ptr<LockableBase> FactoryFunction;  // skills and skins of factories
extern std::shared_ptr<LockableBase> GuildPuzzle;
extern std::shared_ptr<LockableBase> Letter;
extern std::shared_ptr<LockableBase> LoginEvent;
extern std::shared_ptr<LockableBase> Megaphone;
extern std::shared_ptr<LockableBase> Package;
extern std::shared_ptr<LockableBase> Pet;
extern std::shared_ptr<LockableBase> Posy;
extern std::shared_ptr<LockableBase> Ranking;
extern std::shared_ptr<LockableBase> Roadshop;
extern std::shared_ptr<LockableBase> SaleItem;  // an offer for the game's money, of whatever screen
extern std::shared_ptr<LockableBase> StockBox;
extern std::shared_ptr<LockableBase> WillowOrderBuy;

// New, free locks for all. Requests under way keep the old ones.
void Reset();

}  // namespace LockStorage
