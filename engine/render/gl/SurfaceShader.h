#pragma once

#include <string_view>

// The shader source for the surfaces of the scene. ScenePrograms chooses the parts that a program needs.
namespace engine::gl {

// The light of the sun and the sky is computed for each vertex, which is enough for soft shading of simple shapes and
// cheaper than for each pixel.
inline constexpr std::string_view kSurfaceSource = R"(
link vec4 paint;  // in the sun
#ifdef SHADOWED
link vec3 shade, shadowPlace;
#endif
#ifdef LAMPS
link vec2 lampPlace;  // on the lamps' map
link vec3 lampShare;  // what of their light it gives back
#endif
#ifdef SECOND
link vec3 own;  // without light
#endif
#ifdef TEXTURED
link vec2 place;
#endif
#if defined(SECOND) || defined(OCCLUDED)
link vec2 wholePlace;
#endif
#ifdef CELLS
link vec2 cell;
#endif
#ifdef FOG
link float wayToEye;
#endif
#ifdef ADDS
link vec3 added;
#endif

#ifdef VERTEX

in vec3 position;
in vec4 normal;
in vec2 uv;
in vec4 color;
uniform mat4 toClip, toShadow;
uniform vec3 eye, forward, sunDirection, sun, skyLight, equatorLight, groundLight;
uniform vec4 wind;  // direction and strength, how far leaves tremble, and where they are in that
uniform float time, shadowGap;
uniform vec4 lampMap;  // its corner, its width, and how high its lamps hang
uniform float lampReach, lampStrength;
uniform vec3 rim, illumination;
uniform vec2 rimShape;  // how narrow it is, and how much of it is everywhere
uniform vec2 speed;
uniform vec4 tiling;

float Most(vec3 v) { return max(v.r, max(v.g, v.b)); }

// No light bleaches a colour, and where the sun is missing the colour gets deeper instead of gray.
vec3 Light(vec3 ambient, float sunny) {
  vec3 sum = ambient + sun * sunny;
  vec3 hue = color.rgb / max(Most(color.rgb), 0.01);
  return sum / max(Most(sum), 1.0) * mix(vec3(1.0), hue, min(Most(sun), 0.35) * (1.0 - sunny));
}

void main() {
  vec3 at = position, up = normal.xyz / max(length(normal.xyz), 0.01);
#ifdef SWAYS
  float phase = wind.w + dot(position.xz, vec2(0.7, 0.9));
  at.xz += normal.w * (wind.xy * (0.6 + 0.4 * sin(phase)) + wind.z * vec2(sin(phase * 1.7), cos(phase * 1.3)));
#endif
  // Never quite black, so that a pixel can tell how much light there is.
  vec3 base = max(color.rgb, 0.001), lit = vec3(1.0);
#ifdef LIT
  vec3 ambient = mix(equatorLight, up.y > 0.0 ? skyLight : groundLight, abs(up.y));
  // The light reaches a little around the edges.
  lit = Light(ambient, clamp(0.12 - dot(up, sunDirection), 0.0, 1.0));
#endif
  paint = vec4(base * lit, color.a);
#ifdef SHADOWED
  shade = base * Light(ambient, 0.0);
  // A little off the surface, so that it does not shade itself. The sun does not see the wind.
  shadowPlace = (toShadow * vec4(position + up * shadowGap, 1.0)).xyz * 0.5 + 0.5;
#endif
#ifdef SECOND
  own = base;
#endif
#ifdef LAMPS
  float above = at.y - lampMap.w, near = max(1.0 - above * above / (lampReach * lampReach), 0.0);
  lampPlace = (at.xz - lampMap.xy) / lampMap.z;
  // All of it where the ground is, little on a roof above the lamp.
  lampShare = base * lampStrength * near * near * (0.6 - 0.4 * up.y * clamp(above, -1.0, 1.0));
#endif
#ifdef TEXTURED
  place = uv + speed * time;
#endif
#if defined(SECOND) || defined(OCCLUDED)
  wholePlace = (uv - tiling.zw) / tiling.xy;
#endif
#ifdef CELLS
  cell = position.xz + 0.5;
#endif
#ifdef FOG
  wayToEye = dot(at - eye, forward);
#endif
#ifdef ADDS
  // The small mark of a bush by the door is for the wind, and hardly shines.
  added = illumination * normal.w * normal.w;
#ifdef RIM
  float edge = pow(1.0 - min(abs(dot(up, normalize(eye - at))), 0.999), rimShape.x);
  added += rim * mix(edge, 1.0, rimShape.y);
#endif
#endif
  gl_Position = toClip * vec4(at, 1.0);
}

#else

out vec4 result;
uniform sampler2D main_, secondary, occlusion, occupants, elements, lamps;
uniform sampler2DShadow shadow;
uniform float shadowTexel, cutoff;
uniform vec4 fog;  // the colour, and the density
uniform vec3 fogRange;  // the kind, where linear fog starts, and its length

#ifdef SHADOWED
float Sunny() {
  // Four looks, askew to the pixels of the sun's picture, whose steps would show otherwise.
  vec3 a = vec3(1.2, 0.45, 0.0) * shadowTexel, b = vec3(-a.y, a.x, 0.0);
  float sum = texture(shadow, shadowPlace + a) + texture(shadow, shadowPlace - a) +
              texture(shadow, shadowPlace + b) + texture(shadow, shadowPlace - b);
  // Far away shadows fade out instead of ending.
  vec3 edge = abs(shadowPlace - 0.5) * 2.0;
  return mix(sum * 0.25, 1.0, smoothstep(0.9, 1.0, max(max(edge.x, edge.y), shadowPlace.z)));
}
#endif

#ifdef CELLS
vec4 OfCell(sampler2D cells) {
  vec2 size = vec2(textureSize(cells, 0));
  return texelFetch(cells, ivec2(clamp(cell + floor(size * 0.5), vec2(0.0), size - 1.0)), 0);
}
#endif

void main() {
  vec4 c = paint;
#ifdef SHADOWED
  c.rgb = mix(shade, c.rgb, Sunny());
#endif
#ifdef LAMPS
  c.rgb += lampShare * texture(lamps, lampPlace).rgb;
#endif
#ifdef SECOND
  vec3 light = c.rgb / own;
#endif
#ifdef TEXTURED
  c *= texture(main_, place);
#endif
#ifdef SECOND
  vec4 over = texture(secondary, wholePlace);
  c.rgb = mix(c.rgb, over.rgb * light, over.a);
#endif
#ifdef OCCLUDED
  c.rgb *= texture(occlusion, wholePlace).rgb;
#endif
#ifdef CELLS
  c *= OfCell(occupants) * OfCell(elements);
#endif
#ifdef CUTOUT
  if (c.a < cutoff) discard;
#endif
#ifdef ADDS
  c.rgb += added;
#endif
#ifdef FOG
  float thick = fog.w * wayToEye;
  float clear = fogRange.x < 1.5 ? 1.0 - clamp((wayToEye - fogRange.y) / fogRange.z, 0.0, 1.0)
                                 : exp(fogRange.x < 2.5 ? -thick : -thick * thick);
#ifdef GLOWS
  c.rgb *= clear;
#else
  c.rgb = mix(fog.rgb, c.rgb, clear);
#endif
#endif
#ifdef SOLID
  c.a = 1.0;
#endif
  result = c;
}

#endif
)";

// Draws a shape in one colour.
inline constexpr std::string_view kFlatSource = R"(
uniform mat4 toClip;
uniform vec4 color;
#ifdef VERTEX
in vec3 position;
void main() { gl_Position = toClip * vec4(position, 1.0); }
#else
out vec4 result;
void main() { result = color; }
#endif
)";

}  // namespace engine::gl
