/*
 * Turns item numbers into draw calls whose triangles share a RenderState and a vertex pool.
 * DrawList keeps its indices from one Set to the next and rewrites only what differs, which it
 * finds by comparing the `listing` it remembers with the one in the cache. SortedList sorts anew
 * at each Set, but sends nothing if the mixed version comes out as before. Both need items that
 * are already prepared, and AddCalls hands out pointers into the lists, so it has to follow Set.
 */
#include "engine/render/painter/DrawList.h"

#include "engine/render/painter/Versions.h"

#include <algorithm>
#include <tuple>
#include <utility>

namespace engine {
namespace {

// Gaps of up to this many indices in all are kept, because closing them costs more than drawing them.
constexpr std::size_t kFewGaps = 30'000;

}  // namespace

void DrawList::Set(GeometryCache& cache, std::span<const std::uint32_t> numbers) {
  entries_.resize(cache.Items().size());
  std::size_t staying = 0;
  for (std::uint32_t number : numbers) {
    // An entry stays if the item's pieces and indices are still the ones it was entered with.
    staying += entries_[number].stays = entries_[number].listing == cache[number].listing;
  }
  // True if nothing came, left or changed. The loop below must run even then, because it resets
  // `stays` for the next Set.
  bool isSame = staying == numbers.size() && staying == listed_.size();

  std::vector<Place> left;
  for (std::uint32_t number : listed_) {
    Entry& entry = entries_[number];
    if (std::exchange(entry.stays, false)) continue;
    left.insert(left.end(), entry.places.begin(), entry.places.end());
    entry = {};
  }
  if (isSame) return;
  for (auto& [batch, piece] : left) batch->indices.Return(piece);
  // With the pools cleared and all entries reset, the last loop enters every item again, without
  // gaps.
  if (HasManyGaps()) {
    for (Batch& batch : batches_) batch.indices.Clear();
    for (std::uint32_t number : listed_) entries_[number] = {};
  }
  // Must come before Enter, which may write new triangles into these same places, and before
  // remove_if, which may delete the batches that the places point to.
  Blank(left);
  for (std::uint32_t number : numbers) {
    if (entries_[number].listing == 0) Enter(entries_[number], cache[number]);
  }
  batches_.remove_if([](const Batch& batch) { return batch.indices.Taken() == 0; });
  listed_.assign(numbers.begin(), numbers.end());
}

bool DrawList::HasManyGaps() const {
  std::size_t taken = 0, gaps = 0;
  for (const Batch& batch : batches_) {
    taken += batch.indices.Taken();
    gaps += batch.indices.End() - batch.indices.Taken();
  }
  // With 100,000 indices in use, the limit is 25,000 + 30,000 = 55,000 gaps.
  return gaps > taken / 4 + kFewGaps;
}

// Overwrites these places with triangles that have no size.
void DrawList::Blank(const std::vector<Place>& places) {
  for (auto& [batch, piece] : places) {
    // AddCalls draws only up to End(), so a place behind it needs no blanking.
    if (piece.first >= batch->indices.End()) continue;
    indices_.assign(piece.count, 0);
    batch->indices.Send(piece, indices_.data());
  }
}

void DrawList::Enter(Entry& entry, const GeometryCache::Item& item) {
  // Set even if no piece is taken below, so that an item with only transparent pieces counts as
  // unchanged next time.
  entry.listing = item.listing;
  for (const GeometryCache::Piece& piece : item.pieces) {
    if (kind_ == Kind::Shadows ? !piece.castsShadow : SortedList::Takes(piece.state)) continue;
    Batch& batch = BatchFor(item, kind_ == Kind::Shadows ? RenderState() : piece.state);
    indices_.clear();
    GeometryCache::AddIndices(item, piece, indices_);
    entry.places.push_back({&batch, batch.indices.Take(piece.count)});
    batch.indices.Send(entry.places.back().piece, indices_.data());
  }
}

DrawList::Batch& DrawList::BatchFor(const GeometryCache::Item& item, const RenderState& state) {
  int sortingOrder = kind_ == Kind::Shadows ? 0 : item.sortingOrder;
  // A mark on the ground must be drawn after the ground, which would cover it otherwise.
  auto order = [](const RenderState& of, int sorting) { return std::tuple(of.queue, sorting, !of.IsSolid()); };
  auto batch = batches_.begin();
  // Stops at the first batch that must be drawn later. A new batch is inserted there, behind its
  // equals, which keeps the list sorted; in a std::list the pointers held by the entries stay
  // valid.
  for (; batch != batches_.end() && order(batch->state, batch->sortingOrder) <= order(state, sortingOrder); ++batch) {
    if (batch->sortingOrder == sortingOrder && batch->isRestless == item.isRestless && batch->state == state)
      return *batch;
  }
  return *batches_.insert(batch, {state, sortingOrder, item.isRestless});
}

void DrawList::AddCalls(GeometryCache& cache, std::vector<DrawCall>& calls) {
  for (Batch& batch : batches_) {
    // The range includes the gaps, but the count does not: with End() at 900 and 600 taken, 900
    // indices are drawn and 200 triangles counted.
    calls.push_back({&batch.state,
                     &cache.Vertices(batch.isRestless),
                     &batch.indices,
                     {0, batch.indices.End()},
                     static_cast<int>(batch.indices.Taken() / 3)});
  }
}

void SortedList::Set(GeometryCache& cache, std::span<const std::uint32_t> numbers, const Vector3& forward) {
  entries_.clear();
  for (std::uint32_t number : numbers) {
    const GeometryCache::Item& item = cache[number];
    for (std::uint32_t piece = 0; piece < item.pieces.size(); piece++) {
      const RenderState& state = item.pieces[piece].state;
      // The farther along `forward`, the smaller the value: centres at 50 and 10 give -50 and -10,
      // so the far one is sorted first.
      if (Takes(state))
        entries_.push_back({state.queue, item.sortingOrder, -Dot(item.bounds.center, forward), number, piece});
    }
  }
  std::sort(entries_.begin(), entries_.end());
  std::uint64_t version = 0;
  for (const Entry& entry : entries_)
    version = MixVersions(MixVersions(version, cache[entry.item].listing), entry.piece);
  if (std::exchange(version_, version) != version) Send(cache);
}

void SortedList::Send(GeometryCache& cache) {
  runs_.clear();
  indices_.clear();
  for (const Entry& entry : entries_) {
    const GeometryCache::Item& item = cache[entry.item];
    const GeometryCache::Piece& piece = item.pieces[entry.piece];
    // Only neighbours are joined. States A, B, A make three runs, because joining both A would
    // break the order from far to near.
    if (runs_.empty() || runs_.back().state != piece.state || runs_.back().isRestless != item.isRestless) {
      runs_.push_back({piece.state, item.isRestless, {static_cast<std::uint32_t>(indices_.size()), 0}});
    }
    runs_.back().piece.count += piece.count;
    GeometryCache::AddIndices(item, piece, indices_);
  }
  // Sends only the indices after the first change: things far away come first and often stay the same.
  auto same = static_cast<std::uint32_t>(std::ranges::mismatch(indices_, sent_).in1 - indices_.begin());
  pool_.Clear();
  std::uint32_t count = pool_.Take(static_cast<std::uint32_t>(indices_.size())).count;
  // If the first 400 of 600 indices are as before, only the 200 from 400 on are sent; the others
  // must still be in the pool from last time.
  pool_.Send({same, count - same}, indices_.data() + same);
  std::swap(indices_, sent_);
}

void SortedList::AddCalls(GeometryCache& cache, std::vector<DrawCall>& calls) {
  for (const Run& run : runs_) {
    calls.push_back(
        {&run.state, &cache.Vertices(run.isRestless), &pool_, run.piece, static_cast<int>(run.piece.count / 3)});
  }
}

}  // namespace engine
