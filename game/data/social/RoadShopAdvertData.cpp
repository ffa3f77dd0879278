/*
 * A paper counts as expired if it is missing, or from its expiry moment on.
 */
#include "game/data/social/RoadShopAdvertData.h"

#include "game/foundation/ServerTime.h"
#include "schema/wire/RoadShop.h"

bool RoadShopAdvertData::IsCacheExpired() const { return !PaperItems || PaperItems->ExpireAt() <= ServerNow(); }
