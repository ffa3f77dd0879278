#pragma once

#include "game/npc/behaviortree/Blackboard.h"
#include "game/npc/variables/ServiceVariables.h"
#include "game/npc/variables/TownsfolkVariables.h"
#include "game/npc/variables/ValueVariables.h"
#include "game/npc/variables/WorldVariables.h"

// Adds to the blackboard the variables that the scripts of all talkers and agents can use.
void SetScriptVariables(BehaviorTree::Blackboard& blackboard);
