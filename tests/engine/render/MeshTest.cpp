/*
 * Checks the geometry of meshes without drawing them. The builder tests measure what its shapes
 * add up to and read shapes from text, including text that must be refused. The mesh tests combine
 * pieces of existing meshes and make sure that indices and lists that do not fit together are
 * rejected when a mesh is made. Expected numbers follow from the sizes given, such as volumes,
 * bounds and counts of corners.
 */
#include "engine/render/shapes/Mesh.h"

#include "engine/render/shapes/MeshBuilder.h"

#include <gtest/gtest.h>

#include <stdexcept>

namespace engine {
namespace {

TEST(MeshBuilder, ClosesItsShapesAndTurnsThemOutwards) {
  // The volumes are those of the exact shapes or slightly less, as flat sides cut off a little of
  // a curve: a cylinder of radius 1 and height 2 has 6.28, and with 64 sides 6.27. The roof is
  // half of its box, 2 * 1 * 3 / 2 = 3.
  struct {
    const char* name;
    void (*build)(MeshBuilder&);
    float volume;
  } cases[] = {
      {"box", [](MeshBuilder& b) { b.Box({2, 3, 4}); }, 24},
      {"box with soft edges", [](MeshBuilder& b) { b.Box({2, 3, 4}, 0.1f); }, 23.82f},
      {"cylinder", [](MeshBuilder& b) { b.Cylinder(1, 1, 2, 64); }, 6.27f},
      {"cone", [](MeshBuilder& b) { b.Cylinder(1, 0, 3, 64); }, 3.14f},
      {"ball", [](MeshBuilder& b) { b.Ball({2, 2, 2}, 5); }, 4.18f},
      {"roof", [](MeshBuilder& b) { b.Roof({2, 1, 3}); }, 3},
      {"mirrored box",
       [](MeshBuilder& b) {
         b.Box({1, 1, 1});
         MeshData box = b.Take();
         b.place = Matrix::FromParts({}, {}, {2, 2, 2});
         b.Add(box);
       },
       8},
  };
  for (auto& c : cases) {
    MeshBuilder builder;
    c.build(builder);
    MeshData data = builder.Take();
    // Adds up the volumes between each triangle and the middle. A triangle that faces inwards would be subtracted.
    float volume = 0;
    for (std::size_t i = 0; i < data.triangles[0].size(); i += 3) {
      auto corner = [&](int which) { return data.positions[data.triangles[0][i + which]]; };
      Vector3 normal = Cross(corner(1) - corner(0), corner(2) - corner(0));
      // A sixth of this product is the signed volume of the pyramid from the origin to the
      // triangle. The sum is right wherever the origin lies, but only if the shape is closed, so a
      // missing triangle shows up as well.
      volume += Dot(corner(0), normal) / 6;
      EXPECT_GT(Dot(normal, data.normals[data.triangles[0][i]]), 0) << c.name;
    }
    EXPECT_NEAR(volume, c.volume, c.volume * 0.01f) << c.name;
  }
}

TEST(MeshBuilder, ReadsFilesOfShapes) {
  Mesh mesh(MeshBuilder::Read(R"(<mesh>
      <box size="2 1 2" color="#FF0000"/>
      <roof size="2 1 2" position="0 1 0" color="#00FF00" colorAbove="#0000FF"/>
      <plane size="8 8" piece="1" mark="0.5"/>
    </mesh>)",
                              "House.mesh"));
  EXPECT_EQ(mesh.PieceCount(), 2);
  // The plane of 8 by 8 reaches 4 to each side, and the roof, 1 high, begins at a height of 1 and
  // so ends at 2.
  EXPECT_EQ(mesh.LocalBounds().Max(), Vector3(4, 2, 4));
  EXPECT_EQ(mesh.Data().colors[0], Color(1, 0, 0));
  EXPECT_EQ(mesh.Data().marks.back(), 0.5f);
  // Each text has one mistake: an unknown shape, a size that is no number, a wrong root, a missing
  // end, a bone that does not exist, a bone after the shapes, or a face with only two corners.
  for (const char* wrong : {"<mesh><boxx/></mesh>", "<mesh><box size='big'/></mesh>", "<object/>", "<mesh>",
                            "<mesh><box bone='0'/></mesh>", "<mesh><bone/><box bone='1'/></mesh>",
                            "<mesh><box/><bone/></mesh>", "<mesh><face corners='0 0 0  0 1 0'/></mesh>"}) {
    EXPECT_THROW(MeshBuilder::Read(wrong, "Wrong.mesh"), std::runtime_error) << wrong;
  }
}

TEST(MeshBuilder, ReadsSheetsWhoseCornersHaveTheirOwnColours) {
  auto read = [](std::string corners, std::string colors) {
    return MeshBuilder::Read("<mesh><sheet columns='3' corners='" + corners + "' colors='" + colors + "'/></mesh>",
                             "Hill.mesh");
  };
  // Two rows of three corners, with the middle one of each row raised by 1. This gives two slopes
  // of 45 degrees that meet in a ridge.
  std::string ridge = "0 0 0  1 1 0  2 0 0  0 0 4  1 1 4  2 0 4",
              colors = "#FF0000, 0 1 0, 0 1 0, 0 1 0, 0 1 0, #0000FF00";
  MeshData hill = read(ridge, colors);
  // Two fields with two triangles each, and three indices per triangle.
  EXPECT_EQ(hill.triangles[0].size(), 4u * 3);
  EXPECT_EQ(hill.colors.back(), Color(0, 0, 1, 0));
  EXPECT_EQ(hill.uvs.back(), Vector2(2, 4));
  // The left slope has the normal (-0.707, 0.707, 0). At the ridge the normals of both slopes are
  // averaged, their sideways parts cancel out, and the result points straight up.
  EXPECT_LT(hill.normals[0].x, -0.7f);
  EXPECT_GT(hill.normals[1].y, 0.9f) << "the ridge is round";
  // A colour is added together with the seventh corner, so that the numbers of both still agree
  // and only the unfinished row is wrong.
  EXPECT_THROW(read(ridge + " 3 0 4", colors + ", 0 1 0"), std::runtime_error) << "a row is not whole";
  EXPECT_THROW(read(ridge, "#FF0000"), std::runtime_error);
}

TEST(Mesh, CombinesPiecesOfOthers) {
  MeshBuilder builder;
  builder.Plane({2, 2});
  builder.piece = 1;
  builder.Box({1, 1, 1});
  auto mesh = std::make_shared<Mesh>(builder.Take());
  // Turns by 90 degrees around z and moves by 10. The normal of the plane changes from up to (-1,
  // 0, 0), and its width now runs along y, so nothing reaches beyond x = 10.
  Matrix aside = Matrix::FromParts({10, 0, 0}, Quaternion::FromAngles({0, 0, 90}), Vector3::One());
  Mesh apart(Mesh::Combine({{mesh, 0, {}}, {mesh, 0, aside}}, false)),
      one(Mesh::Combine({{mesh, 0, {}}, {mesh, 0, aside}}, true));
  EXPECT_EQ(apart.PieceCount(), 2);
  EXPECT_EQ(one.PieceCount(), 1);
  EXPECT_EQ(one.Data().positions.size(), 8u) << "the box is not part of it";
  EXPECT_NEAR(one.LocalBounds().Max().x, 10, 1e-5f);
  // The first copy has the corners 0 to 3, so 4 is the first corner of the turned one.
  EXPECT_NEAR(Dot(one.Data().normals[4], {-1, 0, 0}), 1, 1e-5f) << "turned with the piece";
}

TEST(Mesh, RefusesWhatPointsNowhere) {
  // With two positions the valid indices are 0 and 1, so 2 is one too many. The next lines try a
  // negative index, a triangle with two corners, and more normals than positions.
  EXPECT_THROW(Mesh({.positions = {{}, {}}, .triangles = {{0, 1, 2}}}), std::invalid_argument);
  EXPECT_THROW(Mesh({.positions = {{}, {}}, .triangles = {{0, 1, -1}}}), std::invalid_argument);
  EXPECT_THROW(Mesh({.positions = {{}, {}}, .triangles = {{0, 1}}}), std::invalid_argument);
  EXPECT_THROW(Mesh({.positions = {{}}, .normals = {{}, {}}}), std::invalid_argument);
  // Bone 3 is asked for, but there are only two bind poses, 0 and 1.
  MeshData::Weights weights{.bones = {0, 3, 0, 0}};
  EXPECT_THROW(Mesh({.positions = {{}}, .weights = {weights}, .bindPoses = {{}, {}}}), std::invalid_argument);
}

}  // namespace
}  // namespace engine
