#include "game/net/requests/BarnRequests.h"

#include "engine/platform/Log.h"

void NetworkHelper::SendBarnItemGet() { engine::Pending("NetworkHelper.SendBarnItemGet"); }
