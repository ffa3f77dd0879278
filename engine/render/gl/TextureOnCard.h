#pragma once

#include "engine/render/gl/Context.h"

namespace engine {

class Texture;

// The copy of a texture on the graphics card.
class TextureOnCard {
 public:
  // Sends changes of the texture to the card and binds it to a texture unit. It repeats if `repeats` is true or its own
  // wrap mode says so.
  static void Bind(const Texture& texture, int unit, bool repeats = false);
  static GLuint Of(const Texture& texture);

 private:
  static TextureOnCard& Updated(const Texture& texture);
  void SendAll(const Texture& texture);
  void SendPart(const Texture& texture);
  void SetWrap(bool repeats);  // the texture must be bound

  gl::Object object_ = gl::TextureObject();
  bool hasSmaller_ = false;  // has mipmaps, for when it is drawn small
  bool repeats_ = false;
};

}  // namespace engine
