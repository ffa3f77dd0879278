#pragma once

#include "game/net/requests/Context.h"

class AssetArgs;

// Taking what the mail has brought. The screen has sent the goods flying already: their effects come as a set.
namespace NetworkHelper {

Context SendMailRead(std::int32_t mailNo, const AssetArgs& effects);
Context SendMailReadAll(std::vector<std::int32_t> mailIdList);
Context SendSocialMailRead(std::int32_t mailNo, const AssetArgs& effects);
Context SendSocialMailReadAll(std::vector<std::int32_t> mailIdList, const AssetArgs& effects);

}  // namespace NetworkHelper
