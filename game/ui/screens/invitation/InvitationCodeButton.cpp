#include "game/ui/screens/invitation/InvitationCodeButton.h"

#include "engine/platform/Log.h"
#include "engine/scene/Declare.h"

static const engine::Declares<InvitationCodeButton> declaredInvitationCodeButton("InvitationCodeButton");

void InvitationCodeButton::CheckAndShowButton() { engine::Pending("InvitationCodeButton.CheckAndShowButton"); }
