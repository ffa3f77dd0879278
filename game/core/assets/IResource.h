#pragma once

#include <memory>
#include <string>
#include <string_view>

namespace Core {

// Reads the bytes of a design table. Open() returns nullptr if there is no such file.
class IResource {
 public:
  virtual ~IResource() = default;
  virtual std::shared_ptr<const std::string> Open(std::string_view path) = 0;
  virtual void Close() = 0;
};

}  // namespace Core
