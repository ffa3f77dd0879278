/*
 * Draws a frame: every camera in turn into the screen's picture or its own target, and then
 * messages to objects that came into view or left it. For each camera, Collect fills onLayers_,
 * inView_ and calls_, CastShadows uses the first and the last of these and completes the uniforms,
 * and DrawCalls mixes the calls with the sky and the interface. Image effects come last and find
 * their camera through withEffect_. The costs add up in counting_ and are published in costs_ when
 * the frame is done.
 */
#include "engine/render/painter/Painter.h"

#include "engine/platform/device/Screen.h"
#include "engine/platform/log/Log.h"
#include "engine/render/camera/Camera.h"
#include "engine/render/camera/Frustum.h"
#include "engine/render/camera/Graphics.h"
#include "engine/render/gl/FullScreenPass.h"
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

void SetBlending(const RenderState& state) {
  using enum Shader::Blend;
  state.IsSolid() ? glDisable(GL_BLEND) : glEnable(GL_BLEND);
  // Other transparent things must not write depth, or they would hide what is drawn behind them
  // later. Fade does, because its depth is drawn first.
  glDepthMask(state.IsSolid() || state.blend == Fade);
  if (state.blend == Add) {
    // Adds to the colour and leaves the opacity of the picture alone. The other mode combines
    // them: 0.25 over 0.5 gives 0.25 + 0.5 * 0.75 = 0.625.
    glBlendFuncSeparate(GL_SRC_ALPHA, GL_ONE, GL_ZERO, GL_ONE);
  } else {
    glBlendFuncSeparate(GL_SRC_ALPHA, GL_ONE_MINUS_SRC_ALPHA, GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
  }
  state.IsClosed() ? glEnable(GL_CULL_FACE) : glDisable(GL_CULL_FACE);
}

bool TakesShadows(const DrawCall& call) {
  const Shader& shader = *call.state->shader;
  return call.state->receivesShadows && shader.light == Shader::Light::Sun && !shader.isPreview;
}

// Rounds the sun's direction, so that the shadows of still things are only redrawn now and then while the sun moves.
Quaternion InSteps(const Quaternion& sun) {
  constexpr float kStep = 0.5f;  // degrees
  // 30.2 degrees become 30, and 30.3 become 30.5.
  auto snap = [](float angle) { return std::round(angle / kStep) * kStep; };
  Vector3 angles = sun.Angles();
  return Quaternion::FromAngles({snap(angles.x), snap(angles.y), snap(angles.z)});
}

}  // namespace

Painter& Painter::The() {
  // Never deleted, so it can still be used while other static objects are destroyed at exit.
  static auto& painter = *new Painter;
  [[maybe_unused]] static const bool isInFrame = Scenes::AddToFrame(Scenes::Phase::Render, [] {
    if (painter.IsSeen) painter.DrawFrame();
  });
  return painter;
}

void Painter::Remove(Renderer& renderer) {
  // This also wipes isKnownAsSeen, so TellVisibility sends no OnBecameInvisible for a removed
  // renderer, and sends OnBecameVisible again if it is added and seen later.
  cache_.Remove(renderer);
  renderer.isVisible_ = false;
}

