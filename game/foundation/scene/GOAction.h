#pragma once

#include "engine/scene/Ref.h"
#include "game/foundation/Action.h"

#include <memory>
#include <utility>

namespace engine {
class SceneObject;
}

// Callbacks for the end of a download, a dialog or a request that was started for a scene object. OnLive runs if the
// object still exists, OnDead if it does not, OnAlways in both cases:
//
//   DownloadImage(url, GOAction<Texture>::New(banner)->OnLive([=](auto picture) { banner->Show(picture); }));
//
// Without an object only OnDead and OnAlways run.
template <class... T>
class GOAction : public std::enable_shared_from_this<GOAction<T...>> {
 public:
  using Pointer = std::shared_ptr<GOAction>;
  using Callback = Core::Action<T...>;

  static Pointer New() { return New(nullptr); }
  static Pointer New(engine::Ref<engine::SceneObject> target) { return std::make_shared<GOAction>(target); }
  explicit GOAction(engine::Ref<engine::SceneObject> target) : target(target) {}

  Pointer OnLive(Callback callback) { return Set(onLive, std::move(callback)); }
  Pointer OnDead(Callback callback) { return Set(onDead, std::move(callback)); }
  Pointer OnAlways(Callback callback) { return Set(onAlways, std::move(callback)); }

  // Runs the callbacks. Tests only once whether the object exists, because a callback may destroy it.
  void Do(T... arguments) {
    Pointer self = this->weak_from_this().lock();  // a callback may release the last reference to this
    if (Callback callback = target ? onLive : onDead) callback(arguments...);
    if (Callback callback = onAlways) callback(arguments...);
  }

  engine::Ref<engine::SceneObject> target;
  Callback onLive, onDead, onAlways;

 protected:
  GOAction() = default;

 private:
  Pointer Set(Callback& place, Callback callback) {
    place = std::move(callback);
    return this->shared_from_this();
  }
};
