/*
 * Checks how characters are sorted into kinds and how UTF-8 is decoded and encoded.
 */
#include "engine/platform/formats/Unicode.h"

#include <gtest/gtest.h>

namespace engine::Unicode {
namespace {

TEST(Unicode, TellsCharactersApart) {
  struct {
    char32_t character;
    Kind kind;
  } cases[] = {{U'É', Kind::UpperCase}, {U'é', Kind::LowerCase}, {U'한', Kind::WideLetter}, {U'々', Kind::OtherLetter},
               {U'٣', Kind::Digit},     {U'½', Kind::Other},     {U' ', Kind::Other},       {0x110000, Kind::Other}};
  for (auto& c : cases) EXPECT_EQ(KindOf(c.character), c.kind) << static_cast<int>(c.character);
  EXPECT_EQ(ToLower(U'É'), U'é');
}

TEST(Unicode, SurvivesBytesThatAreNoText) {
  EXPECT_EQ(Decode("a한😀"), U"a한😀");
  EXPECT_EQ(Encode(U"a한😀"), "a한😀");
  EXPECT_EQ(Decode("a\xFF\xC3"), U"a\uFFFD\uFFFD");
  // These bytes would be the surrogate U+D800, which UTF-8 forbids, so each of the three is
  // replaced by itself.
  EXPECT_EQ(Decode("\xED\xA0\x80"), U"\uFFFD\uFFFD\uFFFD");
}

}  // namespace
}  // namespace engine::Unicode
