#pragma once

#include "engine/routine/Routine.h"
#include "game/foundation/GOAction.h"

#include <memory>
#include <string>

namespace engine::thrift {
class Record;
}

// What the player is told about results.
namespace Jobs {

// An alert for the name of a result; what it comes from goes into the logs.
engine::Routine WarningMessage(std::string message, std::shared_ptr<engine::thrift::Record> debugHint);
// A pop-up with this very text.
engine::Routine ErrorMessage(std::string message, GOAction<>::Pointer closeHandler);

}  // namespace Jobs
