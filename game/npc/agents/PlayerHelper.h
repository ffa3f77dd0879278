#pragma once

#include "engine/routine/Routine.h"
#include "game/foundation/Action.h"

#include <string>

class PlayerCharacter;
namespace Reactive {
class TargetBase;
}

// Commands to the player's own character, for scripts. Waiting works as in NTAgentHelper.
namespace PlayerHelper {

PlayerCharacter* GetPlayer();

void LookAt(bool step, const Reactive::TargetBase& target);
void MoveTo(bool run, const Reactive::TargetBase& target, Core::Action<> actionOnTargetReached = {});
void WarpTo(const Reactive::TargetBase& target);
void Speak(std::string tag);

engine::RoutineHandle SpeakAndWait(std::string tag = {});
engine::RoutineHandle WaitUntilArrive();

namespace Routines {
engine::Routine SpeakAndWait(std::string tag);
engine::Routine WaitUntilArrive();
}  // namespace Routines

}  // namespace PlayerHelper
