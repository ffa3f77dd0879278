/*
 * Takes a picture of a part of the screen, has the device store it, and reports the path and the
 * texture to a handler. CaptureFullScreen leads to CaptureScreen, which checks the permission and
 * starts the Capture routine. The work is done there over several steps, so a result of true only
 * means that the capture has started. The file is stored by TNativeCalls, whose returned path is
 * the one that the handler gets.
 */
#include "game/services/native/ScreenCapture.h"

#include "engine/platform/device/Native.h"
#include "engine/platform/device/Screen.h"
#include "engine/platform/files/Files.h"
#include "engine/platform/log/Log.h"
#include "engine/render/camera/Display.h"
#include "engine/render/materials/Texture.h"
#include "engine/scene/Declare.h"
#include "game/services/native/PictureFiles.h"
#include "game/services/native/TNativeCalls.h"
#include "game/text/FillIn.h"
#include "game/text/StringUtil.h"

#include <cmath>

static const engine::Declares<ScreenCapture> declaredScreenCapture("ScreenCapture", [](auto& type) {
  type.Field("fileNamePrefix", &ScreenCapture::fileNamePrefix);
});

bool ScreenCapture::CaptureFullScreen(Handler::Pointer handler) {
  return CaptureScreen(
      {0, 0, static_cast<float>(engine::Screen::Width()), static_cast<float>(engine::Screen::Height())},
      std::move(handler));
}

// Without the permission the handler is not called at all, so callers must look at the result.
bool ScreenCapture::CaptureScreen(const engine::Rect& pixels, Handler::Pointer handler) {
  if (!CheckAOSPermission()) return false;
  GetFullPath("");  // creates the folder on Android; the file gets its name later
  // Width and height are cut to whole pixels, so 100.7 becomes 100, while the corner keeps its
  // fraction.
  StartRoutine(Capture({pixels.x, pixels.y, std::trunc(pixels.width), std::trunc(pixels.height)}, std::move(handler)));
  return true;
}

// The parameters are taken by value because the routine outlives the call that started it.
// References could dangle after the first co_yield.
engine::Routine ScreenCapture::Capture(engine::Rect pixels, Handler::Pointer handler) {
  // The picture is taken at the end of the frame, when the frame has been drawn.
  co_yield engine::WaitForEndOfFrame();
  engine::Image image = engine::Display::Picture(pixels);
  // A pixel has four bytes with the opacity last, so indexes 3, 7, 11 and so on are set to 255.
  // Otherwise see-through parts of the frame would stay see-through in the PNG.
  for (std::size_t opacity = 3; opacity < image.Pixels.size(); opacity += 4) image.Pixels[opacity] = 255;
  auto picture = std::make_shared<engine::Texture>(std::move(image));
  // Pauses once more, so that taking the picture and the encoding and storing are not done in one
  // go.
  co_yield nullptr;
  std::string path;
  try {
    path = TNativeCalls::ScreenCapture(picture->EncodePng());
    engine::Log("Success : {}", path);
  } catch (const std::runtime_error& failure) {
    engine::LogWarning("Error : {}", failure.what());
  }
  // After a failure `path` is still empty, but the handler is called and gets the picture all the
  // same.
  if (handler) handler->Do(path, picture);
}

std::string ScreenCapture::GetFullPath(const std::string& fileName) const {
  if (!fileName.empty()) return fileName;
  std::string folder;
  switch (engine::Native::GetSystem()) {
    case engine::Native::System::IOS:
      folder = GetIOSPath();
      break;
    case engine::Native::System::Android:
      // The data folder steps in if external storage gives no path.
      folder = PictureFiles::MakeExternalFolder("ScreenCapture.GetFullPath");
      if (folder.empty()) folder = engine::Files::DataFolder();
      break;
    case engine::Native::System::Computer:
      folder = engine::Native::PicturesFolder();
  }
  return folder + "/" + GetFileName();
}

std::string ScreenCapture::TellPlace(const std::string& path) {
  // On a computer the picture is in one of the player's folders, not in an album.
  bool hasAlbum = engine::Native::GetSystem() != engine::Native::System::Computer;
  return hasAlbum ? StringUtil::GetUIString("ScreenShot_Saved")
                  : FillIn(StringUtil::GetUIString("ScreenShot_SavedIn"), {path.substr(0, path.rfind('/'))});
}

std::string ScreenCapture::GetFileName() const { return PictureFiles::NewName(fileNamePrefix); }

std::string ScreenCapture::GetIOSPath() { return engine::Files::DataFolder() + "/Screenshots"; }

// The folder is made first, so there is one to list. Only names that end in ".png" and have no
// slash are removed, which spares other files and anything in subfolders.
void ScreenCapture::InitIOSStorage() {
  std::string folder = GetIOSPath();
  engine::Files::MakeFolder(folder);
  for (const std::string& file : engine::Files::List(folder)) {
    if (file.ends_with(".png") && file.find('/') == std::string::npos) engine::Files::Remove(folder + "/" + file);
  }
}

bool ScreenCapture::CheckAOSPermission() { return engine::Native::HasStoragePermission(); }

// On other systems than iOS this does nothing.
void ScreenCapture::CopyToAlbum(const std::string& path) {
  if (engine::Native::GetSystem() == engine::Native::System::IOS) engine::Native::TransferToCameraRoll(path);
}
