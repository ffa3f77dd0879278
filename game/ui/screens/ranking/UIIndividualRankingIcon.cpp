#include "game/ui/screens/ranking/UIIndividualRankingIcon.h"

#include "engine/platform/Log.h"
#include "engine/scene/Declare.h"

static const engine::Declares<land::UIIndividualRankingIcon> declaredUIIndividualRankingIcon("UIIndividualRankingIcon");

void land::UIIndividualRankingIcon::SetActive() { engine::Pending("UIIndividualRankingIcon.SetActive"); }
