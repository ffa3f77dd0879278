#pragma once

#include "game/net/requests/Context.h"

class AssetArgs;

// Requests that take goods out of the mail. The screen has already sent the goods flying; `effects` has the ids of
// these effects.
namespace NetworkHelper {

Context SendMailRead(std::int32_t mailNo, const AssetArgs& effects);
Context SendMailReadAll(std::vector<std::int32_t> mailIdList);
Context SendSocialMailRead(std::int32_t mailNo, const AssetArgs& effects);
Context SendSocialMailReadAll(std::vector<std::int32_t> mailIdList, const AssetArgs& effects);

}  // namespace NetworkHelper
