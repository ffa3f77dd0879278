/*
 * Makes the toys of the town, each as a figure with shapes, clips and components written as XML
 * text. MakePlaything looks up a maker by name, and most makers call AddMechanism to get a part
 * that can be animated apart from the toy. Toys that people play at also call AddPlayPlaces, which
 * adds the places and lists them in the components. Clips, parts and places are tied together only
 * by their names within the text, so a renamed part or clip must be changed in the XML as well.
 */
#include "tools/asset-packer/stand-ins/town/Playthings.h"

#include "tools/asset-packer/stand-ins/town/Fittings.h"
#include "tools/asset-packer/stand-ins/town/Joinery.h"

#include <fmt/format.h>

namespace standins {
namespace {

using namespace town;

// Adds a moving part. Its clips are on "DRT/SKEL", because "DRT" itself hops when it is touched.
Figure& AddMechanism(Figure& toy, const char* part, Clay shape, const Vector3& at = {}) {
  // Returns "SKEL" and not the part itself, so clips set on the result must name the part, as in
  // "Cube" or "Jack".
  Figure& mechanism = toy.Part("DRT").Add({.Name = "SKEL"});
  mechanism.Add({.Name = part, .Shape = std::move(shape), .Position = at});
  return mechanism;
}

// Adds the places at which people play, looking at the toy. After playing, people stay at their place.
void AddPlayPlaces(Figure& toy, std::initializer_list<std::pair<Vector3, float>> places) {
  std::string points;
  for (auto& [at, yaw] : places) {
    // The number is the count of parts so far. It grows with each place added, so the names differ
    // within a toy, but they need not start at 0.
    std::string name = fmt::format("Player{}", toy.Parts.size());
    toy.Add(Spot(name, at, yaw));
    points += fmt::format(R"(<item start="{0}" end="{0}"/>)", name);
  }
  // This appends to the components. Callers that add their own afterwards have to append too, or
  // the places would be lost.
  toy.Components += fmt::format("<TraitPropActionPointPlay><points>{}</points></TraitPropActionPointPlay>", points);
}

// The curve begins and ends at the same height, so the loop has no jump. The height is a parameter
// because a clip sets the position outright, and a part may bounce above 0.
Clip Bounce(const char* name, const char* part, float rest, Clip::Wrap wrap = Clip::Wrap::Loop) {
  return Clip(name, 0.6f, wrap).Curve(part, "position.y", {{0, rest}, {0.3f, rest + 0.15f}, {0.6f, rest}});
}

// A die with a top for each number. The events of the clip "toss" show the top of the number that was thrown.
Figure Dice(std::string_view name) {
  // Neighbours in this list lie opposite each other, so taking them two at a time keeps any number
  // balanced around the middle.
  constexpr Vector2 kPips[] = {{-1, -1}, {1, 1}, {-1, 1}, {1, -1}, {-1, 0}, {1, 0}};
  Figure dice = Standing(name, Clay().Cylinder(0.48f, 0.05f, {}, kGreen), {});
  // The cube is shifted down by half its size to turn about its own middle. At 0.35 its underside
  // is at 0.05, on top of the green base.
  Figure& mechanism = AddMechanism(dice, "Cube", Clay().Box({0.6f, 0.6f, 0.6f}, {0, -0.3f, 0}, kWhite), {0, 0.35f, 0});
  std::string tops, rows = R"(<item clipName="toss" action="GameObjectOff" targetID="all" time="0.4"/>)";
  for (int number = 1; number <= 6; number++) {
    Clay pips;
    // Odd numbers get a red pip in the middle, and the rest come in pairs: 5 is the middle one and
    // four from the list, 6 is all six.
    if (number % 2) pips.Disc(0.06f, {0, 0.28f, 0}, kBerry);
    for (int i = 0; i < number / 2 * 2; i++) pips.Disc(0.06f, {kPips[i].x * 0.16f, 0.28f, kPips[i].y * 0.16f}, kInk);
    mechanism.Part("Cube").Add({.Name = fmt::format("Top{}", number), .Shape = pips, .IsActive = number == 1});
    // Each top is listed twice, under "all" and under its own number. The clip can thus hide
    // whichever top is showing without knowing its number.
    tops += fmt::format(R"(<item id="all" target="Cube/Top{0}"/><item id="{0}" target="Cube/Top{0}"/>)", number);
    // The tops go off at 0.4, and the one that equals $Dice comes on at 0.5, at the highest point
    // of the throw.
    rows += fmt::format(
        R"x(<item clipName="toss" action="GameObjectOn" targetID="{0}" time="0.5" triggerIf="$Logic.AreEqual($Dice, {0})"/>)x",
        number);
  }
  // The cube turns by 720 degrees, two whole turns, so it lands with the tops facing up again. It
  // comes down at 0.35, where it started.
  mechanism.Clips = {Clip("toss", 1)
                         .Curve("Cube", "position.y", {{0, 0.35f}, {0.5f, 1.5f}, {1, 0.35f}})
                         .Line("Cube", "rotation.x", {{0, 0}, {1, 720}})};
  mechanism.Components = fmt::format(
      "<TraitPropAnimEvents><animEvents>{}</animEvents></TraitPropAnimEvents>"
      "<TraitPropAnimEventActionGameObject><gameObjects>{}</gameObjects></TraitPropAnimEventActionGameObject>",
      rows, tops);
  // The range must match the tops 1 to 6 made above, since a number without a row would leave the
  // die blank.
  dice.Components = R"(<TraitPropFXAnimTouch anim="DRT/SKEL"><touchClips><item clipName="toss"/></touchClips>
    </TraitPropFXAnimTouch><TraitPropFXDice rangeMin="1" rangeMax="6" simulateAnimEventOnLoad="toss"/>)";
  dice.Add(Obstacle({0.7f, 0.7f, 0.7f}));
  return dice;
}

Figure Spinner(std::string_view name) {
  Clay table = Clay().Cone(0.3f, 0.1f, 0.6f, {}, kWood, 8).Cylinder(0.48f, 0.06f, {0, 0.6f, 0}, kCream);
  table.Add(Around(Clay().Disc(0.07f, {0, 0.64f, 0.38f}, kBlue), 8));
  Figure spinner = Standing(name, {}, std::move(table));
  // The hand is set 0.1 off the axis. It reaches 0.35 to one side and only 0.15 to the other, so
  // one can see where it points.
  AddMechanism(spinner, "Hand", Clay().Box({0.08f, 0.04f, 0.5f}, {0, 0.68f, 0.1f}, kBerry, 0));
  // The target is the hand itself and not "SKEL", so the table stands still. The range covers a
  // full turn in whole degrees.
  spinner.Components = R"(<TraitPropFXRotor target="DRT/SKEL/Hand" accelTime="1" decel="-400"/>
    <TraitPropFXDice rangeMin="0" rangeMax="359"/>)";
  spinner.Add(Obstacle({0.8f, 0.7f, 0.8f}));
  return spinner;
}

