#pragma once

#include "engine/render/camera/Display.h"
#include "engine/render/gl/ScenePrograms.h"
#include "engine/render/gl/Target.h"
#include "engine/render/light/Shadows.h"
#include "engine/render/painter/DrawList.h"
#include "engine/render/painter/Stock.h"

#include <cstdint>
#include <memory>
#include <unordered_map>
#include <vector>

namespace engine {

class Camera;
class Frustum;
class Renderer;
class RenderTexture;

// Draws what the cameras see. The shapes lie in the Stock; each camera keeps lists of those that it sees (DrawList) and
// its Shadows from frame to frame, and needs one call for everything that has the same Look.
class Painter {
 public:
  static Painter& The();

  void Add(Renderer& renderer) { stock_.Add(renderer); }
  void Remove(Renderer& renderer);
  // When it is destroyed.
  void Forget(const Camera& camera) { views_.erase(&camera); }

  // See Camera::SketchOf.
  Sketch SketchOf(const Camera& camera, const Bounds& place) { return stock_.SketchOf(camera, place); }

  // All cameras, to the screen.
  void DrawFrame();
  // One camera, to its own picture or to the screen as it is.
  void Draw(Camera& camera);
  bool IsSeen = true;  // otherwise no frame is drawn
  // Asked when something comes into a picture that was not in the latest, before it is drawn: whoever has let it be
  // meanwhile brings it up to date, and says whether anything has moved.
  bool (*CatchUp)() = nullptr;
  const std::shared_ptr<RenderTexture>& ScreenPicture() const { return screen_.Picture(); }
  void SetQuality(Display::Quality quality) { quality_ = quality; }
  const Display::Costs& Costs() const { return costs_; }

  // For effects on a camera's picture: copies to where the camera draws, and single renderers in one colour.
  void CopyToTarget(const Texture& source, const Material* material);
  void DrawInColor(const Renderer& renderer, const Color& color, const RenderTexture& target);

 private:
  // What a camera keeps.
  struct View {
    DrawList solid{DrawList::Kind::Surfaces};
    SortedList transparent;
    Shadows shadows;
    gl::Target target;  // for a picture of its own
    gl::Store marked{sizeof(std::uint32_t)};
  };

  void NoticeNewCard();
  void BeginScreen(bool isSmooth);
  // Whether some of them were not in the latest picture.
  bool FindInView(const Camera& camera, const Frustum& frustum);
  void Collect(const Camera& camera, const Matrix& toClip, View& view);
  void CastShadows(const Camera& camera, View& view, gl::Scenery& scenery);
  void Clear(const Camera& camera, gl::Target& target);
  void DrawCalls(const Camera& camera, const gl::Scenery& scenery);
  void Draw(const DrawCall& call);
  void ApplyEffects(Camera& camera, gl::Target& target);
  gl::Target& TargetOf(const Camera* camera);
  void TellVisibility();

  Stock stock_;
  std::unordered_map<const Camera*, View> views_;
  gl::ScenePrograms programs_;
  gl::Target screen_;
  int card_ = 0;
  Display::Quality quality_ = Display::Quality::Smooth;
  Display::Costs costs_, counting_;

  // For the camera that is at work.
  std::vector<std::uint32_t> onLayers_, inView_, seen_;
  std::vector<DrawCall> calls_;
  const Camera* withEffect_ = nullptr;  // while one of its effects runs
};

}  // namespace engine
