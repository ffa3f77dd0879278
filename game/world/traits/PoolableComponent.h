#pragma once

#include "engine/scene/Component.h"

// Base of the components on objects that are reused. An object that is no longer needed is put into a pool, and comes
// back for the next field, tree or lamp of its kind.
class PoolableComponent : public engine::Component {
 public:
  virtual void OnEnablePool() {}  // called when the object is switched on, unless it waits for OnLoadPool()
  // Called after the object was created or reused, at the end of the first frame in which it is active. It is in its
  // place by then.
  virtual void OnLoadPool() {}
  virtual void OnFreePool() {}  // called when the object goes back to the pool, or is destroyed while pools are used

  // The pool calls the first one after the object has come out and is switched on, and the second one before the object
  // is switched off and goes back.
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
