#pragma once

#include "engine/platform/Log.h"
#include "engine/reactive/ReactiveValue.h"
#include "game/foundation/ManagerBase.h"

#include <cstdint>

// What the marks are about. (The beginning of it.)
enum class TipIconType : std::int32_t { TreasureBox = 20, LadderGame = 22, ArtifactMixer = 23 };

// The small marks that point the player at something to do. (The beginning of it.)
class TipIconManager final : public ManagerBase<TipIconManager> {
 public:
  void Show(TipIconType) { engine::Pending("TipIconManager.Show"); }
  void Hide(TipIconType) { engine::Pending("TipIconManager.Hide"); }

  // Whether a site can be opened has to be looked at anew.
  engine::ReactiveValue<bool> DirtySiteOpen;
};
