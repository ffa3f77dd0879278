#pragma once

#include "engine/render/gl/Card.h"

namespace engine {

class Texture;

// What the card has of a texture.
class TextureOnCard {
 public:
  // Sends what has changed, and binds it at the given unit.
  static void Bind(const Texture& texture, int unit);
  static GLuint Of(const Texture& texture);

 private:
  static TextureOnCard& Updated(const Texture& texture);
  void SendAll(const Texture& texture);
  void SendPart(const Texture& texture);

  gl::Name name_ = gl::TextureName();
  bool hasSmaller_ = false;  // smaller copies for when it is drawn small
};

}  // namespace engine
