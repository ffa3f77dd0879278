#pragma once

#include "game/npc/behaviortree/Blackboard.h"
#include "game/npc/variables/ServiceVariables.h"
#include "game/npc/variables/TownsfolkVariables.h"
#include "game/npc/variables/ValueVariables.h"
#include "game/npc/variables/WorldVariables.h"

// Puts on a blackboard what the scripts of all talkers and agents can name.
void SetScriptVariables(BehaviorTree::Blackboard& blackboard);
