#pragma once

#include "game/foundation/SceneType.h"
#include "game/foundation/grid/InstanceID.h"
#include "schema/wire/Forward.h"

#include <cstdint>

// Parameter of the events about changes of scenes.
struct SceneChangedEventArgs {
  explicit SceneChangedEventArgs(SceneType sceneType) : sceneType(sceneType) {}
  virtual ~SceneChangedEventArgs() = default;

  SceneType sceneType;
};

// Parameter of the events about a change of place in towns. Tells where the player was before.
struct TownSceneChangedEventArgs : SceneChangedEventArgs {
  TownSceneChangedEventArgs(std::int64_t prevTownID, std::int32_t prevTownRefID, const InstanceID& prevBuildingID,
                            std::int32_t prevBuildingRefID, const InstanceID& prevInteriorID,
                            std::int32_t prevInteriorRefID)
      : SceneChangedEventArgs(SceneType::Town),
        prevTownID(prevTownID),
        prevTownRefID(prevTownRefID),
        prevBuildingID(prevBuildingID),
        prevBuildingRefID(prevBuildingRefID),
        prevInteriorID(prevInteriorID),
        prevInteriorRefID(prevInteriorRefID) {}

  std::int64_t prevTownID;
  std::int32_t prevTownRefID;
  InstanceID prevBuildingID;
  std::int32_t prevBuildingRefID;
  InstanceID prevInteriorID;
  std::int32_t prevInteriorRefID;
};

// Parameters of the events when the player steps outdoors, or into a room.
struct OutdoorSceneChangedEventArgs final : TownSceneChangedEventArgs {
  using TownSceneChangedEventArgs::TownSceneChangedEventArgs;
};
struct IndoorSceneChangedEventArgs final : TownSceneChangedEventArgs {
  using TownSceneChangedEventArgs::TownSceneChangedEventArgs;
};

// Parameter of MASTER_WORK_ACTION_CHANGE: what a hired worker is about to do.
struct MasterWorkActionChangeArgs {
  enum class ActionType : std::int32_t { MoveTo = 0, Make = 1, SetPos = 2, WaitCollect = 3 };

  MasterWorkActionChangeArgs(std::int64_t masterId, ActionType actionType, Kivra::WorkKind workKind, std::int64_t id)
      : instanceID{IdentifierType::Master, masterId, 0}, actionType(actionType), workKind(workKind), id(id) {}

  InstanceID instanceID;
  ActionType actionType;
  Kivra::WorkKind workKind;
  std::int64_t id;  // number of the thing that is worked on
};
