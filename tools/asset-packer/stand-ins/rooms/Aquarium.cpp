/*
 * Builds an aquarium room with two habitats, each with a tank in three grades on one plinth. All
 * the grades are built at the same place, but only the first starts out active. Every tank has a
 * close-up camera, which starts inactive. The room's component gets the paths of all tanks and
 * cameras as text, so the names given in Tank and CloseUp must match the paths written in
 * MakeAquarium.
 */
#include "tools/asset-packer/stand-ins/rooms/Aquarium.h"

#include "tools/asset-packer/stand-ins/rooms/Pieces.h"
#include "tools/asset-packer/stand-ins/rooms/Shops.h"

#include <fmt/format.h>

namespace standins::rooms {
namespace {

constexpr Plan kPlan{11, 9};
constexpr int kGrades = 3;
// Every tank stands on the same cells, so that the way around it is the same at each grade.
constexpr Cells kPlinth{5, 2};
constexpr float kPlinthHeight = 0.5f, kBed = 0.14f, kTankDepth = 1.6f;

// The height follows from the lean: 0.675 at -14 degrees, 0.85 upright and 1 at 12. The number
// isn't needed, but Habitat::plant asks for this signature.
void Reeds(Clay& clay, const Vector3& at, int) {
  for (float roll : {-14.0f, 0.0f, 12.0f}) {
    clay.Cone(0.06f, 0.01f, 0.85f + roll / 80, at, kLeaf, 5).Above(kYoungLeaf).Turned({0, 0, roll});
  }
}
void Coral(Clay& clay, const Vector3& at, int number) {
  int color = number % 2 ? kOrange : kRed;
  clay.Cone(0.08f, 0.06f, 0.62f, at, color, 7).Above(kPink);
  for (float side : {-1.0f, 1.0f}) {
    // The two branches leave the stem at different heights, about 0.13 and 0.27.
    clay.Cone(0.06f, 0.05f, 0.36f, at + Vector3(0, 0.2f + side / 14, 0), color, 7)
        .Above(kPink)
        .Turned({0, 0, 42 * side});
  }
}

// `name` begins the names of the tanks and cameras, and `x` is where the habitat's plinth, tanks
// and cameras stand across the room.
struct Habitat {
  const char* name;
  float x;
  int water, bed;
  void (*plant)(Clay& clay, const Vector3& at, int number);
};
constexpr Habitat kHabitats[] = {{"sea", -3, 0x4F9BE0, kSand, Coral}, {"river", 3, 0x6FD0BE, kStone, Reeds}};

// Grade 1 is 3 wide and 1.5 high, and grade 3 is 4.6 wide and 1.9 high. With its rim, the largest
// is 4.7 wide, just under the plinth's 4.8.
Vector3 TankSize(int grade) {
  return {2.2f + 0.8f * static_cast<float>(grade), 1.3f + 0.2f * static_cast<float>(grade), kTankDepth};
}

Clay Frame(const Habitat& habitat, const Vector3& size) {
  Clay clay;
  clay.Box({size.x, kBed, size.z}, {}, habitat.bed, 0);
  clay.Box({size.x, size.y, 0.04f}, {0, 0, -size.z / 2}, Mix(habitat.water, kInk, 0.2f), 0)
      .Above(Mix(habitat.water, kWhite, 0.3f));
  for (float a : {-1.0f, 1.0f}) {
    clay.Box({size.x + 0.1f, 0.08f, 0.1f}, {0, size.y, a * size.z / 2}, kWhite, 0.02f)
        .Box({0.1f, 0.08f, size.z}, {a * size.x / 2, size.y, 0}, kWhite, 0.02f);
    for (float b : {-1.0f, 1.0f}) clay.Box({0.08f, size.y, 0.08f}, {a * size.x / 2, 0, b * size.z / 2}, kWhite, 0);
  }
  int number = 0;
  // The wider the tank, the more plants it gets: four at grade 1, from x = -1.05 to 1.05, and six
  // at grade 3. They alternate between two depths, and every second one has a stone beside it.
  for (float x = 0.45f - size.x / 2; x < size.x / 2 - 0.3f; x += 0.7f, number++) {
    habitat.plant(clay, {x, kBed, number % 2 ? -0.35f : -0.55f}, number);
    if (number % 2)
      clay.Ball({0.4f, 0.3f, 0.34f}, {x - 0.3f, kBed - 0.08f, 0.3f - 0.1f * static_cast<float>(number)}, kGray, 1);
  }
  return clay;
}

// The clip of feeding. The flakes can be seen only while they sink.
Figure Feeding(const Vector3& size) {
  Clay flakes;
  for (int i = 0; i < 9; i++) {
    // Multiplying by 4 and taking the rest by 5 mixes the heights, so that neighbours don't form a
    // slope.
    Vector3 at(0.13f * static_cast<float>(i - 4), 0.07f * static_cast<float>(i * 4 % 5),
               0.1f * static_cast<float>(i % 3 - 1));
    flakes.Ball({0.09f, 0.05f, 0.09f}, at, i % 2 ? kOrange : kYellow, 1);
  }
  Clip feed("feed", 2);
  // The flakes start at 0.2 above the rim, where this figure stands, and end 0.3 above the tank's
  // bottom. At grade 1, that is a y of -1.2.
  feed.Curve("Flakes", "position.y", {{0, 0.2f}, {0.4f, -0.35f}, {2, 0.3f - size.y}});
  for (const char* field : {"scale.x", "scale.y", "scale.z"}) {
    feed.Line("Flakes", field, {{0, 0}, {0.2f, 1}, {1.6f, 1}, {2, 0}});
  }
  Figure feeding{.Name = "FeedAnim", .Position = {0, size.y, 0}, .Clips = {feed}};
  // The scale is zero until the clip plays. The curves find the flakes by the name "Flakes".
  feeding.Add(Ornament("Flakes", flakes)).Scale = {};
  return feeding;
}

Figure Tank(const Habitat& habitat, int grade) {
  Vector3 size = TankSize(grade);
  Figure tank{.Name = fmt::format("{}Tank_{}", habitat.name, grade),
              .Position = {habitat.x, kPlinthHeight, kPlan.Far() + 0.5f},
              .IsActive = grade == 1,
              .Layer = "Touchable",
              .Components = BoxCollider(size - Vector3(0.4f, kBed + 0.3f, 0.4f), {0, kBed + 0.1f, 0})};
  Figure& body = tank.Add(Ornament("DRT", Frame(habitat, size)));
  body.CastsShadows = false;
  // The water is slightly narrower than the frame, so their faces don't coincide, and it ends 0.08
  // below the rim.
  body.Add({.Name = "Water",
            .Shape = Clay().Box(size - Vector3(0.02f, kBed + 0.08f, 0.02f), {0, kBed, 0}, habitat.water, 0),
            .Material = "Tanks/Water",
            .CastsShadows = false});

  Clay tin;
  tin.Cylinder(0.16f, 0.3f, {}, kOrange)
      .Cylinder(0.165f, 0.12f, {0, 0.08f, 0}, kCream)
      .Cylinder(0.18f, 0.06f, {0, 0.3f, 0}, kRed);
  Figure& feed = tank.Add(Ornament("Feed", tin, {size.x / 2 - 0.3f, size.y + 0.08f, size.z / 2}));
  feed.Layer = "Touchable";
  feed.Components = BoxCollider({0.6f, 0.6f, 0.6f}) + "<TraitTouchable/>";
  tank.Add(Feeding(size));
  // Appended, because the collider is already there. "Feed" and "FeedAnim" must be the names of
  // the children added above.
  tank.Components += R"(<TraitTouchable/><AquariumTank feedObj="Feed" feedAnim="FeedAnim"/>)";
  return tank;
}

// The camera steps back as the tank gets wider: 4.3 from its middle at grade 1, about 6.1 at grade
// 3. It is turned by 180 degrees to face the tank.
Figure CloseUp(const Habitat& habitat, int grade) {
  Vector3 size = TankSize(grade);
  return {.Name = fmt::format("{}Camera_{}", habitat.name, grade),
          .Position = {habitat.x, kPlinthHeight + size.y / 2 + 0.4f, kPlan.Far() + 1.5f + size.x * 1.1f},
          .Rotation = {5, 180, 0},
          .IsActive = false,
          .Components = R"(<Camera clear="Color" background="#3A2F2A" fieldOfView="40" depth="1" farClip="30"/>)"};
}

Figure Guidebook() {
  Clay top;
  top.Box({0.84f, 0.05f, 0.6f}, {}, kBlue, 0.02f);
  for (float side : {-1.0f, 1.0f}) top.Box({0.37f, 0.05f, 0.52f}, {side * 0.195f, 0.04f, 0}, kPaper, 0.02f);
  top.Ball({0.2f, 0.02f, 0.13f}, {0.22f, 0.085f, 0}, kOrange).Cylinder(0.07f, 0.01f, {0.1f, 0.09f, 0}, kOrange, 3);
  for (float z : {-0.12f, 0.0f, 0.12f}) top.Plane({0.24f, 0.03f}, {-0.2f, 0.095f, z}, kGray);
  Clay lectern;
  // The open book is built flat and then tilted as one piece on top of the post.
  lectern.Cone(0.34f, 0.12f, 0.12f, {}, kDarkWood, 8)
      .Cylinder(0.08f, 0.7f, {}, kWood, 8)
      .AddTurned(top, {0, 0.7f, 0}, {25, 0, 0});
  Figure book = Fixture("Guidebook", {}, {-3, 0, 2}, {1, 1});
  book.Layer = "Collision_Touchable";
  book.Components += "<TraitTouchable/>";
  book.Add(Ornament("DRT", lectern));
  return book;
}

}  // namespace

Figure MakeAquarium(std::string name, const Decor& decor) {
  Figure room = MakeRoom(std::move(name), kPlan, decor);
  std::string fields;
  Figure tanks{.Name = "Tanks"}, cameras{.Name = "Cameras", .IsActive = false};
  for (const Habitat& habitat : kHabitats) {
    Clay plinth;
    // The board on top ends exactly at kPlinthHeight, where the tanks stand. The body reaches 0.02
    // into it, which leaves no gap.
    plinth.Box({kPlinth.Width - 0.2f, kPlinthHeight - 0.08f, kPlinth.Depth - 0.2f}, {}, Mix(habitat.water, kInk, 0.35f))
        .Box({kPlinth.Width - 0.1f, 0.1f, kPlinth.Depth - 0.1f}, {0, kPlinthHeight - 0.1f, 0}, kWood);
    room.Add(Fixture("Plinth", plinth, {habitat.x, 0, kPlan.Far() + 0.5f}, kPlinth));
    room.Add(Ornament("Carpet", pieces::Carpet({4, 1.6f}, habitat.water), {habitat.x, 0, kPlan.Far() + 2.7f}));
    for (int grade = 1; grade <= kGrades; grade++) {
      tanks.Add(Tank(habitat, grade));
      cameras.Add(CloseUp(habitat, grade));
      fields +=
          fmt::format(R"({0}Tank_{1}="Tanks/{0}Tank_{1}" {0}Camera_{1}="Cameras/{0}Camera_{1}" )", habitat.name, grade);
    }
  }
  // Has to follow the loop, which collects an attribute for each tank and camera.
  room.Components += "<IndoorAquarium " + fields + "/>";
  room.Add(std::move(tanks));
  room.Add(std::move(cameras));
  room.Add(Guidebook());
  AddWindows(room, kPlan, {0, 2.5f});
  // The plinths reach from 0.5 to 5.5 on both sides, so just one cell is free between them at the
  // far wall. The first plant fills it.
  for (Vector3 at :
       {Vector3(0, 0, kPlan.Far()), Vector3(kPlan.Left(), 0, kPlan.Near()), Vector3(kPlan.Right(), 0, kPlan.Near())}) {
    room.Add(Fixture("Plant", pieces::PottedPlant(), at, {1, 1}));
  }
  return room;
}

}  // namespace standins::rooms
