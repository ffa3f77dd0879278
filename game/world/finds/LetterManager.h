#pragma once

#include "engine/platform/Log.h"
#include "game/foundation/ManagerBase.h"
#include "game/foundation/grid/GridPos.h"

#include <memory>

class LetterData;

// The letters that lie about in the town. (The beginning of it.)
class LetterManager final : public ManagerBase<LetterManager> {
 public:
  void Spawn(const std::shared_ptr<LetterData>&) { engine::Pending("LetterManager.Spawn"); }
  // The letter that an advert pays for.
  void Spawn(GridPos) { engine::Pending("LetterManager.Spawn"); }
};
