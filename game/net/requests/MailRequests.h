#pragma once

#include "game/net/requests/Context.h"

// The two mailboxes. (The beginning of it.)
namespace NetworkHelper {

Context SendMail();
Context SendSocialMail();

}  // namespace NetworkHelper
