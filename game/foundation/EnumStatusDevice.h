#pragma once

#include <type_traits>

// A set of flags of one enumeration, such as the buttons that a dialog shows.
template <class T>
  requires std::is_enum_v<T>
class EnumStatusDevice {
 public:
  // Whether all flags of `state` are set. Always true if `state` has no flags.
  bool Check(T state) const { return (status_ & Bits(state)) == Bits(state); }
  void Add(T state) { status_ |= Bits(state); }
  void Remove(T state) { status_ &= ~Bits(state); }
  void Clear() { status_ = 0; }

 private:
  using Number = std::make_unsigned_t<std::underlying_type_t<T>>;
  static Number Bits(T state) { return static_cast<Number>(state); }

  Number status_ = 0;
};
