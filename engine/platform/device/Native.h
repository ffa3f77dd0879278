#pragma once

#include <functional>
#include <string>
#include <string_view>

// What a phone's system does for the game: it stores pictures, shares them, takes photos. A computer stores pictures in
// the user's folder for them, shares through the clipboard, and has neither a camera nor an album.
namespace engine::Native {

enum class System { Computer, Android, IOS };
System GetSystem();
// The phone's folder for files that the player may look at, and the one for files that only the application may read.
// ExternalStorageFolder() throws if the device has none.
std::string ExternalStorageFolder();
std::string ApplicationDataFolder();
std::string PicturesFolder();

bool HasStoragePermission();
void RequestStoragePermission();
// StorePicture() returns the path of the new file. Throws if the file cannot be written.
std::string StorePicture(std::string_view png);
void TransferToCameraRoll(const std::string& path);
void SharePhoto(const std::string& path, const std::string& message);
void ShareText(const std::string& message);
void CopyToClipboard(const std::string& text);
std::string TextToPaste();

// GetPhoto() stores a photo at `path`. Later it calls `answer` on the main thread, with the path or with the reason why
// there is no photo.
enum class PhotoSource { Camera, Album };
using PhotoAnswer = std::function<void(bool isStored, const std::string& pathOrError)>;
void GetPhoto(PhotoSource source, const std::string& path, PhotoAnswer answer);

// Replaces the device in tests.
struct Pretence {
  System Kind = System::Computer;
  std::string Folder;  // used as PicturesFolder() and ExternalStorageFolder()
  bool HasPermission = true;
  std::string Photo;  // the file of the photo that the player takes or picks, as bytes; empty if the player cancels
};
void Pretend(Pretence pretence);
// Returns the text that was last copied or shared.
const std::string& LastText();

}  // namespace engine::Native
