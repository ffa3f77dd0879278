#pragma once

#include "game/core/assets/Resources.h"

namespace Core::Utility {

// Reads plain files, for tools that work on tables outside of any archive.
class FileResource final : public MemoryResource {
 public:
  std::string OpenText(std::string_view path) override;

 private:
  std::shared_ptr<const std::string> Find(std::string_view path) const override;
};

}  // namespace Core::Utility
