#pragma once

#include "engine/scene/Component.h"

// The base of components on objects that are not made anew each time: when one is no longer needed it is put aside, and
// comes back for the next field, tree or lamp of its kind.
class PoolableComponent : public engine::Component {
 public:
  virtual void OnEnablePool() {}  // it is switched on
  virtual void OnLoadPool() {}    // it is in its place and ready, at the end of the frame in which it came
  virtual void OnFreePool() {}    // it is put aside or destroyed

  // From the pool: it has come out and is switched on; it goes back and is about to be switched off.
  void SendResourceLoadEvent();
  void SendResourceFreeEvent();

  void OnEnable() override;
  void Start() override;
  void OnDestroy() override;

 private:
  void AwaitEndOfFrame();
  static void EndFrame();

  bool waitForLoadPool_ = false;
};
