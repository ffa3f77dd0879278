#pragma once

#include "engine/platform/Log.h"
#include "engine/scene/SceneObject.h"
#include "game/foundation/ManagerBase.h"
#include "game/foundation/containers/KVList.h"
#include "game/foundation/grid/InstanceID.h"

#include <memory>

class LemurGemController;

// The game of the lemur that hides gems. (The beginning of it.)
class LemurGameManager final : public ManagerBase<LemurGameManager> {
 public:
  // Nothing on a page without the game.
  engine::SceneObject* GetLemur() const { return engine::Pending("LemurGameManager.GetLemur"), nullptr; }

  KVList<InstanceID, std::shared_ptr<LemurGemController>> GemCtrls;
};
