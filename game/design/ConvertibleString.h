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

// A text that can be converted to a number, a date, or a small record whose fields are separated by commas in the text:
// "3,4" is a grid position, "Fire,20" an element's effect. Preferences and the conditions of dialogues store positions
// in this form.
//
// An empty text converts to 0, false or the earliest DateTime, but not to a record. If the text cannot be read,
// ToBoolean() returns false; the others throw std::invalid_argument or std::out_of_range.
class ConvertibleString {
 public:
  explicit ConvertibleString(std::string source) : source_(std::move(source)) {}

  static constexpr int GetTypeCode() { return 1; }  // the code for an object, as opposed to a number or a text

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
  // Reads 2024-02-29, 2024/02/29 or 02/29/2024. A time of day may follow after a space or a T.
  engine::DateTime ToDateTime() const;
  const std::string& ToString() const { return source_; }

  // Returns a new record. If the text has fewer parts than the record has fields, the last fields stay unset.
  std::shared_ptr<engine::thrift::Record> ToType(const engine::thrift::RecordType& type) const;
  template <class T>
  std::shared_ptr<T> ToType() const {
    return std::static_pointer_cast<T>(ToType(T::kRecordType));
  }

 private:
  std::string source_;
};

}  // namespace Kivra
