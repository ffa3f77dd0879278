/*
 * Pins down how numbers, places, colours and times are converted between the game, the engine and
 * the wire format. Most cases sit at an edge: rounding, cut-off fractions, wrapped integers or a
 * sign.
 */
#include "game/foundation/ColorExtensions.h"
#include "game/foundation/EpochTimeExtensions.h"
#include "game/foundation/VectorExtensions.h"
#include "game/text/NumberExtensions.h"
#include "schema/wire/Common.h"

#include <gtest/gtest.h>

#include <limits>

namespace {

TEST(ToNumberString, WritesNumbersForPlayers) {
  EXPECT_EQ(ToNumberString(1234567), "1,234,567");
  EXPECT_EQ(ToNumberString(std::int16_t{-999}), "-999");
  // The smallest value has no positive counterpart in its type, so it cannot simply be negated
  // before its digits are written.
  EXPECT_EQ(ToNumberString(std::numeric_limits<std::int64_t>::min()), "-9,223,372,036,854,775,808");
  EXPECT_EQ(ToNumberString(1000, "N2"), "1,000.00");
  EXPECT_EQ(ToNumberString(7, "D2"), "07");
  EXPECT_EQ(ToNumberString(-12345, "D2"), "-12345");
  struct {
    double value;
    std::string_view format, text;
  } cases[] = {{1234.5, "N0", "1,235"},    {-0.4, "N0", "0"},     {999.999, "N2", "1,000.00"},
               {2.675, "N2", "2.68"},      {0.05, "N1", "0.1"},   {1e21, "F0", "1000000000000000000000"},
               {-1234.5, "F1", "-1234.5"}, {0.004, "N2", "0.00"}, {1200, "0.##", "1200"},
               {0.24, "0.#", "0.2"},       {0.004, "0.##", "0"}};
  // Halves are rounded away from zero as written in decimal: 2.675 gives 2.68 although its binary
  // value lies slightly below. A result of zero loses its minus sign.
  for (auto& c : cases) EXPECT_EQ(ToNumberString(c.value, c.format), c.text) << c.value;
  EXPECT_EQ(ToNumberString(1234.5f), "1,235");
  EXPECT_EQ(ToNumberString(0.1f, "N2"), "0.10");
  for (auto format : {"", "X", "N-1", "N2x"}) EXPECT_THROW(ToNumberString(1, format), std::invalid_argument) << format;
  EXPECT_THROW(ToNumberString(1.5, "D2"), std::invalid_argument);
}

TEST(VectorExtensions, ConvertPlaces) {
  auto pos = ToProtocolPos({70000, -4});
  // The wire holds 16 bits, so 70000 wraps round to 4464.
  EXPECT_EQ(pos->X(), 70000 - 65536);
  EXPECT_EQ(ToGridPos(*pos), GridPos(4464, -4));
  EXPECT_TRUE(pos->isset.X && pos->isset.Y);
  Kivra::GrPos3 place;
  place.SetX(3), place.SetY(-4), place.SetZ(7);
  EXPECT_EQ(ToGridPos(place), GridPos(3, -4));
  EXPECT_EQ(ToEngineVector3(*ToProtocolVector3({1, 2, 3.5f})), engine::Vector3(1, 2, 3.5f));
  EXPECT_EQ(ToEngineVector2(*ToProtocolVector2({1, -2})), (engine::Vector2{1, -2}));
  EXPECT_EQ(ToEngineVector2(GridPos(5, 6)), (engine::Vector2{5, 6}));
  // 1.26 times ten is 12.6, and the fraction is cut off towards zero for both signs.
  EXPECT_EQ(ToHeightShort(1.26f), 12);
  EXPECT_EQ(ToHeightShort(-1.26f), -12);
  EXPECT_EQ(ToHeightFloat(12), 1.2f);
}

TEST(ColorExtensions, ConvertColours) {
  auto rgb = ToProtocolRGB({0.999f, 1, 0, 0.5f});
  // 0.999 times 255 is 254.7, which is cut to 254. The RGB form ignores the given alpha and writes
  // 255.
  EXPECT_EQ(rgb->R(), 254);
  EXPECT_EQ(rgb->G(), 255);
  EXPECT_EQ(rgb->A(), 255);
  auto rgba = ToProtocolRGBA({0, 0, 0.2f, 0.5f});
  EXPECT_EQ(rgba->A(), 127);
  // Reading as RGB makes the colour opaque, while reading as RGBA keeps 127 of 255.
  EXPECT_EQ(ToEngineRGB(*rgba), (engine::Color{0, 0, 0.2f, 1}));
  EXPECT_EQ(ToEngineRGBA(*rgba).a, 127 / 255.f);
  engine::Color grey = Luminance({1, 0, 1, 0.25f});
  // Red and blue weigh 0.299 and 0.114, together 0.413. Alpha is passed through.
  EXPECT_FLOAT_EQ(grey.r, 0.413f);
  EXPECT_EQ(grey, (engine::Color{grey.r, grey.r, grey.r, 0.25f}));
}

TEST(EpochTime, CountsSecondsFrom1970) {
  EXPECT_EQ(ToDateTimeFromEpoch(86400), engine::DateTime(1970, 1, 2));
  EXPECT_EQ(ToDateTimeFromEpoch(-1), engine::DateTime(1969, 12, 31, 23, 59, 59));
}

}  // namespace
