#include "game/net/requests/AccountRequests.h"

#include "engine/platform/Log.h"

void NetworkHelper::SendFireBaseToken() { engine::Pending("NetworkHelper.SendFireBaseToken"); }
