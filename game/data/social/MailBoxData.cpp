/*
 * Replaces mail and expiry time together, taking both from the same answer or both from the
 * fallback for nullptr.
 */
#include "game/data/social/MailBoxData.h"

#include "game/foundation/ServerTime.h"
#include "schema/wire/Avatar.h"
#include "schema/wire/Mail.h"

void MailBoxData::Set(const std::shared_ptr<Kivra::AvatarMail>& mail) {
  Items = mail ? mail->MailList() : std::vector<std::shared_ptr<Kivra::Mail>>();
  WillExpireAt = mail ? mail->WillUpdateAt() : ServerNow().AddMinutes(10);
}
