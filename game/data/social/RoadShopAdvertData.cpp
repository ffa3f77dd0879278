#include "game/data/social/RoadShopAdvertData.h"

#include "game/net/NetworkManager.h"
#include "schema/wire/RoadShop.h"

bool RoadShopAdvertData::IsCacheExpired() const {
  return !PaperItems || PaperItems->ExpireAt() <= NetworkManager::Instance().Now();
}
