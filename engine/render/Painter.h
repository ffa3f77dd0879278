#pragma once

#include "engine/math/Bounds.h"
#include "engine/render/Display.h"
#include "engine/render/Look.h"
#include "engine/render/Vertex.h"
#include "engine/render/gl/ScenePrograms.h"
#include "engine/render/gl/ShadowMap.h"
#include "engine/render/gl/Target.h"
#include "engine/render/gl/VertexStore.h"

#include <cstdint>
#include <memory>
#include <unordered_map>
#include <vector>

namespace engine {

class Camera;
class Renderer;
class RenderTexture;

// Draws all renderers that cameras see. What stands still lies on the card, in the world's space and in its colours,
// and is sent again only when it changes; a camera needs one call for everything that has the same look.
class Painter {
 public:
  static Painter& The();

  void Add(Renderer& renderer);
  void Remove(Renderer& renderer);
  void Forget(const Camera& camera) { views_.erase(&camera); }

  // All cameras, to the screen.
  void DrawFrame();
  // One camera, to its own picture or to the screen as it is.
  void Draw(Camera& camera);
  const std::shared_ptr<RenderTexture>& ScreenPicture() const { return screen_.Picture(); }
  void SetQuality(Display::Quality quality) { quality_ = quality; }
  const Display::Costs& Costs() const { return costs_; }

  // For effects on a camera's picture: copies to where the camera draws, and single renderers in one colour.
  void CopyToTarget(const Texture& source, const Material* material);
  void DrawInColor(const Renderer& renderer, const Color& color, const RenderTexture& target);

 private:
  struct Piece {
    Look look;
    std::uint32_t firstIndex = 0, endIndex = 0;
    bool operator==(const Piece&) const = default;
  };
  struct Item {
    Renderer* renderer = nullptr;
    std::uint64_t version = 0;  // of all that it shows
    std::uint64_t stamp = 0;    // another one each time that it must be listed anew
    std::vector<Piece> pieces;
    Surface surface;  // without its vertices when they lie in the store
    std::uint32_t first = 0, count = 0;
    Bounds bounds;
    bool isRestless = false;
    bool wasSeen = false;
  };
  struct Seen {
    std::uint64_t order = 0;
    float distance = 0;
    std::uint32_t item = 0, piece = 0;
  };
  // Neighbours in the order of drawing that one call draws.
  struct Run {
    Look look;
    std::uint32_t firstIndex = 0, count = 0;
    bool isRestless = false;
  };
  struct IndexList {
    gl::Name buffer = gl::Buffer();
    std::uint64_t signature = 0;
    std::vector<Run> runs;
  };
  struct View {
    IndexList still, other;
    gl::Name restless = gl::Buffer(), array = gl::VertexArray();
  };

  void Update(const Camera& camera);
  void Update(Item& item, const Camera& camera);
  void Paint(Item& item);  // puts the materials' colours into the vertices
  gl::Scenery SceneryOf(const Camera& camera);
  void CollectLamps(const Camera& camera, gl::Scenery& scenery);
  void DrawShadows(const Camera& camera, const Quaternion& sun, gl::Scenery& scenery);
  void Collect(const Camera& camera, const Matrix& toClip);
  void SendRestless(View& view);
  void Fill(IndexList& list, const std::vector<Seen>& seen);
  void Clear(const Camera& camera, const gl::Scenery& scenery);
  void DrawRuns(View& view, const Camera& camera);
  void DrawRun(const Run& run);
  void ApplyEffects(Camera& camera);
  void TellVisibility();

  std::vector<Item> items_;
  std::vector<int> freeItems_;
  gl::VertexStore store_;
  std::unordered_map<const Camera*, View> views_;
  std::uint64_t stamps_ = 0;

  gl::ScenePrograms programs_;
  gl::ShadowMap shadowMap_;
  IndexList shadowList_;
  Matrix shadowPlace_;
  std::uint64_t shadowVersion_ = 0;  // of all that casts shadows
  gl::Target screen_, preview_;
  gl::Target* target_ = nullptr;  // where the camera draws that is at work
  Matrix toClip_;
  Display::Quality quality_ = Display::Quality::Smooth;
  Display::Costs costs_, counting_;

  // For the camera that is at work.
  std::vector<Seen> still_, other_;
  std::vector<std::uint32_t> indices_;
  std::vector<Vertex> restless_;
  std::unordered_map<std::uint32_t, std::uint32_t> restlessPlaces_;  // where each item's begin
  GLuint restlessArray_ = 0;
};

}  // namespace engine
