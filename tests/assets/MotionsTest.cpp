/*
 * Measures the characters' clips by the places of their joints. The fixture puts the clips of all
 * sets on one skeleton; At poses it at a moment of a clip and returns the joints, and Gap turns
 * two poses into the largest distance between them, which is held against a tolerance. The
 * positions are in the world, so where the person stands and how it is turned is part of each
 * pose, and tests of seats move the person before they pose it. There is just one skeleton, but
 * each result is a copy and stays good when the next pose is taken.
 */
#include "engine/animation/Animation.h"
#include "engine/render/renderers/Renderer.h"
#include "engine/render/shapes/Mesh.h"
#include "engine/render/shapes/MeshFilter.h"
#include "engine/scene/Template.h"
#include "game/world/helpers/GOHelper.h"
#include "tests/assets/AssetsTest.h"

#include <algorithm>
#include <iterator>
#include <sstream>

namespace {

using engine::Animation;
using engine::AnimationState;
using engine::SceneObject;
using engine::Vector3;
using engine::WrapMode;

// Two sets can have a clip of the same name, as human and human_select both have m_idle01. Whoever
// needs the clip of a certain set has to ask Set, not the joint animation.
constexpr const char* kSets[] = {"human", "human_emotion", "human_select", "human_movie", "human_dance"};
// The fade is the time, in seconds, that must be left at the end of a clip after its blow or
// event. The ankle height is where the foot joint is expected while the foot is on the ground.
constexpr float kFade = 0.2f, kAnkleHeight = 0.07f;

std::vector<std::string> Words(const std::string& text) {
  std::istringstream words(text);
  return {std::istream_iterator<std::string>(words), {}};
}

// A test of a bare skeleton that has the clips of all sets.
class MotionsTest : public AssetsTest {
 protected:
  // Collects 16 joints: four of the trunk and six for each side, such as LeftForeArm. At reads the
  // position of each one without a check, so every name has to exist in the skeleton.
  MotionsTest() {
    for (std::string name : {"Hips", "Spine", "Neck", "Head"}) bones[name] = GOHelper::FindChild(person, name);
    for (std::string side : {"Left", "Right"}) {
      for (const char* limb : {"Arm", "ForeArm", "Hand", "UpLeg", "Leg", "Foot"})
        bones[side + limb] = GOHelper::FindChild(person, side + limb);
    }
    for (const char* set : kSets) {
      for (AnimationState* state : Set(set).States()) animation->AddClip(state->Clip(), state->Name());
    }
  }

  // The template is kept in the map, so that the returned animation still has an owner after the
  // call. A missing set throws, which ends the test at once instead of leaving a null to be used.
  Animation& Set(const std::string& name) {
    auto& set = sets[name] = showroom.Archive("characteranimation").Load<engine::Template>("AnimSet_" + name);
    if (!set) throw std::runtime_error("There is no set " + name);
    return *set->Root().GetComponent<Animation>();
  }

  float Length(const std::string& clip) const {
    if (!animation->State(clip)) throw std::runtime_error("There is no clip " + clip);
    return animation->State(clip)->Length();
  }

  // The positions of the joints at that time of the clip.
  using Joints = std::map<std::string, Vector3>;
  // The time stays 0.0001 seconds short of the end, because a looping clip begins again there and
  // would show its first pose. So a time beyond the end gives the last pose. Setting the time does
  // not move the joints yet; only Sample does, and so the positions are read after it.
  Joints At(const std::string& clip, float time) {
    time = std::min(time, Length(clip) - 1e-4f);
    animation->Play(clip);
    animation->State(clip)->time = time;
    animation->Sample();
    Joints joints;
    for (auto& [name, bone] : bones) joints[name] = bone->Position();
    return joints;
  }
  Joints AtEnd(const std::string& clip) { return At(clip, Length(clip)); }

