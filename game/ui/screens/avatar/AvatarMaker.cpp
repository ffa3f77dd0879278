#include "game/ui/screens/avatar/AvatarMaker.h"

#include "engine/platform/Log.h"
#include "engine/scene/Declare.h"

static const engine::Declares<AvatarMaker> declaredAvatarMaker("AvatarMaker");

void AvatarMaker::Reset(Kivra::Blueprint::Gender) { engine::Pending("AvatarMaker.Reset"); }
