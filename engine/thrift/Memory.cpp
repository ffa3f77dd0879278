#include "engine/thrift/Memory.h"

#include <algorithm>
#include <atomic>
#include <new>

namespace engine::thrift {

// The supply itself counts as so many users while it fills the page: the records then need not be counted one by one.
static constexpr std::uint32_t kSupply = 1 << 30;

// What std::allocate_shared needs in front of a record at most.
static constexpr std::size_t kMostCount = 64;

struct Supply::Page {
  void Release(std::uint32_t count) {
    if (users.fetch_sub(count, std::memory_order_acq_rel) == count) ::operator delete(this);
  }

  std::atomic<std::uint32_t> users = kSupply;
  std::byte* place = nullptr;  // Of the next record.
};

template <class T>
struct Supply::Allocator {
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

// Stands between a record and its count.
struct Supply::Holder {
  explicit Holder(const RecordType& type) : record(type.construct(this + 1)) {}
  ~Holder() { record->~Record(); }

  Record* record;
};

std::shared_ptr<Record> Supply::Make(const RecordType& type) {
  constexpr std::size_t kLargest = 8192;
  std::size_t size = kMostCount + type.size;
  if (static_cast<std::size_t>(end_ - next_) < size) {
    // A short message takes little, a long one few pages.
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

void Supply::Leave() {
  if (page_) page_->Release(kSupply - std::exchange(made_, 0));
}

std::shared_ptr<Record> RecordType::Make() const { return Supply().Make(*this); }

}  // namespace engine::thrift
