/*
 * Checks how records are read and written in Thrift's compact binary form and in JSON. The binary
 * tests state messages as hex text: FromHex makes bytes of it, Read fills a record that the
 * registry creates by its type's name, and Write gives hex again for the comparison. The JSON
 * tests fill records by FromJson, which throws with the path of the fault, or by FromOldJson,
 * which drops what does not fit, and compare the message or the text from ToJson.
 */
#include "engine/thrift/Json.h"
#include "engine/thrift/Protocol.h"
#include "engine/thrift/RecordType.h"
#include "schema/Registry.h"
#include "schema/text/Item.h"
#include "schema/wire/Common.h"
#include "schema/wire/Farm.h"

#include <gtest/gtest.h>

#include <charconv>
#include <nlohmann/json.hpp>

using namespace engine::thrift;
using nlohmann::ordered_json;

namespace {

// Reads two digits and steps over the separator, so "25 0E" gives the bytes 0x25 and 0x0E. The
// last pair needs no space after it.
std::string FromHex(std::string_view text) {
  std::string bytes;
  for (std::size_t i = 0; i + 1 < text.size(); i += 3) {
    unsigned value = 0;
    std::from_chars(text.data() + i, text.data() + i + 2, value, 16);
    bytes += static_cast<char>(value);
  }
  return bytes;
}

std::string ToHex(std::string_view bytes) {
  std::string text;
  // Has to be unsigned: as a negative char, 0x9C would give a negative index into the digits.
  for (unsigned char c : bytes)
    text += std::string(text.empty() ? "" : " ") + "0123456789ABCDEF"[c / 16] + "0123456789ABCDEF"[c % 16];
  return text;
}

// The type has to be a registered name, because the result of the look-up is used at once.
// Exceptions from reading pass through to the caller, which RefusesWhatCannotBe relies on.
std::shared_ptr<Record> Read(const char* type, const std::string& bytes) {
  std::shared_ptr<Record> record = Kivra::FindRecordType(type)->Make();
  Reader reader(bytes);
  record->Read(reader);
  return record;
}

std::string Write(const Record& record) {
  Writer writer;
  record.Write(writer);
  return ToHex(writer.Bytes());
}

constexpr const char* kRequest = "Kivra.FarmCropAddReq";  // its fields are 1: list<i32>, 2: i32, 3: an enumeration
constexpr const char* kTexts = "Kivra.Blueprint.L10N.AchievementTable";

}  // namespace

// The upper half of a field's first byte is the step from the previous field number, the lower
// half is the type, and integers are zigzag varints. So 28 01 78 15 04 00 is field 2 as the string
// "x" and field 3 with the value 2. Field 2 is an i32 in the record, so the string is dropped, and
// field 3 is written as 35 04, now three steps from the start.
TEST(Protocol, KeepsWhatARecordHasAndSkipsTheRest) {
  // If the upper half is 0, the field's number follows in full, which lets a field come twice or
  // out of order. In "fields out of order" the record writes 1, 22 and 13. Both later headers are
  // long, because 22 is more than 15 steps from 1, and 13 lies before 22.
  struct {
    const char* what;
    const char* type;
    const char* bytes;
    const char* again;  // the bytes that the record writes after reading `bytes`
  } cases[] = {
      {"nothing", kRequest, "00", "00"},
      {"zero", kRequest, "25 00 00", "25 00 00"},
      {"a value without a name", kRequest, "35 CE 0F 00", "35 CE 0F 00"},
      {"a known field of another type", kRequest, "28 01 78 15 04 00", "35 04 00"},
      {"an unknown field with a list, a map and a flag", kRequest, "9C 19 25 02 04 1B 01 58 02 01 78 11 00 05 04 0E 00",
       "25 0E 00"},
      {"an empty list", kRequest, "19 05 00", "00"},
      {"elements of another type than they say", kRequest, "19 26 02 04 00", "19 25 02 04 00"},
      {"a list that comes twice", kRequest, "19 25 02 04 09 02 15 06 00", "19 15 06 00"},
      {"a date", "Kivra.Farm", "66 00 00", "66 00 00"},
      {"fields out of order", "Kivra.Blueprint.Master", "05 1A 02 95 04 06 02 06 00", "16 06 05 2C 04 05 1A 02 00"},
      {"no rows", kTexts, "1B 00 00", "00"},
      {"one row", kTexts, "1B 01 5C 0E 15 0E 18 03 61 62 63 00 00", "1B 01 5C 0E 15 0E 18 03 61 62 63 00 00"},
      {"a key of another type than it says", kTexts, "1B 01 8C 0E 00 00", "1B 01 5C 0E 00 00"},
      {"a table that comes twice", kTexts, "1B 01 5C 0E 00 0B 02 01 5C 10 00 00", "1B 01 5C 10 00 00"},
      {"a table that is none", kTexts, "15 02 1C 00 00", "00"},
  };
  for (const auto& c : cases) EXPECT_EQ(Write(*Read(c.type, FromHex(c.bytes))), c.again) << c.what;
}

