#pragma once

#include "engine/scene/Asset.h"

#include <memory>
#include <vector>

// An asset with a single instance, mostly settings. Instance() returns the first one that was loaded. If none has been
// loaded yet, it creates an empty one and keeps that.
template <class T>
class SingletonAsset : public engine::Asset, public std::enable_shared_from_this<T> {
 public:
  static const std::shared_ptr<T>& Instance() {
    if (!instance_) instance_ = Loaded().empty() ? std::make_shared<T>() : Loaded().front()->shared_from_this();
    return instance_;
  }

  ~SingletonAsset() override { std::erase(Loaded(), this); }

 protected:
  SingletonAsset() { Loaded().push_back(this); }

 private:
  // This list is never destroyed, because assets may still be destroyed while the process ends.
  static std::vector<SingletonAsset*>& Loaded() {
    static auto& loaded = *new std::vector<SingletonAsset*>;
    return loaded;
  }

  inline static std::shared_ptr<T> instance_;
};
