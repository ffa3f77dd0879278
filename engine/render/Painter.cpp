/*
 * Draws what the cameras see, with as few calls as it can. Each renderer has an item with its
 * vertices in world space, already coloured by their materials, and the item is rebuilt only when
 * its version changes. For each camera the painter updates the items, draws shadows, collects and
 * sorts the visible pieces, joins neighbours with equal looks into runs and draws those. Lists
 * such as still_ and indices_ are shared scratch space, and toClip_ and target_ belong to the
 * camera being drawn, so the order of the steps in Draw matters.
 */
#include "engine/render/Painter.h"

#include "engine/platform/Log.h"
#include "engine/platform/Screen.h"
#include "engine/render/Camera.h"
#include "engine/render/Graphics.h"
#include "engine/render/InterfacePainter.h"
#include "engine/render/Light.h"
#include "engine/render/Material.h"
#include "engine/render/Renderer.h"
#include "engine/render/Texture.h"
#include "engine/render/gl/FullScreen.h"
#include "engine/render/gl/TextureOnCard.h"
#include "engine/scene/Scene.h"
#include "engine/scene/SceneObject.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <utility>

namespace engine {
namespace {

// From here on what is farther away is drawn first.
constexpr int kFirstTransparentQueue = 2501;

constexpr std::uint64_t Mix(std::uint64_t hash, std::uint64_t value) {
  hash = (hash ^ value) * 0x9E3779B97F4A7C15u;
  return hash ^ hash >> 32;
}

// The six planes around what a camera sees.
class Frustum {
 public:
  // A point is inside when -w <= x <= w in clip space, and likewise for y and z. Each bound
  // becomes a plane: row w plus row x is the left side, row w minus row x the right. The planes
  // are not normalised, which is enough because only the sign of the result is used.
  explicit Frustum(const Matrix& toClip) {
    auto row = [&](int i) { return Plane{toClip.m[0][i], toClip.m[1][i], toClip.m[2][i], toClip.m[3][i]}; };
    Plane w = row(3);
    for (int i = 0; i < 3; i++) {
      Plane side = row(i);
      planes_[i * 2] = {w.x + side.x, w.y + side.y, w.z + side.z, w.d + side.d};
      planes_[i * 2 + 1] = {w.x - side.x, w.y - side.y, w.z - side.z, w.d - side.d};
    }
  }
  // The reach is how far the box extends towards the inside of the plane. For the plane x + 5 >= 0
  // and a centre at x = -6, extents of 2 give -6 + 5 + 2 = 1 and the box stays; extents of 0.5
  // give -0.5 and it is dropped. A box just outside a corner may still pass, which costs some
  // drawing but loses nothing.
  bool Sees(const Bounds& box) const {
    for (const Plane& p : planes_) {
      float reach = std::abs(p.x) * box.extents.x + std::abs(p.y) * box.extents.y + std::abs(p.z) * box.extents.z;
      if (p.x * box.center.x + p.y * box.center.y + p.z * box.center.z + p.d + reach < 0) return false;
    }
    return true;
  }

