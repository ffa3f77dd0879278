#pragma once

#include "engine/platform/time/DateTime.h"
#include "engine/routine/Routine.h"
#include "game/world/objects/ModelHolder.h"

// The scene object of a gem: it grows when it appears, bobs when little time is left, and shrinks away. A gem that one
// player has broken is still whole for the others.
class LemurGemObject final : public ModelHolder {
 public:
  void SetResourceInfo(int bundle, std::string resName, bool isBroken);
  void SetDisappearTime(engine::DateTime disappearAt, engine::TimeSpan alertTime);
  // Shows one stroke of a pickaxe. `noSync` is true for the player's own strokes. Other players' strokes only show
  // sparks or cracks.
  void OnMySmash(bool broken, bool noSync);

  void Awake() override;

  bool IsAlive = true;  // false once the gem begins to vanish
  bool IsBroken = false;

 protected:
  engine::SceneObject* CreateModel() override;
  std::int64_t CreateModelAsync(LoadHandler handler) override;
  void DestroyModel(engine::SceneObject* model) override;
  void OnSetupModel() override;
  void OnFreeModel() override;

 private:
  // Plays the clip on the broken gem. With nullptr, shows the gem whole.
  void ShowBroken(const char* clip);
  void Bob();
  void Vanish();
  engine::Routine ChangeView(bool active);
};
