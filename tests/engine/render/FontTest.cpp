#include "engine/render/text/Font.h"

#include "engine/render/materials/Texture.h"
#include "tests/support/EngineTest.h"

namespace engine {
namespace {

class FontTest : public EngineTest {
 protected:
  Font& font = *Font::Default();
};

TEST_F(FontTest, HasTheLettersOfEveryLanguage) {
  float missing = font.Width(U"\uE123", 20);
  for (std::u32string_view letters :
       {U"Aäñłğệ", U"Жб", U"Ωπ", U"กน้ำ", U"あアー", U"町個収穫", U"镇获欢", U"鎮獲歡", U"한국어", U"0,!"}) {
    for (char32_t letter : letters) {
      Rect picture = font.Picture(font.Find(letter), {20});
      EXPECT_GT(picture.width, 0) << static_cast<std::uint32_t>(letter);
    }
  }
  EXPECT_GT(missing, 0) << "a letter that there is not shows as a box";
}

TEST_F(FontTest, MeasuresALineAsItsLettersStand) {
  auto line = font.Line(U"Kivra", {32});
  ASSERT_EQ(line.size(), 5u);
  for (std::size_t i = 1; i < line.size(); i++) EXPECT_GT(line[i].x, line[i - 1].x);
  EXPECT_FLOAT_EQ(font.Width(U"Kivra", 32), line[4].x + line[4].advance);
  EXPECT_NEAR(font.Width(U"Kivra", 64), 2 * font.Width(U"Kivra", 32), 2);
  EXPECT_GT(font.Ascent(32), line[0].box.Max().y);
  EXPECT_GT(font.LineHeight(32), 32);
  // An outline makes a letter's picture larger on all sides, but does not move the next letter.
  auto outline = font.Line(U"Kivra", {32, 3});
  EXPECT_LT(outline[0].box.x, line[0].box.x);
  EXPECT_GT(outline[0].box.height, line[0].box.height + 4);
  EXPECT_EQ(outline[4].x, line[4].x);
}

TEST_F(FontTest, PutsThaiMarksOverTheirLetters) {
  // The tone mark of the second word stands higher, because there is a vowel below it.
  auto plain = font.Line(U"ก่", {40}), high = font.Line(U"กี่", {40});
  EXPECT_NEAR(plain[1].advance, 0, 0.5f);
  EXPECT_LT(plain[1].box.x, plain[0].advance);
  EXPECT_GT(high[2].box.y, plain[1].box.y + 2);
}

TEST_F(FontTest, SetsLettersByTheirShapes) {
  auto alone = [&](std::u32string_view text) {
    float width = 0;
    for (char32_t letter : text) width += font.Width({&letter, 1}, 40);
    return width;
  };
  EXPECT_LT(font.Width(U"AVATAR To", 40), alone(U"AVATAR To") - 4) << "V fits between two As";
  EXPECT_NEAR(font.Width(U"HIH", 40), alone(U"HIH"), 1);
  // A letter and its marks count as one character, also if a mark is drawn in two pieces.
  auto water = font.Line(U"น้ำใส", {40});
  std::vector<std::size_t> characters;
  for (auto& letter : water) characters.push_back(letter.character);
  EXPECT_EQ(characters, (std::vector<std::size_t>{0, 0, 0, 0, 3, 4}));
  // Letters from several font files in one line.
  auto mixed = font.Line(U"A町ก้B", {40});
  ASSERT_EQ(mixed.size(), 5u);
  EXPECT_EQ(mixed[4].character, 4u);
  EXPECT_GT(mixed[4].x, mixed[2].x + 10);
}

TEST_F(FontTest, BreaksLinesWhereTheLanguageAllowsIt) {
  struct {
    std::u32string_view text, breaks;  // '|' marks a character before which the line may break
  } cases[] = {
      {U"to the town", U"   |   |   "},
      {U"町へ。はい", U" | ||"},  // no line begins with a full stop
      {U"「町」", U"  "},
      {U"เมืองของเรา", U"     |  |  "},  // "our town"
  };
  for (auto& c : cases) {
    auto breaks = FindBreaks(c.text);
    ASSERT_EQ(breaks.size(), c.text.size());
    for (std::size_t i = 0; i < breaks.size(); i++) {
      EXPECT_EQ(breaks[i], i < c.breaks.size() && c.breaks[i] == '|') << i << " of " << (&c - cases);
    }
  }
}

TEST_F(FontTest, StartsTheAtlasAnewWhenItIsFull) {
  auto own = Font::Default();
  std::uint32_t version = own->AtlasVersion();
  Rect first = own->Picture(own->Find(U'町'), {20});
  for (int size = 100; size < 500 && own->AtlasVersion() == version; size++) own->Picture(own->Find(U'町'), {size});
  ASSERT_NE(own->AtlasVersion(), version);
  Rect again = own->Picture(own->Find(U'町'), {20});
  EXPECT_EQ(again.Size(), first.Size());
  EXPECT_NE(again, first);
}

TEST_F(FontTest, TheAtlasGrowsIfOneFrameFillsItTwice) {
  auto own = Font::Default();
  int side = own->Atlas()->Width;
  for (int size = 100; size < 500 && own->Atlas()->Width == side; size++) own->Picture(own->Find(U'街'), {size});
  EXPECT_EQ(own->Atlas()->Width, 2 * side);
}

}  // namespace
}  // namespace engine
