#pragma once

#include "engine/scene/Asset.h"

#include <memory>
#include <vector>

// An asset of which the game has one: settings, as a rule. Whoever needs it before any was loaded gets an empty one,
// and that stays.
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
  // Never destroyed: assets may still go while the process ends.
  static std::vector<SingletonAsset*>& Loaded() {
    static auto& loaded = *new std::vector<SingletonAsset*>;
    return loaded;
  }

  inline static std::shared_ptr<T> instance_;
};