 private:
  struct Plane {
    float x, y, z, d;
  };
  Plane planes_[6];
};

// Sets every blending, depth-writing and culling state anew, so no run depends on the one before
// it. Adding leaves the alpha of the target as it was. Ordinary blending accumulates it: 0.5 drawn
// over 1 gives 0.5 + 1 * 0.5 = 1, so an opaque picture stays opaque.
void SetBlending(Shader::Blend blend) {
  bool isSolid = blend == Shader::Blend::Opaque || blend == Shader::Blend::Cutout;
  isSolid ? glDisable(GL_BLEND) : glEnable(GL_BLEND);
  glDepthMask(isSolid || blend == Shader::Blend::Fade);
  if (blend == Shader::Blend::Add) {
    glBlendFuncSeparate(GL_SRC_ALPHA, GL_ONE, GL_ZERO, GL_ONE);
  } else {
    glBlendFuncSeparate(GL_SRC_ALPHA, GL_ONE_MINUS_SRC_ALPHA, GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
  }
  // Leaves and flat pictures have two sides.
  bool isClosed = blend == Shader::Blend::Opaque || blend == Shader::Blend::Fade;
  isClosed ? glEnable(GL_CULL_FACE) : glDisable(GL_CULL_FACE);
}

// With an index buffer bound, glDrawElements takes a byte offset in place of a pointer: index 6
// becomes 24.
const void* IndexAt(std::size_t index) { return reinterpret_cast<const void*>(index * sizeof(std::uint32_t)); }

}  // namespace

// The painter is never destroyed, so renderers that go away during shutdown can still call it. The
// first call also hooks DrawFrame into the render phase, exactly once.
Painter& Painter::The() {
  static auto& painter = *new Painter;
  [[maybe_unused]] static const bool isInFrame =
      (Scenes::AddToFrame(Scenes::Phase::Render, [] { painter.DrawFrame(); }), true);
  return painter;
}

// The slot number in item_ identifies the renderer until Remove, and -1 means that it has none. A
// new slot passes through the free list, so that new and reused slots take the same path. Adding
// twice does nothing.
void Painter::Add(Renderer& renderer) {
  if (renderer.item_ >= 0) return;
  if (freeItems_.empty()) {
    freeItems_.push_back(static_cast<int>(items_.size()));
    items_.emplace_back();
  }
  renderer.item_ = freeItems_.back();
  freeItems_.pop_back();
  items_[renderer.item_] = {.renderer = &renderer};
}

void Painter::Remove(Renderer& renderer) {
  if (renderer.item_ < 0) return;
  Item& item = items_[renderer.item_];
  if (item.count > 0) store_.Return(item.first, item.count);
  // The slot is emptied, not erased, because the numbers of all other renderers must stay valid.
  // Loops over the items therefore skip those without a renderer.
  item = {};
  freeItems_.push_back(std::exchange(renderer.item_, -1));
  renderer.isVisible_ = false;
}

// What has changed.

void Painter::Update(const Camera& camera) {
  for (Item& item : items_) {
    if (item.renderer) Update(item, camera);
  }
}

void Painter::Update(Item& item, const Camera& camera) {
  const Renderer& renderer = *item.renderer;
  // What turns towards the camera looks different for each one, so Collect builds its surface, and
  // only if it is seen. Here it just needs bounds for that test.
  if (renderer.FacesCamera()) {
    item.bounds = renderer.WorldBounds();
    item.isRestless = true;
    return;
  }
  // Anything that can alter the finished vertices must go into this version: shape, place, each
  // material with its own version, and the shadow flag. A change that is left out would stay
  // invisible until something else changes.
  std::uint64_t version = Mix(renderer.ShapeVersion(), renderer.object->PlaceVersion());
  for (auto& material : renderer.sharedMaterials) {
    version = Mix(version, reinterpret_cast<std::uintptr_t>(material.get()) + (material ? material->Version() : 0));
  }
  version = Mix(version, renderer.ReceivesShadows);
  if (version == item.version) return;

  item.version = version;
  item.isRestless = renderer.IsRestless();
  // The old indices and pieces are set aside for the comparison below. If both are the same, the
  // index lists that contain this item can stay as they are, and only its vertices are sent.
  std::vector<std::uint32_t> indices = std::move(item.surface.indices);
  std::vector<Piece> pieces = std::move(item.pieces);
  item.surface = {};
  renderer.Draw(item.surface, camera);
  Paint(item);
  // What has only moved keeps its place in the lists.
  if (item.isRestless || indices != item.surface.indices || pieces != item.pieces) item.stamp = ++stamps_;
  std::vector<Vertex>& vertices = item.surface.vertices;
  if (!vertices.empty()) {
    item.bounds = {vertices[0].position, {}};
    for (const Vertex& vertex : vertices) item.bounds.Encapsulate(vertex.position);
  }
  if (item.isRestless) return;
  auto count = static_cast<std::uint32_t>(vertices.size());
  // Index lists contain final vertex numbers, so a new place in the store makes them stale even if
  // the shape's own indices are equal. The new stamp forces them to be rebuilt.
  if (count != item.count) {
    store_.Return(item.first, item.count);
    item.first = store_.Take(count);
    item.count = count;
    item.stamp = ++stamps_;
  }
  store_.Set(item.first, vertices);
  // The store has the vertices now, so this copy is freed. The indices stay, because Fill and
  // DrawInColor read them again. Restless items returned earlier and keep their vertices for
  // SendRestless.
  vertices = {};
}

void Painter::Paint(Item& item) {
  const Renderer& renderer = *item.renderer;
  Surface& surface = item.surface;
  item.pieces.clear();
  // Stays empty when there is a single piece, which then paints all vertices directly without
  // looking for shared corners.
  std::vector<bool> isPainted(surface.pieces.size() > 1 ? surface.vertices.size() : 0);
  std::uint32_t first = 0;
  for (std::size_t number = 0; number < surface.pieces.size(); number++) {
    std::uint32_t end = surface.pieces[number];
    auto material = number < renderer.sharedMaterials.size() ? renderer.sharedMaterials[number] : nullptr;
    // Pieces are stored as end positions: ends of 6 and 15 mean indices 0 to 5 and 6 to 14. The
    // start moves on before the check below, so a piece without a material is skipped without
    // shifting the next one.
    std::uint32_t begin = std::exchange(first, end);
    if (!material || begin == end) continue;
    Look look = Look::Of(*material, renderer.ReceivesShadows);
    if (const Texture* own = renderer.OwnTexture()) look = look.WithTexture(*own);
    Tint tint = Tint::Of(*material, *look.shader);
    item.pieces.push_back({look, begin, end});

    auto paint = [&](Vertex& vertex) {
      // The top byte of the packed normal is a signed mark. Above 0 it selects the cloth colour.
      // On a face, 32 to 95 also moves the texture by the mouth offset and anything higher by the
      // eye offset, so a mark of 40 gets cloth colour and mouth.
      auto mark = static_cast<std::int8_t>(vertex.normal >> 24);
      vertex.color = Multiply(vertex.color, mark > 0 ? tint.clothColor : tint.color);
      vertex.uv = vertex.uv * tint.scale + tint.offset;
      if (look.shader->isFace) {
        vertex.uv += mark > 95 ? tint.eyes : mark > 31 ? tint.mouth : Vector2();
      }
    };
    if (isPainted.empty()) {
      for (Vertex& vertex : surface.vertices) paint(vertex);
      continue;
    }
    // A corner that two pieces share becomes two.
    std::unordered_map<std::uint32_t, std::uint32_t> copies;
    std::vector<bool> isOurs(surface.vertices.size());
    for (std::uint32_t i = begin; i < end; i++) {
      std::uint32_t corner = surface.indices[i];
      if (isOurs[corner]) continue;
      if (!isPainted[corner]) {
        isPainted[corner] = isOurs[corner] = true;
        paint(surface.vertices[corner]);
        continue;
      }
      auto [copy, isNew] = copies.try_emplace(corner, static_cast<std::uint32_t>(surface.vertices.size()));
      if (isNew) surface.vertices.push_back(surface.vertices[corner]);
      surface.indices[i] = copy->second;
    }
  }
}

// What a camera sees, in the order of drawing.

void Painter::Collect(const Camera& camera, const Matrix& toClip) {
  still_.clear();
  other_.clear();
  Frustum frustum(toClip);
  Vector3 eye = camera.object->Position(), forward = camera.object->Forward();
  for (std::uint32_t number = 0; number < items_.size(); number++) {
    Item& item = items_[number];
    if (!item.renderer || !(camera.layerMask >> item.renderer->object->Layer() & 1)) continue;
    // An item that faces the camera may have no pieces yet, since they are made further down, so
    // having none does not rule it out.
    if ((item.pieces.empty() && !item.renderer->FacesCamera()) || !frustum.Sees(item.bounds)) continue;
    item.wasSeen = true;
    counting_.objects++;
    if (item.renderer->FacesCamera()) {
      item.surface = {};
      item.renderer->Draw(item.surface, camera);
      Paint(item);
      // Its surface was just rebuilt for this camera, so the new stamp keeps Fill from reusing
      // indices made for an earlier one.
      item.stamp = ++stamps_;
    }
    // Measured along the view direction and to the middle of the bounds, so an object at the edge
    // of the picture does not count as farther away than one beside it at the same depth.
    float distance = Dot(item.bounds.center - eye, forward);
    for (std::uint32_t piece = 0; piece < item.pieces.size(); piece++) {
      const Look& look = item.pieces[piece].look;
      bool isTransparent = look.queue >= kFirstTransparentQueue;
      // Queue and sorting order first, then equal looks side by side.
      std::uint64_t order = static_cast<std::uint64_t>(std::clamp(look.queue, 0, 0xFFFF)) << 48 |
                            static_cast<std::uint64_t>(std::clamp(item.renderer->SortingOrder + 0x8000, 0, 0xFFFF))
                                << 32;
      // The queue takes the top 16 bits, the sorting order plus 0x8000 the next 16, so that -1
      // becomes 0x7FFF and sorts before 0. The hash fills the rest only for solid pieces; with
      // transparent ones it would override the distance.
      if (!isTransparent) order |= look.hash >> 32;
      Seen seen{order, isTransparent ? distance : 0, number, piece};
      (isTransparent || item.isRestless ? other_ : still_).push_back(seen);
    }
  }
  // Ties end with item and piece number, so the order is fully determined. An unchanged view thus
  // gives an unchanged list, which Fill recognises by its signature.
  auto isEarlier = [](const Seen& a, const Seen& b) {
    if (a.order != b.order) return a.order < b.order;
    if (a.distance != b.distance) return a.distance > b.distance;
    return a.item != b.item ? a.item < b.item : a.piece < b.piece;
  };
  std::ranges::sort(still_, isEarlier);
  std::ranges::sort(other_, isEarlier);
}

// The vertices of what moves all the time go to the card for each camera anew.
void Painter::SendRestless(View& view) {
  restless_.clear();
  restlessPlaces_.clear();
  for (const Seen& seen : other_) {
    const Item& item = items_[seen.item];
    if (!item.isRestless) continue;
    // An item with several pieces appears several times in the list but is sent once. The place is
    // the number of vertices before it: after a first item with 24 vertices the second starts at
    // 24.
    if (!restlessPlaces_.try_emplace(seen.item, static_cast<std::uint32_t>(restless_.size())).second) continue;
    restless_.insert(restless_.end(), item.surface.vertices.begin(), item.surface.vertices.end());
  }
  if (restless_.empty()) return;
  // Asked before Get is called below. The vertex array remembers the layout, so it is described
  // only when the array is new, while the vertices are sent every time.
  bool isNew = !view.array.Exists();
  restlessArray_ = view.array.Get();
  glBindVertexArray(restlessArray_);
  glBindBuffer(GL_ARRAY_BUFFER, view.restless.Get());
  std::size_t bytes = restless_.size() * sizeof(Vertex);
  glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(bytes), restless_.data(), GL_STREAM_DRAW);
  if (isNew) gl::DescribeVertices();
  counting_.sentBytes += static_cast<int>(bytes);
}

void Painter::Fill(IndexList& list, const std::vector<Seen>& seen) {
  std::uint64_t signature = gl::Number();
  // Each piece gets a number of its own as long as an item has no more than 64: stamp 5 with piece
  // 3 gives 323, and stamp 6 starts at 384.
  for (const Seen& one : seen) signature = Mix(signature, items_[one.item].stamp * 64 + one.piece);
  if (signature == list.signature && list.buffer.Exists()) return;

  list.signature = signature;
  list.runs.clear();
  indices_.clear();
  for (const Seen& one : seen) {
    const Item& item = items_[one.item];
    const Piece& piece = item.pieces[one.piece];
    // A run is one draw call, so it needs one look and one source of vertices. Two neighbouring
    // pieces of 36 and 24 indices with equal looks become a single run of 60.
    if (list.runs.empty() || list.runs.back().look != piece.look || list.runs.back().isRestless != item.isRestless) {
      list.runs.push_back({piece.look, static_cast<std::uint32_t>(indices_.size()), 0, item.isRestless});
    }
    std::uint32_t first = item.isRestless ? restlessPlaces_[one.item] : item.first;
    std::size_t at = indices_.size(), count = piece.endIndex - piece.firstIndex;
    indices_.resize(at + count);
    const std::uint32_t* from = &item.surface.indices[piece.firstIndex];
    // An item's indices count from its own first vertex. Adding its place in the shared buffer
    // lets many items be drawn by one call.
    for (std::size_t i = 0; i < count; i++) indices_[at + i] = from[i] + first;
    list.runs.back().count += static_cast<std::uint32_t>(count);
  }
  // The binding of an index buffer belongs to the bound vertex array. Without this line the next
  // one would change whichever array was used last.
  glBindVertexArray(0);
  glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, list.buffer.Get());
  std::size_t bytes = indices_.size() * sizeof(std::uint32_t);
  glBufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<GLsizeiptr>(bytes), indices_.data(), GL_DYNAMIC_DRAW);
  counting_.sentBytes += static_cast<int>(bytes);
}

