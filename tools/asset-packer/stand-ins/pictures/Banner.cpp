/*
 * Paints the ground of a banner from shapes, then works on the finished image pixel by pixel,
 * because icons and letters come as grids of pixels. Everything that is put on top goes through
 * one blending function, which also cuts off what lies outside. The contents stand in a row of
 * equal cells, and each icon is painted before its amount, which overlaps it. From the ground on,
 * places count from the upper left corner with y going down.
 */
#include "tools/asset-packer/stand-ins/pictures/Banner.h"

#include "engine/platform/files/Files.h"
#include "engine/platform/formats/Unicode.h"
#include "engine/render/text/FontFile.h"
#include "tools/asset-packer/stand-ins/craft/Palette.h"
#include "tools/painting/Picture.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

namespace standins::pictures {
namespace {

using namespace painting;

// Sizes and places in a banner, in pixels from its upper left corner.
constexpr int kBannerWidth = 650, kBannerHeight = 210, kIconSide = 88;
constexpr float kTitleY = 46, kIconY = 104, kNameY = 184, kWidestCell = 160;
constexpr const char* kTypeface = "/usr/share/fonts/truetype/quicksand/Quicksand-Bold.ttf";

engine::Image PaintGround() {
  // A picture is measured in points, here half as many as the banner has pixels: 325 by 105.
  constexpr Vector2 kSize{kBannerWidth / 2, kBannerHeight / 2};
  Shape frame = Box({}, kSize, 11);
  return Picture(kBannerWidth / 2, kBannerHeight / 2)
      .Paint(frame, Paint(kCream), Paint(kYellow))
      .Paint(frame & Star({}, 260, 16, 16), Paint(kWhite, 0.5f))
      .ToImage();
}

// Moves the colour of a pixel towards `color` by its alpha: a byte of 200 under black with alpha
// 0.25 becomes 150. The pixel's own alpha stays as it is, so the ground keeps its outline.
void Blend(engine::Image& image, int x, int y, const Color& color) {
  if (x < 0 || y < 0 || x >= image.Width || y >= image.Height) return;
  std::uint8_t* pixel = &image.Pixels[(static_cast<std::size_t>(y) * image.Width + x) * 4];
  for (float part : {color.r, color.g, color.b}) {
    *pixel = static_cast<std::uint8_t>(std::lround(std::lerp(static_cast<float>(*pixel), part * 255, color.a)));
    pixel++;
  }
}

// Draws an icon in the size that icons have in a banner. Each pixel is the mean of several pixels of the icon, in which
// transparent ones have no weight.
void PutIcon(engine::Image& image, const engine::Image& icon, Vector2 center) {
  constexpr int kSteps = 3;
  for (int y = 0; y < kIconSide; y++) {
    for (int x = 0; x < kIconSide; x++) {
      Color sum = Color::Clear();
      for (int step = 0; step < kSteps * kSteps; step++) {
        // Takes 3 by 3 samples for each pixel, thus 264 along each side. Width and height are
        // scaled separately, so an icon that is not square gets stretched.
        int column = (x * kSteps + step % kSteps) * icon.Width / (kIconSide * kSteps);
        int row = (y * kSteps + step / kSteps) * icon.Height / (kIconSide * kSteps);
        const std::uint8_t* pixel = &icon.Pixels[(static_cast<std::size_t>(row) * icon.Width + column) * 4];
        float cover = static_cast<float>(pixel[3]) / 255;
        sum = {sum.r + pixel[0] * cover, sum.g + pixel[1] * cover, sum.b + pixel[2] * cover, sum.a + cover};
      }
      // Without any cover there is nothing to paint, and the division below would be by zero.
      if (sum.a == 0) continue;
      // The colour is divided by the cover found, but the alpha by all nine samples: three opaque
      // samples out of nine give their own mean colour at a third of full strength.
      float whole = 255 * sum.a;
      Blend(image, static_cast<int>(center.x) + x - kIconSide / 2, static_cast<int>(center.y) + y - kIconSide / 2,
            {sum.r / whole, sum.g / whole, sum.b / whole, sum.a / (kSteps * kSteps)});
    }
  }
}

struct Writing {
  int size;
  int color;
  float outline = 0;
  int outlineColor = kWhite;
};

// Keeps a reference to the image, which must outlive the writer, and reads the typeface once for
// all texts.
class Writer {
 public:
  explicit Writer(engine::Image& image) : image_(image), font_(ReadTypeface()) {}

