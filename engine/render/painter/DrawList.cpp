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

void DrawList::Set(Stock& stock, std::span<const std::uint32_t> numbers) {
  entries_.resize(stock.Items().size());
  std::size_t staying = 0;
  for (std::uint32_t number : numbers) {
    staying += entries_[number].stays = entries_[number].listing == stock[number].listing;
  }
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
  if (HasManyGaps()) {
    for (Batch& batch : batches_) batch.indices.Clear();
    for (std::uint32_t number : listed_) entries_[number] = {};
  }
  Blank(left);
  for (std::uint32_t number : numbers) {
    if (entries_[number].listing == 0) Enter(entries_[number], stock[number]);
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
  return gaps > taken / 4 + kFewGaps;
}

// Overwrites these places with triangles that have no size.
void DrawList::Blank(const std::vector<Place>& places) {
  for (auto& [batch, piece] : places) {
    if (piece.first >= batch->indices.End()) continue;
    indices_.assign(piece.count, 0);
    batch->indices.Send(piece, indices_.data());
  }
}

void DrawList::Enter(Entry& entry, const Stock::Item& item) {
  entry.listing = item.listing;
  for (const Stock::Piece& piece : item.pieces) {
    if (kind_ == Kind::Shadows ? !piece.castsShadow : SortedList::Takes(piece.look)) continue;
    Batch& batch = BatchFor(item, kind_ == Kind::Shadows ? Look() : piece.look);
    indices_.clear();
    Stock::AddIndices(item, piece, indices_);
    entry.places.push_back({&batch, batch.indices.Take(piece.count)});
    batch.indices.Send(entry.places.back().piece, indices_.data());
  }
}

DrawList::Batch& DrawList::BatchFor(const Stock::Item& item, const Look& look) {
  int sortingOrder = kind_ == Kind::Shadows ? 0 : item.sortingOrder;
  // A mark on the ground must be drawn after the ground, which would cover it otherwise.
  auto order = [](const Look& of, int sorting) { return std::tuple(of.queue, sorting, !of.IsSolid()); };
  auto batch = batches_.begin();
  for (; batch != batches_.end() && order(batch->look, batch->sortingOrder) <= order(look, sortingOrder); ++batch) {
    if (batch->sortingOrder == sortingOrder && batch->isRestless == item.isRestless && batch->look == look)
      return *batch;
  }
  return *batches_.insert(batch, {look, sortingOrder, item.isRestless});
}

void DrawList::AddCalls(Stock& stock, std::vector<DrawCall>& calls) {
  for (Batch& batch : batches_) {
    calls.push_back({&batch.look,
                     &stock.Vertices(batch.isRestless),
                     &batch.indices,
                     {0, batch.indices.End()},
                     static_cast<int>(batch.indices.Taken() / 3)});
  }
}

void SortedList::Set(Stock& stock, std::span<const std::uint32_t> numbers, const Vector3& forward) {
  entries_.clear();
  for (std::uint32_t number : numbers) {
    const Stock::Item& item = stock[number];
    for (std::uint32_t piece = 0; piece < item.pieces.size(); piece++) {
      const Look& look = item.pieces[piece].look;
      if (Takes(look))
        entries_.push_back({look.queue, item.sortingOrder, -Dot(item.bounds.center, forward), number, piece});
    }
  }
  std::sort(entries_.begin(), entries_.end());
  std::uint64_t version = 0;
  for (const Entry& entry : entries_)
    version = MixVersions(MixVersions(version, stock[entry.item].listing), entry.piece);
  if (std::exchange(version_, version) != version) Send(stock);
}

void SortedList::Send(Stock& stock) {
  runs_.clear();
  indices_.clear();
  for (const Entry& entry : entries_) {
    const Stock::Item& item = stock[entry.item];
    const Stock::Piece& piece = item.pieces[entry.piece];
    if (runs_.empty() || runs_.back().look != piece.look || runs_.back().isRestless != item.isRestless) {
      runs_.push_back({piece.look, item.isRestless, {static_cast<std::uint32_t>(indices_.size()), 0}});
    }
    runs_.back().piece.count += piece.count;
    Stock::AddIndices(item, piece, indices_);
  }
  // Sends only the indices after the first change: things far away come first and often stay the same.
  auto same = static_cast<std::uint32_t>(std::ranges::mismatch(indices_, sent_).in1 - indices_.begin());
  store_.Clear();
  std::uint32_t count = store_.Take(static_cast<std::uint32_t>(indices_.size())).count;
  store_.Send({same, count - same}, indices_.data() + same);
  std::swap(indices_, sent_);
}

void SortedList::AddCalls(Stock& stock, std::vector<DrawCall>& calls) {
  for (const Run& run : runs_) {
    calls.push_back(
        {&run.look, &stock.Vertices(run.isRestless), &store_, run.piece, static_cast<int>(run.piece.count / 3)});
  }
}

}  // namespace engine
