#pragma once

#include "game/core/assets/IResource.h"

// Base of the readers in this file. The bytes that Open() returns stay valid after Close().
class MemoryResource : public Core::IResource {
 public:
  std::shared_ptr<const std::string> Open(std::string_view path) final { return stream = Find(path); }
  // Returns an empty string for tables, which are not text.
  virtual std::string OpenText(std::string_view /*path*/) { return {}; }
  void Close() final { stream = nullptr; }

  std::shared_ptr<const std::string> stream;  // the file that was opened last

 protected:
  virtual std::shared_ptr<const std::string> Find(std::string_view path) const = 0;
};

// Reads a table that came with the application.
class BinaryResourceInApp final : public MemoryResource {
  std::shared_ptr<const std::string> Find(std::string_view path) const override;
};

// Reads a table from the asset archives.
class BinaryResourceInBundle final : public MemoryResource {
  std::shared_ptr<const std::string> Find(std::string_view path) const override;
};

// Reads a UTF-8 text that came with the application.
class TextResource final : public MemoryResource {
 public:
  std::string OpenText(std::string_view path) override;

 private:
  std::shared_ptr<const std::string> Find(std::string_view path) const override;
};
