/*
 * Text from the design tables is converted to records, plain values and dates, and these tests pin
 * down which spellings are accepted and which exception answers the others. An empty text is a
 * default value for the plain conversions but an error for a record. Each check makes its own
 * temporary string, so no state passes between them.
 */
#include "game/design/ConvertibleString.h"

#include "schema/design/Bingo.h"
#include "schema/wire/Common.h"
#include "schema/wire/Elf.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace Kivra {
namespace {

TEST(ConvertibleString, ListsThePartsOfARecord) {
  auto place = ConvertibleString("3,4,5").ToType<GrPos>();
  EXPECT_EQ(place->X(), 3);
  EXPECT_EQ(place->Y(), 4);

  auto point = ConvertibleString("1.5,-2.25").ToType<Vector3f>();
  EXPECT_EQ(point->X(), 1.5f);
  EXPECT_EQ(point->Y(), -2.25f);
  EXPECT_TRUE(point->isset.Y);
  EXPECT_FALSE(point->isset.Z) << "a part that the text does not have stays unset";

  auto effect = ConvertibleString("Fire,20").ToType<ElementEffectItem>();
  EXPECT_EQ(effect->ElementType(), Element::Fire);
  EXPECT_EQ(effect->Value(), 20);

  // The enum part may be a name or its number: "Coin" and "1" give the same reward type.
  for (const char* text : {"Coin,500", "1,500"}) {
    auto reward = ConvertibleString(text).ToType<Blueprint::BingoLineRewardDecl>();
    EXPECT_EQ(reward->RewardType(), Blueprint::BingoLineRewardType::Coin) << text;
    EXPECT_EQ(reward->CountOrID(), 500) << text;
  }
}

TEST(ConvertibleString, RefusesWhatIsNoSuchRecord) {
  EXPECT_THROW(ConvertibleString("").ToType<GrPos>(), std::invalid_argument);
  // An empty part is refused and does not count as zero, unlike a wholly empty text in ToInt32().
  EXPECT_THROW(ConvertibleString("3,").ToType<GrPos>(), std::invalid_argument);
  EXPECT_THROW(ConvertibleString("3,40000").ToType<GrPos>(), std::out_of_range);
  // Names are case-sensitive. The two record types report an unknown name differently:
  // out_of_range here, invalid_argument for the reward below.
  EXPECT_THROW(ConvertibleString("fire,20").ToType<ElementEffectItem>(), std::out_of_range);
  EXPECT_THROW(ConvertibleString("Gold,1").ToType<Blueprint::BingoLineRewardDecl>(), std::invalid_argument);
  EXPECT_THAT([] { ConvertibleString("1,2").ToType<MetaData>(); },
              testing::ThrowsMessage<std::invalid_argument>("Cannot convert \"1,2\" to Kivra.MetaData type."));
}

TEST(ConvertibleString, IsAPlainValueToo) {
  for (const char* text : {"1", "true"}) EXPECT_TRUE(ConvertibleString(text).ToBoolean()) << text;
  // Any other spelling tested here is simply false and does not throw, even "True" or "yes".
  for (const char* text : {"True", "yes", "0", ""}) EXPECT_FALSE(ConvertibleString(text).ToBoolean()) << text;
  EXPECT_EQ(ConvertibleString("").ToInt32(), 0);
  EXPECT_EQ(ConvertibleString(" +42 ").ToInt32(), 42);
  EXPECT_EQ(ConvertibleString("-0.5").GetDoubleValue(), -0.5);
  EXPECT_THROW(ConvertibleString("1 000").ToInt64(), std::invalid_argument);
  EXPECT_THROW(ConvertibleString("256").ToByte(), std::out_of_range);
  EXPECT_EQ(ConvertibleString("").ToChar(), u'\0');
  // This letter takes three bytes in UTF-8 but one UTF-16 unit, so the length must be counted
  // after decoding.
  EXPECT_EQ(ConvertibleString("가").ToChar(), u'가');
  EXPECT_THROW(ConvertibleString("ab").ToChar(), std::invalid_argument);
}

TEST(ConvertibleString, ReadsDates) {
  engine::DateTime leapDay(2024, 2, 29, 13, 5, 7);
  // With slashes, a leading year means year first, while 02/29/2024 is read month first.
  for (const char* text : {"2024-02-29T13:05:07", "2024/2/29 13:05:07", "02/29/2024 13:05:07"}) {
    EXPECT_EQ(ConvertibleString(text).ToDateTime(), leapDay) << text;
  }
  EXPECT_EQ(ConvertibleString("2024-02-29").ToDateTime(), leapDay.Date());
  EXPECT_EQ(ConvertibleString("").ToDateTime().Ticks, 0);
  for (const char* text : {"tomorrow", "2024-02", "2024-02-29-1", "2024-02-29 1:2:3:4"}) {
    EXPECT_THROW(ConvertibleString(text).ToDateTime(), std::invalid_argument) << text;
  }
}

}  // namespace
}  // namespace Kivra
