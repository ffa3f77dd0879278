#pragma once

#include "game/core/start/GameObservable.h"

#include <functional>
#include <string_view>

// Watch the flows of the start-up and tell the player what went wrong. The tag says whose flow it is. What is to be
// done when the flow has completed can be given along.
namespace GameObserver {

GameObservable::StepObserver GetGameObserver(std::string_view tag, std::function<void()> completed = {});
// The player stays in the town.
GameObservable::StepObserver GetGameObserverInTown(std::string_view tag);

}  // namespace GameObserver
