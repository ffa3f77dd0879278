#pragma once

#include <utility>
#include <vector>

// Keeps the newest entries of a log or a chat. When it is full, a new entry replaces the oldest one.
template <class T>
class ConsoleBuffer {
 public:
  explicit ConsoleBuffer(int maxLineCount, T emptyValue = {})
      : lines_(maxLineCount > 0 ? maxLineCount : 1, emptyValue), emptyValue_(std::move(emptyValue)) {}

  int GetCount() const { return count_; }

  void Add(T entry) {
    end_ = Slot(end_ + 1);
    lines_[end_] = std::move(entry);
    if (count_ < Capacity()) count_++;
  }

  // Returns an entry, counted back from the newest, which is 0. Returns the empty value if there is no such entry.
  const T& Peek(int index = 0) const { return index >= 0 && index < count_ ? lines_[Slot(end_ - index)] : emptyValue_; }

  // Removes the newest entry and returns it.
  T Pop() {
    if (count_ == 0) return emptyValue_;
    T newest = std::exchange(lines_[end_], emptyValue_);
    end_ = Slot(end_ - 1);
    count_--;
    return newest;
  }

  void Clear() {
    for (T& line : lines_) line = emptyValue_;
    end_ = -1;
    count_ = 0;
  }

 private:
  int Capacity() const { return static_cast<int>(lines_.size()); }
  int Slot(int index) const { return (index + Capacity()) % Capacity(); }

  std::vector<T> lines_;
  T emptyValue_;
  int end_ = -1;  // the newest entry's slot
  int count_ = 0;
};