// Light.

gl::Scenery Painter::SceneryOf(const Camera& camera) {
  gl::Scenery scenery;
  scenery.toClip = toClip_;
  scenery.eye = camera.object->Position();
  scenery.forward = camera.object->Forward();
  scenery.around = Surroundings::Current();
  CollectLamps(camera, scenery);
  Light* sun = Light::SunFor(camera);
  // Without a sun the scene still has its lamps and the light of the surroundings, but no shadows.
  if (!sun) return scenery;
  scenery.sunDirection = sun->object->Forward();
  scenery.sun = {sun->color.r * sun->intensity, sun->color.g * sun->intensity, sun->color.b * sun->intensity, 1};
  if (sun->castsShadows && !camera.target && quality_ != Display::Quality::Plain)
    DrawShadows(camera, sun->object->Rotation(), scenery);
  return scenery;
}

// The nearest of those whose light is seen.
void Painter::CollectLamps(const Camera& camera, gl::Scenery& scenery) {
  std::vector<Light*> lamps = Light::Lamps();
  if (lamps.empty()) return;
  Frustum frustum(toClip_);
  std::erase_if(lamps, [&](Light* lamp) {
    return !frustum.Sees({lamp->object->Position(), Vector3::One() * lamp->range});
  });
  // Near to what the camera looks at, rather than to the camera.
  Vector3 middle = camera.ViewportToWorld({0.5f, 0.4f, std::min(camera.farClip, 15.0f)});
  std::ranges::sort(lamps, {}, [&](Light* lamp) { return Distance(lamp->object->Position(), middle); });
  // Cutting comes after culling and sorting, so lamps out of view take no places from visible
  // ones.
  if (lamps.size() > gl::Scenery::kMostLamps) lamps.resize(gl::Scenery::kMostLamps);
  for (Light* lamp : lamps) {
    const Color& c = lamp->color;
    float strength = lamp->intensity;
    scenery.lamps.push_back(
        {lamp->object->Position(), {c.r * strength, c.g * strength, c.b * strength, 1}, lamp->range});
  }
}

