/*
 * Registers renderers with the painter while they are enabled, manages shared and own materials,
 * and turns meshes into world-space geometry. BuildGeometry works in two steps: AddMesh fills in
 * what a movement leaves alone (uvs, colours, marks, triangles), then PlaceMesh writes positions
 * and normals. Move repeats just the second step, so it needs geometry that was built from the
 * same mesh data. ShapeVersion follows the mesh and PoseVersion the places of the object and its
 * bones, which keeps the two cases apart.
 */
#include "engine/render/renderers/Renderer.h"

#include "engine/render/camera/Frustum.h"
#include "engine/render/materials/Material.h"
#include "engine/render/painter/Painter.h"
#include "engine/render/painter/Versions.h"
#include "engine/render/shapes/Mesh.h"
#include "engine/render/shapes/MeshFilter.h"
#include "engine/render/shapes/Vertex.h"
#include "engine/scene/SceneObject.h"

#include <algorithm>
#include <span>
#include <utility>

namespace engine {
namespace {

std::uint64_t VersionOf(const Mesh* mesh) { return mesh ? mesh->Version() : 0; }

// Replaces the lower 24 bits and keeps the top byte, where AddMesh has put the mark: 0x00123456
// set over 0x80ABCDEF gives 0x80123456. Otherwise each movement would wipe out the marks.
void SetNormal(Vertex& vertex, std::uint32_t packed) {
  constexpr std::uint32_t kMark = 0xFF000000;
  vertex.normal = (packed & ~kMark) | (vertex.normal & kMark);
}

// Adds all but positions and normals. `place` only decides the order of the corners.
void AddMesh(Geometry& geometry, const MeshData& data, const Matrix& place) {
  geometry.vertices.resize(data.positions.size());
  for (std::size_t i = 0; i < data.positions.size(); i++) {
    if (!data.uvs.empty()) geometry.vertices[i].uv = data.uvs[i];
    if (!data.colors.empty()) geometry.vertices[i].color = PackColor(data.colors[i]);
    if (!data.marks.empty()) geometry.vertices[i].normal = Vertex::PackNormal({}, data.marks[i]);
  }
  for (auto& triangles : data.triangles) {
    geometry.indices.insert(geometry.indices.end(), triangles.begin(), triangles.end());
    geometry.pieces.push_back(static_cast<std::uint32_t>(geometry.indices.size()));
  }
  geometry.isMirrored = NormalTurn(place).IsMirrored();
  if (!geometry.isMirrored) return;
  // A mirroring matrix turns clockwise corners anticlockwise, so two corners of each triangle
  // change places: 0, 1, 2 becomes 1, 0, 2.
  for (std::size_t i = 0; i < geometry.indices.size(); i += 3) std::swap(geometry.indices[i], geometry.indices[i + 1]);
}

// Sets the positions and normals. Each vertex follows the matrices of its bones; if `places` has only one matrix, all
// follow that. Returns false if the order of the triangles' corners is wrong for these matrices.
bool PlaceMesh(Geometry& geometry, const MeshData& data, std::span<const Matrix> places) {
  std::vector<NormalTurn> turns(places.begin(), places.end());
  // The indices were ordered for the other handedness and are not touched here, so the geometry
  // has to be built anew. The first matrix decides, the same one that BuildGeometry gives to
  // AddMesh.
  if (turns[0].IsMirrored() != geometry.isMirrored) return false;
  // The vertices of a flat face follow each other and have the same normal, which is computed once.
  int latestBone = -1;
  for (std::size_t i = 0; i < data.positions.size(); i++) {
    Vertex& vertex = geometry.vertices[i];
    if (places.size() == 1 || data.weights[i].parts[0] == 1) {
      int bone = places.size() == 1 ? 0 : data.weights[i].bones[0];
      vertex.position = places[bone].Point(data.positions[i]);
      // `latestBone` starts at -1 and so differs from the first bone, which keeps vertex 0 from
      // reading a vertex before it.
      bool isAsBefore = std::exchange(latestBone, bone) == bone && data.normals[i] == data.normals[i - 1];
      SetNormal(vertex,
                isAsBefore ? geometry.vertices[i - 1].normal : Vertex::PackNormal(turns[bone](data.normals[i])));
      continue;
    }
    Vector3 position, normal;
    // Ends at the first part that is 0, so the used parts must come first: 0.7, 0.3, 0, 0 blends
    // two bones.
    for (int part = 0; part < 4 && data.weights[i].parts[part] > 0; part++) {
      int bone = data.weights[i].bones[part];
      position += places[bone].Point(data.positions[i]) * data.weights[i].parts[part];
      normal += turns[bone](data.normals[i]) * data.weights[i].parts[part];
    }
    vertex.position = position;
    SetNormal(vertex, Vertex::PackNormal(normal.Normalized()));
    // A blended normal belongs to no single bone, so the next vertex must not reuse it.
    latestBone = -1;
  }
  return true;
}

}  // namespace

Renderer::~Renderer() {
  if (item_ >= 0) Painter::The().Remove(*this);
}

std::shared_ptr<Material> Renderer::Material(std::size_t piece) {
  if (piece >= sharedMaterials.size() || !sharedMaterials[piece]) return nullptr;
  own_.resize(sharedMaterials.size());
  auto& material = sharedMaterials[piece];
  // The copy is made once, as later calls find it in `own_`. If another material has been put into
  // the list since, the two differ and that one is copied too.
  if (own_[piece].lock() != material) {
    material = std::make_shared<engine::Material>(*material);
    own_[piece] = material;
  }
  return material;
}

std::vector<std::shared_ptr<Material>> Renderer::Materials() {
  for (std::size_t i = 0; i < sharedMaterials.size(); i++) Material(i);
  return sharedMaterials;
}

void Renderer::SetMaterial(std::shared_ptr<engine::Material> material) {
  SetSharedMaterial(std::move(material));
  // Must follow SetSharedMaterial, which clears `own_`. The given material now counts as this
  // renderer's own, so Material() hands it out without a copy.
  own_.assign(1, sharedMaterials[0]);
}

std::shared_ptr<Material> Renderer::SharedMaterial() const {
  return sharedMaterials.empty() ? nullptr : sharedMaterials[0];
}

void Renderer::SetSharedMaterial(std::shared_ptr<engine::Material> material) {
  if (sharedMaterials.empty()) sharedMaterials.emplace_back();
  sharedMaterials[0] = std::move(material);
  own_.clear();
}

void Renderer::UsePlainMaterial() {
  // One material serves all renderers that come here without one. It is not freed, so it stays
  // valid while other static objects are destroyed at exit.
  static auto& plain = *new auto(std::make_shared<engine::Material>("Sprites/Default"));
  if (!SharedMaterial()) SetSharedMaterial(plain);
}

Bounds Renderer::WorldBounds() const { return {object->Position(), {}}; }
std::uint64_t Renderer::PoseVersion() const { return object->PlaceVersion(); }
void Renderer::OnEnable() { Painter::The().Add(*this); }
void Renderer::OnDisable() { Painter::The().Remove(*this); }

Mesh* MeshRenderer::FindMesh() const {
  if (!filter_) filter_ = GetComponent<MeshFilter>();
  return filter_ ? filter_->mesh.get() : nullptr;
}

Bounds MeshRenderer::WorldBounds() const {
  const Mesh* mesh = FindMesh();
  return mesh ? Transformed(mesh->LocalBounds(), object->ToWorld()) : Renderer::WorldBounds();
}

std::uint64_t MeshRenderer::ShapeVersion() const { return VersionOf(FindMesh()); }

void MeshRenderer::BuildGeometry(Geometry& geometry, const Camera&) const {
  const Mesh* mesh = FindMesh();
  if (!mesh) return;
  AddMesh(geometry, mesh->Data(), object->ToWorld());
  Move(geometry);
}

bool MeshRenderer::Move(Geometry& geometry) const {
  return PlaceMesh(geometry, FindMesh()->Data(), {&object->ToWorld(), 1});
}

std::uint64_t SkinnedMeshRenderer::ShapeVersion() const { return MixVersions(VersionOf(mesh.get()), bones.size()); }

std::uint64_t SkinnedMeshRenderer::PoseVersion() const {
  std::uint64_t version = object->PlaceVersion();
  for (auto& bone : bones) {
    // Includes the bone itself, because the bone of another skeleton may have moved just as often.
    version = MixVersions(version, reinterpret_cast<std::uintptr_t>(bone.Get()));
    if (bone) version = MixVersions(version, bone->PlaceVersion());
  }
  return version;
}

std::vector<Matrix> SkinnedMeshRenderer::Places() const {
  const MeshData& data = mesh->Data();
  if (bones.empty() || data.weights.empty() || data.bindPoses.empty()) return {object->ToWorld()};
  // Vertices of a missing bone stay with the object.
  std::vector<Matrix> places(data.bindPoses.size(), object->ToWorld());
  for (std::size_t i = 0; i < std::min(bones.size(), places.size()); i++) {
    // Goes from the mesh to the bone's space and from there to the world: a vertex at height 2
    // whose bone was bound at 1.5 lies 0.5 above the bone, and gets to 3.5 when the bone rises to
    // 3.
    if (bones[i]) places[i] = bones[i]->ToWorld() * data.bindPoses[i];
  }
  return places;
}

// Returns a box around all places to which the bones could take a vertex.
Bounds SkinnedMeshRenderer::WorldBounds() const {
  if (!mesh) return Renderer::WorldBounds();
  std::vector<Matrix> places = Places();
  Bounds bounds = Transformed(mesh->LocalBounds(), places[0]);
  for (const Matrix& place : places) bounds.Encapsulate(Transformed(mesh->LocalBounds(), place));
  return bounds;
}

void SkinnedMeshRenderer::BuildGeometry(Geometry& geometry, const Camera&) const {
  if (!mesh) return;
  std::vector<Matrix> places = Places();
  AddMesh(geometry, mesh->Data(), places[0]);
  PlaceMesh(geometry, mesh->Data(), places);
}

bool SkinnedMeshRenderer::Move(Geometry& geometry) const { return PlaceMesh(geometry, mesh->Data(), Places()); }

}  // namespace engine
