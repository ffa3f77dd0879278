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
struct Matrix;
struct Surface;

// What makes a scene object visible; there is one on an object at most. Without a material it draws nothing.
//
// When a camera begins or ceases to see it, its object gets the message "OnBecameVisible" or "OnBecameInvisible".
class Renderer : public Component {
 public:
  ~Renderer() override;

  // The materials as they are, which others may draw with, too: one, or one for each piece of the shape.
  std::vector<std::shared_ptr<engine::Material>> sharedMaterials;

  // The renderer's own material: at first use it gets a copy of what it shared until then.
  std::shared_ptr<engine::Material> Material() { return Material(0); }
  std::shared_ptr<engine::Material> Material(std::size_t piece);
  std::vector<std::shared_ptr<engine::Material>> Materials();
  void SetMaterial(std::shared_ptr<engine::Material> material);
  std::shared_ptr<engine::Material> SharedMaterial() const;
  void SetSharedMaterial(std::shared_ptr<engine::Material> material);

  // The box around what it draws, in the world.
  virtual Bounds WorldBounds() const;
  bool IsVisible() const { return isVisible_; }  // to a camera, in the latest picture

  int SortingOrder = 0;  // among what shares a queue; lower is drawn first
  bool CastsShadows = true;
  bool ReceivesShadows = true;

  void OnEnable() override;
  void OnDisable() override;

 protected:
  Renderer() = default;
  // For what is its own picture and needs no material: one that shows it as it is.
  void UsePlainMaterial();

 private:
  friend class Painter;
  friend class Sketch;
  friend class Stock;
  // What it shows. The painter asks again only when one of the numbers below or a material has changed.
  virtual void Draw(Surface& surface, const Camera& camera) const = 0;
  virtual std::uint64_t ShapeVersion() const = 0;
  virtual std::uint64_t PoseVersion() const;
  // Brings the positions and normals of what it has drawn to where it is now. False when it must be drawn anew for
  // that.
  virtual bool Move(Surface&) const { return false; }
  // A picture in the place of the material's texture.
  virtual const Texture* OwnTexture() const { return nullptr; }
  // Turned towards the camera, so that each camera sees a shape of its own.
  virtual bool FacesCamera() const { return false; }
  // Moves all the time by its nature.
  virtual bool IsRestless() const { return FacesCamera(); }

  // Those of the materials that nobody else draws with, at their places.
  std::vector<std::weak_ptr<engine::Material>> own_;
  int item_ = -1;  // its number with the painter
  bool isVisible_ = false;
};

// Draws the mesh of the object's MeshFilter.
class MeshRenderer final : public Renderer {
 public:
  Bounds WorldBounds() const override;

 private:
  void Draw(Surface& surface, const Camera& camera) const override;
  std::uint64_t ShapeVersion() const override;
  bool Move(Surface& surface) const override;
  Mesh* FindMesh() const;

  mutable Ref<MeshFilter> filter_;
};

// Draws a mesh that follows bones: scene objects that an animation moves. Without bones it follows its own object.
class SkinnedMeshRenderer final : public Renderer {
 public:
  std::shared_ptr<engine::Mesh> mesh;
  Ref<SceneObject> rootBone;
  std::vector<Ref<SceneObject>> bones;  // in the order of the mesh's bones

  Bounds WorldBounds() const override;

 private:
  void Draw(Surface& surface, const Camera& camera) const override;
  std::uint64_t ShapeVersion() const override;
  std::uint64_t PoseVersion() const override;
  bool Move(Surface& surface) const override;
  bool IsRestless() const override { return !bones.empty(); }
  // From the mesh into the world: for each bone, or one for all.
  std::vector<Matrix> Places() const;
};

}  // namespace engine
