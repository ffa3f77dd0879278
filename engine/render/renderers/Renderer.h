#pragma once

#include "engine/math/Bounds.h"
#include "engine/scene/Component.h"

#include <cstdint>
#include <memory>
#include <vector>

namespace engine {

class Camera;
class Material;
class Mesh;
class MeshFilter;
class SceneObject;
class Texture;
struct Geometry;
struct Matrix;

// Makes a scene object visible. An object has one renderer at most. Without a material it draws nothing.
//
// When a camera begins or ceases to see the renderer, its object gets the message "OnBecameVisible" or
// "OnBecameInvisible".
class Renderer : public Component {
 public:
  ~Renderer() override;

  // The materials, which other renderers may share: one, or one for each piece of the shape.
  std::vector<std::shared_ptr<engine::Material>> sharedMaterials;

  // Material() and Materials() return this renderer's own materials: they replace shared ones by copies.
  std::shared_ptr<engine::Material> Material() { return Material(0); }
  std::shared_ptr<engine::Material> Material(std::size_t piece);
  std::vector<std::shared_ptr<engine::Material>> Materials();
  void SetMaterial(std::shared_ptr<engine::Material> material);
  std::shared_ptr<engine::Material> SharedMaterial() const;
  void SetSharedMaterial(std::shared_ptr<engine::Material> material);

  // Returns the box around the drawn shape, in world space.
  virtual Bounds WorldBounds() const;
  bool IsVisible() const { return isVisible_; }  // whether a camera saw the renderer in the latest frame

  int SortingOrder = 0;  // order among things with the same render queue; lower is drawn first
  bool CastsShadows = true;
  bool ReceivesShadows = true;

  void OnEnable() override;
  void OnDisable() override;

 protected:
  Renderer() = default;
  // For renderers that bring their own picture: sets a material that shows it unchanged, if the renderer has none.
  void UsePlainMaterial();

 private:
  friend class GeometryCache;
  friend class OcclusionBuffer;
  friend class Painter;
  // Adds the shape to `geometry`. Unless FacesCamera is true, ShapeVersion or PoseVersion must change with the shape.
  virtual void BuildGeometry(Geometry& geometry, const Camera& camera) const = 0;
  virtual std::uint64_t ShapeVersion() const = 0;
  virtual std::uint64_t PoseVersion() const;
  // Updates the positions and normals in `geometry` after a movement. Returns false if the shape must be built anew.
  virtual bool Move(Geometry&) const { return false; }
  // Returns the picture that replaces the material's texture, or nullptr.
  virtual const Texture* OwnTexture() const { return nullptr; }
  // Whether the shape always turns towards the camera, so that each camera sees a different one.
  virtual bool FacesCamera() const { return false; }
  // Whether the shape is expected to move all the time.
  virtual bool IsRestless() const { return FacesCamera(); }

  // The materials that only this renderer uses, by piece.
  std::vector<std::weak_ptr<engine::Material>> own_;
  int item_ = -1;  // number in the painter's GeometryCache; -1 while disabled
  bool isVisible_ = false;
};

// Draws the mesh of the object's MeshFilter.
class MeshRenderer final : public Renderer {
 public:
  Bounds WorldBounds() const override;

 private:
  void BuildGeometry(Geometry& geometry, const Camera& camera) const override;
  std::uint64_t ShapeVersion() const override;
  bool Move(Geometry& geometry) const override;
  Mesh* FindMesh() const;

  mutable Ref<MeshFilter> filter_;
};

// Draws a mesh that follows bones, which are scene objects that an animation moves. Without bones, the mesh follows the
// renderer's own object.
class SkinnedMeshRenderer final : public Renderer {
 public:
  std::shared_ptr<engine::Mesh> mesh;
  Ref<SceneObject> rootBone;
  std::vector<Ref<SceneObject>> bones;  // in the order of the mesh's bones

  Bounds WorldBounds() const override;

 private:
  void BuildGeometry(Geometry& geometry, const Camera& camera) const override;
  std::uint64_t ShapeVersion() const override;
  std::uint64_t PoseVersion() const override;
  bool Move(Geometry& geometry) const override;
  bool IsRestless() const override { return !bones.empty(); }
  // Returns the matrices from the mesh to the world: one for each bone, or one for the whole mesh.
  std::vector<Matrix> Places() const;
};

}  // namespace engine
