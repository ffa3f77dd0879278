#pragma once

#include <string>

namespace engine {

// Anything that is loaded by name: a template, a picture, a sound, a text. Shared by all who use it, and never changed.
// Its maker is registered beside it (engine/scene/Resources.h).
class Asset {
 public:
  virtual ~Asset() = default;
  Asset(const Asset&) = delete;
  Asset& operator=(const Asset&) = delete;

  // The name under which it was loaded; empty when code made it.
  const std::string& Name() const { return name_; }

 protected:
  Asset() = default;
  // For a copy, which goes by the name of its original.
  explicit Asset(const std::string& name) : name_(name) {}

 private:
  friend class AssetSource;
  std::string name_;
};

}  // namespace engine