void Painter::DrawShadows(const Camera& camera, const Quaternion& sun, gl::Scenery& scenery) {
  Matrix place = gl::ShadowMap::Fit(camera, sun);
  Frustum frustum(place);
  // Borrows the list that Collect clears and fills later. Shadows must therefore be drawn before
  // Collect, or the camera's own pieces would be lost.
  std::vector<Seen>& casters = still_;
  casters.clear();
  for (std::uint32_t number = 0; number < items_.size(); number++) {
    const Item& item = items_[number];
    // Restless items are left out: their vertices are not in the store, which is the only source
    // bound for this pass.
    if (!item.renderer || item.isRestless || !item.renderer->CastsShadows) continue;
    if (!(camera.layerMask >> item.renderer->object->Layer() & 1) || !frustum.Sees(item.bounds)) continue;
    for (std::uint32_t piece = 0; piece < item.pieces.size(); piece++) {
      const Shader& shader = *item.pieces[piece].look.shader;
      bool isSolid = shader.blend == Shader::Blend::Opaque || shader.blend == Shader::Blend::Cutout;
      if (isSolid && shader.light == Shader::Light::Sun) casters.push_back({.item = number, .piece = piece});
    }
  }
  counting_.sentBytes += store_.Bind();
  Fill(shadowList_, casters);
  // The map is drawn again only if a caster, the list of casters or the fitted matrix has changed.
  // The matrix is compared exactly, all 16 numbers, so the slightest difference counts.
  std::uint64_t version = gl::Number();
  for (const Seen& caster : casters) version = Mix(version, items_[caster.item].version + caster.item);
  bool isSame = version == shadowVersion_ && shadowMap_.Exists() &&
                std::equal(&place.m[0][0], &place.m[0][0] + 16, &shadowPlace_.m[0][0]);
  if (!isSame) {
    shadowPlace_ = place;
    shadowVersion_ = version;
    shadowMap_.Begin();
    programs_.UseFlat(place, Color::Clear());
    // The flat program ignores looks, and the runs lie end to end in the buffer, so one call
    // covers them all: runs of 60 and 36 indices make 96, or 32 triangles.
    std::uint32_t count = 0;
    for (const Run& run : shadowList_.runs) count += run.count;
    store_.Bind();
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, shadowList_.buffer.Get());
    glDrawElements(GL_TRIANGLES, static_cast<GLsizei>(count), GL_UNSIGNED_INT, nullptr);
    shadowMap_.End();
    counting_.calls++;
    counting_.triangles += static_cast<int>(count / 3);
  }
  scenery.toShadow = place;
  scenery.shadow = shadowMap_.Picture();
}

