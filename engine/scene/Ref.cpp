#include "engine/scene/Ref.h"

#include "engine/scene/ComponentType.h"
#include "engine/scene/Guarded.h"

#include <memory>
#include <stdexcept>
#include <vector>

namespace engine {
namespace {

// Replaces the mark of an object after its life has ended.
LifeMark ended;

// All marks. They are never freed, because a Ref may read its mark at any time.
struct Marks {
  std::vector<LifeMark*> Free;
  std::vector<std::unique_ptr<LifeMark[]>> Blocks;

  static Marks& All() {
    static Marks& marks = *new Marks;
    return marks;
  }
  LifeMark* Take() {
    if (Free.empty()) {
      constexpr int kBlock = 1024;
      Blocks.push_back(std::make_unique<LifeMark[]>(kBlock));
      for (int i = kBlock; i-- > 0;) Free.push_back(&Blocks.back()[i]);
    }
    LifeMark* mark = Free.back();
    Free.pop_back();
    return mark;
  }
  void GiveBack(LifeMark* mark) {
    mark->number++;
    Free.push_back(mark);
  }
};

}  // namespace

LifeMark* Watchable::GetLifeMark() const {
  if (mark_ == &ended) return nullptr;
  if (!mark_) mark_ = Marks::All().Take();
  return mark_;
}

void Watchable::EndLife() {
  if (mark_ && mark_ != &ended) Marks::All().GiveBack(mark_);
  mark_ = &ended;
  EndGuards();
}

void Watchable::EndGuards() {
  if (guardMark_) Marks::All().GiveBack(std::exchange(guardMark_, nullptr));
}

Guard::Guard(const Watchable* owner) {
  if (!owner || owner->mark_ == &ended) return;
  if (!owner->guardMark_) owner->guardMark_ = Marks::All().Take();
  mark_ = owner->guardMark_;
  number_ = mark_->number;
}

void ThrowGone(const std::type_info& pointer) {
  throw std::logic_error("What this " + ReadableName(pointer) + " refers to is gone.");
}

}  // namespace engine
