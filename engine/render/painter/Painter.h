#pragma once

#include "engine/render/camera/Display.h"
#include "engine/render/gl/RenderTarget.h"
#include "engine/render/gl/ScenePrograms.h"
#include "engine/render/light/Shadows.h"
#include "engine/render/painter/DrawList.h"
#include "engine/render/painter/GeometryCache.h"

#include <cstdint>
#include <memory>
#include <unordered_map>
#include <vector>

namespace engine {

class Camera;
class Frustum;
class Renderer;
class RenderTexture;

// Draws the pictures of all cameras. The GeometryCache keeps the shapes. For each camera, the lists of visible shapes
// (DrawList) and the Shadows are kept from frame to frame. Shapes with the same RenderState can share a draw call.
class Painter {
 public:
  static Painter& The();

  void Add(Renderer& renderer) { cache_.Add(renderer); }
  void Remove(Renderer& renderer);
  // Called when a camera is destroyed.
  void Forget(const Camera& camera) { views_.erase(&camera); }

  // See Camera::OccludersIn.
  OcclusionBuffer OccludersIn(const Camera& camera, const Bounds& place) { return cache_.OccludersIn(camera, place); }

  // Draws the pictures of all enabled cameras.
  void DrawFrame();
  // Draws one camera, to its own picture or over the present picture of the screen.
  void Draw(Camera& camera);
  bool IsSeen = true;  // if false, no frames are drawn
  // Called when something comes into view that was not in the latest picture, before it is drawn. Updates things that
  // were left alone while out of view, and returns whether anything has moved.
  bool (*CatchUp)() = nullptr;
  const std::shared_ptr<RenderTexture>& ScreenPicture() const { return screen_.Picture(); }
  void SetQuality(Display::Quality quality) { quality_ = quality; }
  const Display::Costs& Costs() const { return costs_; }

  // For effects on a camera's picture: CopyToTarget draws to where the camera draws, DrawInColor draws one renderer in
  // one colour.
  void CopyToTarget(const Texture& source, const Material* material);
  void DrawInColor(const Renderer& renderer, const Color& color, const RenderTexture& target);

 private:
  // The data that is kept for each camera.
  struct View {
    DrawList solid{DrawList::Kind::Surfaces};
    SortedList transparent;
    Shadows shadows;
    gl::RenderTarget target;  // used if the camera draws to its own picture
    gl::BufferPool marked{sizeof(std::uint32_t)};
  };

  void NoticeNewContext();
  void BeginScreen(bool isSmooth);
  // Fills inView_ with the items in the camera's view. Returns whether some of them were not in the latest picture.
  bool FindInView(const Camera& camera, const Frustum& frustum);
  void Collect(const Camera& camera, const Matrix& toClip, View& view);
  void CastShadows(const Camera& camera, View& view, gl::ViewUniforms& uniforms);
  void Clear(const Camera& camera, gl::RenderTarget& target);
  void DrawCalls(const Camera& camera, const gl::ViewUniforms& uniforms);
  void Draw(const DrawCall& call);
  void ApplyEffects(Camera& camera, gl::RenderTarget& target);
  gl::RenderTarget& TargetOf(const Camera* camera);
  void TellVisibility();

  GeometryCache cache_;
  std::unordered_map<const Camera*, View> views_;
  gl::ScenePrograms programs_;
  gl::RenderTarget screen_;
  int context_ = 0;
  Display::Quality quality_ = Display::Quality::Smooth;
  Display::Costs costs_, counting_;

  // Lists for the camera that is being drawn.
  std::vector<std::uint32_t> onLayers_, inView_, seen_;
  std::vector<DrawCall> calls_;
  const Camera* withEffect_ = nullptr;  // the camera whose ImageEffect is running, else nullptr
};

}  // namespace engine
