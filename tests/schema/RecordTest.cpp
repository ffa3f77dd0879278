/*
 * Checks that records of every registered type survive encoding and decoding, measured against the
 * standard Thrift library. Filler puts random values straight into a record's memory by following
 * its type description, and StandardWriter walks the given fields to send them through a standard
 * protocol. Bytes does the same job with the engine's own Writer. The tests compare records by
 * their compact bytes, so the first test, which ties those bytes to the standard library's,
 * supports the JSON test too. The last test fills no records and checks how types are looked up.
 */
#include "engine/thrift/Json.h"
#include "engine/thrift/Memory.h"
#include "engine/thrift/Protocol.h"
#include "schema/Registry.h"

#include <gtest/gtest.h>
#include <thrift/protocol/TBinaryProtocol.h>
#include <thrift/protocol/TCompactProtocol.h>
#include <thrift/protocol/TJSONProtocol.h>
#include <thrift/transport/TBufferTransports.h>

#include <nlohmann/json.hpp>
#include <random>
#include <set>

using namespace engine::thrift;
namespace standard = apache::thrift::protocol;
using apache::thrift::transport::TMemoryBuffer;

namespace {

// Gives about every second field of a record a random value, sometimes an empty one or one without a name in its
// enumeration.
class Filler {
 public:
  void Fill(Record& record) {
    const RecordType& type = record.GetRecordType();
    for (std::size_t i = 0; i < type.fields.size(); ++i) {
      if (random_() % 2) continue;
      Value(type.fields[i].type, reinterpret_cast<std::byte*>(&record) + type.fields[i].offset);
      // Flags go by the field's index in type.fields. A skipped field keeps what Make gave it, and
      // its flag is not touched.
      Flags(record)[i] = true;
    }
  }

 private:
  void Value(const ValueType& type, std::byte* to) {
    // The shift by 0 to 63 bits spreads the numbers over all magnitudes, so that encodings of
    // variable length meet short and long values alike. A shift by 60, for example, leaves at most
    // 15.
    std::int64_t number = static_cast<std::int64_t>(random_() >> random_() % 64) * (random_() % 2 ? 1 : -1);
    switch (type.kind) {
      case Kind::Bool:
        return Store(to, number % 2 == 0);
      case Kind::Byte:
      case Kind::UByte:
        return Store(to, static_cast<std::int8_t>(number));
      case Kind::I16:
        return Store(to, static_cast<std::int16_t>(number));
      case Kind::Float:
        return Store(to, static_cast<float>(number) / 8);
      case Kind::Double:
        return Store(to, static_cast<double>(number) / 8);
      case Kind::DateTime:
        // Clearing the sign bit first keeps the result between 0 and one below the divisor, as the
        // remainder of a negative number would be negative.
        return Store(to, (number & INT64_MAX) % 3155378976000000000);
      case Kind::String:
        // The quote, the letter outside ASCII and the line break put the escaping of JSON to the
        // test, even when the random length is 0.
        As<std::string>(to) = std::string(random_() % 20, 'x') + "\"\u00e9\n";
        return;
      case Kind::Record:
        Fill(*(As<Pointer>(to) = type.Record().Make()));
        return;
      case Kind::List:
      case Kind::Map: {
        Container container(type, to);
        // Half of the containers end up empty: a third by the first draw, and a quarter of the
        // other two thirds by the second. The rest get one to three items.
        std::size_t size = random_() % 3 ? random_() % 4 : 0;
        Items items = container.Resize(size);
        for (std::size_t i = 0; i < items.count; ++i) {
          std::byte* item = items.first + i * items.stride;
          if (type.kind == Kind::List) {
            Value(type.Element(), item);
          } else {
            // Gives each entry another key.
            if (type.Map().key.kind == Kind::String)
              As<std::string>(item) = std::to_string(i);
            else
              Store(item, static_cast<std::int16_t>(i));
            Value(type.Map().value, item + items.value);
            // Called only when both the key and the value of entry i are in place.
            container.Index(i);
          }
        }
        return;
      }
      case Kind::I64:
      case Kind::TimeSpan:
        return Store(to, number);
      default:
        return Store(to, static_cast<std::int32_t>(number));
    }
  }