void Painter::DrawFrame() {
  if (!gl::IsReady()) return;
  counting_ = {};
  // The result is dropped, so that the frame does not count what was sent before it.
  gl::TakeSentBytes();
  cache_.NextFrame();
  BeginScreen(quality_ == Display::Quality::Smooth);
  for (Camera* camera : Camera::All()) {
    try {
      Draw(*camera);
    } catch (...) {
      // One camera's failure does not keep the others from drawing. What Clear and ApplyEffects
      // may have left set is reset for them.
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
  // Must come before a view is looked up, because it may clear views_ and leave the reference
  // dangling.
  NoticeNewContext();
  View& view = views_[&camera];
  gl::ViewUniforms uniforms = ViewUniformsOf(camera);
  Collect(camera, uniforms.toClip, view);
  // Needs calls_ from Collect, and adds the shadow to the uniforms before programs_.Begin reads
  // them.
  CastShadows(camera, view, uniforms);
  programs_.Begin(uniforms);

  gl::RenderTarget& target = TargetOf(&camera);
  camera.target ? target.Begin(camera.target, quality_ == Display::Quality::Smooth) : target.Bind();
  Clear(camera, target);
  DrawCalls(camera, uniforms);
  ApplyEffects(camera, target);
  if (camera.target) target.Finish();
}

void Painter::NoticeNewContext() {
  // Stores the current context and compares the former one with it.
  if (std::exchange(context_, gl::ContextId()) == gl::ContextId()) return;
  views_.clear();
  cache_.StartAnew();
  programs_ = {};
}

void Painter::BeginScreen(bool isSmooth) {
  auto picture = screen_.Picture();
  if (!picture || picture->Width != Screen::Width() || picture->Height != Screen::Height()) {
    picture = std::make_shared<RenderTexture>(Screen::Width(), Screen::Height());
  }
  screen_.Begin(picture, isSmooth);
}

gl::RenderTarget& Painter::TargetOf(const Camera* camera) {
  // Without a camera this is the screen, which is where CopyToTarget draws outside of an effect.
  return camera && camera->target ? views_[camera].target : screen_;
}

bool Painter::FindInView(const Camera& camera, const Frustum& frustum) {
  cache_.Survey(camera, onLayers_);
  inView_.clear();
  bool hasNewcomers = false;
  for (std::uint32_t number : onLayers_) {
    if (!frustum.Sees(cache_[number].bounds)) continue;
    inView_.push_back(number);
    // TellVisibility sets isVisible_ anew after each frame, so a newcomer is something that was
    // not seen in the last frame and not yet by another camera in this one.
    if (!std::exchange(cache_[number].renderer->isVisible_, true)) hasNewcomers = true;
  }
  return hasNewcomers;
}

// Fills calls_ with the draw calls for everything that the camera sees, in their order.
void Painter::Collect(const Camera& camera, const Matrix& toClip, View& view) {
  Frustum frustum(toClip);
  // If CatchUp reports a change, bounds and visibility may be out of date, so the search is
  // repeated once, before anything is prepared.
  if (FindInView(camera, frustum) && CatchUp && CatchUp()) FindInView(camera, frustum);
  seen_.clear();
  for (std::uint32_t number : inView_) {
    GeometryCache::Item& item = cache_.Prepare(number, camera);
    item.wasSeen |= !item.pieces.empty() || item.isRestless;  // a particle system may have no particles yet
    if (!item.pieces.empty()) seen_.push_back(number);
  }
  counting_.objects += static_cast<int>(seen_.size());
  // Both lists get all items and pick their own pieces. The calls point into the lists, so they
  // hold only until this view is set again.
  view.solid.Set(cache_, seen_);
  view.transparent.Set(cache_, seen_, camera.object->Forward());
  calls_.clear();
  view.solid.AddCalls(cache_, calls_);
  view.transparent.AddCalls(cache_, calls_);
}

void Painter::CastShadows(const Camera& camera, View& view, gl::ViewUniforms& uniforms) {
  // Leaves the uniforms as they are if no call would show a shadow, which saves drawing them.
  if (quality_ == Display::Quality::Plain || uniforms.isPreview || std::ranges::none_of(calls_, TakesShadows)) return;
  Light* sun = Light::SunFor(camera);
  if (!sun || !sun->castsShadows) return;
  // Passes everything on the camera's layers, not just what is in view, because a thing outside
  // the picture can cast a shadow into it.
  view.shadows.Update(cache_, onLayers_, camera, InSteps(sun->object->Rotation()), programs_, counting_);
  uniforms.toShadow = view.shadows.Place();
  uniforms.shadow = view.shadows.Picture();
}

void Painter::Clear(const Camera& camera, gl::RenderTarget& target) {
  // The interface needs no smooth edges, but a scene behind it does.
  bool startsAnew = camera.clear != Camera::Clear::Nothing;
  bool hasColor = startsAnew && camera.clear != Camera::Clear::Depth;
  bool showsScene = hasColor && !calls_.empty();
  // With neither a fresh background nor calls, or with an interface over an empty one, smoothing
  // ends before the clearing.
  if (startsAnew && !showsScene && InterfacePainter::The().HasAny(camera)) target.EndSmooth();
  int width = target.Picture()->Width, height = target.Picture()->Height;
  int left = static_cast<int>(std::lround(camera.viewport.x * width));
  int bottom = static_cast<int>(std::lround(camera.viewport.y * height));
  glViewport(left, bottom, camera.PixelWidth(), camera.PixelHeight());
  // glClear ignores the viewport but obeys the scissor, so without this a camera with a small
  // viewport would clear the whole picture.
  glEnable(GL_SCISSOR_TEST);
  glScissor(left, bottom, camera.PixelWidth(), camera.PixelHeight());
  // glClear also obeys the masks, and earlier drawing may have switched them off.
  glDepthMask(true);
  glColorMask(true, true, true, true);
  // Multiplies the colour by its opacity, because the colour of a transparent background would show at the edges of a
  // preview.
  const Color& color = camera.background;
  // With a target, a red of 1 at an opacity of 0.25 is cleared to 0.25; on the screen it stays 1.
  float cover = camera.target ? color.a : 1;
  glClearColor(color.r * cover, color.g * cover, color.b * cover, color.a);
  if (startsAnew) glClear(GL_DEPTH_BUFFER_BIT | (hasColor ? GL_COLOR_BUFFER_BIT : 0));
  glEnable(GL_DEPTH_TEST);
  // Must accept equal depth, because Fade draws the same triangles twice and the second time would
  // otherwise fail against the first.
  glDepthFunc(GL_LEQUAL);
  glFrontFace(GL_CW);
}

void Painter::DrawCalls(const Camera& camera, const gl::ViewUniforms& uniforms) {
  // Draws the sky as late as possible, because covered pixels cost nothing; but before anything transparent, which is
  // mixed with the sky.
  bool lacksSky = camera.clear == Camera::Clear::Sky && uniforms.town.around.sky;
  auto drawSky = [&] {
    // The exchange makes sure that the sky is drawn once at most, however often this is called.
    if (!std::exchange(lacksSky, false)) return;
    gl::DrawSky(uniforms.town.around.sky.get(), camera.background, uniforms.toClip.Inverse(), uniforms.eye);
  };
  auto& panels = InterfacePainter::The();
  panels.Begin(camera, uniforms.toClip);
  for (const DrawCall& call : calls_) {
    if (!call.state->IsSolid() || panels.HasAnyUpTo(call.state->queue)) drawSky();
    // The panels are drawn in between by queue, which relies on the calls coming with rising
    // queues.
    counting_.calls += panels.DrawUpTo(call.state->queue);
    programs_.Use(*call.state);
    SetBlending(*call.state);
    if (call.state->blend == Shader::Blend::Fade) {
      // Draws only the depth of the outside first, so that the inside does not show through.
      glColorMask(false, false, false, false);
      Draw(call);
      glColorMask(true, true, true, true);
    }
    if (call.state->shader->isMark) {
      glEnable(GL_POLYGON_OFFSET_FILL);
      // Negative values pull the mark towards the camera, so that it does not flicker against the
      // surface it lies on.
      glPolygonOffset(-1, -2);
    }
    Draw(call);
    glDisable(GL_POLYGON_OFFSET_FILL);
  }
  // Still needed if all calls were solid and no panel came between them.
  drawSky();
  counting_.calls += panels.DrawUpTo(std::numeric_limits<int>::max());
  counting_.sentBytes += panels.TakeSentBytes();
  glDisable(GL_SCISSOR_TEST);
  glDepthMask(true);
}

void Painter::Draw(const DrawCall& call) {
  call.Draw();
  // A Fade call passes here twice: with 200 triangles it adds 2 calls and 400 triangles.
  counting_.calls++;
  counting_.triangles += call.triangles;
}

// Effects on the picture.

void Painter::ApplyEffects(Camera& camera, gl::RenderTarget& target) {
  for (Component* component : camera.object->GetComponents<Component>()) {
    auto* effect = dynamic_cast<ImageEffect*>(component);
    if (!effect || !component->IsActiveAndEnabled()) continue;
    target.EndSmooth();
    // An effect cannot read the picture it draws into, so it gets a copy. The next effect then
    // copies the result of this one.
    auto before = Graphics::Temporary(target.Picture()->Width, target.Picture()->Height);
    Graphics::Copy(target.Picture(), before);
    withEffect_ = &camera;
    // While withEffect_ is set, CopyToTarget draws into this camera's target and DrawInColor uses
    // its view.
    effect->OnRenderImage(before, nullptr);
    withEffect_ = nullptr;
  }
}

void Painter::CopyToTarget(const Texture& source, const Material* material) {
  gl::RenderTarget& target = TargetOf(withEffect_);
  if (!target.Picture()) return;
  target.Bind();
  glViewport(0, 0, target.Picture()->Width, target.Picture()->Height);
  gl::DrawCopy(source, material);
}

void Painter::DrawInColor(const Renderer& renderer, const Color& color, const RenderTexture& target) {
  // Prepares the item itself, since Survey passes over renderers that are not on the camera's
  // layers. Outside of an effect, or for a disabled renderer, nothing is drawn.
  const GeometryCache::Item* item = withEffect_ ? cache_.Prepare(renderer, *withEffect_) : nullptr;
  if (!item || item->pieces.empty()) return;
  std::vector<std::uint32_t> indices;
  // Joins all pieces into one call, because the materials do not matter for a flat colour.
  for (const GeometryCache::Piece& piece : item->pieces) GeometryCache::AddIndices(*item, piece, indices);
  gl::BufferPool& pool = views_[withEffect_].marked;
  pool.Clear();
  gl::BufferPool::Piece all = pool.Take(static_cast<std::uint32_t>(indices.size()));
  pool.Send(all, indices.data());

  gl::DrawInto(target);
  glDisable(GL_BLEND);
  glDisable(GL_CULL_FACE);
  programs_.UseFlat(withEffect_->Projection() * withEffect_->View(), color);
  // The state may be null here, because neither Draw reads it.
  Draw({nullptr, &cache_.Vertices(item->isRestless), &pool, all, static_cast<int>(all.count / 3)});
}

// Tells objects that they have come into view or left it. Called after all cameras have drawn, because the objects may
// react in any way.
void Painter::TellVisibility() {
  // Changes are collected first, because a message may add or remove renderers while the loop is
  // still going through the items.
  std::vector<std::pair<Ref<SceneObject>, bool>> changed;
  for (GeometryCache::Item& item : cache_.Items()) {
    bool wasSeen = std::exchange(item.wasSeen, false);
    if (!item.renderer) continue;
    item.renderer->isVisible_ = wasSeen;
    // Only changes are told: an item seen in frames 1 and 2 but not in 3 gets one message after
    // frame 1 and one after frame 3.
    if (std::exchange(item.isKnownAsSeen, wasSeen) != wasSeen) changed.emplace_back(item.renderer->object, wasSeen);
  }
  for (auto& [object, isVisible] : changed) {
    // An earlier message may have destroyed the object.
    if (object) object->SendMessage(isVisible ? "OnBecameVisible" : "OnBecameInvisible");
  }
}

}  // namespace engine
