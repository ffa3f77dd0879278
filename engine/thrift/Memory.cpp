#include "engine/thrift/Memory.h"

#include <new>
#include <utility>

namespace engine::thrift {

namespace {

// Several records in one piece of memory, which lives as long as any of them is referred to.
class Block {
 public:
  explicit Block(const RecordType& type) : type_(type) {}
  ~Block() {
    while (count_ > 0) As<Record>(Place(--count_)).~Record();
  }

  Record* Add() {
    Record* record = type_.construct(Place(count_));
    ++count_;
    return record;
  }

 private:
  std::byte* Place(std::size_t i) { return reinterpret_cast<std::byte*>(this + 1) + i * type_.size; }

  const RecordType& type_;
  std::size_t count_ = 0;
};

// Allocates more behind what it is asked for: the room for a block's records.
template <class T>
struct Spacious {
  using value_type = T;

  explicit Spacious(std::size_t room) : room(room) {}
  template <class U>
  Spacious(const Spacious<U>& other) : room(other.room) {}

  T* allocate(std::size_t count) { return static_cast<T*>(::operator new(count * sizeof(T) + room)); }
  void deallocate(T* memory, std::size_t) { ::operator delete(memory); }
  bool operator==(const Spacious&) const = default;

  std::size_t room;
};

}  // namespace

Record* Create(const RecordType& type, std::byte* pointers, std::size_t count, std::size_t stride) {
  auto block = std::allocate_shared<Block>(Spacious<Block>(count * type.size), type);
  Record* first = block->Add();
  for (std::size_t i = 1; i < count; ++i) As<Pointer>(pointers + i * stride) = Pointer(block, block->Add());
  As<Pointer>(pointers) = Pointer(std::move(block), first);
  return first;
}

std::shared_ptr<Record> RecordType::Make() const {
  Pointer record;
  Create(*this, reinterpret_cast<std::byte*>(&record), 1, 0);
  return record;
}

}  // namespace engine::thrift