// A puppet that jumps out when somebody touches its box or comes too near, and peeps out now and then.
Figure JackInTheBox(std::string_view name) {
  Figure box = Standing(name, {}, Clay().Box({0.6f, 0.6f, 0.6f}, {}, kViolet));
  // The puppet is 0.54 high and fits into the box of 0.6 while it rests at 0.
  Clay jack = Clay().Cylinder(0.06f, 0.2f, {}, kMetal, 6).Ball({0.34f, 0.34f, 0.34f}, {0, 0.2f, 0}, kYellow);
  auto rise = [](const char* clip, float from, float to) {
    return Clip(clip, 0.3f).Curve("Jack", "position.y", {{0, from}, {0.3f, to}});
  };
  // "open" lifts the puppet to 0.55, "wobble" moves it between 0.45 and 0.6, and "close" starts
  // from 0.55 again. "peep" lifts it by 0.15, which shows just the top 0.09 of its head above the
  // box.
  AddMechanism(box, "Jack", std::move(jack)).Clips = {rise("open", 0, 0.55f), Bounce("wobble", "Jack", 0.45f),
                                                      rise("close", 0.55f, 0),
                                                      Bounce("peep", "Jack", 0, Clip::Wrap::Once)};
  box.Components = R"(<TraitPropFXAnimSeqTouch anim="DRT/SKEL"><touchSeqs>
      <item beginClip="open" holdClip="wobble" holdTime="1.8" endClip="close"/></touchSeqs></TraitPropFXAnimSeqTouch>
    <TraitPropFXAnimIdle anim="DRT/SKEL" globalCoordination="true" coordKey="Toys">
      <selectiveIdleClips><item clipName="peep"/></selectiveIdleClips></TraitPropFXAnimIdle>)";
  // The trigger reaches 1 unit from the middle and the obstacle only 0.35, so people set it off
  // before they bump into the box. Entering counts as a touch, and so starts the same sequence as
  // a hand would.
  box.Add({.Name = "CharacterEnter", .Components = R"(<BoxCollider center="0 0.5 0" size="2 1 2" isTrigger="true"/>
    <TraitPropCollisionEvents><collisionEvents><item when="Enter" action="Touch"/></collisionEvents>
    </TraitPropCollisionEvents>
    <TraitPropCollisionEventActionTouch><touches><item id=""/></touches></TraitPropCollisionEventActionTouch>)"});
  box.Add(Obstacle({0.7f, 0.7f, 0.7f}));
  return box;
}

