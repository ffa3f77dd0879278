#pragma once

#include "game/net/requests/Context.h"
#include "schema/wire/Forward.h"

#include <string>

// Letters that lie in a town, and what is new in the two mailboxes.
namespace NetworkHelper {

// On that cell of the town that is shown, for its owner. It takes a sheet of paper.
Context SendLetterAdd(std::string text, std::shared_ptr<Kivra::GrPos> pos);
// Opens the letter's screen.
Context SendLetterRead(std::int32_t letterNo);
Context SendLetterRemove(std::int32_t letterNo);
// A new sheet without the wait.
Context SendLetterPaperAddNow(std::int32_t crystalCost);

Context SendMail();
Context SendSocialMail();

}  // namespace NetworkHelper
