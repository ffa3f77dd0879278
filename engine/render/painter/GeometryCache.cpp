/*
 * Gives each renderer a numbered item and keeps its vertices in one of two pools, depending on
 * whether it is restless. Survey reads the renderers' versions into `now`; Prepare compares them
 * with `sent` and does nothing, only moves the vertices, or builds the geometry anew. Others learn
 * of the result through `listing` and `form`, which get a new version when indices or shadows may
 * have changed. Items live in a vector, so a reference to one does not outlast an Add that makes
 * it grow.
 */
#include "engine/render/painter/GeometryCache.h"

#include "engine/render/camera/Camera.h"
#include "engine/render/materials/Material.h"
#include "engine/render/painter/Versions.h"
#include "engine/render/renderers/Renderer.h"
#include "engine/scene/SceneObject.h"

#include <algorithm>
#include <unordered_map>
#include <utility>

namespace engine {
namespace {

// Duplicates the vertices that two pieces share, because a vertex has the colour of only one material. Returns the
// index of the original for each new vertex.
std::vector<std::uint32_t> SeparatePieces(Geometry& geometry) {
  // Example: pieces end at 6 and 12, there are 8 vertices, and both pieces use vertex 2. The first
  // piece owns it, so the second gets a copy with index 8, and the result is {2}.
  std::vector<std::uint32_t> copied;
  if (geometry.pieces.size() < 2) return copied;
  // For each vertex, where the indices of the piece end that uses it first; 0 if no piece has used it yet.
  std::vector<std::uint32_t> owners(geometry.vertices.size());
  std::uint32_t i = 0;
  for (std::uint32_t end : geometry.pieces) {
    // One map for each piece: corners within a piece go on sharing a copy, while a third piece
    // gets another.
    std::unordered_map<std::uint32_t, std::uint32_t> copies;
    for (; i < end; i++) {
      std::uint32_t& corner = geometry.indices[i];
      if (owners[corner] == 0) owners[corner] = end;
      if (owners[corner] == end) continue;
      auto [copy, isNew] = copies.try_emplace(corner, static_cast<std::uint32_t>(geometry.vertices.size()));
      if (isNew) {
        geometry.vertices.push_back(geometry.vertices[corner]);
        copied.push_back(corner);
      }
      corner = copy->second;
    }
  }
  return copied;
}

bool IsBeyondTexture(Vector2 uv) {
  // Slightly more than half, so that rounding errors at the edge do not count: 1.0005 is still
  // within the texture, 1.002 is not.
  constexpr float kReach = 0.501f;
  return std::abs(uv.x - 0.5f) > kReach || std::abs(uv.y - 0.5f) > kReach;
}

}  // namespace

void GeometryCache::Add(Renderer& renderer) {
  // A renderer's item_ is its number here, or negative while it has none, so adding it twice does
  // no harm.
  if (renderer.item_ >= 0) return;
  if (freeNumbers_.empty()) {
    freeNumbers_.push_back(static_cast<int>(items_.size()));
    items_.emplace_back();
  }
  renderer.item_ = freeNumbers_.back();
  freeNumbers_.pop_back();
  items_[renderer.item_].renderer = &renderer;
  items_[renderer.item_].facesCamera = renderer.FacesCamera();
}

void GeometryCache::Remove(Renderer& renderer) {
  if (renderer.item_ < 0) return;
  Item& item = items_[renderer.item_];
  // Must come before the reset, which forgets the pool and the place in it.
  Vertices(item.isRestless).Return(item.onCard);
  item = {};
  freeNumbers_.push_back(std::exchange(renderer.item_, -1));
}

void GeometryCache::StartAnew() {
  still_ = {};
  restless_ = {};
  for (Item& item : items_) {
    // A `sent` of zero differs from whatever Notice finds, so Prepare builds the item again. The
    // places are dropped, not returned, because they belonged to the pools that have just been
    // replaced.
    item.sent = {};
    item.onCard = {};
  }
}

// Finding and sending changes.

void GeometryCache::Survey(const Camera& camera, std::vector<std::uint32_t>& numbers) {
  numbers.clear();
  for (std::uint32_t number = 0; number < items_.size(); number++) {
    Item& item = items_[number];
    // Skips free numbers first, as they have no renderer to ask. With a mask of 8 only layer 3
    // passes: 8 >> 3 & 1 is 1.
    if (!item.renderer || !(camera.layerMask >> item.renderer->object->Layer() & 1)) continue;
    Notice(item);
    numbers.push_back(number);
  }
}

OcclusionBuffer GeometryCache::OccludersIn(const Camera& camera, const Bounds& place) {
  std::vector<std::uint32_t> onLayers;
  Survey(camera, onLayers);
  OcclusionBuffer occluders(camera);
  for (std::uint32_t number : onLayers) {
    const Item& item = items_[number];
    if (!item.facesCamera && item.bounds.Intersects(place)) occluders.Add(*item.renderer, item.bounds);
  }
  return occluders;
}

void GeometryCache::Notice(Item& item) {
  const Renderer& renderer = *item.renderer;
  // The shape's version is never 0 here, because 0 means that nothing has been sent.
  Item::Versions now{renderer.ShapeVersion() * 2 + 1, renderer.PoseVersion(),
                     MixVersions(renderer.SortingOrder, renderer.ReceivesShadows)};
  // The order of sorting, the receiving of shadows and the materials all end up in the pieces, so
  // a change in one of them has to lead to Build.
  for (auto& material : renderer.sharedMaterials)
    now.paint = MixVersions(now.paint, material ? material->Version() : 0);
  // Compares with the previous `now`, so this must come before the assignment below. What faces
  // the camera gets new bounds each time.
  if (item.facesCamera || now.shape != item.now.shape || now.pose != item.now.pose) {
    item.bounds = renderer.WorldBounds();
  }
  item.now = now;
  item.castsShadows = renderer.CastsShadows;
}

GeometryCache::Item& GeometryCache::Prepare(std::uint32_t number, const Camera& camera) {
  Item& item = items_[number];
  // What faces the camera is built for each camera, even if no version has changed.
  if (item.now == item.sent && !item.facesCamera) return item;
  bool isSameShape = item.now.shape == item.sent.shape;
  if (!isSameShape || item.now.pose != item.sent.pose) {
    item.form = NewVersion();
    // The first sending is not a movement, and neither is the one after StartAnew, as sent.shape
    // is 0 in both cases.
    if (item.sent.shape != 0) item.movedAt = frame_;
  }
  bool hasOnlyMoved = isSameShape && item.now.paint == item.sent.paint && !item.facesCamera;
  // If just the pose has changed, Move is tried first; Build steps in if it returns false. A new
  // material colour goes straight to Build.
  if (!hasOnlyMoved || !Move(item)) Build(item, camera);
  item.sent = item.now;
  return item;
}

GeometryCache::Item* GeometryCache::Prepare(const Renderer& renderer, const Camera& camera) {
  if (renderer.item_ < 0) return nullptr;
  Notice(items_[renderer.item_]);
  return &Prepare(renderer.item_, camera);
}

// Sends new positions and normals, and keeps colours and triangles. Returns false if the item must be built anew.
bool GeometryCache::Move(Item& item) {
  std::vector<Vertex>& vertices = item.geometry.vertices;
  if (vertices.empty() || !item.renderer->Move(item.geometry)) return false;
  // The copies are at the end, in the order of `copied`: of 10 vertices with 2 copies, the copies
  // are 8 and 9. The renderer does not know of them, so they take over what it gave the originals.
  // The number and place of the vertices stay the same, so `listing` need not change.
  std::size_t copy = vertices.size() - item.copied.size();
  for (std::uint32_t corner : item.copied) {
    vertices[copy].position = vertices[corner].position;
    vertices[copy++].normal = vertices[corner].normal;
  }
  Vertices(item.isRestless).Send(item.onCard, vertices.data());
  return true;
}

void GeometryCache::Build(Item& item, const Camera& camera) {
  const Renderer& renderer = *item.renderer;
  built_.Clear();
  renderer.BuildGeometry(built_, camera);
  // Must come before Paint, which relies on each vertex belonging to one piece.
  item.copied = SeparatePieces(built_);
  std::vector<Piece> pieces = Paint(renderer, built_);
  if (!std::ranges::equal(pieces, item.pieces, {}, &Piece::castsShadow, &Piece::castsShadow)) item.form = NewVersion();
  if (pieces != item.pieces || built_.indices != item.geometry.indices || renderer.SortingOrder != item.sortingOrder) {
    item.listing = NewVersion();
    item.pieces = std::move(pieces);
    item.geometry.indices = built_.indices;
    item.sortingOrder = renderer.SortingOrder;
  }
  // Send compares with the vertices kept so far and updates isRestless, so it must run before the
  // lines below.
  Send(item, renderer.IsRestless(), built_.vertices);
  item.geometry.isMirrored = built_.isMirrored;
  // A still item keeps no vertices at first, which saves memory. Its first move therefore fails in
  // Move and comes here with movedAt set; from then on they are kept, and the next move can do
  // without Build.
  if (item.isRestless || item.movedAt >= 0 || !item.geometry.vertices.empty()) item.geometry.vertices = built_.vertices;
}

// Puts the materials' colours into the vertices, and returns the pieces.
std::vector<GeometryCache::Piece> GeometryCache::Paint(const Renderer& renderer, Geometry& geometry) {
  std::vector<Piece> pieces;
  // Stays empty for a single piece, whose vertices can all be painted in one go. Otherwise it
  // prevents a vertex that several triangles share from being tinted twice.
  std::vector<bool> isPainted(geometry.pieces.size() > 1 ? geometry.vertices.size() : 0);
  // Pieces without a material are left out, so the result can be shorter than geometry.pieces.
  for (std::size_t number = 0; number < std::min(geometry.pieces.size(), renderer.sharedMaterials.size()); number++) {
    std::uint32_t first = number == 0 ? 0 : geometry.pieces[number - 1], end = geometry.pieces[number];
    const Material* material = renderer.sharedMaterials[number].get();
    if (!material || first == end) continue;
    RenderState state = RenderState::Of(*material);
    state.receivesShadows = renderer.ReceivesShadows;
    if (const Texture* own = renderer.OwnTexture()) state.main = own;
    state.repeats = state.shader->runs;
    Tint tint = Tint::Of(*material, state.blend);
    auto paint = [&](Vertex& vertex) {
      tint.Paint(vertex);
      if (state.main && IsBeyondTexture(vertex.uv)) state.repeats = true;
    };
    if (isPainted.empty()) std::ranges::for_each(geometry.vertices, paint);
    for (std::uint32_t i = first; i < end && !isPainted.empty(); i++) {
      if (!isPainted[geometry.indices[i]]) paint(geometry.vertices[geometry.indices[i]]);
      isPainted[geometry.indices[i]] = true;
    }
    // Comes after the painting, because `paint` may still set state.repeats.
    pieces.push_back({state, first, end - first, state.CastsShadow(tint)});
  }
  return pieces;
}

void GeometryCache::Send(Item& item, bool isRestless, const std::vector<Vertex>& vertices) {
  auto count = static_cast<std::uint32_t>(vertices.size());
  if (count != item.onCard.count || isRestless != item.isRestless) {
    // Returns the old place to the old pool, so isRestless may only change afterwards. The indices
    // contain the place in the pool, hence the new `listing`.
    Vertices(item.isRestless).Return(item.onCard);
    item.isRestless = isRestless;
    item.onCard = Vertices(isRestless).Take(count);
    item.listing = NewVersion();
  } else if (vertices == item.geometry.vertices) {
    return;
  }
  Vertices(isRestless).Send(item.onCard, vertices.data());
}

void GeometryCache::AddIndices(const Item& item, const Piece& piece, std::vector<std::uint32_t>& indices) {
  std::size_t at = indices.size();
  indices.resize(at + piece.count);
  const std::uint32_t* own = &item.geometry.indices[piece.firstIndex];
  // A vertex with index 3 in an item that starts at 500 in the pool becomes 503.
  for (std::size_t i = 0; i < piece.count; i++) indices[at + i] = own[i] + item.onCard.first;
}

}  // namespace engine
