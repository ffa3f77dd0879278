#pragma once

#include "game/core/start/GameObservable.h"

#include <functional>
#include <string_view>

// Creates observers that tell the player about errors in the flows of the start-up. `tag` names the flow in the log.
// `completed` is called when the flow has completed.
namespace GameObserver {

GameObservable::StepObserver GetGameObserver(std::string_view tag, std::function<void()> completed = {});
// After an error, the player stays in the town.
GameObservable::StepObserver GetGameObserverInTown(std::string_view tag);

}  // namespace GameObserver