Figure DanceFloor(std::string_view name) {
  Clay tiles = Slab({3, 3}, kWood);
  for (float x : {-0.93f, 0.0f, 0.93f}) {
    for (float z : {-0.93f, 0.0f, 0.93f})
      tiles.Box({0.9f, 0.07f, 0.9f}, {x, 0, z}, (x == 0) == (z == 0) ? kViolet : kPink, 0);
  }
  Figure floor = Standing(name, std::move(tiles), {});
  // The zone covers the whole floor. No obstacle is added here, unlike for the other toys, because
  // people have to walk onto it.
  floor.Add({.Name = "Zone", .Components = R"(<BoxCollider center="0 0.1 0" size="3 0.4 3" isTrigger="true"/>
    <TraitPropCollisionEvents><collisionEvents><item when="Enter" action="ZoneEnter"/></collisionEvents>
    </TraitPropCollisionEvents>
    <TraitPropCollisionEventActionZone><zones><item id=""/></zones></TraitPropCollisionEventActionZone>)"});
  MakeTouchable(floor, {3, 0.06f, 3});
  return floor;
}

Figure BirdBath(std::string_view name) {
  Clay bath = Clay().Cone(0.2f, 0.44f, 0.16f, {}, kStone).Disc(0.36f, {0, 0.13f, 0}, kWater);
  Figure figure = Standing(name, {}, std::move(bath));
  // The creature is not part of this shape. The component names its model, and the same clip
  // serves as its start, idle and end.
  figure.Components = R"(<TraitPropFXCreature globalCoordination="true" coordKey="Birds" modelName="Gonzales"
    clipStart="idle01" clipIdles="idle01" clipEnd="idle01"/>)";
  figure.Add(Obstacle({0.8f, 0.2f, 0.8f}));
  return figure;
}

Clay Drumhead(int color) {
  return Clay().Cylinder(0.32f, 0.5f, {}, color).Cylinder(0.34f, 0.05f, {0, 0.5f, 0}, kCream);
}

Figure Drum(std::string_view name) {
  Figure drum = Standing(name, Slab({3, 3}, kSand), {});
  // "beat" repeats for as long as somebody plays, while "rest" runs once and leaves the drum at
  // its normal height.
  AddMechanism(drum, "Drum", Drumhead(kRed)).Clips = {Bounce("beat", "Drum", 0),
                                                      Bounce("rest", "Drum", 0, Clip::Wrap::Once)};
  // A yaw of 0 looks along z, so somebody at z = -1 faces the drum in the middle.
  AddPlayPlaces(drum, {{{0, 0, -1}, 0}});
  drum.Components += R"(<TraitPropFXActorPlay actionPoint="." anim="DRT/SKEL" idleClip="beat" endClip="rest"
    loopIdle="true" actorAnimSet="toys" actorStartClip="bow01" actorIdleClip="applaud01" actorEndClip="bow01"/>)";
  drum.Add(Obstacle({0.7f, 0.6f, 0.7f}));
  return drum;
}

