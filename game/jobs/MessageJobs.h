#pragma once

#include "engine/routine/Routine.h"
#include "game/foundation/scene/GOAction.h"

#include <memory>
#include <string>

namespace engine::thrift {
class Record;
}
namespace engine {
class SceneObject;
}

// What the player is told about results.
namespace Jobs {

// An alert for the name of a result; what it comes from goes into the logs.
engine::Routine WarningMessage(std::string message, std::shared_ptr<engine::thrift::Record> debugHint);
// The alert alone: a warning closes the screen that is open, and on some there is more to do.
void WarnInPassing(const std::string& message);

// A pop-up with this very text. The handler gets the pop-up when its button closes it.
using MessageHandler = GOAction<engine::SceneObject*>::Pointer;
engine::Routine ErrorMessage(std::string message, MessageHandler closeHandler);
engine::Routine InfoMessage(std::string message, MessageHandler closeHandler);

// The player's character says what its script has for this.
engine::Routine SpeakMessage(std::string messageID);

}  // namespace Jobs
