/*
 * Takes mail and expiry time together from one answer. For nullptr the list is empty and the time
 * is ten minutes ahead.
 */
#include "game/data/social/SocialMailBoxData.h"

#include "game/foundation/ServerTime.h"
#include "schema/wire/AvatarBag.h"
#include "schema/wire/Mail.h"

void SocialMailBoxData::Set(const std::shared_ptr<Kivra::AvatarSocialMail>& mail) {
  Items = mail ? mail->SocialMailList() : std::vector<std::shared_ptr<Kivra::SocialMail>>();
  WillExpireAt = mail ? mail->WillUpdateAt() : ServerNow().AddMinutes(10);
}
