#pragma once

#include <string>
#include <string_view>

namespace engine {
class SceneObject;
}

// Calls functions of the device. Their exceptions reach the caller.
namespace TNativeCalls {

// Stores the picture and returns its path.
std::string ScreenCapture(std::string_view png);
void SharePhoto(const std::string& path, const std::string& message);
void ShareMessage(const std::string& message);
// `receiver` is later sent "OnSuccess" with the path of the file, or "OnError" with the error.
void TakePhoto(engine::SceneObject* receiver, const std::string& path);
void SelectPhoto(engine::SceneObject* receiver, const std::string& path);
bool CheckStoragePermission();
void RequestStoragePermission();
void CopyToClipboard(const std::string& text);
// Returns 0 without a network, 1 for Wi-Fi and 2 for a mobile network.
int CheckNetworkAvailable();

// These do nothing: no permission is needed here, and there is no keychain.
inline void CheckCameraPermission(std::string_view /*denialMessage*/, std::string_view /*okText*/) {}
inline void CheckPhotoLibraryPermission(std::string_view /*denialMessage*/, std::string_view /*okText*/) {}
inline void SaveToKeychain(std::string_view /*key*/, std::string_view /*content*/) {}
inline void IOSSaveToKeychain(std::string_view /*key*/, std::string_view /*content*/) {}
inline void RemoveKeychain(std::string_view /*key*/) {}
inline void IOSRemoveKeychain(std::string_view /*key*/) {}
inline std::string GetKeychain(std::string_view /*key*/) { return {}; }
inline std::string IOSGetKeychain(std::string_view /*key*/) { return {}; }

}  // namespace TNativeCalls