  // Writes the text in one line around `center`, in a smaller size if the line would be wider than `width`.
  void Write(const std::string& text, Vector2 center, float width, Writing how) const {
    std::u32string characters = engine::Unicode::Decode(text);
    std::vector<engine::FontFile::Set> letters;
    font_.Shape(characters, 0, characters.size(), letters);
    float length = 0;
    for (const auto& letter : letters) length += letter.advance;
    // An empty text has no length to divide the width by.
    if (length == 0) return;
    // Advances are in units of the letter size. Rounding down keeps the line within the width: 20
    // units in 590 pixels allow a size of 29. The outline is not counted.
    how.size = std::min(how.size, static_cast<int>(width / length));
    Vector2 start(center.x - length * static_cast<float>(how.size) / 2, center.y);
    // The outlines of the whole line come first, so that no letter's outline covers the letter
    // before it.
    if (how.outline > 0) DrawLine(letters, start, how.size, how.outline, how.outlineColor);
    DrawLine(letters, start, how.size, 0, how.color);
  }

 private:
  static std::string ReadTypeface() {
    auto bytes = engine::Files::Read(kTypeface);
    if (!bytes) throw std::runtime_error(std::string("The typeface of the interface is missing: ") + kTypeface);
    return *bytes;
  }

  void DrawLine(const std::vector<engine::FontFile::Set>& letters, Vector2 pen, int size, float outline,
                int color) const {
    for (const auto& letter : letters) {
      engine::Rect box = font_.Box(letter.glyph, size, outline);
      std::vector<std::uint8_t> cover = font_.Draw(letter.glyph, size, outline);
      int width = static_cast<int>(box.width);
      int left = static_cast<int>(std::lround(pen.x + letter.offset.x * static_cast<float>(size) + box.x));
      // The glyph's box is measured upwards but rows run downwards, so the top row lies above the
      // pen by the box's y plus its height.
      int top = static_cast<int>(std::lround(pen.y - box.y - box.height));
      for (int i = 0; i < std::ssize(cover); i++) {
        float part = static_cast<float>(cover[static_cast<std::size_t>(i)]) / 255;
        Blend(image_, left + i % width, top + i / width, Paint(color, part));
      }
      pen.x += letter.advance * static_cast<float>(size);
    }
  }

  engine::Image& image_;
  engine::FontFile font_;
};

}  // namespace

engine::Image PaintBanner(const std::string& title, const std::vector<Content>& contents, bool isOneOfThem) {
  engine::Image banner = PaintGround();
  Writer writer(banner);
  writer.Write(title, {kBannerWidth / 2, kTitleY}, kBannerWidth - 60, {.size = 32, .color = kRed, .outline = 3});
  // Three contents get the widest cell, 160, and stand at 165, 325 and 485; five get 126 each. The
  // maximum keeps the divisor above zero when there are no contents.
  float cell =
      std::min(kWidestCell, (kBannerWidth - 20.0f) / static_cast<float>(std::max<std::size_t>(contents.size(), 1)));
  Vector2 place((kBannerWidth - cell * static_cast<float>(contents.size() - 1)) / 2, kIconY);
  for (const Content& content : contents) {
    PutIcon(banner, content.Icon, place);
    // The amount goes over the lower right corner of the icon, which reaches 44 pixels from its
    // middle.
    writer.Write(content.Amount, {place.x + 32, kIconY + 40}, cell / 2,
                 {.size = 28, .color = kWhite, .outline = 3, .outlineColor = kDarkWood});
    writer.Write(content.Name, {place.x, kNameY}, cell - 10, {.size = 21, .color = kDarkWood});
    bool isLast = &content == &contents.back();
    if (isOneOfThem && !isLast)
      writer.Write("or", {place.x + cell / 2, kIconY + 8}, cell, {.size = 24, .color = kDarkWood});
    place.x += cell;
  }
  return banner;
}

}  // namespace standins::pictures
