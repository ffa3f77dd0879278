#pragma once

#include "engine/render/gl/Card.h"

namespace engine {

class Texture;

// What the card has of a texture.
class TextureOnCard {
 public:
  // Sends what has changed, and binds it at the given unit. It repeats when it says so itself, or is told to.
  static void Bind(const Texture& texture, int unit, bool repeats = false);
  static GLuint Of(const Texture& texture);

 private:
  static TextureOnCard& Updated(const Texture& texture);
  void SendAll(const Texture& texture);
  void SendPart(const Texture& texture);
  void SetWrap(bool repeats);  // while it is bound

  gl::Name name_ = gl::TextureName();
  bool hasSmaller_ = false;  // smaller copies for when it is drawn small
  bool repeats_ = false;
};

}  // namespace engine
