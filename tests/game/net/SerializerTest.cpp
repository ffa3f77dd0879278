/*
 * Checks the hash that serves as a message's id, and that a record survives writing and reading in
 * three protocols.
 */
#include "engine/thrift/Protocol.h"
#include "game/net/transport/MessageHash.h"
#include "game/net/transport/ThriftSerializer.h"
#include "schema/wire/FarmCrop.h"

#include <gtest/gtest.h>

TEST(MessageHash, IsTakenOverUtf16) {
  struct {
    const char* text;
    // The hash starts at 5381 and becomes hash * 33 + unit for each UTF-16 unit, wrapped to 32
    // signed bits. U+00E9 is one unit, which gives 177573 + 233 = 177806; U+1F33B is two, 0xD83C
    // and 0xDF3B.
    std::int32_t hash;
  } cases[] = {
      {"", 5381},
      {"Kivra.ErrorAck", 1731631689},
      {"Kivra.FarmCropAddReq", -1617435525},
      {"\u00e9", 5381 * 33 + 0xE9},
      {"\U0001F33B", (5381 * 33 + 0xD83C) * 33 + 0xDF3B},
  };
  for (const auto& c : cases) EXPECT_EQ(MessageHash::GetHashCode(c.text), c.hash) << c.text;
  EXPECT_EQ(MessageHash::ToId(Kivra::FarmCropAddReq::kRecordType), -1617435525);
}

TEST(ThriftSerializer, ReadsOneRecordAndLeavesTheRest) {
  Kivra::FarmCropAddReq request;
  request.SetFarmNoList({3, 4});
  request.SetCropRef(70000);
  for (ThriftProtocols protocol : {ThriftProtocols::Compact, ThriftProtocols::Binary, ThriftProtocols::Json}) {
    ThriftSerializer serializer(protocol);
    // Serialize appends, so the two letters in front stay. The {} added behind must be left over
    // in stream, even by the JSON reader, to which it looks like more input.
    std::string bytes = "id";
    serializer.Serialize(bytes, request);
    bytes += "{}";
    std::string_view stream = std::string_view(bytes).substr(2);
    auto again = serializer.Deserialize<Kivra::FarmCropAddReq>(stream);
    EXPECT_EQ(again->FarmNoList(), request.FarmNoList());
    EXPECT_EQ(again->CropRef(), 70000);
    EXPECT_FALSE(again->isset.WeatherType);
    EXPECT_EQ(stream, "{}");
  }
  EXPECT_THROW(ProtocolSerializerFactory::Create()->Deserialize<Kivra::FarmCropAddReq>("\x15"),
               engine::thrift::TransportError);
}
