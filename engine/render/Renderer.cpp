/*
 * Supplies what a renderer shows: its materials, a version number for its shape, its bounds and
 * its vertices in the world's space. Renderers register with the painter when enabled and leave it
 * when disabled or destroyed. A plain mesh is placed as a whole by AddMesh, while a skinned one
 * blends the places of its bones for each vertex; both then use AddRest. Materials are shared
 * until somebody asks for an own one, and own_ remembers which copies belong to this renderer.
 */
#include "engine/render/Renderer.h"

#include "engine/render/Material.h"
#include "engine/render/Mesh.h"
#include "engine/render/MeshFilter.h"
#include "engine/render/Painter.h"
#include "engine/render/Vertex.h"
#include "engine/scene/SceneObject.h"

#include <algorithm>

namespace engine {
namespace {

// The same mesh with the same data has the same number.
std::uint64_t VersionOf(const Mesh* mesh) {
  return mesh ? reinterpret_cast<std::uintptr_t>(mesh) * 31 + mesh->Version() : 0;
}

// Each local axis adds the absolute values of its column, so the box encloses the turned one:
// extents (3, 1, 0) after a quarter turn about z become (1, 3, 0).
Bounds InWorld(const Bounds& local, const Matrix& place) {
  Vector3 extents;
  for (int column = 0; column < 3; column++) {
    float length = column == 0 ? local.extents.x : column == 1 ? local.extents.y : local.extents.z;
    extents +=
        Vector3(std::abs(place.m[column][0]), std::abs(place.m[column][1]), std::abs(place.m[column][2])) * length;
  }
  return {place.Point(local.center), extents};
}

// Everything but the positions and normals, which depend on where it stands.
void AddRest(Surface& surface, const MeshData& data, bool isMirrored) {
  for (std::size_t i = 0; i < data.positions.size(); i++) {
    if (!data.uvs.empty()) surface.vertices[i].uv = data.uvs[i];
    if (!data.colors.empty()) surface.vertices[i].color = PackColor(data.colors[i]);
  }
  for (auto& triangles : data.triangles) {
    std::size_t first = surface.indices.size();
    surface.indices.insert(surface.indices.end(), triangles.begin(), triangles.end());
    // A mirroring place turns the triangles inside out; swapping two corners turns them back, so
    // 0, 1, 2 becomes 1, 0, 2.
    if (isMirrored) {
      for (std::size_t i = first; i < surface.indices.size(); i += 3)
        std::swap(surface.indices[i], surface.indices[i + 1]);
    }
    // A piece is known by where its indices end: 6 and then 3 indices give 6 and 9.
    surface.pieces.push_back(static_cast<std::uint32_t>(surface.indices.size()));
  }
}

float MarkOf(const MeshData& data, std::size_t vertex) { return data.marks.empty() ? 0 : data.marks[vertex]; }

void AddMesh(Surface& surface, const Mesh& mesh, const Matrix& place) {
  const MeshData& data = mesh.Data();
  NormalTurn turn(place);
  surface.vertices.resize(data.positions.size());
  for (std::size_t i = 0; i < data.positions.size(); i++) {
    surface.vertices[i].position = place.Point(data.positions[i]);
    surface.vertices[i].normal = Vertex::PackNormal(turn(data.normals[i]), MarkOf(data, i));
  }
  AddRest(surface, data, turn.IsMirrored());
}

}  // namespace

Renderer::~Renderer() {
  // The painter's items hold a bare pointer to the renderer, which must not outlive it.
  if (item_ >= 0) Painter::The().Remove(*this);
}

std::shared_ptr<Material> Renderer::Material(std::size_t piece) {
  if (piece >= sharedMaterials.size() || !sharedMaterials[piece]) return nullptr;
  own_.resize(sharedMaterials.size());
  auto& material = sharedMaterials[piece];
  // An entry put in from outside differs from the remembered address and is copied afresh; an own
  // copy is returned as it is.
  if (own_[piece] != material.get()) {
    material = std::make_shared<engine::Material>(*material);
    own_[piece] = material.get();
  }
  return material;
}

std::vector<std::shared_ptr<Material>> Renderer::Materials() {
  for (std::size_t i = 0; i < sharedMaterials.size(); i++) Material(i);
  return sharedMaterials;
}

void Renderer::SetMaterial(std::shared_ptr<engine::Material> material) {
  SetSharedMaterial(std::move(material));
  // Must follow the call above, which empties own_. The given material now counts as own, so
  // Material doesn't copy it.
  own_.assign(1, sharedMaterials[0].get());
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
  // One for all renderers and never destroyed, so it is still there for whatever uses it at exit.
  static auto& plain = *new auto(std::make_shared<engine::Material>("Sprites/Default"));
  if (!SharedMaterial()) SetSharedMaterial(plain);
}

Bounds Renderer::WorldBounds() const { return {object->Position(), {}}; }
void Renderer::OnEnable() { Painter::The().Add(*this); }
void Renderer::OnDisable() { Painter::The().Remove(*this); }

// A mesh.

Mesh* MeshRenderer::FindMesh() const {
  if (!filter_) filter_ = GetComponent<MeshFilter>();
  return filter_ ? filter_->mesh.get() : nullptr;
}

Bounds MeshRenderer::WorldBounds() const {
  const Mesh* mesh = FindMesh();
  return mesh ? InWorld(mesh->LocalBounds(), object->ToWorld()) : Renderer::WorldBounds();
}

std::uint64_t MeshRenderer::ShapeVersion() const { return VersionOf(FindMesh()); }

void MeshRenderer::Draw(Surface& surface, const Camera&) const {
  if (const Mesh* mesh = FindMesh()) AddMesh(surface, *mesh, object->ToWorld());
}

// A mesh with bones.

std::uint64_t SkinnedMeshRenderer::ShapeVersion() const {
  std::uint64_t version = VersionOf(mesh.get());
  // Bones move the vertices, so their places count as part of the shape.
  for (auto& bone : bones) version = version * 31 + (bone ? bone->PlaceVersion() : 0);
  return version;
}

Bounds SkinnedMeshRenderer::WorldBounds() const {
  if (!mesh) return Renderer::WorldBounds();
  Bounds bounds = InWorld(mesh->LocalBounds(), object->ToWorld());
  if (bones.empty()) return bounds;
  // Limbs may reach out of the mesh as it was made.
  float reach = std::max({bounds.extents.x, bounds.extents.y, bounds.extents.z});
  SceneObject* middle = rootBone ? rootBone.Get() : object;
  // Extents of (1, 2, 0.5) give a reach of 2 and a cube that goes 4 each way from the middle.
  bounds = {middle->Position(), Vector3::One() * reach * 2};
  for (auto& bone : bones) {
    if (bone) bounds.Encapsulate(bone->Position());
  }
  return bounds;
}

void SkinnedMeshRenderer::Draw(Surface& surface, const Camera&) const {
  if (!mesh) return;
  const MeshData& data = mesh->Data();
  if (bones.empty() || data.weights.empty()) return AddMesh(surface, *mesh, object->ToWorld());
  // A bone that is missing leaves its part where the object is.
  std::vector<Matrix> places(std::max(data.bindPoses.size(), std::size_t{1}), object->ToWorld());
  // A bind pose takes a vertex into the bone's space, and the bone takes it on into the world.
  for (std::size_t i = 0; i < std::min(bones.size(), data.bindPoses.size()); i++) {
    if (bones[i]) places[i] = bones[i]->ToWorld() * data.bindPoses[i];
  }
  surface.vertices.resize(data.positions.size());
  for (std::size_t i = 0; i < data.positions.size(); i++) {
    Vector3 position, normal;
    // The first weight of 0 ends the blend, so used ones must stand in front. They should add up
    // to 1: 0.75 and 0.25 of places at x 0 and 4 give 1.
    for (int part = 0; part < 4 && data.weights[i].parts[part] > 0; part++) {
      const Matrix& place = places[data.weights[i].bones[part]];
      position += place.Point(data.positions[i]) * data.weights[i].parts[part];
      normal += place.Direction(data.normals[i]) * data.weights[i].parts[part];
    }
    surface.vertices[i].position = position;
    surface.vertices[i].normal = Vertex::PackNormal(normal.Normalized(), MarkOf(data, i));
  }
  // The first place decides for the whole mesh whether it is mirrored; places has at least one
  // entry for this.
  AddRest(surface, data, NormalTurn(places[0]).IsMirrored());
}

}  // namespace engine
