#pragma once

#include <functional>
#include <string>
#include <string_view>

// What a phone does for the game by itself: it keeps pictures, shares, takes photos. A computer keeps pictures in the
// user's folder for them, shares by way of the clipboard, and has neither a camera nor an album to choose from.
namespace engine::Native {

enum class System { Computer, Android, IOS };
System GetSystem();
// Where a phone keeps what the player may look at, and what only the application may. They throw where there is none.
std::string ExternalStorageFolder();
std::string ApplicationDataFolder();
std::string PicturesFolder();

bool HasStoragePermission();
void RequestStoragePermission();
// Gives the path of the new file. Throws when it cannot be written.
std::string StorePicture(std::string_view png);
void TransferToCameraRoll(const std::string& path);
void SharePhoto(const std::string& path, const std::string& message);
void ShareText(const std::string& message);
void CopyToClipboard(const std::string& text);
std::string TextToPaste();

// The photo is stored at the path. The answer comes later, on the main thread, with the path or with what went wrong.
enum class PhotoSource { Camera, Album };
using PhotoAnswer = std::function<void(bool isStored, const std::string& pathOrError)>;
void GetPhoto(PhotoSource source, const std::string& path, PhotoAnswer answer);

// Takes the place of the device, for tests.
struct Pretence {
  System Kind = System::Computer;
  std::string Folder;  // for all of the above
  bool HasPermission = true;
  std::string Photo;  // the bytes of what the player takes or picks; empty when they give up
};
void Pretend(Pretence pretence);
// What was last copied or shared.
const std::string& LastText();

}  // namespace engine::Native
