/*
 * Asks the device for a photo and gives the decoded texture to the handler of the request.
 * StartCamera and StartAlbum store the handler and pass on the scene object with a path for a new
 * file. The answer comes back later as a message to that object, which ends in OnSuccess or
 * OnError.
 */
#include "game/services/native/PhotoSelector.h"

#include "engine/platform/device/Native.h"
#include "engine/platform/files/Files.h"
#include "engine/platform/log/Log.h"
#include "engine/render/materials/Texture.h"
#include "engine/scene/Declare.h"
#include "game/services/native/PictureFiles.h"
#include "game/services/native/TNativeCalls.h"

// The device's answer finds these methods by name, so the strings must match those that
// TNativeCalls sends.
static const engine::Declares<PhotoSelector> declaredPhotoSelector("PhotoSelector", [](auto& type) {
  type.Operation("OnSuccess", &PhotoSelector::OnSuccess);
  type.Operation("OnError", &PhotoSelector::OnError);
});

// The handler is stored before the device is asked, so it is in place whenever the answer comes.
void PhotoSelector::StartCamera(Handler handler) {
  pictureHandler = std::move(handler);
  TNativeCalls::TakePhoto(object, GetFullPath(""));
}

void PhotoSelector::StartAlbum(Handler handler) {
  pictureHandler = std::move(handler);
  TNativeCalls::SelectPhoto(object, GetFullPath(""));
}

// If Read yields no bytes, the handler gets a null photo. A runtime_error while reading or
// decoding goes through OnError instead, and the return keeps the handler from being called twice.
void PhotoSelector::OnSuccess(const std::string& filePath) {
  engine::Log("Success : {}", filePath);
  std::shared_ptr<engine::Texture> photo;
  try {
    if (auto bytes = engine::Files::Read(filePath)) photo = engine::Texture::Decode(*bytes);
  } catch (const std::runtime_error& failure) {
    return OnError(failure.what());
  }
  // The handler is called through a copy, so it may start another request, which overwrites
  // pictureHandler, while it is still running.
  if (Handler handler = pictureHandler) handler(photo);
}

void PhotoSelector::OnError(const std::string& error) {
  engine::Log("Error : {}", error);
  if (Handler handler = pictureHandler) handler(nullptr);
}

std::string PhotoSelector::GetFileName() { return PictureFiles::NewName(FILENAME_PREFIX); }

std::string PhotoSelector::GetFullPath(const std::string& fileName) {
  using engine::Native::System;
  if (!fileName.empty()) return fileName;
  System system = engine::Native::GetSystem();
  std::string folder = system == System::Computer ? engine::Native::PicturesFolder() : engine::Files::DataFolder();
  // On Android the folders are tried in order: data folder, application data folder, external
  // storage. If all are empty, the bare file name is returned.
  if (system == System::Android && folder.empty()) folder = engine::Native::ApplicationDataFolder();
  if (system == System::Android && folder.empty())
    folder = PictureFiles::MakeExternalFolder("PhotoSelector.GetFullPath");
  return folder.empty() ? GetFileName() : folder + "/" + GetFileName();
}
