/*
 * Turns the stored text into numbers, characters, dates and small schema records. The number
 * conversions share one helper that lets an empty text pass as zero and leaves the rest to
 * ParseNumber(), whose exceptions reach the caller. For a record, ToType() finds the table row of
 * the requested type, cuts the text at its commas and hands the parts to setters in the row's
 * order. The parts are views into the stored text, so they must not outlive it.
 */
#include "game/design/ConvertibleString.h"

#include "engine/platform/formats/Unicode.h"
#include "engine/thrift/RecordType.h"
#include "game/design/ParseNumber.h"
#include "schema/design/Bingo.h"
#include "schema/wire/Common.h"
#include "schema/wire/Elf.h"

#include <array>
#include <type_traits>
#include <vector>

namespace Kivra {
namespace {

using Parts = std::vector<std::string_view>;

// Gives one part more than there are commas: "3,4" gives two, and an empty text gives one empty
// part. ParseNumber() throws on that empty part, so an empty text makes no position.
Parts Split(std::string_view text) {
  Parts parts;
  for (std::size_t comma; (comma = text.find(',')) != text.npos; text.remove_prefix(comma + 1)) {
    parts.push_back(text.substr(0, comma));
  }
  parts.push_back(text);
  return parts;
}

template <class V>
V ParsePart(std::string_view part) {
  if constexpr (std::is_same_v<V, Element>) {
    Element element{};
    if (!Parse(part, element)) throw std::out_of_range("There is no element '" + std::string(part) + "'");
    return element;
  } else if constexpr (std::is_same_v<V, Blueprint::BingoLineRewardType>) {
    V type{};
    std::int32_t number = 0;
    // The name is tried first. A number is then cast as it stands, without a check that a reward
    // type has it.
    if (Parse(part, type)) return type;
    if (TryParseNumber(part, number)) return static_cast<V>(number);
    throw std::invalid_argument("There is no reward '" + std::string(part) + "'");
  } else {
    return ParseNumber<V>(part);
  }
}

// Deduces the type of each field from its setter, so the order of the setters must be the order of
// the parts. The fold runs from left to right: with "3,4" and three setters, the first gets 3, the
// second gets 4 and the third is not called. Parts beyond the last setter are ignored.
template <class T, class... V>
std::shared_ptr<engine::thrift::Record> Fill(const Parts& parts, void (T::*... set)(V)) {
  auto record = std::make_shared<T>();
  std::size_t i = 0;
  ((i < parts.size() ? (record.get()->*set)(ParsePart<V>(parts[i])) : void(), ++i), ...);
  return record;
}

struct Conversion {
  const engine::thrift::RecordType& type;
  std::shared_ptr<engine::thrift::Record> (*convert)(const Parts& parts);
};

using Blueprint::BingoLineRewardDecl;
constexpr Conversion kConversions[] = {
    {GrPos::kRecordType, [](const Parts& parts) { return Fill(parts, &GrPos::SetX, &GrPos::SetY); }},
    {GrPos3::kRecordType, [](const Parts& parts) { return Fill(parts, &GrPos3::SetX, &GrPos3::SetY, &GrPos3::SetZ); }},
    {GrSize::kRecordType, [](const Parts& parts) { return Fill(parts, &GrSize::SetWidth, &GrSize::SetHeight); }},
    {GrRect::kRecordType,
     [](const Parts& parts) {
       return Fill(parts, &GrRect::SetX, &GrRect::SetY, &GrRect::SetWidth, &GrRect::SetHeight);
     }},
    {Vector2f::kRecordType, [](const Parts& parts) { return Fill(parts, &Vector2f::SetX, &Vector2f::SetY); }},
    {Vector3f::kRecordType,
     [](const Parts& parts) { return Fill(parts, &Vector3f::SetX, &Vector3f::SetY, &Vector3f::SetZ); }},
    {Vector2::kRecordType, [](const Parts& parts) { return Fill(parts, &Vector2::SetX, &Vector2::SetY); }},
    {Vector3::kRecordType,
     [](const Parts& parts) { return Fill(parts, &Vector3::SetX, &Vector3::SetY, &Vector3::SetZ); }},
    {Color::kRecordType,
     [](const Parts& parts) { return Fill(parts, &Color::SetR, &Color::SetG, &Color::SetB, &Color::SetA); }},
    {MaterialItem::kRecordType,
     [](const Parts& parts) { return Fill(parts, &MaterialItem::SetItemRef, &MaterialItem::SetCount); }},
    {RewardItem::kRecordType,
     [](const Parts& parts) { return Fill(parts, &RewardItem::SetItemRef, &RewardItem::SetCount); }},
    {ElementEffectItem::kRecordType,
     [](const Parts& parts) { return Fill(parts, &ElementEffectItem::SetElementType, &ElementEffectItem::SetValue); }},
    {BingoLineRewardDecl::kRecordType,
     [](const Parts& parts) {
       return Fill(parts, &BingoLineRewardDecl::SetRewardType, &BingoLineRewardDecl::SetCountOrID);
     }},
};

// Only a text without characters counts as empty. Blanks alone reach ParseNumber() and throw.
template <class T>
T NumberOrZero(const std::string& text) {
  return text.empty() ? T{} : ParseNumber<T>(text);
}

// Reads the number up to the next separator or the end, and removes both from `text`.
int TakeNumber(std::string_view& text, std::string_view separators) {
  std::size_t end = std::min(text.find_first_of(separators), text.size());
  int number = ParseNumber<int>(text.substr(0, end));
  // The last number has no separator after it, so the cut is limited to the length: "29/2024"
  // leaves "2024", and that leaves nothing.
  text.remove_prefix(std::min(end + 1, text.size()));
  return number;
}

}  // namespace

std::uint8_t ConvertibleString::ToByte() const { return NumberOrZero<std::uint8_t>(source_); }
std::int8_t ConvertibleString::ToSByte() const { return NumberOrZero<std::int8_t>(source_); }
std::int16_t ConvertibleString::ToInt16() const { return NumberOrZero<std::int16_t>(source_); }
std::uint16_t ConvertibleString::ToUInt16() const { return NumberOrZero<std::uint16_t>(source_); }
std::int32_t ConvertibleString::ToInt32() const { return NumberOrZero<std::int32_t>(source_); }
std::uint32_t ConvertibleString::ToUInt32() const { return NumberOrZero<std::uint32_t>(source_); }
std::int64_t ConvertibleString::ToInt64() const { return NumberOrZero<std::int64_t>(source_); }
std::uint64_t ConvertibleString::ToUInt64() const { return NumberOrZero<std::uint64_t>(source_); }
float ConvertibleString::ToSingle() const { return NumberOrZero<float>(source_); }
double ConvertibleString::ToDouble() const { return NumberOrZero<double>(source_); }
long double ConvertibleString::ToDecimal() const { return NumberOrZero<long double>(source_); }

char16_t ConvertibleString::ToChar() const {
  if (source_.empty()) return 0;
  std::u32string characters = engine::Unicode::Decode(source_);
  // A char16_t holds one UTF-16 unit, so characters above 0xFFFF, which need two, are refused.
  if (characters.size() != 1 || characters[0] > 0xFFFF) {
    throw std::invalid_argument("'" + source_ + "' is not one character");
  }
  return static_cast<char16_t>(characters[0]);
}

engine::DateTime ConvertibleString::ToDateTime() const {
  if (source_.empty()) return engine::DateTime();
  std::string_view rest = source_;
  std::size_t split = std::min(rest.find_first_of(" T"), rest.size());
  std::string_view day = rest.substr(0, split), time = rest.substr(std::min(split + 1, rest.size()));
  std::array<int, 3> date, clock{};
  // Must come before TakeNumber() shortens `day`. The first separator is at index 4 in
  // "2024-02-29", but at index 2 in "02/29/2024".
  bool yearFirst = day.find_first_of("-/") == 4;
  for (int& number : date) number = TakeNumber(day, "-/");
  for (int& number : clock) {
    // Missing parts of the time stay 0, so "12:30" gives 12, 30, 0. The date has no such default:
    // TakeNumber() throws if a part is missing.
    if (!time.empty()) number = TakeNumber(time, ":");
  }
  // Whatever the three numbers leave over, such as a fourth one, makes the text invalid.
  if (!day.empty() || !time.empty()) throw std::invalid_argument("'" + source_ + "' is not a date");
  return yearFirst ? engine::DateTime(date[0], date[1], date[2], clock[0], clock[1], clock[2])
                   : engine::DateTime(date[2], date[0], date[1], clock[0], clock[1], clock[2]);
}

std::shared_ptr<engine::thrift::Record> ConvertibleString::ToType(const engine::thrift::RecordType& type) const {
  for (const Conversion& conversion : kConversions) {
    // Types are compared by address, not by name, so the caller must pass the kRecordType object
    // itself. A copy would find no row.
    if (&conversion.type == &type) return conversion.convert(Split(source_));
  }
  throw std::invalid_argument("Cannot convert \"" + source_ + "\" to " + std::string(type.name) + " type.");
}

}  // namespace Kivra
