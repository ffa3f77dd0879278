#pragma once

#include <memory>
#include <string>
#include <string_view>

namespace Core {

// Where the bytes of a design table come from. Nothing when there is no file of that path.
class IResource {
 public:
  virtual ~IResource() = default;
  virtual std::shared_ptr<const std::string> Open(std::string_view path) = 0;
  virtual void Close() = 0;
};

}  // namespace Core
