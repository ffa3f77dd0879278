#pragma once

#include "engine/scene/Ref.h"
#include "game/foundation/Action.h"

#include <memory>
#include <utility>

namespace engine {
class SceneObject;
}

// What to do when something is finished (a download, a dialog, an answer) on behalf of a scene object that may be gone
// by then:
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

  // The object is looked at once, before the first callback, which may well destroy it.
  void Do(T... arguments) {
    Pointer self = this->weak_from_this().lock();  // a callback may let go of the last reference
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
