/*
 * Declares the bone names as fields; the component only holds data and has no behaviour.
 */
#include "game/foundation/scene/SkinnedMeshBones.h"

#include "engine/scene/Declare.h"

static const engine::Declares<SkinnedMeshBones> declaredSkinnedMeshBones("SkinnedMeshBones", [](auto& type) {
  type.Field("rootBone", &SkinnedMeshBones::rootBone);
  type.Field("bones", &SkinnedMeshBones::bones);
});
