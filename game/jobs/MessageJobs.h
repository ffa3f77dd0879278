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

// Jobs that show messages to the player.
namespace Jobs {

// Closes the open screen and tells the player what the result `message` means. An unknown result is logged with
// `debugHint`, the record that contained it.
engine::Routine WarningMessage(std::string message, std::shared_ptr<engine::thrift::Record> debugHint);
// Only shows the alert. Use this if the open screen has to stay.
void WarnInPassing(const std::string& message);

// ErrorMessage() and InfoMessage() show `message` itself in a pop-up. When the pop-up closes, they call `closeHandler`
// with it.
using MessageHandler = GOAction<engine::SceneObject*>::Pointer;
engine::Routine ErrorMessage(std::string message, MessageHandler closeHandler);
engine::Routine InfoMessage(std::string message, MessageHandler closeHandler);

// Lets the player's character say what its script has for `messageID`.
engine::Routine SpeakMessage(std::string messageID);

}  // namespace Jobs
