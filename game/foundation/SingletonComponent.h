#pragma once

#include "engine/platform/log/Log.h"
#include "engine/scene/SceneObject.h"

// A component with a single instance that can be reached from everywhere. A second instance is logged as an error and
// does not replace the first.
template <class T>
class SingletonComponent : public engine::Component {
 public:
  static T* Instance() { return instance_.Get(); }

  void Awake() override {
    if (instance_) {
      engine::LogError("The instance of {} already exists. ({})", Type().Name(), instance_->object->Name());
      engine::LogError("The new instance is {}", object->Name());
    } else {
      instance_ = static_cast<T*>(this);
    }
  }

 private:
  inline static engine::Ref<T> instance_;
};
