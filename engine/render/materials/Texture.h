#pragma once

#include "engine/math/Bounds.h"
#include "engine/math/Color.h"
#include "engine/platform/formats/Image.h"
#include "engine/platform/log/Census.h"
#include "engine/scene/Asset.h"

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

class TextureOnCard;

// A picture that materials and widgets show. It reaches the graphics card when it is first drawn, and again after a
// change. Texture coordinates start at the lower left corner, the rows of an Image at the top.
class Texture : public Asset {
 public:
  enum class Format { Color, Alpha };  // Alpha: one byte a pixel, shown as white that is more or less opaque
  enum class Wrap { Clamp, Repeat };

  Texture();
  // Clear all over.
  Texture(int width, int height, Format format = Format::Color);
  explicit Texture(Image image);
  ~Texture() override;
  // From the bytes of a PNG or a JPEG. Throws std::runtime_error when they are neither.
  static std::shared_ptr<Texture> Decode(std::string_view bytes);

  int Width = 0, Height = 0;

  // Another picture in the place of this one, of whatever size.
  void SetPicture(Image image);
  // A part of it, from its upper left corner; the bytes are those of the format. Only that part is sent again.
  void SetPart(int x, int y, int width, int height, const std::uint8_t* bytes);
  // What SetPicture gave. For what was drawn on the card, see RenderTexture::Read.
  const std::vector<std::uint8_t>& Pixels() const { return pixels_; }
  Color PixelAt(int x, int y) const;  // from the lower left corner
  virtual std::string EncodePng() const;

  // Counts up with every change of the picture.
  std::uint32_t Version() const { return version_; }
  // Counts up whenever any texture gets a picture of another size than it had.
  static std::uint32_t Resizes();

  Format PixelFormat() const { return format_; }
  Wrap WrapMode() const { return wrap_; }
  void SetWrapMode(Wrap wrap);
  // Whether it is drawn smoothly when it is larger or smaller than its pixels.
  bool IsSmooth() const { return isSmooth_; }
  void SetSmooth(bool isSmooth);

 private:
  friend class TextureOnCard;
  Format format_ = Format::Color;
  Wrap wrap_ = Wrap::Clamp;
  bool isSmooth_ = true;
  std::uint32_t version_ = 0;
  bool isPatchwork_ = false;          // changes part by part, so that smaller copies of it would not keep up
  std::vector<std::uint8_t> pixels_;  // from the top row down
  // What the card does not know yet: a part of the picture, or all of it.
  struct Part {
    int left = 0, top = 0, right = 0, bottom = 0;
  };
  mutable Part unsent_;
  mutable bool isWholeUnsent_ = true;
  mutable std::unique_ptr<TextureOnCard> onCard_;
  [[no_unique_address]] Census::Entry<Census::Kind::Textures> counted_;
};

// A picture that is drawn into: by a camera, or by copying another one through a material. It lives on the card only;
// before anything was drawn it is clear.
class RenderTexture final : public Texture {
 public:
  RenderTexture(int width, int height);
  // What is in it now. Clear where nothing draws (no window, no off-screen display).
  Image Read() const;
  std::string EncodePng() const override;
};

}  // namespace engine
