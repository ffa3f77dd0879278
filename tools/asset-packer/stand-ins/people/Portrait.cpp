/*
 * Takes pictures of people by building them as one coloured mesh. Knead turns clothes, hair and
 * head into meshes, tints them and lifts the arms, and WithFeatures then bakes the painted face
 * into the colours of the head's corners. TakePortrait merges the results and hands them to
 * Framed, which cuts, culls and turns them for the snapshot. Until then everything stays in the
 * space of the resting skeleton, so heights such as the cut can be compared directly.
 */
#include "tools/asset-packer/stand-ins/people/Portrait.h"

#include "engine/math/Quaternion.h"
#include "engine/render/shapes/MeshBuilder.h"
#include "tools/asset-packer/stand-ins/craft/Snapshot.h"
#include "tools/asset-packer/stand-ins/people/Head.h"
#include "tools/asset-packer/stand-ins/people/Human.h"

#include <algorithm>
#include <span>

namespace standins::people {
namespace {

using engine::Color;
using engine::MeshData;
using engine::Quaternion;

// These angles undo most of the turn with which snapshots are taken.
constexpr float kSnapshotYaw = 24, kSnapshotPitch = 18;
constexpr float kArmsSpread = 20;

MeshData Knead(const Clay& clay, int tint) {
  MeshData mesh = engine::MeshBuilder::Read(clay.Xml(&HumanSkeleton()), "portrait");
  std::vector<std::string> bones = clay.Bones();
  for (std::size_t i = 0; i < mesh.positions.size(); i++) {
    mesh.colors[i] = mesh.colors[i] * Paint(tint);
    const std::string& bone = bones[mesh.weights[i].bones[0]];
    // The first bone alone decides for a corner. Upper arm, forearm and hand all turn about the
    // shoulder, so the arm stays straight.
    if (!bone.ends_with("Arm") && !bone.ends_with("Hand")) continue;
    bool isLeft = bone.starts_with("Left");
    Vector3 shoulder = HumanSkeleton().PlaceOf(isLeft ? "LeftArm" : "RightArm");
    // The opposite signs move both arms outwards. The right hand, 0.33 below its shoulder, moves
    // out by 0.33 * sin 20 = 0.11.
    Quaternion spread = Quaternion::FromAngles({0, 0, isLeft ? -kArmsSpread : kArmsSpread});
    mesh.positions[i] = shoulder + spread * (mesh.positions[i] - shoulder);
    mesh.normals[i] = spread * mesh.normals[i];
  }
  return mesh;
}

Color Over(const Color& skin, const engine::Image& atlas, Vector2 uv) {
  // A uv of 1 would give pixel 256 in a picture 256 wide, so it is clamped to 255. Rows are
  // counted from the top but uvs from the bottom, hence the 1 - y below.
  int x = std::clamp(static_cast<int>(uv.x * static_cast<float>(atlas.Width)), 0, atlas.Width - 1);
  int y = std::clamp(static_cast<int>((1 - uv.y) * static_cast<float>(atlas.Height)), 0, atlas.Height - 1);
  auto part = [&](int which) { return static_cast<float>(atlas.Pixels[(y * atlas.Width + x) * 4 + which]) / 255; };
  return Lerp(skin, Color{part(0), part(1), part(2), 1}, part(3));
}

// Returns the head with the colours of the atlas. Snapshots know no textures, so the head is cut into triangles as
// small as the atlas's pixels where the eyes and the mouth are.
MeshData WithFeatures(const MeshData& head, const engine::Image& atlas) {
  MeshData fine;
  auto& triangles = fine.triangles.emplace_back();
  for (std::size_t first = 0; first < head.triangles[0].size(); first += 3) {
    const int* corners = &head.triangles[0][first];
    // A marked triangle becomes 40 * 40 = 1600 small ones, and any other stays whole. The first
    // corner's mark speaks for all three.
    int steps = head.marks[corners[0]] > 0 ? 40 : 1;
    for (int row = 0; row <= steps; row++) {
      for (int column = 0; column <= row; column++) {
        auto between = [&](const auto& values) {
          return (values[corners[0]] * static_cast<float>(steps - row) +
                  values[corners[1]] * static_cast<float>(row - column) +
                  values[corners[2]] * static_cast<float>(column)) /
                 static_cast<float>(steps);
        };
        int here = static_cast<int>(fine.positions.size());
        fine.positions.push_back(between(head.positions));
        fine.normals.push_back(between(head.normals));
        fine.colors.push_back(Over(head.colors[corners[0]], atlas, between(head.uvs)));
        if (column == 0) continue;
        // A row has one point more than the row before it, so the neighbours there are here - row
        // - 1 and here - row. The last point of a row has only the first of them.
        triangles.insert(triangles.end(), {here - row - 1, here - 1, here});
        if (column < row) triangles.insert(triangles.end(), {here - row - 1, here, here - row});
      }
    }
  }
  return fine;
}

// Returns the triangles that the portrait shows. Snapshots draw both sides of a triangle, so those that look away are
// left out. Corners below the cut are moved up to it.
MeshData Framed(const MeshData& mesh, const Framing& framing) {
  Quaternion pose = Quaternion::FromAngles({framing.pitch, 0, 0}) * Quaternion::FromAngles({0, framing.yaw, 0});
  Quaternion turn = Quaternion::FromAngles({-kSnapshotPitch, kSnapshotYaw, 0}) * pose;
  // The height is tested before the turn, the normal after the sitter's own pose but without the
  // snapshot's turn. The limit of -0.3 keeps triangles just past the outline, so that no gaps show
  // there.
  auto isSeen = [&](int i) { return mesh.positions[i].y >= framing.low && (pose * mesh.normals[i]).z > -0.3f; };
  MeshData seen;
  auto& triangles = seen.triangles.emplace_back();
  for (std::size_t first = 0; first < mesh.triangles[0].size(); first += 3) {
    std::span corners(&mesh.triangles[0][first], 3);
    if (std::ranges::none_of(corners, isSeen)) continue;
    for (int i : corners) {
      Vector3 at = mesh.positions[i];
      triangles.push_back(static_cast<int>(seen.positions.size()));
      seen.positions.push_back(turn * Vector3(at.x, std::max(at.y, framing.low), at.z));
      seen.normals.push_back(turn * mesh.normals[i]);
      seen.colors.push_back(mesh.colors[i]);
    }
  }
  return seen;
}

}  // namespace

engine::Image TakePortrait(const Sitter& sitter, const Framing& framing) {
  int skin = Mix(sitter.SkinColor, kBrick, 0.1f);  // the light of a snapshot would bleach it
  engine::MeshBuilder builder;
  // Only tinted parts and the crest take the colour of skin or hair; dyed parts and lights keep
  // their own.
  for (auto [wear, tint] : {std::pair{&sitter.Clothes, skin}, {&sitter.Hair, sitter.HairColor}}) {
    builder.Add(Knead(Clay(wear->Tinted).Add(wear->Crest), tint));
    builder.Add(Knead(Clay(wear->Dyed).Add(wear->Light), kUntinted));
  }
  if (!sitter.Face.empty()) {
    builder.Add(WithFeatures(Knead(MakeHead(kOwnAtlas), skin), PaintFace(sitter.Face, kOwnAtlas)));
  }
  return TakeSnapshot(Framed(builder.Take(), framing), framing.side);
}

}  // namespace standins::people
