/*
 * Reads a whole file through engine::Files. If that yields nothing, Find() returns nullptr, and
 * OpenText() turns a nullptr from Open() into an empty text.
 */
#include "game/core/assets/FileResource.h"

#include "engine/platform/files/Files.h"

namespace Core::Utility {

std::shared_ptr<const std::string> FileResource::Find(std::string_view path) const {
  auto bytes = engine::Files::Read(std::string(path));
  return bytes ? std::make_shared<const std::string>(std::move(*bytes)) : nullptr;
}

std::string FileResource::OpenText(std::string_view path) {
  auto text = Open(path);
  return text ? *text : std::string();
}

}  // namespace Core::Utility