// Drawing.

void Painter::DrawFrame() {
  if (!gl::IsReady()) return;
  counting_ = {};
  auto picture = screen_.Picture();
  // The picture is kept from frame to frame and replaced only when the screen has another size.
  if (!picture || picture->Width != Screen::Width() || picture->Height != Screen::Height()) {
    picture = std::make_shared<RenderTexture>(Screen::Width(), Screen::Height());
  }
  screen_.Begin(picture, quality_ == Display::Quality::Smooth);
  for (Camera* camera : Camera::All()) {
    // Caught for each camera, so that one failure does not keep the others from drawing.
    try {
      Draw(*camera);
    } catch (...) {
      LogException("drawing what " + camera->object->Name() + " sees");
    }
  }
  screen_.Finish();
  costs_ = counting_;
  TellVisibility();
}

void Painter::Draw(Camera& camera) {
  if (!gl::IsReady()) return;
  if (!camera.target && !screen_.Picture()) {
    screen_.Begin(std::make_shared<RenderTexture>(Screen::Width(), Screen::Height()), false);
  }
  toClip_ = camera.Projection() * camera.View();
  // Comes before the light, because the shadow pass reads the versions, bounds and store places
  // that are set here.
  Update(camera);
  programs_.Begin({});  // shadows need none
  gl::Scenery scenery = SceneryOf(camera);
  programs_.Begin(scenery);
  Collect(camera, toClip_);
  View& view = views_[&camera];
  counting_.sentBytes += store_.Bind();
  // Must come before Fill, which looks up where each restless item's vertices start.
  SendRestless(view);
  Fill(view.still, still_);
  Fill(view.other, other_);

  target_ = camera.target ? &preview_ : &screen_;
  camera.target ? preview_.Begin(camera.target, quality_ == Display::Quality::Smooth) : screen_.Bind();
  Clear(camera, scenery);
  DrawRuns(view, camera);
  ApplyEffects(camera);
  if (camera.target) preview_.Finish();
  target_ = nullptr;
}

