#include "engine/scene/Pool.h"

#include <new>
#include <utility>

namespace engine::Pool {
namespace {

constexpr std::size_t kStep = 16;
constexpr std::size_t kLargest = 1024;
constexpr std::size_t kBlock = 32 * 1024;

#if __has_feature(address_sanitizer)
// With the address sanitizer, each object gets its own memory. Otherwise the sanitizer could not find uses of freed
// objects.
constexpr bool kPooled = false;
#else
constexpr bool kPooled = true;
#endif

struct Piece {
  Piece* Next;
};
// The free memory for objects of one size. Objects of one size lie side by side, which makes it fast to go through all
// components of a type.
struct Shelf {
  Piece* Free;
  char *Next, *End;  // the unused rest of the newest block
};
Shelf shelves[kLargest / kStep + 1];

}  // namespace

void* Take(std::size_t size) {
  if (!kPooled || size > kLargest) return ::operator new(size);
  std::size_t steps = (size + kStep - 1) / kStep;
  Shelf& shelf = shelves[steps];
  if (Piece* piece = shelf.Free) {
    shelf.Free = piece->Next;
    // After a change of towns the free memory is no longer in the processor's cache. This loads the next piece before
    // it is needed.
    __builtin_prefetch(shelf.Free, 1);
    return piece;
  }
  size = steps * kStep;
  if (static_cast<std::size_t>(shelf.End - shelf.Next) < size) {
    shelf.Next = static_cast<char*>(::operator new(kBlock));
    shelf.End = shelf.Next + kBlock;
  }
  return std::exchange(shelf.Next, shelf.Next + size);
}

void GiveBack(void* place, std::size_t size) {
  if (!kPooled || size > kLargest) return ::operator delete(place);
  Piece*& first = shelves[(size + kStep - 1) / kStep].Free;
  first = new (place) Piece{first};
}

}  // namespace engine::Pool