  // The fixed seed gives each new Filler the same sequence, so a failure can be repeated. The
  // values of a record also depend on all those filled before it.
  std::mt19937_64 random_{5};
};

// Writes a record with the standard run-time library, as the standard compiler's code does.
class StandardWriter {
 public:
  explicit StandardWriter(standard::TProtocol& protocol) : to_(protocol) {}

  void Write(const Record& record) {
    // The standard protocols used here leave the names of structs and fields out of their bytes,
    // so an empty name does no harm.
    to_.writeStructBegin("");
    ForEachGiven(record, [&](const Field& field, const std::byte* value) {
      to_.writeFieldBegin(field.name, TypeOf(field.type.kind), field.id);
      Value(field.type, value);
      to_.writeFieldEnd();
    });
    to_.writeFieldStop();
    to_.writeStructEnd();
  }

 private:
  static standard::TType TypeOf(Kind kind) {
    using namespace apache::thrift::protocol;
    // The position in the table is the number of the kind, so the entries must stay in the order
    // of Kind. Several kinds share one wire type.
    constexpr TType kTypes[] = {T_BOOL, T_BYTE, T_BYTE, T_I16,    T_I32,    T_I32,    T_I32,  T_I32,
                                T_I64,  T_I64,  T_I64,  T_DOUBLE, T_STRING, T_STRUCT, T_LIST, T_MAP};
    return kTypes[static_cast<int>(kind)];
  }

  void Value(const ValueType& type, const std::byte* value) {
    // Choosing by wire type lets kinds with the same encoding share a case. An unsigned byte, for
    // example, is loaded as a signed one with the same bits.
    switch (TypeOf(type.kind)) {
      case standard::T_BOOL:
        to_.writeBool(Load<bool>(value));
        break;
      case standard::T_BYTE:
        to_.writeByte(Load<std::int8_t>(value));
        break;
      case standard::T_I16:
        to_.writeI16(Load<std::int16_t>(value));
        break;
      case standard::T_I32:
        to_.writeI32(Load<std::int32_t>(value));
        break;
      case standard::T_I64:
        to_.writeI64(Load<std::int64_t>(value));
        break;
      case standard::T_DOUBLE:
        to_.writeDouble(Load<double>(value));
        break;
      case standard::T_STRING:
        to_.writeString(As<std::string>(value));
        break;
      case standard::T_STRUCT:
        Write(*As<Pointer>(value));
        break;
      default: {
        Items items = Container(type, const_cast<std::byte*>(value)).All();
        auto count = static_cast<std::uint32_t>(items.count);
        bool isList = type.kind == Kind::List;
        if (isList)
          to_.writeListBegin(TypeOf(type.element), count);
        else
          to_.writeMapBegin(TypeOf(type.Map().key.kind), TypeOf(type.Map().value.kind), count);
        for (std::size_t i = 0; i < items.count; ++i) {
          std::byte* item = items.first + i * items.stride;
          // A list's item is the element itself. A map's item starts with the key, and its value
          // lies items.value bytes further on.
          Value(isList ? type.Element() : type.Map().key, item);
          if (!isList) Value(type.Map().value, item + items.value);
        }
        isList ? to_.writeListEnd() : to_.writeMapEnd();
      }
    }
  }

  standard::TProtocol& to_;
};

template <class StandardProtocol>
std::string StandardBytes(const Record& record) {
  auto memory = std::make_shared<TMemoryBuffer>();
  StandardProtocol protocol(memory);
  StandardWriter(protocol).Write(record);
  return memory->getBufferAsString();
}

std::string Bytes(const Record& record, Protocol protocol) {
  Writer writer(protocol);
  record.Write(writer);
  return std::string(writer.Bytes());
}

}  // namespace

