#pragma once

#include "game/core/assets/IResource.h"

// What the readers of this file have in common. Whoever got the bytes may keep them after Close.
class MemoryResource : public Core::IResource {
 public:
  std::shared_ptr<const std::string> Open(std::string_view path) final { return stream = Find(path); }
  // A table has no text.
  virtual std::string OpenText(std::string_view /*path*/) { return {}; }
  void Close() final { stream = nullptr; }

  std::shared_ptr<const std::string> stream;  // what was opened last

 protected:
  virtual std::shared_ptr<const std::string> Find(std::string_view path) const = 0;
};

// A table that comes with the application.
class BinaryResourceInApp final : public MemoryResource {
  std::shared_ptr<const std::string> Find(std::string_view path) const override;
};

// A table that was downloaded.
class BinaryResourceInBundle final : public MemoryResource {
  std::shared_ptr<const std::string> Find(std::string_view path) const override;
};

// A text that comes with the application, in UTF-8.
class TextResource final : public MemoryResource {
 public:
  std::string OpenText(std::string_view path) override;

 private:
  std::shared_ptr<const std::string> Find(std::string_view path) const override;
};
