#include "game/net/requests/ChanceShopRequests.h"

#include "engine/platform/Log.h"

void NetworkHelper::SendChanceShopOpenLogin(std::int32_t) { engine::Pending("NetworkHelper.SendChanceShopOpenLogin"); }
