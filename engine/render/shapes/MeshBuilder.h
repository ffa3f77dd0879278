#pragma once

#include "engine/math/Color.h"
#include "engine/math/Matrix.h"
#include "engine/render/shapes/Mesh.h"

#include <string>
#include <string_view>
#include <vector>

namespace engine {

// Builds meshes from simple solid shapes, for things that have no artwork yet. Each shape gets the place, the colours
// and the mark that are set when it is added. Solid shapes stand on the ground: their lower side is at height 0.
//
// A file with the extension .mesh contains the same shapes:
//
//   <mesh>
//     <box size="3 2 3" color="#F2E3C6" colorAbove="#FFF4DC" bevel="0.05"/>
//     <roof size="3.4 1.2 3.4" position="0 2 0" color="#D9705A"/>
//     <box size="0.6 0.6 0.05" position="0.8 1 -1.5" color="#9FD3E6" mark="1" piece="1"/>
//     <cylinder radius="0.2" radiusAbove="0.15" height="1" sides="8"/> <ball size="2 1.6 2" detail="2"/>
//     <plane size="4 4"/> <picture size="1 1"/> <face corners="0 0 0  0 1 0  1 0 0" uvs="0 0  0 1  1 0"/>
//     <mesh name="Props/Door" position="0 0 -1.5" rotation="0 90 0" scale="1 2 1"/>
//   </mesh>
//
// A sheet is a softly shaded surface through rows of corners, each with its own colour. Seen from the front, columns go
// to the right and rows go up; x and z are also the texture coordinates:
//
//   <sheet columns="2" corners="0 0 0  1 0 0  0 0.2 1  1 0 1" colors="#88BB66, #88BB66, #AADD88, #AADD8800"/>
//
// A mesh with bones lists them first, in their positions at rest, and each shape names the bone that it follows:
//
//   <bone position="0 0.5 0"/> <bone position="0 0.9 0"/> <ball position="0 0.9 0" bone="1"/>
class MeshBuilder {
 public:
  Matrix place;
  Color color, colorAbove;  // at the lower and the upper end of a shape
  float mark = 0;           // see MeshData::marks
  int piece = 0;            // index of the renderer's material for the shape
  int bone = 0;             // index of the bone that the shape follows, if there are bones

  void SetColor(const Color& both) { color = colorAbove = both; }

  // Adds a bone, whose position at rest is `place`. All bones must be added before the first shape.
  void Bone();

  void Box(const Vector3& size, float bevel = 0);
  // Adds a cone if `radiusAbove` is 0.
  void Cylinder(float radius, float radiusAbove, float height, int sides = 12);
  // `detail` makes the ball rounder: 1 gives it 20 faces, 2 gives 80, 3 gives 320.
  void Ball(const Vector3& size, int detail = 2);
  // The ridge runs along z.
  void Roof(const Vector3& size);
  // Lies flat on the ground and shows the whole texture.
  void Plane(Vector2 size);
  // Stands upright, centred at height 0, and shows the whole texture towards smaller z.
  void Picture(Vector2 size);
  void Add(const MeshData& other);

  // Adds a flat face, with its corners clockwise when seen from the front. With `normals` for the corners, it is shaded
  // as a part of a curved surface.
  void Face(const std::vector<Vector3>& corners, const std::vector<Vector2>& uvs = {},
            const std::vector<Vector3>& normals = {});

  // Returns the mesh that was built, and empties the builder.
  MeshData Take();

  static MeshData Read(std::string_view xml, const std::string& fileName);

 private:
  int Corner(const Vector3& position, const Vector3& normal, Vector2 uv);
  void Triangle(int a, int b, int c);
  // Colours the vertices from `first` on by their heights, and moves them to `place`.
  void Paint(std::size_t first);

  MeshData data_;
};

}  // namespace engine
