#pragma once

#include <string>

namespace engine {

// Anything that is loaded by name: a template, a picture, a sound, a text. All users share one object, so do not change
// it. The function that makes a type of asset is registered beside the type (see AssetMaker in
// engine/scene/Resources.h).
class Asset {
 public:
  virtual ~Asset() = default;
  Asset(const Asset&) = delete;
  Asset& operator=(const Asset&) = delete;

  // Returns the name under which a source holds the asset, or an empty string if code made it and no source has it.
  const std::string& Name() const { return name_; }

 protected:
  Asset() = default;
  // For a copy, which keeps the name of its original, and for an asset that tells its name while it is loaded.
  explicit Asset(const std::string& name) : name_(name) {}

 private:
  friend class AssetSource;
  std::string name_;
};

}  // namespace engine