void Painter::Clear(const Camera& camera, const gl::Scenery& scenery) {
  // The interface needs no smooth edges, but what is behind it does.
  bool startsAnew = camera.clear != Camera::Clear::Nothing;
  if (startsAnew && InterfacePainter::The().HasAny(camera)) target_->EndSmooth();
  int width = target_->Picture()->Width, height = target_->Picture()->Height;
  int left = static_cast<int>(std::lround(camera.viewport.x * width));
  int bottom = static_cast<int>(std::lround(camera.viewport.y * height));
  glViewport(left, bottom, camera.PixelWidth(), camera.PixelHeight());
  // glClear ignores the viewport but respects the scissor. Without it, a camera that covers part
  // of the target would wipe the whole of it.
  glEnable(GL_SCISSOR_TEST);
  glScissor(left, bottom, camera.PixelWidth(), camera.PixelHeight());
  // These masks limit glClear as well, so both are opened before it.
  glDepthMask(true);
  glColorMask(true, true, true, true);
  const Color& color = camera.background;
  glClearColor(color.r, color.g, color.b, color.a);
  if (startsAnew) {
    bool hasColor = camera.clear != Camera::Clear::Depth;
    glClear(GL_DEPTH_BUFFER_BIT | (hasColor ? GL_COLOR_BUFFER_BIT : 0));
  }
  if (camera.clear == Camera::Clear::Sky && scenery.around.sky) {
    gl::DrawSky(scenery.around.sky.get(), color, toClip_.Inverse(), scenery.eye);
  }
  glEnable(GL_DEPTH_TEST);
  // Equal depth must pass, because DrawRun draws fading surfaces a second time at exactly the
  // depth that the first pass wrote.
  glDepthFunc(GL_LEQUAL);
  glFrontFace(GL_CW);
}

