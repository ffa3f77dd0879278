#pragma once

#include "engine/math/Color.h"
#include "engine/math/Matrix.h"
#include "engine/render/shapes/Mesh.h"

#include <string>
#include <string_view>
#include <vector>

namespace engine {

// Makes meshes of simple solid shapes, for whatever no artist has made yet. Each shape takes the place, the colours and
// the mark that are set when it is added, and stands on the ground: its lower side is at height 0.
//
// The same as a file, with the extension .mesh:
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
// A sheet is a softly shaded net of corners, row after row, each with a colour of its own. Seen from its front, columns
// go to the right and rows upwards; the texture lies on it by x and z:
//
//   <sheet columns="2" corners="0 0 0  1 0 0  0 0.2 1  1 0 1" colors="#88BB66, #88BB66, #AADD88, #AADD8800"/>
//
// A mesh that follows bones begins with them, as they stand at rest, and each shape says which one it follows:
//
//   <bone position="0 0.5 0"/> <bone position="0 0.9 0"/> <ball position="0 0.9 0" bone="1"/>
class MeshBuilder {
 public:
  Matrix place;
  Color color, colorAbove;  // at the lower end of a shape and at its upper end
  float mark = 0;           // see MeshData::marks
  int piece = 0;            // which of the renderer's materials it is drawn with
  int bone = 0;             // which of the bones it follows, when there are any

  void SetColor(const Color& both) { color = colorAbove = both; }

  // One more bone, which at rest stands at the place that is set. Bones come before the first shape.
  void Bone();

  void Box(const Vector3& size, float bevel = 0);
  // A cone when the upper radius is 0.
  void Cylinder(float radius, float radiusAbove, float height, int sides = 12);
  // Rounder with more detail: 1 has 20 faces, 2 has 80, 3 has 320.
  void Ball(const Vector3& size, int detail = 2);
  // With a ridge along z.
  void Roof(const Vector3& size);
  // Flat on the ground, the texture once over it.
  void Plane(Vector2 size);
  // Upright around its middle, to be seen from where z is smaller; the texture once over it.
  void Picture(Vector2 size);
  void Add(const MeshData& other);

  // A flat face, clockwise for whoever looks at it. With "normals" for its corners it is shaded as part of a curve.
  void Face(const std::vector<Vector3>& corners, const std::vector<Vector2>& uvs = {},
            const std::vector<Vector3>& normals = {});

  // What was built; the builder is empty again.
  MeshData Take();

  static MeshData Read(std::string_view xml, const std::string& fileName);

 private:
  int Corner(const Vector3& position, const Vector3& normal, Vector2 uv);
  void Triangle(int a, int b, int c);
  // The colours of the corners since the given one, by their heights.
  void Paint(std::size_t first);

  MeshData data_;
};

}  // namespace engine
