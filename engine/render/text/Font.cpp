#include "engine/render/text/Font.h"

#include "engine/platform/files/Files.h"
#include "engine/platform/formats/Unicode.h"
#include "engine/platform/log/Log.h"
#include "engine/platform/time/Clock.h"
#include "engine/render/materials/Texture.h"
#include "engine/render/text/FontFile.h"
#include "engine/scene/Resources.h"

#include <thai/thwbrk.h>

#include <algorithm>
#include <cmath>
#include <stdexcept>

namespace engine {
namespace {

// System fonts for letters that the assets' fonts lack. The first of them that has the letter is used.
struct SystemFont {
  const char* path;
  float weight;
};
constexpr SystemFont kSystemFonts[] = {
    {"/usr/share/fonts/truetype/quicksand/Quicksand-Bold.ttf", 0},  // Latin, Vietnamese
    {"/usr/share/fonts/truetype/tlwg/Loma-Bold.ttf", 0},            // Thai
    {"/usr/share/fonts/truetype/wqy/wqy-microhei.ttc", 0.035f},     // Chinese, Japanese, Korean, Cyrillic, Greek
};
constexpr int kFirstAtlasSide = 2048;
constexpr int kGap = 1;  // pixels between letters, so that they do not run into each other

std::vector<std::shared_ptr<FontFile>> SystemFonts() {
  static auto& fonts = *new std::vector<std::shared_ptr<FontFile>>;
  if (!fonts.empty()) return fonts;
  for (auto& [path, weight] : kSystemFonts) {
    try {
      if (auto bytes = Files::Read(path)) fonts.push_back(std::make_shared<FontFile>(std::move(*bytes), weight));
    } catch (...) {
      LogException(path);  // a damaged or unreadable font does not keep the game from using the others
    }
  }
  return fonts;
}

std::uint32_t atlasVersion = 0;

constexpr bool IsBetween(char32_t c, char32_t low, char32_t high) { return c >= low && c <= high; }

constexpr bool IsThai(char32_t c) { return IsBetween(c, 0xE01, 0xE5B); }

// The highest byte of a glyph is the index of its font file; the rest is the glyph's number in that file.
constexpr int kFileShift = 24;
Font::Glyph GlyphIn(std::size_t file, unsigned number) {
  return static_cast<Font::Glyph>(static_cast<std::uint32_t>(file) << kFileShift | number);
}
std::size_t FileOf(Font::Glyph glyph) { return static_cast<std::uint32_t>(glyph) >> kFileShift; }
unsigned NumberOf(Font::Glyph glyph) { return static_cast<std::uint32_t>(glyph) & ((1u << kFileShift) - 1); }

// A font remembers the letters of at most this many texts. Clocks alone bring a new text each second.
constexpr std::size_t kMostShaped = 4096;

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
      atlas_(std::make_shared<Texture>(kFirstAtlasSide, kFirstAtlasSide, Texture::Format::Alpha)),
      shelves_(kFirstAtlasSide) {}

Font::~Font() = default;

float Font::LineHeight(int size) const {
  return files_.empty() ? static_cast<float>(size) : files_[0]->LineHeight(size);
}
float Font::Ascent(int size) const { return files_.empty() ? static_cast<float>(size) : files_[0]->Ascent(size); }

// Placing letters in a line.

std::size_t Font::FileFor(std::u32string_view text, std::size_t first, std::size_t end) const {
  auto letters = text.substr(first, end - first);
  auto hasAll = [&](auto& file) { return std::ranges::all_of(letters, [&](char32_t c) { return file->Has(c); }); };
  auto found = std::ranges::find_if(files_, hasAll);
  if (found == files_.end()) found = std::ranges::find_if(files_, [&](auto& file) { return file->Has(letters[0]); });
  if (found == files_.end()) found = files_.begin();  // shows this file's picture for missing letters
  return static_cast<std::size_t>(found - files_.begin());
}

const std::vector<Font::SetLetter>& Font::Shape(std::u32string_view text) const {
  if (auto found = shaped_.find(text); found != shaped_.end()) return found->second;
  if (shaped_.size() == kMostShaped) shaped_.clear();
  std::vector<SetLetter>& letters = shaped_[std::u32string(text)];
  if (files_.empty()) return letters;
  std::vector<FontFile::Set> set;
  // Shapes the text in runs that use the same font file.
  std::size_t first = 0, file = 0;
  auto shape = [&](std::size_t end) {
    set.clear();
    files_[file]->Shape(text, first, end, set);
    for (auto& one : set) letters.push_back({GlyphIn(file, one.glyph), one.character, one.offset, one.advance});
    first = end;
  };
  for (std::size_t at = 0; at < text.size();) {
    std::size_t end = at + 1;
    while (end < text.size() && Unicode::IsMark(text[end])) end++;
    std::size_t own = FileFor(text, at, end);
    if (own != file && at > first) shape(at);
    file = own;
    at = end;
  }
  if (first < text.size()) shape(text.size());
  return letters;
}

std::vector<Font::Letter> Font::Line(std::u32string_view text, const Style& style) const {
  const std::vector<SetLetter>& shaped = Shape(text);
  std::vector<Letter> letters;
  letters.reserve(shaped.size());
  float x = 0, size = static_cast<float>(style.size);
  for (const SetLetter& letter : shaped) {
    // Rounds the vertical place, because an accent between two rows of pixels would be blurred.
    Vector2 origin{x + letter.offset.x * size, std::round(letter.offset.y * size)};
    Rect box = DrawnAs(letter.glyph, style).box;
    box.x += origin.x;
    box.y += origin.y;
    letters.push_back({letter.glyph, letter.character, x, letter.advance * size, origin, box});
    x += letter.advance * size;
  }
  return letters;
}

float Font::Width(std::u32string_view text, int size) const {
  float width = 0;
  for (const SetLetter& letter : Shape(text)) width += letter.advance;
  return width * static_cast<float>(size);
}

Font::Glyph Font::Find(char32_t character) const {
  const std::vector<SetLetter>& shaped = Shape({&character, 1});
  return shaped.empty() ? Glyph() : shaped[0].glyph;
}

// Drawing letters into the atlas.

Font::Drawn& Font::DrawnAs(Glyph glyph, const Style& style) const {
  auto [found, isNew] = drawn_.try_emplace({style, glyph});
  if (isNew && !files_.empty()) {
    found->second.box = files_[FileOf(glyph)]->Box(NumberOf(glyph), style.size, style.outline);
  }
  return found->second;
}

Rect Font::Box(Glyph glyph, const Style& style) const { return DrawnAs(glyph, style).box; }

// Called when the atlas is full. All texts that are shown then call Picture again. If the atlas gets full twice in one
// frame, it is too small for them, as on a very large screen, and is replaced by a larger one.
void Font::StartAtlasAnew() {
  if (std::exchange(fullInFrame_, Clock::FrameCount()) == Clock::FrameCount()) {
    int side = atlas_->Width * 2;
    outgrown_.push_back(std::exchange(atlas_, std::make_shared<Texture>(side, side, Texture::Format::Alpha)));
    shelves_ = ShelfPacker(side);
  }
  shelves_.Clear();
  for (auto& [key, one] : drawn_) one.isInAtlas = false;
  atlasVersion++;
}

Rect Font::Picture(Glyph glyph, const Style& style) {
  Drawn& drawn = DrawnAs(glyph, style);
  if (drawn.isInAtlas || drawn.box.width <= 0) return drawn.picture;
  int width = static_cast<int>(drawn.box.width), height = static_cast<int>(drawn.box.height);
  if (width + kGap > atlas_->Width || height + kGap > atlas_->Height) return {};
  auto place = shelves_.Place(width + kGap, height + kGap);
  if (!place) {
    StartAtlasAnew();
    place = shelves_.Place(width + kGap, height + kGap);
  }
  auto [x, y] = *place;
  // Also overwrites the gap, where a part of an earlier letter may be left.
  std::vector<std::uint8_t> pixels(static_cast<std::size_t>(width + kGap) * (height + kGap));
  auto picture = files_[FileOf(glyph)]->Draw(NumberOf(glyph), style.size, style.outline);
  for (int row = 0; row < height; row++) {
    std::copy_n(&picture[static_cast<std::size_t>(row) * width], width,
                &pixels[static_cast<std::size_t>(row) * (width + kGap)]);
  }
  atlas_->SetPart(static_cast<int>(x), static_cast<int>(y), width + kGap, height + kGap, pixels.data());
  auto side = static_cast<float>(atlas_->Width);
  drawn.picture = {x / side, 1 - (y + drawn.box.height) / side, drawn.box.width / side, drawn.box.height / side};
  drawn.isInAtlas = true;
  return drawn.picture;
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

// Finds the breaks between Thai words, for which a dictionary is needed.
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