void Painter::DrawRuns(View& view, const Camera& camera) {
  auto& still = view.still.runs;
  auto& other = view.other.runs;
  auto& panels = InterfacePainter::The();
  panels.Begin(camera, toClip_);
  std::size_t i = 0, j = 0;
  while (i < still.size() || j < other.size()) {
    // Merges two lists that are each sorted by queue, still ones first on a tie. Still queues 2000
    // and 2450 with others 2000 and 3000 give still 2000, other 2000, still 2450, other 3000.
    // Interface panels are slotted in before each run, up to its queue.
    bool isStill = j == other.size() || (i < still.size() && still[i].look.queue <= other[j].look.queue);
    const Run& run = isStill ? still[i++] : other[j++];
    counting_.calls += panels.DrawUpTo(run.look.queue);
    if (run.isRestless) {
      glBindVertexArray(view.array.Get());
    } else {
      store_.Bind();
    }
    // Follows the vertex array, since the index binding is part of that array's state.
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, (isStill ? view.still : view.other).buffer.Get());
    DrawRun(run);
  }
  counting_.calls += panels.DrawUpTo(std::numeric_limits<int>::max());
  counting_.sentBytes += panels.TakeSentBytes();
  glDisable(GL_SCISSOR_TEST);
  glColorMask(true, true, true, true);
  glDepthMask(true);
}

void Painter::DrawRun(const Run& run) {
  programs_.Use(run.look);
  SetBlending(run.look.shader->blend);
  auto draw = [&] {
    glDrawElements(GL_TRIANGLES, static_cast<GLsizei>(run.count), GL_UNSIGNED_INT, IndexAt(run.firstIndex));
    counting_.calls++;
    counting_.triangles += static_cast<int>(run.count / 3);
  };
  // A fading surface is drawn twice, depth first and colour second, so its calls and triangles are
  // counted twice, too.
  if (run.look.shader->blend == Shader::Blend::Fade) {
    // First where its outside is, so that the inside does not show through.
    glColorMask(false, false, false, false);
    draw();
    glColorMask(true, true, true, true);
  }
  draw();
}

// Effects on the picture.