  // Takes the worst joint and not the average, so one hand that jumps is not hidden by fifteen
  // still joints. Both poses need the same joints, or at() throws.
  static float Gap(const Joints& a, const Joints& b) {
    float gap = 0;
    for (auto& [name, place] : a) gap = std::max(gap, Distance(place, b.at(name)));
    return gap;
  }

  // Takes only the heading from the point, so that the person stands upright even if the point is
  // tilted.
  void StandAt(const SceneObject& point, float turn = 0) {
    person->SetPosition(point.Position());
    person->SetAngles({0, point.Angles().y + turn, 0});
  }

  // Returns the height of the model's highest surface below the point.
  static float SurfaceBelow(SceneObject& model, const Vector3& point) {
    // The search starts at 0, so this is also the answer when nothing lies below the point, and a
    // surface lower than 0 is never returned. Only the first list of triangles of each mesh is
    // searched.
    float highest = 0;
    for (auto* filter : model.GetComponentsInChildren<engine::MeshFilter>()) {
      const engine::MeshData& mesh = filter->mesh->Data();
      const std::vector<int>& corners = mesh.triangles[0];
      for (std::size_t i = 0; i < corners.size(); i += 3) {
        auto corner = [&](int which) {
          return filter->object->PointToWorld(mesh.positions[corners[i + which]]) - point;
        };
        // The corners are relative to the point. Seen from above, each part is twice the signed
        // area of the triangle between the point and two corners, and serves as the weight of the
        // third corner. If the point is inside a triangle that faces up, no part is negative, and
        // their sum is twice the whole area.
        Vector3 a = corner(0), b = corner(1), c = corner(2), parts(Cross(b, c).y, Cross(c, a).y, Cross(a, b).y);
        float area = parts.x + parts.y + parts.z;
        // Leaves out triangles that are upright, turned the other way, or not under or over the
        // point. It also keeps the division below away from zero.
        if (area < 1e-6f || std::min({parts.x, parts.y, parts.z}) < 0) continue;
        // The weighted mean of the corner heights. With equal parts and corners at -0.1, -0.2 and
        // -0.3, the surface is 0.2 below the point; for a point at 0.6 that makes 0.4.
        float height = Dot(parts, {a.y, b.y, c.y}) / area;
        // Surfaces above the point, such as a roof, are not counted.
        if (height < 0) highest = std::max(highest, point.y + height);
      }
    }
    return highest;
  }

