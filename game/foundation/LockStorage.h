#pragma once

#include <memory>

class LockableBase;

// Locks for requests that belong to no single data object, one for each feature.
namespace LockStorage {

extern std::shared_ptr<LockableBase> Boat;
extern std::shared_ptr<LockableBase> ClothBag;  // for buying clothes that are tried on, and for changing the look
extern std::shared_ptr<LockableBase> CraftShop;
extern std::shared_ptr<LockableBase> DailyGift;
extern std::shared_ptr<LockableBase> FacilityStorage;
extern std::shared_ptr<LockableBase> FactoryFunction;  // for the skills and skins of factories
extern std::shared_ptr<LockableBase> GuildPuzzle;
extern std::shared_ptr<LockableBase> Letter;
extern std::shared_ptr<LockableBase> LoginEvent;
extern std::shared_ptr<LockableBase> Megaphone;
extern std::shared_ptr<LockableBase> Package;
extern std::shared_ptr<LockableBase> Pet;
extern std::shared_ptr<LockableBase> Posy;
extern std::shared_ptr<LockableBase> Ranking;
extern std::shared_ptr<LockableBase> Roadshop;
extern std::shared_ptr<LockableBase> SaleItem;  // for buying a special offer with the game's money, on any screen
extern std::shared_ptr<LockableBase> StockBox;
extern std::shared_ptr<LockableBase> WillowOrderBuy;

// Replaces all locks with new, free ones. Requests that wait for their answer keep the old locks.
void Reset();

}  // namespace LockStorage
