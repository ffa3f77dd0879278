#include "engine/thrift/Memory.h"

#include <algorithm>
#include <atomic>
#include <new>

namespace engine::thrift {

// While the arena fills a page, it counts as this many users of the page. So the count need not change for each
// record.
static constexpr std::uint32_t kArenaUsers = 1 << 30;

// The most memory that std::allocate_shared needs in front of a record.
static constexpr std::size_t kMostCount = 64;

struct RecordArena::Page {
  void Release(std::uint32_t count) {
    if (users.fetch_sub(count, std::memory_order_acq_rel) == count) ::operator delete(this);
  }

  std::atomic<std::uint32_t> users = kArenaUsers;
  std::byte* place = nullptr;  // where the next record is created
};

template <class T>
struct RecordArena::Allocator {
  using value_type = T;

  explicit Allocator(Page* page) : page(page) {}
  template <class U>
  Allocator(const Allocator<U>& other) : page(other.page) {}

  T* allocate(std::size_t) {
    static_assert(sizeof(T) <= kMostCount);
    return reinterpret_cast<T*>(page->place);
  }
  void deallocate(T*, std::size_t) { page->Release(1); }
  bool operator==(const Allocator&) const = default;

  Page* page;
};

// Lies between the reference count and the record, and destroys the record.
struct RecordArena::Holder {
  explicit Holder(const RecordType& type) : record(type.construct(this + 1)) {}
  ~Holder() { record->~Record(); }

  Record* record;
};

std::shared_ptr<Record> RecordArena::Make(const RecordType& type) {
  constexpr std::size_t kLargest = 8192;
  std::size_t size = kMostCount + type.size;
  if (static_cast<std::size_t>(end_ - next_) < size) {
    // Each page is twice as large as the one before, up to kLargest: a short message takes little memory, a long one
    // few pages.
    size_ = std::max(size, std::min(2 * size_, kLargest));
    Leave();
    page_ = new (::operator new(sizeof(Page) + size_)) Page;
    next_ = reinterpret_cast<std::byte*>(page_ + 1);
    end_ = next_ + size_;
  }
  page_->place = next_;
  ++made_;
  auto holder = std::allocate_shared<Holder>(Allocator<Holder>(page_), type);
  Record* record = holder->record;
  next_ = reinterpret_cast<std::byte*>(record) + type.size;
  return Pointer(std::move(holder), record);
}

void RecordArena::Leave() {
  if (page_) page_->Release(kArenaUsers - std::exchange(made_, 0));
}

std::shared_ptr<Record> RecordType::Make() const { return RecordArena().Make(*this); }

}  // namespace engine::thrift
