#pragma once

#include <span>
#include <string_view>

namespace engine {

// How surfaces with a certain shader are drawn. Materials refer to shaders by name. A value means the same in all
// shaders that read it:
//
//   _Color _BaseColor _TintColor   the colour, multiplied with those of the vertices and the texture
//   _SkinTint      the colour of skin or hair. Marked vertices (cloth, a ribbon) keep their own colour, unless there is
//                  a _SecondaryTex, as with the eyes and the mouth on a face
//   _Alpha         the opacity, if the shader is transparent or can fade
//   _MainTex       the texture, with its scale and offset; it repeats on shapes whose coordinates reach beyond it
//   _SecondaryTex  a picture over the texture; it is neither scaled nor repeated
//   _OcclusionTex  soft shade in the corners of a room; it is neither scaled nor repeated
//   _OccupantTex _ElementTex   colours for a grid: one pixel for each cell; the middle pixel is the town's origin
//   _IllumColor    the colour in which marked vertices shine by night, as strongly as the global "_LampLuminance"
//   _RimColor _RimPower    light around the edges; selected things ("SELECTVFX_ON") are also brighter all over
//   _SpeedX _SpeedY        how fast the texture moves over the surface
//   _Cutoff        pixels with a lower opacity are left out
//   _UVOffset      where the eyes and the mouth of a face are in the texture
struct Shader {
  enum class Blend {
    Opaque,
    Cutout,  // with holes where the texture is transparent
    Fade,    // a solid thing that is partly transparent, but whose inside is not seen
    Alpha,
    Add,
  };
  enum class Light { None, Sun };

  std::string_view name;  // also stands for all names that begin with it, unless another shader's name fits better
  Blend blend = Blend::Opaque;
  Light light = Light::Sun;
  int queue = 2000;
  bool hasRim = false;  // has light around its edges even without "_RimColor"
  bool isSelected = false;
  bool fades = false;  // solid, but becomes transparent with "_Alpha", because it has no separate transparent shader
  bool sways = false;  // moves in the wind
  bool runs = false;   // moves the texture by "_SpeedX" and "_SpeedY"
  bool isFace = false;
  bool isMark = false;     // stays visible on a surface in the same plane
  bool isLand = false;     // ground or water, to which Surroundings::landTint applies
  bool isPreview = false;  // shown on a screen of the interface, without fog and night

  // Returns nullptr if the shader is unknown.
  static const Shader* Find(std::string_view name);
  static std::span<const Shader> All();
};

}  // namespace engine
