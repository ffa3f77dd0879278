/*
 * Merges the meshes below an object into one mesh on the object itself. Awake() collects the
 * pieces, Combine() groups them by material, builds the merged mesh and switches the pieces off,
 * and Release() brings them back. Call Release() between two calls of Combine(): pieces that are
 * off are skipped, so a second call in a row would merge nothing.
 */
#include "game/world/rooms/MeshCombiner.h"

#include "engine/render/materials/Material.h"
#include "engine/render/renderers/Renderer.h"
#include "engine/render/shapes/Mesh.h"
#include "engine/render/shapes/MeshFilter.h"
#include "engine/scene/Declare.h"
#include "game/world/helpers/GOHelper.h"

#include <algorithm>

static const engine::Declares<MeshCombiner> declaredMeshCombiner("MeshCombiner", [](auto&) {});

int MeshCombiner::Contains(const Materials& materials, const engine::Material& material) {
  auto found = std::ranges::find(materials, material.Name(), &engine::Material::Name);
  return found == materials.end() ? -1 : static_cast<int>(found - materials.begin());
}

void MeshCombiner::Awake() {
  for (auto* filter : object->GetComponentsInChildren<engine::MeshFilter>(true)) {
    // The object's own filter is left out because Combine() puts its result there. Otherwise the
    // result would count as a piece, and the object would be switched off with the rest.
    if (filter->object != object) meshFilters.push_back(filter);
  }
}

void MeshCombiner::Combine() {
  Materials materials;
  std::vector<std::vector<engine::Mesh::Part>> partsByMaterial;
  // Takes world space to the object's space. With the object at x = 10 and a piece at x = 12,
  // neither turned nor scaled, the piece lands at x = 2.
  const engine::Matrix toGroup = object->ToWorld().Inverse();
  for (const auto& filter : meshFilters) {
    auto* renderer = filter ? filter->GetComponent<engine::MeshRenderer>() : nullptr;
    if (!renderer || !filter->mesh || !filter->object->IsActiveSelf()) continue;
    // Piece i of a mesh is drawn with material i, so the counts must agree before the loop below
    // may index by piece.
    if (filter->mesh->PieceCount() != std::ssize(renderer->sharedMaterials)) continue;
    for (int piece = 0; piece < filter->mesh->PieceCount(); ++piece) {
      const auto& material = renderer->sharedMaterials[piece];
      if (!material) continue;
      // Materials A, B, A give the list {A, B}, with two parts in the first group and one in the
      // second.
      int index = Contains(materials, *material);
      if (index < 0) {
        index = static_cast<int>(materials.size());
        materials.push_back(material);
        partsByMaterial.emplace_back();
      }
      partsByMaterial[index].push_back({filter->mesh, piece, toGroup * filter->object->ToWorld()});
    }
  }

  // The first pass melts each group into a single mesh. The second joins these but keeps them
  // apart as pieces, in the order of `materials`, so that piece i still matches material i. The
  // vertices are in the object's space by now, so no matrix is given.
  std::vector<engine::Mesh::Part> merged;
  for (const auto& parts : partsByMaterial) {
    merged.push_back({std::make_shared<engine::Mesh>(engine::Mesh::Combine(parts, true)), 0, {}});
  }
  GOHelper::GetOrAddComponent<engine::MeshFilter>(object)->mesh =
      std::make_shared<engine::Mesh>(engine::Mesh::Combine(merged, false));
  auto* renderer = GOHelper::GetOrAddComponent<engine::MeshRenderer>(object);
  renderer->sharedMaterials = std::move(materials);
  // The merged mesh has one shadow setting, so a single piece that casts shadows turns it on.
  renderer->CastsShadows = std::ranges::any_of(meshFilters, [](const auto& filter) {
    auto* piece = filter ? filter->template GetComponent<engine::MeshRenderer>() : nullptr;
    return piece && piece->CastsShadows;
  });
  renderer->SetEnabled(true);

  // Must come after the merge, which skips pieces that are off. Left on, they would be drawn
  // twice.
  for (const auto& filter : meshFilters) {
    if (filter) filter->object->SetActive(false);
  }
}

// Keeps meshFilters, so Combine() can run again later.
void MeshCombiner::Release() {
  for (const auto& filter : meshFilters) {
    if (filter) filter->object->SetActive(true);
  }
  if (auto* renderer = GetComponent<engine::MeshRenderer>()) renderer->SetEnabled(false);
  if (auto* filter = GetComponent<engine::MeshFilter>()) filter->mesh = nullptr;
}