  // The person has to be declared before the animation, which is added to it, because members are
  // set up in this order. The constructor's body then uses both.
  SceneObject* person = showroom.Show("characteranimation:Bone_human");
  Animation* animation = person->AddComponent<Animation>();
  std::map<std::string, SceneObject*> bones;
  std::map<std::string, std::shared_ptr<engine::Template>> sets;
};

TEST_F(MotionsTest, EachSetHasWhatIsAskedOfIt) {
  struct {
    const char* set;
    WrapMode wrap;
    const char* clips;
  } cases[] = {
      {"human", WrapMode::Loop,
       "m_idle01 w_idle01 walk01 run01 talk01 read_message01 sit_idle01 bench_idle01 sunbed_idle01 lie_idle01 "
       "beauty_wait01 row01 pickax_mining01_idle fish_hold01 fish_looping01 fish_release01 fish_nice01"},
      {"human", WrapMode::Once,
       "welcome01 welcome02 sell01 buy01 worship pick01 storage01 change01 equip01 chang01 dooropen01 m_levelup01 "
       "w_levelup01 notallowed01 lookaround01 lookaround02 ax_strike01 treeshake01 clamhoe pot_spray01 spray_ready01 "
       "spray_spray01 spray_return01 repel slingshot_fire pickax_mining01_start pickax_mining01_end fish_casting01 "
       "fish_fight01 fish_strike01 fish_releasestrike01 fish_storage01"},
      {"human_emotion", WrapMode::Once,
       "smile01 joy01 angry01 sad01 confusion01 question01 boring01 pain01 loneliness01 yes01 no01 laughter01 "
       "rolling01 kiss01 handkiss01 pretty01 greeting01 bow01 frustration01 shy01 think01 tease01 scare01 surprise01 "
       "applaud01 apology01 love01 limpid01 serious01 go01 bless01 clash01"},
      {"human_select", WrapMode::Loop, "m_idle01 w_idle01"},
      {"human_select", WrapMode::Once, "welcome01 welcome02 change01"},
      {"human_movie", WrapMode::Loop, "passout01"},
      {"human_dance", WrapMode::Once, "dance01"},
  };
  for (auto& c : cases) {
    for (const std::string& clip : Words(c.clips)) {
      // Asks the set itself, so that a clip of the same name in another set cannot stand in for a
      // missing one.
      const AnimationState* state = Set(c.set).State(clip);
      ASSERT_TRUE(state) << c.set << "@" << clip;
      EXPECT_EQ(state->wrapMode, c.wrap) << clip;
    }
  }
}

TEST_F(MotionsTest, WhatIsWornFindsItsSet) {
  for (const nlohmann::json& item : Table("Equipment")) {
    std::string set = item.value("AnimSet", "");
    if (set.empty()) continue;
    int number = item.value("BundleNumber", 0);
    // The number becomes part of the archive's name only if it is above 0: 3 gives
    // characterequipment_3, while 0 or no number gives characterequipment.
    auto& archive = showroom.Archive("characterequipment" + (number > 0 ? "_" + std::to_string(number) : ""));
    auto loaded = archive.Load<engine::Template>("Animations/AnimSet_human_" + set);
    ASSERT_TRUE(loaded) << set;
    EXPECT_TRUE(loaded->Root().GetComponent<Animation>()->State("run01")) << set;
  }
}

TEST_F(MotionsTest, EveryClipMovesSmoothlyAboveTheGroundAndLoopsClose) {
  for (AnimationState* state : animation->States()) {
    const std::string& clip = state->Name();
    SCOPED_TRACE(clip);
    // The first pose serves two measures: how far the clip gets from its beginning, and whether a
    // loop closes.
    Joints first = At(clip, 0), before = first;
    float furthest = 0, fastest = 0, lowest = 1;
    // Thirty poses for each second of the clip. The limit of 0.3 for the fastest joint holds from
    // one pose to the next, so it allows about 9 units in a second.
    for (float time = 0; time < state->Length(); time += 1 / 30.0f) {
      Joints now = At(clip, time);
      furthest = std::max(furthest, Gap(first, now));
      fastest = std::max(fastest, Gap(before, now));
      for (auto& [name, place] : now) lowest = std::min(lowest, place.y);
      before = now;
    }
    // A clip whose joints stay within 0.01 of the first pose counts as one without motion.
    EXPECT_GT(furthest, 0.01f);
    EXPECT_LT(fastest, 0.3f);
    EXPECT_GT(lowest, kAnkleHeight - 0.02f);
    // Only a loop has to end where it began; for other clips the 0 always passes.
    EXPECT_LT(state->wrapMode == WrapMode::Loop ? Gap(first, AtEnd(clip)) : 0, 0.005f);
  }
}

TEST_F(MotionsTest, EachClipOfAChainBeginsWhereTheOneBeforeHasEnded) {
  // Each pair of neighbours in a chain is compared, so "m_idle01 pickax_mining01_start
  // pickax_mining01_idle" gives two checks. A clip that is used in a new order needs a chain here.
  std::vector<std::string> chains = {
      "m_idle01 spray_ready01 spray_spray01 spray_return01 m_idle01",
      "m_idle01 pickax_mining01_start pickax_mining01_idle",
      "m_idle01 fish_casting01 fish_hold01 fish_fight01 fish_looping01 fish_strike01",
      "fish_nice01 fish_storage01 m_idle01",
  };
  // Each emotion has to begin and end in the idle pose, so it can be played from standing and
  // back.
  for (AnimationState* state : Set("human_emotion").States())
    chains.push_back("m_idle01 " + state->Name() + " m_idle01");
  for (const std::string& chain : chains) {
    std::vector<std::string> clips = Words(chain);
    for (std::size_t i = 1; i < clips.size(); i++) {
      EXPECT_LT(Gap(AtEnd(clips[i - 1]), At(clips[i], 0)), 0.02f) << clips[i - 1] << " to " << clips[i];
    }
  }
}

// When a character has got on, the game puts it on the seat; when it has got off, at the approach point. The clips must
// end just there.
TEST_F(MotionsTest, NobodyJumpsWhenPutOnASeatOrBesideIt) {
  struct {
    std::string posture, side;
    // In degrees: the direction from the seat to the approach point, and how a character that has got off is turned (0:
    // it faces the seat).
    float bearing, turn;
  } cases[] = {{"sit", "", 0, 180},        {"sit", "_l", -90, 180},   {"sit", "_r", 90, 180}, {"sunbed", "", 0, 180},
               {"sunbed", "_l", -90, 180}, {"sunbed", "_r", 90, 180}, {"lie", "", 0, 0},      {"lie", "_l", -90, 0},
               {"lie", "_r", 90, 0},       {"bench", "", 0, 90}};
  for (auto& c : cases) {
    std::string name = c.posture + c.side;
    SCOPED_TRACE(name);
    // The case before has left the person moved and turned. Here the origin stands for the seat,
    // and the person sits on it, facing along its angle of 0.
    person->SetPosition({});
    person->SetAngles({});
    Joints resting = At(c.posture + "_idle01", 0), off = AtEnd(name + "_end01");
    EXPECT_LT(Gap(resting, At(name + "_end01", 0)), 0.01f);

    // Getting off carries the hips away from the seat, and how far they get, measured flat on the
    // ground, tells where the approach point must be.
    float distance = std::hypot(off["Hips"].x, off["Hips"].z);
    EXPECT_GT(distance, 0.5f);
    // Puts the person on the approach point, facing the seat. A bearing of 0 gives an angle of
    // 180, so the person looks along -z, and going back by the distance puts it on the +z side.
    // From there, the start clip has to end in the very pose of resting on the seat.
    person->SetAngles({0, c.bearing + 180, 0});
    person->SetPosition(person->Forward() * -distance);
    EXPECT_LT(Gap(resting, AtEnd(name + "_start01")), 0.01f);
    // Turned like a character that has got off, the person now stands at the approach point. Its
    // idle pose must match the last pose of the end clip, which was taken from the seat.
    person->Rotate({0, c.turn, 0});
    EXPECT_LT(Gap(off, At("m_idle01", 0)), 0.02f);
  }
}

TEST_F(MotionsTest, SeatsAndBedsAreWhereTheClipsExpectThem) {
  struct {
    const char *model, *place;
    std::string posture;
    float turn;  // in degrees, how a character that has got off is turned (0: it faces the seat)
  } cases[] = {{"furniture:Furniture_Chair", "Place", "sit", 180},
               {"furniture:Furniture_Bed", "Place", "lie", 0},
               {"fielddeco:Facility_Swing", "Place1", "sit", 180},
               {"fielddeco:Facility_Bench", "Place2", "sit", 180},
               {"fielddeco:Facility_TeaHouse", "Place1", "sit", 180}};
  for (auto& c : cases) {
    SCOPED_TRACE(c.model);
    // The model is moved and turned, so that a point which is only right at the origin does not
    // pass.
    SceneObject* model = showroom.Show(c.model, {3, 0, 2}, 90);
    SceneObject* place = model->Find(c.place);
    ASSERT_TRUE(place && place->Find("Socket") && place->Find("Front"));
    StandAt(*place->Find("Socket"));
    Joints resting = At(c.posture + "_idle01", 0);
    // The hips have to be between 0.08 and 0.14 above the surface of the seat: less would sink the
    // character into it, more would let it float.
    EXPECT_NEAR(resting["Hips"].y - SurfaceBelow(*model, resting["Hips"]), 0.11f, 0.03f);

    for (auto [name, side] : {std::pair("Front", ""), {"Left", "_l"}, {"Right", "_r"}}) {
      SceneObject* approach = place->Find(name);
      // Only Socket and Front are required; a seat without a left or right side has no such
      // approach to check.
      if (!approach) continue;
      StandAt(*approach);
      EXPECT_LT(Gap(resting, AtEnd(c.posture + side + "_start01")), 0.02f) << name;
      StandAt(*approach, c.turn);
      // The standing pose is taken while the person is still at the approach point. Only then does
      // it go back to the socket, from where the end clip has to lead to the same pose.
      Joints standing = At("m_idle01", 0);
      StandAt(*place->Find("Socket"));
      EXPECT_LT(Gap(standing, AtEnd(c.posture + side + "_end01")), 0.03f) << name;
    }
  }
}

TEST_F(MotionsTest, AFootStandsStillOnTheGroundWhenItsStepIsHeard) {
  struct {
    const char *clip, *foot;
    float speed, heard;
  } cases[] = {{"walk01", "LeftFoot", 2, 0.1333f},
               {"walk01", "RightFoot", 2, 0.4333f},
               {"run01", "LeftFoot", 4.5f, 0.2333f},
               {"run01", "RightFoot", 4.5f, 0.5333f}};
  for (auto& c : cases) {
    Vector3 down = At(c.clip, c.heard + 0.01f)[c.foot];
    // The clips walk on the spot, so a foot on the ground slides back while the body would go
    // forward. Adding the way that the character covers in the 0.05 seconds between the poses, 0.1
    // when walking and 0.225 when running, must bring the foot back to where it was.
    Vector3 later = At(c.clip, c.heard + 0.06f)[c.foot] + Vector3(0, 0, c.speed * 0.05f);
    EXPECT_NEAR(down.y, kAnkleHeight, 0.015f) << c.clip;
    EXPECT_LT(Distance(down, later), 0.025f) << c.clip;
  }
}

TEST_F(MotionsTest, WorkKeepsTimeWithItsSounds) {
  struct {
    const char* clip;
    float blow;
  } blows[] = {{"ax_strike01", 1.8f}, {"clamhoe", 1.05f}, {"pickax_mining01_idle", 0.11f}};
  for (auto& c : blows) {
    // The blow has to fall before the last 0.2 seconds. For pickax_mining01_idle that is 0.567 -
    // 0.2 = 0.367, well after its blow at 0.11.
    EXPECT_GT(Length(c.clip) - kFade, c.blow) << c.clip;
    // The hand must have come down by more than 0.1 in the 0.11 seconds before the blow, so the
    // sound meets a falling tool. For pickax_mining01_idle this compares with the first pose.
    EXPECT_LT(At(c.clip, c.blow)["RightHand"].y, At(c.clip, c.blow - 0.11f)["RightHand"].y - 0.1f) << c.clip;
  }
  // These lengths must match to within float rounding, so a clip that is only slightly longer or
  // shorter fails.
  EXPECT_FLOAT_EQ(Length("pickax_mining01_start"), 0.267f);
  EXPECT_FLOAT_EQ(Length("pickax_mining01_idle"), 0.567f);
  EXPECT_FLOAT_EQ(Length("pickax_mining01_end"), 0.333f);

  for (auto [clip, call] :
       {std::pair("pot_spray01", "OnSpray"), {"spray_ready01", "OnReady"}, {"spray_return01", "OnReturn"}}) {
    auto& events = animation->State(clip)->Clip()->Events();
    // Stops here when there is no event, since the lines below read the first one. A second event
    // would make the call happen twice, so it fails as well.
    ASSERT_EQ(events.size(), 1u) << clip;
    EXPECT_EQ(events[0].operation, call);
    EXPECT_LT(events[0].time, Length(clip) - kFade) << clip;
  }
}

}  // namespace
