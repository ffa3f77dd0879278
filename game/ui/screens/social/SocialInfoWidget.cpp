/*
 * Declares this popup, based on PopupBaseType1, to the engine by name.
 */
#include "game/ui/screens/social/SocialInfoWidget.h"

#include "engine/scene/Declare.h"

static const engine::Declares<SocialInfoWidget, PopupBaseType1> declaredSocialInfoWidget("SocialInfoWidget");
