#include "engine/render/text/Font.h"

#include "engine/platform/files/Files.h"
#include "engine/platform/log/Log.h"
#include "engine/render/materials/Texture.h"
#include "engine/render/text/FontFile.h"
#include "engine/scene/Resources.h"

#include <thai/thwbrk.h>

#include <algorithm>
#include <stdexcept>

namespace engine {
namespace {

// The typefaces of the system that serve where the assets bring none; each has letters that those before it lack.
struct SystemFont {
  const char* path;
  float weight;
};
constexpr SystemFont kSystemFonts[] = {
    {"/usr/share/fonts/truetype/quicksand/Quicksand-Bold.ttf", 0},  // Latin, Vietnamese
    {"/usr/share/fonts/truetype/tlwg/Loma-Bold.ttf", 0},            // Thai
    {"/usr/share/fonts/truetype/wqy/wqy-microhei.ttc", 0.035f},     // Chinese, Japanese, Korean, Cyrillic, Greek
};
constexpr int kAtlasSide = 2048;
constexpr int kGap = 1;  // between letters, so that they do not run into each other

std::vector<std::shared_ptr<FontFile>> SystemFonts() {
  static auto& fonts = *new std::vector<std::shared_ptr<FontFile>>;
  if (!fonts.empty()) return fonts;
  for (auto& [path, weight] : kSystemFonts) {
    if (auto bytes = Files::Read(path)) fonts.push_back(std::make_shared<FontFile>(std::move(*bytes), weight));
  }
  return fonts;
}

std::uint32_t atlasVersion = 0;

constexpr bool IsBetween(char32_t c, char32_t low, char32_t high) { return c >= low && c <= high; }

// Thai.
constexpr bool IsUpperVowel(char32_t c) { return c == 0xE31 || IsBetween(c, 0xE34, 0xE37) || c == 0xE47 || c == 0xE4D; }
constexpr bool IsTone(char32_t c) { return IsBetween(c, 0xE48, 0xE4C); }
constexpr bool IsLowerVowel(char32_t c) { return IsBetween(c, 0xE38, 0xE3A); }
constexpr bool IsMark(char32_t c) { return IsUpperVowel(c) || IsTone(c) || IsLowerVowel(c) || c == 0xE4E; }
constexpr bool IsTall(char32_t c) { return c == 0xE1B || c == 0xE1D || c == 0xE1F; }
constexpr bool IsThai(char32_t c) { return IsBetween(c, 0xE01, 0xE5B); }
constexpr char32_t kSaraAm = 0xE33;

// Thai fonts have their marks in several heights, and further left for letters with a tall end.
constexpr std::pair<char32_t, char32_t> kLeftForms[] = {{0xE34, 0xF701}, {0xE35, 0xF702}, {0xE36, 0xF703},
                                                        {0xE37, 0xF704}, {0xE31, 0xF710}, {0xE4D, 0xF711},
                                                        {0xE47, 0xF712}};

char32_t ThaiForm(std::u32string_view text, std::size_t at) {
  char32_t c = text[at];
  if (!IsUpperVowel(c) && !IsTone(c)) return c;
  std::size_t base = at;
  while (base > 0 && IsMark(text[base])) base--;
  bool isTall = IsTall(text[base]);
  if (IsTone(c)) {
    bool isHigh = (at > 0 && IsUpperVowel(text[at - 1])) || (at + 1 < text.size() && text[at + 1] == kSaraAm);
    if (isHigh) return isTall ? 0xF713 + (c - 0xE48) : c;
    return (isTall ? 0xF705 : 0xF70A) + (c - 0xE48);
  }
  auto* form = std::ranges::find(kLeftForms, c, &std::pair<char32_t, char32_t>::first);
  return isTall && form != std::end(kLeftForms) ? form->second : c;
}

}  // namespace

static const AssetMaker<Font> maker("font",
                                    [](std::string bytes, const std::string&) { return Font::Read(std::move(bytes)); });

std::uint32_t Font::AtlasVersion() { return atlasVersion; }

std::shared_ptr<Font> Font::Default() {
  static auto& font = *new std::shared_ptr<Font>;
  if (!font) {
    font = Resources::Load<Font>("Fonts/Default");
    if (!font) font.reset(new Font(SystemFonts()));
    if (font->files_.empty()) LogWarning("This machine has none of the game's fonts: texts stay empty");
  }
  return font;
}

std::shared_ptr<Font> Font::Read(std::string bytes) {
  std::vector<std::shared_ptr<FontFile>> files = SystemFonts();
  files.insert(files.begin(), std::make_shared<FontFile>(std::move(bytes)));
  return std::shared_ptr<Font>(new Font(std::move(files)));
}

Font::Font(std::vector<std::shared_ptr<FontFile>> files)
    : files_(std::move(files)),
      atlas_(std::make_shared<Texture>(kAtlasSide, kAtlasSide, Texture::Format::Alpha)),
      shelves_(kAtlasSide) {}

Font::~Font() = default;

float Font::LineHeight(int size) const {
  return files_.empty() ? static_cast<float>(size) : files_[0]->LineHeight(size);
}
float Font::Ascent(int size) const { return files_.empty() ? static_cast<float>(size) : files_[0]->Ascent(size); }

Font::Glyph& Font::GlyphOf(char32_t character, const Style& style) const {
  auto [found, isNew] = glyphs_.try_emplace({style, character});
  Glyph& glyph = found->second;
  if (!isNew) return glyph;
  for (auto& file : files_) {
    glyph.number = file->Find(character);
    glyph.file = file.get();
    if (glyph.number != 0) break;
  }
  if (glyph.number == 0 && !files_.empty()) glyph.file = files_[0].get();  // its picture for what is missing
  if (!glyph.file) return glyph;
  auto measures = glyph.file->Measure(glyph.number, style.size, style.outline);
  glyph.advance = measures.advance;
  glyph.box = measures.box;
  return glyph;
}

float Font::Advance(char32_t character, int size) const { return GlyphOf(character, {size}).advance; }

float Font::Kerning(char32_t left, char32_t right, int size) const {
  const Glyph &a = GlyphOf(left, {size}), &b = GlyphOf(right, {size});
  return a.file && a.file == b.file ? a.file->Kerning(a.number, b.number, size) : 0;
}

std::vector<Font::Letter> Font::Line(std::u32string_view text, const Style& style) const {
  std::vector<Letter> letters;
  letters.reserve(text.size());
  float x = 0;
  for (std::size_t i = 0; i < text.size(); i++) {
    char32_t form = IsThai(text[i]) ? ThaiForm(text, i) : text[i];
    const Glyph& glyph = GlyphOf(form, style);
    if (i > 0) x += Kerning(text[i - 1], text[i], style.size);
    Rect box = glyph.box;
    box.x += x;
    letters.push_back({form, x, glyph.advance, box});
    x += glyph.advance;
  }
  return letters;
}

float Font::Width(std::u32string_view text, int size) const {
  auto line = Line(text, {size});
  return line.empty() ? 0 : line.back().x + line.back().advance;
}

Rect Font::Picture(char32_t character, const Style& style) {
  Glyph& glyph = GlyphOf(character, style);
  if (glyph.isDrawn || glyph.box.width <= 0) return glyph.picture;
  int width = static_cast<int>(glyph.box.width), height = static_cast<int>(glyph.box.height);
  if (width + kGap > kAtlasSide || height + kGap > kAtlasSide) return {};
  auto place = shelves_.Place(width + kGap, height + kGap);
  if (!place) {
    // Whatever is still shown asks again.
    shelves_.Clear();
    for (auto& [key, one] : glyphs_) one.isDrawn = false;
    atlasVersion++;
    place = shelves_.Place(width + kGap, height + kGap);
  }
  auto [x, y] = *place;
  // With the gap, which may hold the rest of an earlier letter.
  std::vector<std::uint8_t> pixels(static_cast<std::size_t>(width + kGap) * (height + kGap));
  auto drawn = glyph.file->Draw(glyph.number, style.size, style.outline);
  for (int row = 0; row < height; row++) {
    std::copy_n(&drawn[static_cast<std::size_t>(row) * width], width,
                &pixels[static_cast<std::size_t>(row) * (width + kGap)]);
  }
  atlas_->SetPart(static_cast<int>(x), static_cast<int>(y), width + kGap, height + kGap, pixels.data());
  constexpr float kSide = kAtlasSide;
  glyph.picture = {x / kSide, 1 - (y + glyph.box.height) / kSide, glyph.box.width / kSide, glyph.box.height / kSide};
  glyph.isDrawn = true;
  return glyph.picture;
}

namespace {

bool MayBreakBetween(char32_t before, char32_t after) {
  constexpr std::u32string_view kClosing =
      U"、。，．・：；？！゛゜ヽヾゝゞ々ー’”）〕］｝〉》」』】ぁぃぅぇぉっゃゅょゎァィゥェォッャュョヮヵヶ,.:;?!)]}";
  constexpr std::u32string_view kOpening = U"‘“（〔［｛〈《「『【([{";
  if (after == ' ' || after == U'\u3000') return false;
  if (before == ' ' || before == U'\u3000' || before == U'\u200B' || before == '-') return true;
  if (kClosing.find(after) != kClosing.npos || kOpening.find(before) != kOpening.npos) return false;
  auto isSign = [](char32_t c) {
    return IsBetween(c, 0x2E80, 0x9FFF) || IsBetween(c, 0xF900, 0xFAFF) || IsBetween(c, 0xFF00, 0xFFEF) ||
           IsBetween(c, 0x20000, 0x3FFFF);
  };
  return isSign(before) || isSign(after);
}

// Between words, which only a dictionary knows.
void FindThaiBreaks(std::u32string_view text, std::vector<bool>& breaks) {
  static ThBrk* dictionary = th_brk_new(nullptr);
  if (!dictionary) return;
  std::vector<thwchar_t> characters(text.begin(), text.end());
  characters.push_back(0);
  std::vector<int> found(text.size());
  int count = th_brk_wc_find_breaks(dictionary, characters.data(), found.data(), found.size());
  for (int i = 0; i < count; i++) {
    auto at = static_cast<std::size_t>(found[i]);
    if (at > 0 && at < text.size() && IsThai(text[at - 1]) && IsThai(text[at])) breaks[at] = true;
  }
}

}  // namespace

std::vector<bool> FindBreaks(std::u32string_view text) {
  std::vector<bool> breaks(text.size());
  for (std::size_t i = 1; i < text.size(); i++) breaks[i] = MayBreakBetween(text[i - 1], text[i]);
  if (std::ranges::any_of(text, IsThai)) FindThaiBreaks(text, breaks);
  return breaks;
}

}  // namespace engine
