#pragma once

#include "engine/math/Vector.h"
#include "engine/routine/Routine.h"
#include "game/jobs/Changes.h"
#include "schema/wire/Forward.h"

#include <memory>

// Jobs for the player's two mailboxes. When a box expires and the player is at home, it is requested again.
namespace Jobs {

// If `mail` is nullptr, the box keeps its content.
engine::Routine ApplyMail(std::shared_ptr<Kivra::AvatarMail> mail);
engine::Routine ApplySocialMail(std::shared_ptr<Kivra::AvatarSocialMail> mail);
void AcquireMail(engine::Vector2 startPosition, const Changes<Kivra::MailChangeBase>& changes);
void ApplyMailChange(const Changes<Kivra::MailChangeBase>& changes);
void ApplySocialMailChange(const Changes<Kivra::SocialMailChangeBase>& changes);

}  // namespace Jobs