Figure Bongos(std::string_view name) {
  Figure bongos = Standing(name, Slab({3, 3}, kSand), {});
  std::string actors, drums;
  for (float side : kSides) {
    // The drums have their own clips below "DRT/Low" and "DRT/High" instead of a shared "SKEL", so
    // each can beat for its own player.
    Figure drum{.Name = side < 0 ? "Low" : "High", .Position = {side, 0, 0}};
    drum.Add({.Name = "Drum", .Shape = Drumhead(side < 0 ? kBlue : kYellow)});
    drum.Clips = {Bounce("beat", "Drum", 0), Bounce("rest", "Drum", 0, Clip::Wrap::Once)};
    actors += R"(<item animSet="toys" startClip="bow01" idleClip="applaud01" endClip="bow01"/>)";
    // The name is read here, before the drum is moved into the figure below.
    drums += fmt::format(R"(<item anim="DRT/{}" idleClip="beat" endClip="rest" loopIdle="true"/>)", drum.Name);
    bongos.Part("DRT").Add(std::move(drum));
    bongos.Add(Obstacle({0.7f, 0.6f, 0.7f}, {side, 0, 0}));
  }
  // The left place comes first, in the same order as the loop above wrote the actors and drums.
  AddPlayPlaces(bongos, {{{-1, 0, -1}, 0}, {{1, 0, -1}, 0}});
  bongos.Components += fmt::format(R"(<TraitPropFXActorNPlay actionPoint="."><actorPlaySets>{}</actorPlaySets>)"
                                   "<propPlaySets>{}</propPlaySets></TraitPropFXActorNPlay>",
                                   actors, drums);
  return bongos;
}

// A seesaw. Two people stand at its ends and rock it.
Figure Seesaw(std::string_view name) {
  Figure seesaw = Standing(name, Slab({5, 1}, kSand), Clay().Cone(0.3f, 0.1f, 0.4f, {}, kBlue, 6));
  // The plank lies on the tip of its foot at 0.4. At 14 degrees its ends sink by 0.34, so they
  // stay just above the ground.
  AddMechanism(seesaw, "Plank", Clay().Box({2.8f, 0.08f, 0.4f}, {}, kRed), {0, 0.4f, 0}).Clips = {
      Clip("rock", 2, Clip::Wrap::Loop).Curve("Plank", "rotation.z", {{0, 0}, {0.5f, 14}, {1.5f, -14}, {2, 0}}),
      Clip("rest", 0.6f).Curve("Plank", "rotation.z", {{0, 0}, {0.3f, 3}, {0.6f, 0}})};
  // The yaws of 90 and 270 turn the two people towards each other across the plank.
  AddPlayPlaces(seesaw, {{{-2, 0, 0}, 90}, {{2, 0, 0}, 270}});
  // The same entry is used twice, once for each person, so both go through the same motions.
  seesaw.Components += fmt::format(
      R"(<TraitPropFXActorCoPlay actionPoint="." anim="DRT/SKEL" idleClip="rock" endClip="rest" loopIdle="true" )"
      R"(holdTimeOutInSec="5"><actorPlaySets>{0}{0}</actorPlaySets></TraitPropFXActorCoPlay>)",
      R"(<item animSet="toys" readyClip="greeting01" holdClip="think01" startClip="yes01" )"
      R"(idleClip="joy01" endClip="bow01"/>)");
  seesaw.Add(Obstacle({2.8f, 0.6f, 0.5f}));
  return seesaw;
}

// The order counts when a name fits more than one word, because the first match wins.
constexpr std::pair<std::string_view, Figure (*)(std::string_view)> kPlaythings[] = {
    {"Dice", Dice},         {"Spinner", Spinner}, {"Jack", JackInTheBox}, {"DanceFloor", DanceFloor},
    {"BirdBath", BirdBath}, {"Drum", Drum},       {"Bongos", Bongos},     {"Seesaw", Seesaw}};

}  // namespace

std::optional<Figure> MakePlaything(std::string_view name) {
  for (auto [word, make] : kPlaythings) {
    if (Says(name, word)) return make(name);
  }
  // An empty result tells the caller that the name is none of these toys.
  return {};
}

}  // namespace standins
