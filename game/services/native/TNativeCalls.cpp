/*
 * Passes calls from the game on to the engine's device layer and keeps no state. Most functions
 * forward their arguments and return at once with the result. The photo requests differ: their
 * answer comes later and is turned into a message to the scene object that asked.
 */
#include "game/services/native/TNativeCalls.h"

#include "engine/platform/device/Device.h"
#include "engine/platform/device/Native.h"
#include "engine/scene/SceneObject.h"

namespace TNativeCalls {

// The receiver is held as a Ref and tested when the answer arrives, since the object may be gone
// by then. The answer is dropped in that case. The message names must match operations that a
// component of the receiver declares, as PhotoSelector does.
static engine::Native::PhotoAnswer AnswerTo(engine::Ref<engine::SceneObject> receiver) {
  return [receiver](bool isStored, const std::string& pathOrError) {
    if (receiver) receiver->SendMessage(isStored ? "OnSuccess" : "OnError", pathOrError);
  };
}

std::string ScreenCapture(std::string_view png) { return engine::Native::StorePicture(png); }
void SharePhoto(const std::string& path, const std::string& message) { engine::Native::SharePhoto(path, message); }
void ShareMessage(const std::string& message) { engine::Native::ShareText(message); }

void TakePhoto(engine::SceneObject* receiver, const std::string& path) {
  engine::Native::GetPhoto(engine::Native::PhotoSource::Camera, path, AnswerTo(receiver));
}

void SelectPhoto(engine::SceneObject* receiver, const std::string& path) {
  engine::Native::GetPhoto(engine::Native::PhotoSource::Album, path, AnswerTo(receiver));
}

bool CheckStoragePermission() { return engine::Native::HasStoragePermission(); }
void RequestStoragePermission() { engine::Native::RequestStoragePermission(); }
void CopyToClipboard(const std::string& text) { engine::Native::CopyToClipboard(text); }
// The number is the enumerator's own value, so reordering the engine's network states would change
// what callers get.
int CheckNetworkAvailable() { return static_cast<int>(engine::Device::NetworkState()); }

}  // namespace TNativeCalls
