/*
 * Builds a mesh of one textured rectangle for each visible letter, with corners in world space and
 * pictures from the default font's atlas. Layout is done in pixels at the fixed size kPixels and
 * then scaled by `size` over the line height. WorldBounds and BuildGeometry split and measure the
 * text in the same way, so both must change together.
 */
#include "engine/render/text/TextMesh.h"

#include "engine/platform/formats/Unicode.h"
#include "engine/render/shapes/Vertex.h"
#include "engine/render/text/Font.h"
#include "engine/scene/SceneObject.h"

#include <algorithm>
#include <functional>

namespace engine {
namespace {

constexpr int kPixels = 64;  // size of the letters' pictures, whatever the text's size in the scene

}  // namespace

void TextMesh::OnEnable() {
  UsePlainMaterial();
  Renderer::OnEnable();
}

const Texture* TextMesh::OwnTexture() const { return Font::Default()->Atlas().get(); }

std::vector<std::u32string> TextMesh::Lines() const {
  // There is at least one line, even for an empty text, and a final '\n' adds an empty one.
  std::vector<std::u32string> lines(1);
  for (char32_t character : Unicode::Decode(text)) {
    character == '\n' ? void(lines.emplace_back()) : lines.back().push_back(character);
  }
  return lines;
}

Bounds TextMesh::WorldBounds() const {
  const Font& font = *Font::Default();
  float width = 0;
  const std::vector<std::u32string> lines = Lines();
  for (const std::u32string& line : lines) width = std::max(width, font.Width(line, kPixels));
  // With a widest line of 300 pixels, a line height of 75 and size 2, the text is 8 wide, so half
  // is 4.
  Vector2 half{width * size / font.LineHeight(kPixels) / 2, size * static_cast<float>(lines.size()) / 2};
  // Starts at the text's centre, so that the bounds do not take in the world's origin.
  Bounds bounds{object->Position(), {}};
  for (Vector2 corner : {Vector2{-1, -1}, Vector2{-1, 1}, Vector2{1, -1}, Vector2{1, 1}}) {
    bounds.Encapsulate(object->PointToWorld(Vector3(half * corner)));
  }
  return bounds;
}

std::uint64_t TextMesh::ShapeVersion() const {
  // The atlas version counts too, because the vertices store places in the atlas. Size counts in
  // steps of a thousandth.
  return std::hash<std::string>()(text) + PackColor(color) * 31u + static_cast<std::uint64_t>(size * 1000) * 961 +
         Font::Default()->AtlasVersion() * 29791u;
}

void TextMesh::BuildGeometry(Geometry& geometry, const Camera&) const {
  const std::vector<std::u32string> lines = Lines();
  // The block is centred on 0 with y upwards: three lines of height 75 have their tops at 112.5,
  // 37.5 and -37.5.
  float height = Font::Default()->LineHeight(kPixels), top = height * static_cast<float>(lines.size()) / 2;
  for (const std::u32string& line : lines) {
    AddLine(geometry, line, top);
    top -= height;
  }
  geometry.pieces = {static_cast<std::uint32_t>(geometry.indices.size())};
}

void TextMesh::AddLine(Geometry& geometry, const std::u32string& line, float top) const {
  Font& font = *Font::Default();
  float scale = size / font.LineHeight(kPixels);
  Vector2 start{font.Width(line, kPixels) / -2, top - font.Ascent(kPixels)};
  std::uint32_t normal = Vertex::PackNormal(object->Forward() * -1);
  for (const Font::Letter& letter : font.Line(line, {kPixels})) {
    // Blanks have no picture and need no rectangle.
    if (letter.box.width <= 0) continue;
    Rect picture = font.Picture(letter.glyph, {kPixels});
    // Taken before the corners are added, so the second letter's indices are 4, 5, 6 and 4, 6, 7.
    auto first = static_cast<std::uint32_t>(geometry.vertices.size());
    for (Vector2 corner : {Vector2{0, 0}, Vector2{0, 1}, Vector2{1, 1}, Vector2{1, 0}}) {
      Vector2 at = (start + letter.box.Min() + letter.box.Size() * corner) * scale;
      geometry.vertices.push_back(
          {object->PointToWorld(Vector3(at)), normal, picture.Min() + picture.Size() * corner, PackColor(color)});
    }
    for (std::uint32_t index : {0, 1, 2, 0, 2, 3}) geometry.indices.push_back(first + index);
  }
}

}  // namespace engine
