/*
 * Brings a texture's pixels onto the graphics card and keeps them current. Bind and Of both go
 * through Updated, which sends the whole texture or only its changed part and then marks it as
 * sent, so changes cost nothing until the texture is next used. Rows lie top first in a texture
 * but bottom first on the card, so both ways of sending turn them over.
 */
#include "engine/render/gl/TextureOnCard.h"

#include "engine/render/materials/Texture.h"

#include <algorithm>
#include <cstring>

namespace engine {
namespace {

// Textures with a side below this get no mipmaps, because they are hardly ever drawn much smaller than they are.
constexpr int kLeastSideWithCopies = 64;

// The texture unit for sending, so that textures that are bound for drawing stay bound.
constexpr GLenum kSpareUnit = GL_TEXTURE7;

std::size_t PixelBytes(Texture::Format format) { return format == Texture::Format::Color ? 4 : 1; }

}  // namespace

TextureOnCard& TextureOnCard::Updated(const Texture& texture) {
  if (!texture.onCard_) texture.onCard_ = std::make_unique<TextureOnCard>();
  TextureOnCard& card = *texture.onCard_;
  // A part can only go into storage that SendAll has made, so a missing object needs everything.
  // `unsent_.right` is 0 when no part has changed.
  if (!card.object_.Exists() || texture.isWholeUnsent_) {
    card.SendAll(texture);
  } else if (texture.unsent_.right > 0) {
    card.SendPart(texture);
  }
  texture.isWholeUnsent_ = false;
  texture.unsent_ = {};
  return card;
}

void TextureOnCard::Bind(const Texture& texture, int unit, bool repeats) {
  TextureOnCard& card = Updated(texture);
  glActiveTexture(GL_TEXTURE0 + unit);
  glBindTexture(GL_TEXTURE_2D, card.object_.Get());
  repeats |= texture.wrap_ == Texture::Wrap::Repeat;
  // SetWrap acts on the active unit, so this has to follow the binding above.
  if (repeats != card.repeats_) card.SetWrap(repeats);
}

void TextureOnCard::SetWrap(bool repeats) {
  repeats_ = repeats;
  for (GLenum way : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T}) {
    glTexParameteri(GL_TEXTURE_2D, way, repeats ? GL_REPEAT : GL_CLAMP_TO_EDGE);
  }
}

GLuint TextureOnCard::Of(const Texture& texture) { return Updated(texture).object_.Get(); }

void TextureOnCard::SendAll(const Texture& texture) {
  bool isAlpha = texture.format_ == Texture::Format::Alpha;
  glActiveTexture(kSpareUnit);
  glBindTexture(GL_TEXTURE_2D, object_.Get());
  // The card expects the lowest row first.
  std::size_t row = texture.Width * PixelBytes(texture.format_);
  const std::vector<std::uint8_t>& pixels = texture.Pixels();
  bool hasPixels = !pixels.empty();  // a RenderTexture has none and starts clear
  // Starts as zeros, which is what makes a texture without pixels clear.
  std::vector<std::uint8_t> turned(row * texture.Height);
  for (int y = 0; y < texture.Height && hasPixels; y++) {
    std::memcpy(&turned[y * row], &pixels[(texture.Height - 1 - y) * row], row);
  }
  int width = std::max(texture.Width, 1), height = std::max(texture.Height, 1);
  // Rows lie without gaps. With the usual alignment of 4, a row of 5 one-byte pixels would be read
  // as 8 bytes.
  glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
  glTexImage2D(GL_TEXTURE_2D, 0, isAlpha ? GL_R8 : GL_RGBA8, width, height, 0, isAlpha ? GL_RED : GL_RGBA,
               GL_UNSIGNED_BYTE, turned.empty() ? nullptr : turned.data());
  // Shaders then read white with the stored byte as alpha, so a colour can be multiplied as with
  // any other texture.
  if (isAlpha) {
    for (GLenum part : {GL_TEXTURE_SWIZZLE_R, GL_TEXTURE_SWIZZLE_G, GL_TEXTURE_SWIZZLE_B}) {
      glTexParameteri(GL_TEXTURE_2D, part, GL_ONE);
    }
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_SWIZZLE_A, GL_RED);
  }
  hasSmaller_ = texture.isSmooth_ && !texture.isPatchwork_ && !isAlpha && hasPixels &&
                std::min(width, height) >= kLeastSideWithCopies;
  if (hasSmaller_) glGenerateMipmap(GL_TEXTURE_2D);
  GLint smooth = texture.isSmooth_ ? GL_LINEAR : GL_NEAREST;
  // A filter that asks for mipmaps where there are none would make the texture incomplete.
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, hasSmaller_ ? GL_LINEAR_MIPMAP_LINEAR : smooth);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, smooth);
  // Puts the card and repeats_ in the same state; Bind turns repeating on where it is wanted.
  SetWrap(false);
  // Large pictures would take the same memory twice. The file gives the pixels again, for example for a new card.
  if (!texture.file_.empty()) texture.pixels_ = std::vector<std::uint8_t>();
}

// With a height of 4 and a part from row 1 up to row 3, row 2 is sent first and lands in the
// card's row 4 - 3 = 1.
void TextureOnCard::SendPart(const Texture& texture) {
  auto& part = texture.unsent_;
  std::size_t pixel = PixelBytes(texture.format_);
  int width = part.right - part.left, height = part.bottom - part.top;
  std::vector<std::uint8_t> turned(width * height * pixel);
  for (int y = 0; y < height; y++) {
    std::memcpy(&turned[y * width * pixel],
                &texture.pixels_[((part.bottom - 1 - y) * static_cast<std::size_t>(texture.Width) + part.left) * pixel],
                width * pixel);
  }
  glActiveTexture(kSpareUnit);
  glBindTexture(GL_TEXTURE_2D, object_.Get());
  glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
  glTexSubImage2D(GL_TEXTURE_2D, 0, part.left, texture.Height - part.bottom, width, height,
                  pixel == 1 ? GL_RED : GL_RGBA, GL_UNSIGNED_BYTE, turned.data());
}

}  // namespace engine
