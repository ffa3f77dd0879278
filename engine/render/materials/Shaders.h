#pragma once

#include <span>
#include <string_view>

namespace engine {

// How surfaces with a shader of a certain name are drawn. Materials name them; the values that a shader reads have the
// same meaning in all of them:
//
//   _Color _BaseColor _TintColor   the colour, multiplied with the vertices' and the texture's
//   _SkinTint      the colour of skin or hair. Marked vertices (cloth, a ribbon) keep their own, unless a picture lies
//                  over them, as eyes and mouth do over a face
//   _Alpha         how opaque it is, where the shader is transparent or fades
//   _MainTex       the texture, with its scale and offset; it repeats on a shape that reaches beyond it
//   _SecondaryTex  a picture over it, where that is opaque
//   _OcclusionTex  soft shade in the corners of a room; like the picture it is neither scaled nor repeated
//   _OccupantTex _ElementTex   a pixel for each cell of the town, whose origin is in their middle: they colour a grid
//   _IllumColor    the colour in which marked vertices shine by night ("_LampLuminance", for all materials)
//   _RimColor _RimPower    light around the edges; what is selected ("SELECTVFX_ON") is brighter all over, too
//   _SpeedX _SpeedY        how fast the texture runs
//   _Cutoff        what is less opaque is not there at all
//   _UVOffset      where the eyes and the mouth of a face are in the texture
struct Shader {
  enum class Blend {
    Opaque,
    Cutout,  // with holes
    Fade,    // a solid thing that can be seen through, without its inside
    Alpha,
    Add,
  };
  enum class Light { None, Sun };

  std::string_view name;  // shaders whose names go on after it belong to it, too
  Blend blend = Blend::Opaque;
  Light light = Light::Sun;
  int queue = 2000;
  bool hasRim = false;  // without a colour for it
  bool isSelected = false;
  bool fades = false;  // solid, but has no transparent twin: it follows _Alpha itself
  bool sways = false;  // the wind moves it
  bool runs = false;   // reads _SpeedX and _SpeedY
  bool isFace = false;
  bool isMark = false;     // is seen on a surface in whose very plane it lies
  bool isLand = false;     // ground and water, on which the light has the land's colour
  bool isPreview = false;  // shown on a screen: neither fog nor night reach it

  // Nothing when nobody has heard of it.
  static const Shader* Find(std::string_view name);
  static std::span<const Shader> All();
};

}  // namespace engine
