#pragma once

#include "game/world/objects/Controllers.h"
#include "game/world/objects/PlacementData.h"

#include <cstdint>
#include <memory>
#include <utility>

class ArtifactData;

// Functions that decorations, tiles and name plates share.
namespace Decorations {

inline constexpr std::int64_t kPreview = 0;

PlacementData PlacementOf(const ArtifactData& data);

// Adds a decoration to the town and returns its controller, or nullptr if the decoration has no design. A preview of
// the same design becomes this decoration.
template <class Controller, class Data, class... More>
std::shared_ptr<Controller> Spawn(Controllers::List<std::int64_t, Controller>& all, const std::shared_ptr<Data>& data,
                                  const More&... more) {
  if (!data->ArtifactRef) return nullptr;
  auto controller = all.Find(kPreview);
  if (controller && controller->Data->ArtifactRef == data->ArtifactRef) {
    all.Remove(kPreview);
    controller->SetData(data);
    controller->Relocate(data->GridPos);
  } else {
    if (data->ArtifactID == kPreview) Controllers::Despawn(all, kPreview);
    controller = std::make_shared<Controller>(data, more...);
    controller->Spawn();
  }
  all.Add(data->ArtifactID, controller);
  return controller;
}

// Removes all decorations for which the condition holds, except the one that the player is still placing. Returns the
// removed ones.
template <class Controller, class Condition>
auto DespawnIf(Controllers::List<std::int64_t, Controller>& all, Condition holds) {
  Controllers::List<std::int64_t, Controller> kept, gone;
  for (const auto& [number, controller] : all) {
    (number != kPreview && holds(*controller->Data) ? gone : kept).Add(number, controller);
  }
  all = std::move(kept);
  for (const auto& [number, controller] : gone) controller->Remove();
  return gone;
}

}  // namespace Decorations
