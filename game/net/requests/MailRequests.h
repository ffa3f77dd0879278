#pragma once

#include "game/net/requests/Context.h"
#include "schema/wire/Forward.h"

#include <string>

// Requests about letters that lie in a town, and about new mail in the two mailboxes.
namespace NetworkHelper {

// Leaves a letter on the cell `pos` for the owner of the town that is shown. Uses up a sheet of paper.
Context SendLetterAdd(std::string text, std::shared_ptr<Kivra::GrPos> pos);
// Opens the letter's screen after the answer.
Context SendLetterRead(std::int32_t letterNo);
Context SendLetterRemove(std::int32_t letterNo);
// Buys a sheet of paper, so that the player need not wait for the next one.
Context SendLetterPaperAddNow(std::int32_t crystalCost);

Context SendMail();
Context SendSocialMail();

}  // namespace NetworkHelper