void Painter::ApplyEffects(Camera& camera) {
  std::vector<ImageEffect*> effects;
  for (Component* component : camera.object->GetComponents<Component>()) {
    auto* effect = dynamic_cast<ImageEffect*>(component);
    if (effect && component->IsActiveAndEnabled()) effects.push_back(effect);
  }
  for (ImageEffect* effect : effects) {
    target_->EndSmooth();
    // A texture cannot be read while it is drawn into, so each effect reads from a fresh copy. It
    // is given no destination, which leads Graphics::Copy back to the current target, and the next
    // effect then sees its result.
    auto before = std::make_shared<RenderTexture>(target_->Picture()->Width, target_->Picture()->Height);
    Graphics::Copy(target_->Picture(), before);
    effect->OnRenderImage(before, nullptr);
  }
}

void Painter::CopyToTarget(const Texture& source, const Material* material) {
  // target_ is set only while a camera is being drawn; at other times the copy goes to the
  // screen's picture.
  gl::Target& target = target_ ? *target_ : screen_;
  if (!target.Picture()) return;
  target.Bind();
  glViewport(0, 0, target.Picture()->Width, target.Picture()->Height);
  gl::DrawCopy(source, material);
}

void Painter::DrawInColor(const Renderer& renderer, const Color& color, const RenderTexture& target) {
  // Relies on what Draw has left for the current camera: the matrix, the vertex array and the
  // places of restless items. So it works only during that camera's drawing, as in an image
  // effect. A restless item that the camera did not see has no place and is skipped.
  if (!target_ || renderer.item_ < 0) return;
  const Item& item = items_[renderer.item_];
  auto restless = restlessPlaces_.find(static_cast<std::uint32_t>(renderer.item_));
  if (item.surface.indices.empty() || (item.isRestless && restless == restlessPlaces_.end())) return;
  static gl::Name& framebuffer = *new gl::Name(gl::Framebuffer());
  static gl::Name& buffer = *new gl::Name(gl::Buffer());
  GLuint texture = TextureOnCard::Of(target);
  glBindFramebuffer(GL_FRAMEBUFFER, framebuffer.Get());
  glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, texture, 0);
  glViewport(0, 0, target.Width, target.Height);
  glDisable(GL_DEPTH_TEST);
  glDisable(GL_BLEND);
  glDisable(GL_CULL_FACE);

  indices_.clear();
  std::uint32_t first = item.isRestless ? restless->second : item.first;
  // Takes the indices of all pieces at once, since a single colour needs no division by material.
  for (std::uint32_t index : item.surface.indices) indices_.push_back(index + first);
  item.isRestless ? glBindVertexArray(restlessArray_) : void(store_.Bind());
  glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, buffer.Get());
  glBufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<GLsizeiptr>(indices_.size() * sizeof(std::uint32_t)),
               indices_.data(), GL_STREAM_DRAW);
  programs_.UseFlat(toClip_, color);
  glDrawElements(GL_TRIANGLES, static_cast<GLsizei>(indices_.size()), GL_UNSIGNED_INT, nullptr);
  counting_.calls++;
  // Only the depth test is restored here; blending and culling are set again by SetBlending for
  // each run.
  glEnable(GL_DEPTH_TEST);
}

// Who came into view and who left it. The objects may do anything about it, so they are told at the end.
void Painter::TellVisibility() {
  std::vector<std::pair<Ref<SceneObject>, bool>> changed;
  for (Item& item : items_) {
    bool wasSeen = std::exchange(item.wasSeen, false);
    if (!item.renderer || item.renderer->isVisible_ == wasSeen) continue;
    item.renderer->isVisible_ = wasSeen;
    changed.emplace_back(item.renderer->object, wasSeen);
  }
  // Runs after the loop over the items has ended, because a message may add or remove renderers.
  // The reference is checked again, as an earlier message may have destroyed the object.
  for (auto& [object, isVisible] : changed) {
    if (object) object->SendMessage(isVisible ? "OnBecameVisible" : "OnBecameInvisible");
  }
}

}  // namespace engine
