#pragma once

#include "game/net/requests/Context.h"

// The two mailboxes. (The beginning of it.)
namespace NetworkHelper {

// Opens a letter that lies in the town.
Context SendLetterRead(std::int32_t letterNo);

Context SendMail();
Context SendSocialMail();

}  // namespace NetworkHelper