TEST(Protocol, RefusesWhatCannotBe) {
  // Turns each kind of exception into a short word for the table. An exception of another type is
  // not caught here and fails the test.
  auto error = [](const char* type, const std::string& bytes) -> std::string {
    try {
      Read(type, bytes);
      return "";
    } catch (const ProtocolError& error) {
      return "protocol " + std::to_string(error.Reason);
    } catch (const TransportError&) {
      return "end";
    } catch (const std::out_of_range&) {
      return "range";
    } catch (const std::invalid_argument&) {
      return "key";
    }
  };
  const std::string invalid = "protocol " + std::to_string(ProtocolError::InvalidData);
  const std::string negative = "protocol " + std::to_string(ProtocolError::NegativeSize);
  const std::string depth = "protocol " + std::to_string(ProtocolError::DepthLimit);
  // The size FF FF FF FF 07 is 2147483647 with a single byte behind it, so the data must run out,
  // while FF FF FF FF 0F is -1. The two long dates differ by one unit: the first is the last that
  // fits. The table at the end has the key 7 twice.
  struct {
    const char* type;
    const char* bytes;
    std::string error;
  } cases[] = {
      {kRequest, "25", "end"},
      {kRequest, "19 F5 FF FF FF FF 07 02", "end"},
      {kRequest, "98 FF FF FF FF 07 02", "end"},
      {kRequest, "98 FF FF FF FF 0F", negative},
      {kRequest, "25 FF FF FF FF FF FF FF FF FF FF 01 00", invalid},
      {kRequest, "9D 00", invalid},
      {"Kivra.Farm", "66 01 00", "range"},
      {"Kivra.Farm", "66 FE FF B9 C3 BE 9D 94 CA 57 00", ""},
      {"Kivra.Farm", "66 80 80 BA C3 BE 9D 94 CA 57 00", "range"},
      {kTexts, "1B 02 5C 0E 00 0E 00 00", "key"},
  };
  for (const auto& c : cases) EXPECT_EQ(error(c.type, FromHex(c.bytes)), c.error) << c.bytes;

  // Records may be nested 64 deep: the record itself, and 63 unknown ones in one another.
  auto nested = [](std::size_t depth) {
    // Opens field 9 as a record and depth - 1 further records inside it, each as field 1. The
    // zeros close all of these and, with one more, the message itself.
    return '\x9C' + std::string(depth - 1, '\x1C') + std::string(depth + 1, '\0');
  };
  EXPECT_EQ(error(kRequest, nested(63)), "");
  EXPECT_EQ(error(kRequest, nested(64)), depth);
}

TEST(Protocol, KeepsTheRowsBeforeAFault) {
  Kivra::Blueprint::L10N::AchievementTable table;
  // Announces three rows: 7 with its ID, 8 without fields, and 7 again, which throws when the
  // other two are already in the table.
  std::string bytes = FromHex("1B 03 5C 0E 15 0E 00 10 00 0E 00 00");
  Reader reader(bytes);
  EXPECT_THROW(table.Read(reader), std::invalid_argument);
  EXPECT_EQ(table.Records().size(), 2u);
  EXPECT_EQ(table.Item(7)->ID(), 7);
  EXPECT_FALSE(table.Item(9));
}