TEST(Records, OfEveryTypeTravelLikeThoseOfTheStandardRunTime) {
  Filler filler;
  for (const RecordType* type : Kivra::AllRecordTypes()) {
    for (int round = 0; round < 3; ++round) {
      std::shared_ptr<Record> record = type->Make();
      filler.Fill(*record);
      std::string compact = StandardBytes<standard::TCompactProtocol>(*record);
      const std::pair<Protocol, std::string> encodings[] = {
          {Protocol::Compact, compact},
          {Protocol::Binary, StandardBytes<standard::TBinaryProtocol>(*record)},
          {Protocol::Json, StandardBytes<standard::TJSONProtocol>(*record)}};
      for (const auto& [protocol, bytes] : encodings) {
        // JSON is only read here: its text is not compared with the standard library's.
        if (protocol != Protocol::Json) {
          ASSERT_EQ(Bytes(*record, protocol), bytes) << type->name;
        }
        std::shared_ptr<Record> again = type->Make();
        Reader reader(bytes, protocol);
        again->Read(reader);
        ASSERT_EQ(reader.Position(), bytes.size()) << type->name;
        // Writing the copy again shows whether all values and given fields arrived, without a
        // comparison of records field by field.
        ASSERT_EQ(Bytes(*again, Protocol::Compact), compact) << type->name << bytes;
      }
    }
  }
}

TEST(Records, OfEveryTypeComeBackFromJson) {
  Filler filler;
  for (const RecordType* type : Kivra::AllRecordTypes()) {
    std::shared_ptr<Record> record = type->Make(), again = type->Make();
    filler.Fill(*record);
    nlohmann::ordered_json json = ToJson(*record);
    // Going through text rather than handing over the JSON object also covers escaping and the
    // printing of numbers.
    FromJson(*again, nlohmann::ordered_json::parse(json.dump()));
    ASSERT_EQ(Bytes(*again, Protocol::Compact), Bytes(*record, Protocol::Compact)) << type->name << json.dump();
  }
}

// Reading fails wherever the bytes break off, and leaves a record that can still be written.
TEST(Records, OfEveryTypeSurviveBrokenBytes) {
  Filler filler;
  for (const RecordType* type : Kivra::AllRecordTypes()) {
    std::shared_ptr<Record> record = type->Make();
    filler.Fill(*record);
    for (Protocol protocol : {Protocol::Compact, Protocol::Binary}) {
      std::string bytes = Bytes(*record, protocol);
      // Short lengths are all tried, and longer ones in growing steps to save time: 0 to 8 one by
      // one, then 10, 12, 14, 16, 19. The size stays below the full length, so the end of the
      // record is missing each time.
      for (std::size_t size = 0; size < bytes.size(); size += 1 + size / 8) {
        std::shared_ptr<Record> part = type->Make();
        std::string broken = bytes.substr(0, size);
        Reader reader(broken, protocol);
        ASSERT_THROW(part->Read(reader), TransportError) << type->name << " " << size;
        // The bytes do not matter, only that writing a half-read record works.
        Bytes(*part, protocol);
      }
    }
  }
}

TEST(Records, AreFoundByNameAndMessageId) {
  struct {
    const char* name;
    int id;
    Role role;
  } cases[] = {{"Kivra.ErrorAck", 1731631689, Role::Answer}, {"Kivra.FarmCropAddReq", -1617435525, Role::Request}};
  for (const auto& c : cases) {
    const RecordType* type = Kivra::FindRecordType(c.name);
    ASSERT_TRUE(type) << c.name;
    EXPECT_EQ(type->messageId, c.id);
    EXPECT_EQ(type->role, c.role);
  }
  EXPECT_FALSE(Kivra::FindRecordType("FarmCropAddReq"));

  std::set<std::int32_t> ids;
  // The insertion fails for an id that is already in the set, so this loop both collects the ids
  // and proves them unique.
  for (const RecordType* type : Kivra::ArrivingTypes()) EXPECT_TRUE(ids.insert(type->messageId).second) << type->name;
  EXPECT_TRUE(ids.contains(Kivra::FindRecordType("Kivra.Blueprint.GoldenSeedChangeWeatherNoti")->messageId));
  // This is the id of Kivra.FarmCropAddReq from the cases above, a request and so not among the
  // arriving types.
  EXPECT_FALSE(ids.contains(-1617435525));
}
