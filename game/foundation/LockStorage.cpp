/*
 * Holds one shared lock for each feature and fills them all through a table of their addresses.
 */
#include "game/foundation/LockStorage.h"

#include "game/foundation/LockableBase.h"

namespace LockStorage {

std::shared_ptr<LockableBase> Boat, ClothBag, CraftShop, DailyGift, FacilityStorage, FactoryFunction, GuildPuzzle,
    Letter, LoginEvent, Megaphone, Package, Pet, Posy, Ranking, Roadshop, SaleItem, StockBox, WillowOrderBuy;

// Reset() reaches the locks only through this table, so one left out would stay null.
static constexpr std::shared_ptr<LockableBase>* kAll[] = {
    &Boat,        &ClothBag, &CraftShop,  &DailyGift, &FacilityStorage, &FactoryFunction,
    &GuildPuzzle, &Letter,   &LoginEvent, &Megaphone, &Package,         &Pet,
    &Posy,        &Ranking,  &Roadshop,   &SaleItem,  &StockBox,        &WillowOrderBuy};

void Reset() {
  for (auto* lock : kAll) *lock = std::make_shared<LockableBase>();
}

// Runs Reset() during static initialisation.
static const bool kFilled = (Reset(), true);

}  // namespace LockStorage