// A nested record can be kept without the message that brought it.
TEST(Protocol, SharesNestedRecords) {
  std::shared_ptr<Kivra::GrPos> kept;
  {
    // static_pointer_cast does not check the type, so the name given to Read has to match the
    // class.
    auto farm = std::static_pointer_cast<Kivra::Farm>(Read("Kivra.Farm", FromHex("4C 14 06 14 08 00 00")));
    kept = farm->Pos();
    EXPECT_EQ(farm->Pos(), kept);
  }
  // The farm is gone by now, so kept has to be the only owner left.
  EXPECT_EQ(kept.use_count(), 1);
}

TEST(Json, NamesThePlaceOfAFault) {
  struct {
    const char* type;
    const char* json;
    const char* error;
  } cases[] = {
      {"Kivra.Blueprint.CropTable", R"({"Records": {"7": {"Price": 3}}})", "Records.7.Price: Crop has no such field"},
      {"Kivra.Blueprint.CropTable", R"({"Records": {"x": {}}})", "Records.x: \"x\" does not fit"},
      {"Kivra.Blueprint.CropTable", R"({"Records": {"7": {"CoolTime": 40000}}})",
       "Records.7.CoolTime: 40000 does not fit"},
      {"Kivra.Blueprint.CropTable", R"({"Records": {"7": {"IsNFT": 1}}})", "Records.7.IsNFT: 1 does not fit"},
      {kRequest, R"({"FarmNoList": [1, 2.5]})", "FarmNoList.1: 2.5 does not fit"},
      {kRequest, R"({"WeatherType": "Hail"})",
       "WeatherType: Kivra.Blueprint.GoldenSeedWeatherType has no member \"Hail\""},
      {"Kivra.Farm", R"({"GrowAt": "2024-02-30"})", "GrowAt: \"2024-02-30\" does not fit"},
      {"Kivra.Farm", R"({"Pos": null})", "Pos: null does not fit"},
  };
  for (const auto& c : cases) {
    // Stays empty if nothing is thrown, so a fault that goes unnoticed also differs from the
    // expected message.
    std::string message;
    try {
      FromJson(*Kivra::FindRecordType(c.type)->Make(), ordered_json::parse(c.json));
    } catch (const std::invalid_argument& error) {
      message = error.what();
    }
    EXPECT_EQ(message, c.error);
  }
}

TEST(Json, LeavesOutOnlyWhatNoLongerFits) {
  std::shared_ptr<Record> town = Kivra::FindRecordType("Kivra.TownBag")->Make();
  // Three parts do not fit: the key x, the 2 in FarmList and the number for Raft. Their neighbours
  // stay and the list closes up, so FarmNo 3 moves from index 2 to index 1.
  const char* kept = R"({"SiteDic":{"x":{},"1":{}},"FarmList":[{"FarmNo":1},2,{"FarmNo":3}],"Raft":3})";
  EXPECT_EQ(FromOldJson(*town, ordered_json::parse(kept)).size(), 3u);
  EXPECT_EQ(ToJson(*town).dump(), R"({"SiteDic":{"1":{}},"FarmList":[{"FarmNo":1},{"FarmNo":3}]})");
}

TEST(Json, ReadsLikePeopleWrite) {
  struct {
    const char* type;
    const char* json;
  } cases[] = {
      {"Kivra.Farm", R"({"FarmNo":1,"GrowAt":"2024-02-29T08:05:00"})"},
      {"Kivra.Farm", R"({"GrowAt":"0001-01-01T00:00:00.0000001"})"},
      {"Kivra.FactoryProductChangeTimeSkip", R"({"Delta":"-1.02:03:04.5000000"})"},
      {"Kivra.Vector2f", R"({"X":0.1,"Y":-2.5})"},
  };
  // The text has to come back exactly, so ToJson may not add fields that were never set. A time
  // without a fraction is written without one, and other fractions keep all seven digits.
  for (const auto& c : cases) {
    std::shared_ptr<Record> record = Kivra::FindRecordType(c.type)->Make();
    FromJson(*record, ordered_json::parse(c.json));
    EXPECT_EQ(ToJson(*record).dump(), c.json);
  }
}
