#pragma once

#include "game/core/ManagerBase.h"

#include <cstdint>
#include <map>
#include <memory>

class ArtifactData;
class AvatarData;
class MyAvatarData;
class PlayerLocalData;
class TownData;
struct WorldSceneData;

namespace BehaviorTree {
class Blackboard;
}

// The root of what the client knows of the player, of others and of the town that is shown. (The beginning of it.)
class DataManager final : public ManagerBase<DataManager> {
 public:
  DataManager();

  // Where the player is.
  WorldSceneData& GetWorldScene() { return *SceneInfo; }

  const std::shared_ptr<PlayerLocalData> Local;
  std::shared_ptr<WorldSceneData> SceneInfo;
  std::shared_ptr<MyAvatarData> MyAvatar;  // nobody before the sign-in
  std::map<std::int64_t, std::shared_ptr<AvatarData>> Avatars;
  std::map<std::int64_t, std::shared_ptr<ArtifactData>> FieldDecos;
  std::shared_ptr<TownData> Town;  // none before one is loaded
  std::shared_ptr<BehaviorTree::Blackboard> Blackboard;
};
