#pragma once

#include "engine/platform/time/DateTime.h"
#include "engine/routine/Routine.h"
#include "game/world/objects/ModelHolder.h"

// A gem as it is seen: it grows out of the ground, bobs when its time runs out, and shrinks away. Each player breaks it
// for themselves.
class LemurGemObject final : public ModelHolder {
 public:
  void SetResourceInfo(int bundle, std::string resName, bool isBroken);
  void SetDisappearTime(engine::DateTime disappearAt, engine::TimeSpan alertTime);
  // One stroke of a pickaxe. Without noSync it is another player's, and only makes sparks.
  void OnMySmash(bool broken, bool noSync);

  void Awake() override;

  bool IsAlive = true;  // until it begins to vanish
  bool IsBroken = false;

 protected:
  engine::SceneObject* CreateModel() override;
  std::int64_t CreateModelAsync(LoadHandler handler) override;
  void DestroyModel(engine::SceneObject* model) override;
  void OnSetupModel() override;
  void OnFreeModel() override;

 private:
  // Without a clip it is whole.
  void ShowBroken(const char* clip);
  void Bob();
  void Vanish();
  engine::Routine ChangeView(bool active);
};
