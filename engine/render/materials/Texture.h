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

// A picture that materials and widgets show. It is sent to the graphics card when it is first drawn, and again after a
// change. Texture coordinates start at the lower left corner, but the rows of an Image start at the top.
class Texture : public Asset {
 public:
  enum class Format { Color, Alpha };  // Alpha: one byte a pixel, shown as white that is more or less opaque
  enum class Wrap { Clamp, Repeat };

  Texture();
  // Creates a picture that is fully transparent.
  Texture(int width, int height, Format format = Format::Color);
  explicit Texture(Image image);
  // Reads a file like Decode(), but keeps it, so that the pixels can be given up once they are on the graphics card.
  // Without a card, as in most tests, they are unpacked only when somebody asks for them. If they are damaged, the
  // picture is clear, and the log names it.
  Texture(std::string file, const std::string& name);
  ~Texture() override;
  // Reads a PNG or JPEG file. Throws std::runtime_error if the bytes are neither.
  static std::shared_ptr<Texture> Decode(std::string_view bytes);

  int Width = 0, Height = 0;

  // Replaces the picture by another, which may have another size.
  void SetPicture(Image image);
  // Replaces a part of the picture; `x` and `y` count from the upper left corner, and `bytes` has the texture's format.
  // Costs less than SetPicture, because usually only this part is sent to the graphics card again.
  void SetPart(int x, int y, int width, int height, const std::uint8_t* bytes);
  // Returns the pixels of the file, or those set by SetPicture and SetPart; they are valid until the texture is drawn
  // or changed. For a picture that was drawn on the card, see RenderTexture::Read.
  const std::vector<std::uint8_t>& Pixels() const;
  Color PixelAt(int x, int y) const;  // x and y count from the lower left corner
  virtual std::string EncodePng() const;

  // Increases with every change of the picture.
  std::uint32_t Version() const { return version_; }
  // Increases whenever the picture of any texture changes its size.
  static std::uint32_t Resizes();

  Format PixelFormat() const { return format_; }
  Wrap WrapMode() const { return wrap_; }
  void SetWrapMode(Wrap wrap);
  // Whether the picture is smoothed when it is drawn larger or smaller than it is.
  bool IsSmooth() const { return isSmooth_; }
  void SetSmooth(bool isSmooth);

 private:
  friend class TextureOnCard;
  Format format_ = Format::Color;
  Wrap wrap_ = Wrap::Clamp;
  bool isSmooth_ = true;
  std::uint32_t version_ = 0;
  bool isPatchwork_ = false;  // changes part by part, so its mipmaps would be out of date
  mutable std::string file_;  // from which the pixels can be unpacked; empty for a picture that exists only in memory
  mutable std::vector<std::uint8_t> pixels_;  // from the top row down; empty while only the file is kept
  // The part of the picture that has not been sent to the graphics card yet; isWholeUnsent_ stands for all of it.
  struct Part {
    int left = 0, top = 0, right = 0, bottom = 0;
  };
  mutable Part unsent_;
  mutable bool isWholeUnsent_ = true;
  mutable std::unique_ptr<TextureOnCard> onCard_;
  [[no_unique_address]] Census::Entry<Census::Kind::Textures> counted_;
};

// A picture into which a camera draws, or into which another picture is copied. It exists only on the graphics card,
// and is clear until something is drawn.
class RenderTexture final : public Texture {
 public:
  RenderTexture(int width, int height);
  // Returns the current picture; a clear one if nothing can be drawn (no window, no off-screen display).
  Image Read() const;
  std::string EncodePng() const override;
};

}  // namespace engine
