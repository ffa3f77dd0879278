#pragma once

#include "engine/math/Vector.h"
#include "engine/routine/Routine.h"
#include "game/jobs/Changes.h"
#include "schema/wire/Forward.h"

#include <memory>

// The player's two mailboxes. Each says when it is out of date; at home it is then asked for again.
namespace Jobs {

// Without mail the box stays as it is.
engine::Routine ApplyMail(std::shared_ptr<Kivra::AvatarMail> mail);
engine::Routine ApplySocialMail(std::shared_ptr<Kivra::AvatarSocialMail> mail);
void AcquireMail(engine::Vector2 startPosition, const Changes<Kivra::MailChangeBase>& changes);
void ApplyMailChange(const Changes<Kivra::MailChangeBase>& changes);
void ApplySocialMailChange(const Changes<Kivra::SocialMailChangeBase>& changes);

}  // namespace Jobs
