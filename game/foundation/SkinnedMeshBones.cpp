/*
 * Declares two fields of SkinnedMeshBones to the engine by name during static initialisation.
 */
#include "game/foundation/SkinnedMeshBones.h"

#include "engine/scene/Declare.h"

static const engine::Declares<SkinnedMeshBones> declared("SkinnedMeshBones", [](auto& type) {
  type.Field("rootBone", &SkinnedMeshBones::rootBone);
  type.Field("bones", &SkinnedMeshBones::bones);
});
