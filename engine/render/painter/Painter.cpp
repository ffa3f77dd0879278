#include "engine/render/painter/Painter.h"

#include "engine/platform/device/Screen.h"
#include "engine/platform/log/Log.h"
#include "engine/render/camera/Camera.h"
#include "engine/render/camera/Frustum.h"
#include "engine/render/camera/Graphics.h"
#include "engine/render/gl/FullScreen.h"
#include "engine/render/interface/InterfacePainter.h"
#include "engine/render/light/Light.h"
#include "engine/render/light/Lighting.h"
#include "engine/render/materials/Texture.h"
#include "engine/render/renderers/Renderer.h"
#include "engine/scene/Scene.h"
#include "engine/scene/SceneObject.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <utility>

namespace engine {
namespace {

void SetBlending(const Look& look) {
  using enum Shader::Blend;
  look.IsSolid() ? glDisable(GL_BLEND) : glEnable(GL_BLEND);
  glDepthMask(look.IsSolid() || look.blend == Fade);
  if (look.blend == Add) {
    glBlendFuncSeparate(GL_SRC_ALPHA, GL_ONE, GL_ZERO, GL_ONE);
  } else {
    glBlendFuncSeparate(GL_SRC_ALPHA, GL_ONE_MINUS_SRC_ALPHA, GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
  }
  look.IsClosed() ? glEnable(GL_CULL_FACE) : glDisable(GL_CULL_FACE);
}

bool TakesShadows(const DrawCall& call) {
  const Shader& shader = *call.look->shader;
  return call.look->receivesShadows && shader.light == Shader::Light::Sun && !shader.isPreview;
}

// Rounds the sun's direction, so that the shadows of still things are only redrawn now and then while the sun moves.
Quaternion InSteps(const Quaternion& sun) {
  constexpr float kStep = 0.5f;  // degrees
  auto snap = [](float angle) { return std::round(angle / kStep) * kStep; };
  Vector3 angles = sun.Angles();
  return Quaternion::FromAngles({snap(angles.x), snap(angles.y), snap(angles.z)});
}

}  // namespace

Painter& Painter::The() {
  static auto& painter = *new Painter;
  [[maybe_unused]] static const bool isInFrame = (Scenes::AddToFrame(Scenes::Phase::Render,
                                                                     [] {
                                                                       if (painter.IsSeen) painter.DrawFrame();
                                                                     }),
                                                  true);
  return painter;
}

void Painter::Remove(Renderer& renderer) {
  stock_.Remove(renderer);
  renderer.isVisible_ = false;
}

void Painter::DrawFrame() {
  if (!gl::IsReady()) return;
  counting_ = {};
  gl::TakeSentBytes();
  stock_.NextFrame();
  BeginScreen(quality_ == Display::Quality::Smooth);
  for (Camera* camera : Camera::All()) {
    try {
      Draw(*camera);
    } catch (...) {
      LogException("drawing what " + camera->object->Name() + " sees");
      withEffect_ = nullptr;
      glDisable(GL_SCISSOR_TEST);
    }
  }
  screen_.Finish();
  counting_.sentBytes += static_cast<int>(gl::TakeSentBytes());
  costs_ = counting_;
  TellVisibility();
}

void Painter::Draw(Camera& camera) {
  if (!gl::IsReady()) return;
  if (!camera.target && !screen_.Picture()) BeginScreen(false);
  NoticeNewCard();
  View& view = views_[&camera];
  gl::Scenery scenery = SceneryOf(camera);
  Collect(camera, scenery.toClip, view);
  CastShadows(camera, view, scenery);
  programs_.Begin(scenery);

  gl::Target& target = TargetOf(&camera);
  camera.target ? target.Begin(camera.target, quality_ == Display::Quality::Smooth) : target.Bind();
  Clear(camera, target);
  DrawCalls(camera, scenery);
  ApplyEffects(camera, target);
  if (camera.target) target.Finish();
}

void Painter::NoticeNewCard() {
  if (std::exchange(card_, gl::Number()) == gl::Number()) return;
  views_.clear();
  stock_.StartAnew();
  programs_ = {};
}

void Painter::BeginScreen(bool isSmooth) {
  auto picture = screen_.Picture();
  if (!picture || picture->Width != Screen::Width() || picture->Height != Screen::Height()) {
    picture = std::make_shared<RenderTexture>(Screen::Width(), Screen::Height());
  }
  screen_.Begin(picture, isSmooth);
}

gl::Target& Painter::TargetOf(const Camera* camera) {
  return camera && camera->target ? views_[camera].target : screen_;
}

bool Painter::FindInView(const Camera& camera, const Frustum& frustum) {
  stock_.Survey(camera, onLayers_);
  inView_.clear();
  bool hasNewcomers = false;
  for (std::uint32_t number : onLayers_) {
    if (!frustum.Sees(stock_[number].bounds)) continue;
    inView_.push_back(number);
    if (!std::exchange(stock_[number].renderer->isVisible_, true)) hasNewcomers = true;
  }
  return hasNewcomers;
}

// Fills calls_ with the draw calls for everything that the camera sees, in their order.
void Painter::Collect(const Camera& camera, const Matrix& toClip, View& view) {
  Frustum frustum(toClip);
  if (FindInView(camera, frustum) && CatchUp && CatchUp()) FindInView(camera, frustum);
  seen_.clear();
  for (std::uint32_t number : inView_) {
    Stock::Item& item = stock_.Prepare(number, camera);
    item.wasSeen |= !item.pieces.empty() || item.isRestless;  // a particle system may have no particles yet
    if (!item.pieces.empty()) seen_.push_back(number);
  }
  counting_.objects += static_cast<int>(seen_.size());
  view.solid.Set(stock_, seen_);
  view.transparent.Set(stock_, seen_, camera.object->Forward());
  calls_.clear();
  view.solid.AddCalls(stock_, calls_);
  view.transparent.AddCalls(stock_, calls_);
}

void Painter::CastShadows(const Camera& camera, View& view, gl::Scenery& scenery) {
  if (quality_ == Display::Quality::Plain || scenery.isPreview || std::ranges::none_of(calls_, TakesShadows)) return;
  Light* sun = Light::SunFor(camera);
  if (!sun || !sun->castsShadows) return;
  view.shadows.Update(stock_, onLayers_, camera, InSteps(sun->object->Rotation()), programs_, counting_);
  scenery.toShadow = view.shadows.Place();
  scenery.shadow = view.shadows.Picture();
}

void Painter::Clear(const Camera& camera, gl::Target& target) {
  // The interface needs no smooth edges, but a scene behind it does.
  bool startsAnew = camera.clear != Camera::Clear::Nothing;
  bool hasColor = startsAnew && camera.clear != Camera::Clear::Depth;
  bool showsScene = hasColor && !calls_.empty();
  if (startsAnew && !showsScene && InterfacePainter::The().HasAny(camera)) target.EndSmooth();
  int width = target.Picture()->Width, height = target.Picture()->Height;
  int left = static_cast<int>(std::lround(camera.viewport.x * width));
  int bottom = static_cast<int>(std::lround(camera.viewport.y * height));
  glViewport(left, bottom, camera.PixelWidth(), camera.PixelHeight());
  glEnable(GL_SCISSOR_TEST);
  glScissor(left, bottom, camera.PixelWidth(), camera.PixelHeight());
  glDepthMask(true);
  glColorMask(true, true, true, true);
  // Multiplies the colour by its opacity, because the colour of a transparent background would show at the edges of a
  // preview.
  const Color& color = camera.background;
  float cover = camera.target ? color.a : 1;
  glClearColor(color.r * cover, color.g * cover, color.b * cover, color.a);
  if (startsAnew) glClear(GL_DEPTH_BUFFER_BIT | (hasColor ? GL_COLOR_BUFFER_BIT : 0));
  glEnable(GL_DEPTH_TEST);
  glDepthFunc(GL_LEQUAL);
  glFrontFace(GL_CW);
}

void Painter::DrawCalls(const Camera& camera, const gl::Scenery& scenery) {
  // Draws the sky as late as possible, because covered pixels cost nothing; but before anything transparent, which is
  // mixed with the sky.
  bool lacksSky = camera.clear == Camera::Clear::Sky && scenery.town.around.sky;
  auto drawSky = [&] {
    if (!std::exchange(lacksSky, false)) return;
    gl::DrawSky(scenery.town.around.sky.get(), camera.background, scenery.toClip.Inverse(), scenery.eye);
  };
  auto& panels = InterfacePainter::The();
  panels.Begin(camera, scenery.toClip);
  for (const DrawCall& call : calls_) {
    if (!call.look->IsSolid() || panels.HasAnyUpTo(call.look->queue)) drawSky();
    counting_.calls += panels.DrawUpTo(call.look->queue);
    programs_.Use(*call.look);
    SetBlending(*call.look);
    if (call.look->blend == Shader::Blend::Fade) {
      // Draws only the depth of the outside first, so that the inside does not show through.
      glColorMask(false, false, false, false);
      Draw(call);
      glColorMask(true, true, true, true);
    }
    if (call.look->shader->isMark) {
      glEnable(GL_POLYGON_OFFSET_FILL);
      glPolygonOffset(-1, -2);
    }
    Draw(call);
    glDisable(GL_POLYGON_OFFSET_FILL);
  }
  drawSky();
  counting_.calls += panels.DrawUpTo(std::numeric_limits<int>::max());
  counting_.sentBytes += panels.TakeSentBytes();
  glDisable(GL_SCISSOR_TEST);
  glDepthMask(true);
}

void Painter::Draw(const DrawCall& call) {
  call.Draw();
  counting_.calls++;
  counting_.triangles += call.triangles;
}

// Effects on the picture.

void Painter::ApplyEffects(Camera& camera, gl::Target& target) {
  for (Component* component : camera.object->GetComponents<Component>()) {
    auto* effect = dynamic_cast<ImageEffect*>(component);
    if (!effect || !component->IsActiveAndEnabled()) continue;
    target.EndSmooth();
    auto before = Graphics::Temporary(target.Picture()->Width, target.Picture()->Height);
    Graphics::Copy(target.Picture(), before);
    withEffect_ = &camera;
    effect->OnRenderImage(before, nullptr);
    withEffect_ = nullptr;
  }
}

void Painter::CopyToTarget(const Texture& source, const Material* material) {
  gl::Target& target = TargetOf(withEffect_);
  if (!target.Picture()) return;
  target.Bind();
  glViewport(0, 0, target.Picture()->Width, target.Picture()->Height);
  gl::DrawCopy(source, material);
}

void Painter::DrawInColor(const Renderer& renderer, const Color& color, const RenderTexture& target) {
  const Stock::Item* item = withEffect_ ? stock_.Prepare(renderer, *withEffect_) : nullptr;
  if (!item || item->pieces.empty()) return;
  std::vector<std::uint32_t> indices;
  for (const Stock::Piece& piece : item->pieces) Stock::AddIndices(*item, piece, indices);
  gl::Store& store = views_[withEffect_].marked;
  store.Clear();
  gl::Store::Piece all = store.Take(static_cast<std::uint32_t>(indices.size()));
  store.Send(all, indices.data());

  gl::DrawInto(target);
  glDisable(GL_BLEND);
  glDisable(GL_CULL_FACE);
  programs_.UseFlat(withEffect_->Projection() * withEffect_->View(), color);
  Draw({nullptr, &stock_.Vertices(item->isRestless), &store, all, static_cast<int>(all.count / 3)});
}

// Tells objects that they have come into view or left it. Called after all cameras have drawn, because the objects may
// react in any way.
void Painter::TellVisibility() {
  std::vector<std::pair<Ref<SceneObject>, bool>> changed;
  for (Stock::Item& item : stock_.Items()) {
    bool wasSeen = std::exchange(item.wasSeen, false);
    if (!item.renderer) continue;
    item.renderer->isVisible_ = wasSeen;
    if (std::exchange(item.isKnownAsSeen, wasSeen) != wasSeen) changed.emplace_back(item.renderer->object, wasSeen);
  }
  for (auto& [object, isVisible] : changed) {
    if (object) object->SendMessage(isVisible ? "OnBecameVisible" : "OnBecameInvisible");
  }
}

}  // namespace engine
