/*
 * Models the guild's things with the shared pieces that Fixtures.h declares. The house and the
 * landing port each hold two versions of themselves as children in the same place, one of them
 * inactive, and their components name both. Their outer objects have no shape of their own and are
 * there to block the way and take touches. The other things have a single form.
 */
#include "tools/asset-packer/stand-ins/land/Fixtures.h"
#include "tools/asset-packer/stand-ins/land/Scenery.h"

namespace standins::land {
namespace {

Clay Flag(float height, int color) {
  Clay flag;
  flag.Cylinder(0.06f, height, {}, kWood, 6).Ball({0.22f, 0.22f, 0.22f}, {0, height, 0}, kGold, 1);
  // The cloth is a thin gable roof turned onto its side, so that its ridge points sideways as the
  // tip.
  return flag.Roof({0.7f, 1.1f, 0.05f}, {0, height - 0.45f, 0}, color).Turned({0, 0, 90});
}

// Two planks through the same point, tilted by 25 degrees each way, form a cross that bars the
// way.
Clay Boarded(const Vector3& at, float length) {
  Clay planks;
  for (float roll : {-25.0f, 25.0f}) planks.Box({length, 0.2f, 0.07f}, at, kWood, 0).Turned({0, 0, roll});
  return planks;
}

}  // namespace

Figure MakeGuildHouse() {
  constexpr Vector3 kSize{6, 2.8f, 4.6f};
  Clay whole = Cottage(kSize, kWall, kViolet), ruin = Cottage(kSize, kStone, kGray);
  whole.Add(Flag(1.5f, kGold), {0, 5, 1.8f});
  for (float side : {-1.0f, 1.0f}) {
    whole.Add(Lantern(kGlow), {side * 0.95f, 1.6f, 2.55f});
    ruin.Add(Boarded({side * 2, 0.96f, 2.42f}, 1.2f)).Ball({1, 0.7f, 0.8f}, {side * 2.4f, -0.2f, 2.8f}, kGray, 1);
    // Dark slabs pass for holes in the roof, tilted in opposite directions to follow its two
    // slopes. `side` is also their z, so one lies towards the front and one towards the back.
    ruin.Box({1.1f, 0.1f, 1.3f}, {side * 1.5f, 4.02f, side}, kInk, 0).Turned({0, 0, -side * 36});
  }
  ruin.Add(Boarded({0, 0.9f, 2.5f}, 1.5f));
  Figure house = Solid("GuildHouse", {}, {6.2f, 5, 4.8f});
  house.Add({.Name = "Broken", .Shape = std::move(ruin), .IsActive = false});
  house.Add({.Name = "Unbroken", .Shape = std::move(whole), .Material = "Land/Lit"});
  return Touchable(house, R"(<GuildHouse broken="Broken" unbroken="Unbroken"/>)");
}

Figure MakeGuildBoard() {
  Figure board =
      Solid("GuildBoard", NoticeBoard({2.4f, 1.9f}, kViolet).Box({2.2f, 1.7f, 0.04f}, {0, 1, 0.1f}, kCream, 0),
            {2.9f, 3.3f, 0.9f});
  board.Add({.Name = "ClanIcon",
             .Position = {0, 2.1f, 0.14f},
             .Rotation = {0, 180, 0},
             .Components = R"(<SpriteRenderer size="1 1"/>)"});
  board.Add(Lettering("ClanName", "", {0, 1.3f, 0.14f}, 0.36f));
  return Touchable(board, R"(<GuildBoard clanIcon="ClanIcon" clanName="ClanName"/>)");
}

Figure MakePuzzleBoard() {
  constexpr int kTiles[] = {kRed, kYellow, kBlue, kGreen, kPink};
  Clay frame = NoticeBoard({2.4f, 1.85f}, kGreen);
  // Eleven tiles leave the last place of a 4 by 3 grid empty. Tile 10 is in column 2 and row 2, at
  // x = 0.84 - 1.12 = -0.28 and y = 2.12 - 1.1 = 1.02, and its colour is 10 % 5 = 0, red.
  for (int i = 0; i < 11; i++)
    frame.Box({0.5f, 0.5f, 0.06f}, {0.84f - 0.56f * (i % 4), 2.12f - 0.55f * (i / 4), 0.1f}, kTiles[i % 5], 0);
  Figure board = Solid("PuzzleBoard", std::move(frame), {2.9f, 3.3f, 0.9f});
  board.Add(Curtain({2.4f, 1.85f}, kViolet));
  board.Add(Nest({0.9f, 3.48f, 0}));
  return Touchable(board, R"(<CueBirdNest/><PuzzleBoard curtain="Curtain"/>)");
}

Figure MakeLandingPort() {
  Clay open, shut;
  // All discs stand on the ground, and each smaller one is 0.02 higher, so the larger ones show as
  // rings and no two tops share a height.
  open.Cylinder(1.9f, 0.3f, {}, kWood)
      .Cylinder(1.3f, 0.32f, {}, kWhite)
      .Cylinder(1, 0.34f, {}, kRed)
      .Cylinder(0.4f, 0.36f, {}, kWhite);
  shut.Cylinder(1.9f, 0.3f, {}, kGray).Add(Boarded({0, 0.8f, 1.5f}, 2.2f));
  for (float side : {-1.0f, 1.0f}) {
    open.Add(Flag(2.8f, side > 0 ? kBlue : kYellow), {side * 1.4f, 0, -1});
    shut.Box({0.16f, 1.5f, 0.16f}, {side, 0, 1.4f}, kDarkWood, 0);
  }
  Figure port = Solid("GuildRaceLandingPort", {}, {3.8f, 1.5f, 3.8f});
  port.Add({.Name = "LockPort", .Shape = std::move(shut), .IsActive = false});
  port.Add({.Name = "UnlockPort", .Shape = std::move(open)});
  return Touchable(port, R"(<GuildRaceLandingPort lockPort="LockPort" unlockPort="UnlockPort"/>)");
}

Figure MakeGuildFlag() {
  // With() adds no component for touches, so this flag only blocks the way.
  return With(
      Solid("Assoication", Clay().Box({0.9f, 0.4f, 0.9f}, {}, kStone).Add(Flag(2.3f, kViolet)), {0.9f, 2.4f, 0.9f}),
      "<Assoication/>");
}

// This building and the next two stand on the guild's land, for all its members.
Figure MakeGuildWarehouse() {
  Clay barn = Cottage({5, 3, 4}, kBrick, kViolet);
  for (float side : {-1.0f, 1.0f})
    barn.Box({0.9f, 0.8f, 0.9f}, {side * 1.9f, 0, 2.7f}, kWood).Box({0.7f, 0.6f, 0.7f}, {side * 2.4f, 0, 3.4f}, kRope);
  return Touchable(Solid("AllianceWarehouse", std::move(barn), {5.2f, 5, 4.4f}),
                   R"(<FixedIdentity type="AllianceWarehouse"/>)");
}

Figure MakeMeetingRoom() {
  Clay hall = Cottage({5, 2.5f, 4}, kCream, kBlue);
  hall.Add(Flag(1.5f, kViolet), {0, 4.4f, 1.5f});
  // The benches stand clear of the front wall, which is at 4 / 2 = 2.
  for (float side : {-1.0f, 1.0f}) hall.Box({1.4f, 0.45f, 0.5f}, {side * 2, 0, 2.8f}, kWood);
  return Touchable(Solid("AllianceMeetingRoom", std::move(hall), {5.2f, 4.6f, 4.4f}),
                   R"(<FixedIdentity type="AllianceMeetingRoom"/>)");
}

Figure MakeActivityBoard() {
  Clay board = NoticeBoard({2.4f, 1.9f}, kGold);
  // The bars are 0.65, 1 and 1.35 high. The tallest ends at 1.05 + 1.35 = 2.4, below the board's
  // top at 0.9 + 1.9 = 2.8.
  for (int place = 0; place < 3; place++)
    board.Box({0.55f, 0.3f + 0.35f * (place + 1), 0.06f}, {0.65f * (place - 1), 1.05f, 0.1f},
              place == 2 ? kGold : kBlue, 0);
  return Touchable(Solid("AllianceActivity", std::move(board), {2.9f, 3.3f, 0.9f}),
                   R"(<FixedIdentity type="AllianceActivity"/>)");
}

}  // namespace standins::land
