#pragma once

#include "engine/platform/time/DateTime.h"

#include <cstdint>
#include <memory>
#include <string>

namespace engine::thrift {
class Record;
struct RecordType;
}  // namespace engine::thrift

namespace Kivra {

// A text that becomes what is asked for: a number, a date, or a small record whose parts the text lists with commas
// between them ("3,4" is a place on the grid, "Fire,20" an element's effect). Preferences and the conditions of
// dialogues keep places in this form.
//
// The empty text is 0, false or the first moment of time, but no record. What can't be read throws
// std::invalid_argument, a number too large for its type std::out_of_range.
class ConvertibleString {
 public:
  explicit ConvertibleString(std::string source) : source_(std::move(source)) {}

  static constexpr int GetTypeCode() { return 1; }  // An object, none of the plain types.

  bool ToBoolean() const { return source_ == "1" || source_ == "true"; }
  std::uint8_t ToByte() const;
  std::int8_t ToSByte() const;
  std::int16_t ToInt16() const;
  std::uint16_t ToUInt16() const;
  std::int32_t ToInt32() const;
  std::uint32_t ToUInt32() const;
  std::int64_t ToInt64() const;
  std::uint64_t ToUInt64() const;
  float ToSingle() const;
  double ToDouble() const;
  long double ToDecimal() const;
  double GetDoubleValue() const { return ToDouble(); }
  char16_t ToChar() const;
  // Year, month and day as 2024-02-29, 2024/02/29 or 02/29/2024, and after a blank or a T perhaps a time of day.
  engine::DateTime ToDateTime() const;
  const std::string& ToString() const { return source_; }

  // A new record with as many of its fields set as the text has parts.
  std::shared_ptr<engine::thrift::Record> ToType(const engine::thrift::RecordType& type) const;
  template <class T>
  std::shared_ptr<T> ToType() const {
    return std::static_pointer_cast<T>(ToType(T::kRecordType));
  }

 private:
  std::string source_;
};

}  // namespace Kivra
