#pragma once

#include <string>
#include <string_view>

namespace engine {
class SceneObject;
}

// The game's bridge to the phone. What fails there reaches the caller.
namespace TNativeCalls {

// Gives the path at which the picture is kept.
std::string ScreenCapture(std::string_view png);
void SharePhoto(const std::string& path, const std::string& message);
void ShareMessage(const std::string& message);
// The object is later sent "OnSuccess" with the file's path, or "OnError" with what went wrong.
void TakePhoto(engine::SceneObject* receiver, const std::string& path);
void SelectPhoto(engine::SceneObject* receiver, const std::string& path);
bool CheckStoragePermission();
void RequestStoragePermission();
void CopyToClipboard(const std::string& text);
// 0 for none, 1 for Wi-Fi, 2 for a mobile one.
int CheckNetworkAvailable();

// Nothing has to be asked here, and there is no keychain.
inline void CheckCameraPermission(std::string_view /*denialMessage*/, std::string_view /*okText*/) {}
inline void CheckPhotoLibraryPermission(std::string_view /*denialMessage*/, std::string_view /*okText*/) {}
inline void SaveToKeychain(std::string_view /*key*/, std::string_view /*content*/) {}
inline void IOSSaveToKeychain(std::string_view /*key*/, std::string_view /*content*/) {}
inline void RemoveKeychain(std::string_view /*key*/) {}
inline void IOSRemoveKeychain(std::string_view /*key*/) {}
inline std::string GetKeychain(std::string_view /*key*/) { return {}; }
inline std::string IOSGetKeychain(std::string_view /*key*/) { return {}; }

}  // namespace TNativeCalls
