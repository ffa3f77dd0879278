/*
 * Keeps a picture in memory and records what of it the graphics card still lacks. A texture made
 * from a file holds the packed bytes, and Pixels unpacks them on demand; once SetPicture or
 * SetPart has changed the picture, the file is dropped and the pixels are the only source. Both
 * raise the version and mark the whole picture or a rectangle as unsent, for TextureOnCard to use.
 * A RenderTexture has no pixels here and reads them back from the card.
 */
#include "engine/render/materials/Texture.h"

#include "engine/platform/log/Log.h"
#include "engine/render/gl/Context.h"
#include "engine/render/gl/RenderTarget.h"
#include "engine/render/gl/TextureOnCard.h"
#include "engine/scene/Resources.h"

#include <algorithm>
#include <cstring>
#include <stdexcept>
#include <utility>

namespace engine {

static const AssetMaker<Texture> textureMaker("texture", [](std::string bytes, const std::string& name) {
  return std::make_shared<Texture>(std::move(bytes), name);
});

// One count for all textures.
static std::uint32_t resizes = 0;

std::uint32_t Texture::Resizes() { return resizes; }

Texture::Texture() = default;
// Defined here, where TextureOnCard is a complete type, because the unique_ptr must be able to
// delete it.
Texture::~Texture() = default;

Texture::Texture(int width, int height, Format format) : Width(width), Height(height), format_(format) {
  if (width < 0 || height < 0 || width > Image::kMaxSide || height > Image::kMaxSide) {
    throw std::invalid_argument("A texture cannot have that size");
  }
  // The bytes start at 0, which is clear in both formats. A picture of 64 by 32 takes 8192 bytes
  // in colour and 2048 as Alpha.
  pixels_.resize(static_cast<std::size_t>(width) * height * (format == Format::Color ? 4 : 1));
}

Texture::Texture(Image image) { SetPicture(std::move(image)); }

Texture::Texture(std::string file, const std::string& name) : Asset(name), file_(std::move(file)) {
  Image size = Image::DecodeSize(file_);
  Width = size.Width;
  Height = size.Height;
  if (gl::IsReady()) Pixels();  // so that no frame has to wait for it in the middle of the game
}

std::shared_ptr<Texture> Texture::Decode(std::string_view bytes) {
  return std::make_shared<Texture>(Image::Decode(bytes));
}

// Const for the caller, but the first call may unpack the file into the mutable pixels, and so can
// take much longer than later ones.
const std::vector<std::uint8_t>& Texture::Pixels() const {
  if (file_.empty() || !pixels_.empty()) return pixels_;
  try {
    pixels_ = Image::Decode(file_).Pixels;
  } catch (const std::exception& error) {
    LogError("The picture '{}' is damaged: {}", Name(), error.what());
    // Without the file the next call does not try and log again. The clear pixels have the
    // expected size, so callers can index them as usual.
    file_.clear();
    pixels_.resize(static_cast<std::size_t>(Width) * Height * 4);
  }
  return pixels_;
}

void Texture::SetPicture(Image image) {
  // Checked before anything is changed, so the old picture survives the exception.
  if (image.Pixels.size() != static_cast<std::size_t>(image.Width) * image.Height * 4) {
    throw std::invalid_argument("A picture has another number of pixels than its size says");
  }
  // A width of 0 means that there was no picture yet, and the first one is not a change of size.
  if (Width != 0 && (Width != image.Width || Height != image.Height)) resizes++;
  Width = image.Width;
  Height = image.Height;
  format_ = Format::Color;
  file_.clear();
  pixels_ = std::move(image.Pixels);
  isWholeUnsent_ = true;
  version_++;
}

void Texture::SetPart(int x, int y, int width, int height, const std::uint8_t* bytes) {
  if (x < 0 || y < 0 || width < 0 || height < 0 || x + width > Width || y + height > Height) {
    throw std::invalid_argument("A part of a texture reaches beyond it");
  }
  if (width == 0 || height == 0) return;
  // The order matters: once the file is cleared, there would be nothing left to unpack, and the
  // rest of the picture would be lost.
  Pixels();
  file_.clear();  // it no longer shows the whole picture
  std::size_t pixel = format_ == Format::Color ? 4 : 1;
  for (int row = 0; row < height; row++) {
    // The rows of the source follow each other without gaps. In a colour texture 8 pixels wide, a
    // part at x 2, y 1 starts at byte (1 * 8 + 2) * 4 = 40.
    std::memcpy(&pixels_[((y + row) * static_cast<std::size_t>(Width) + x) * pixel], bytes + row * width * pixel,
                width * pixel);
  }
  version_++;
  // The first part ever set sends the whole picture once more, as a picture that changes by parts
  // is treated differently on the card; later parts add only their rectangle.
  isWholeUnsent_ |= !std::exchange(isPatchwork_, true);
  // A right edge of 0 means that nothing is waiting, and without this line the rectangle would
  // always stretch to the upper left corner. Parts of 5 by 5 at (10, 10) and 4 by 4 at (20, 0)
  // join to left 10, top 0, right 24, bottom 15.
  if (unsent_.right == 0) unsent_ = {x, y, x + width, y + height};
  unsent_ = {std::min(unsent_.left, x), std::min(unsent_.top, y), std::max(unsent_.right, x + width),
             std::max(unsent_.bottom, y + height)};
}

Color Texture::PixelAt(int x, int y) const {
  if (x < 0 || y < 0 || x >= Width || y >= Height || Pixels().empty()) return Color::Clear();
  // Flips y, because the top row is stored first: with a height of 4, y 0 is row 3.
  std::size_t pixel = static_cast<std::size_t>(Height - 1 - y) * Width + x;
  if (format_ == Format::Alpha) return Color::White().WithAlpha(static_cast<float>(pixels_[pixel]) / 255);
  const std::uint8_t* bytes = &pixels_[pixel * 4];
  return Color::FromBytes(bytes[0], bytes[1], bytes[2], bytes[3]);
}

std::string Texture::EncodePng() const {
  if (format_ == Format::Color) return Image{Width, Height, Pixels()}.EncodePng();
  // Starts all white and opaque; the loop then puts each stored byte into the alpha channel.
  Image image{Width, Height, std::vector<std::uint8_t>(pixels_.size() * 4, 255)};
  for (std::size_t i = 0; i < pixels_.size(); i++) image.Pixels[i * 4 + 3] = pixels_[i];
  return image.EncodePng();
}

void Texture::SetWrapMode(Wrap wrap) {
  // The picture stays the same, so the version does not change, but it is marked to be sent again.
  // The |= keeps a mark that is already waiting.
  isWholeUnsent_ |= wrap != wrap_;
  wrap_ = wrap;
}

void Texture::SetSmooth(bool isSmooth) {
  isWholeUnsent_ |= isSmooth != isSmooth_;
  isSmooth_ = isSmooth;
}

RenderTexture::RenderTexture(int width, int height) {
  // At least 1, because a fraction of a small picture's size may round to 0.
  Width = std::clamp(width, 1, Image::kMaxSide);
  Height = std::clamp(height, 1, Image::kMaxSide);
}

Image RenderTexture::Read() const {
  if (gl::IsReady()) return gl::ReadPicture(*this, {0, 0, static_cast<float>(Width), static_cast<float>(Height)});
  return {Width, Height, std::vector<std::uint8_t>(static_cast<std::size_t>(Width) * Height * 4)};
}

// The inherited method would encode the pixels in memory, which are empty here.
std::string RenderTexture::EncodePng() const { return Read().EncodePng(); }

}  // namespace engine
