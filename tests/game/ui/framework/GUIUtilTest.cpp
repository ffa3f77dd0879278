/*
 * Exercises a set of static interface helpers: conversions between coordinate systems, placement,
 * colouring, list filling, text limits, image cropping, and texts and sprite names looked up from
 * design tables. The tests share a fixture that shows a town camera beside the interface, and most
 * compare results with numbers worked out for a screen of 1280 by 720. Some helpers keep state
 * between calls, such as the colours saved before graying, so the order of calls inside those
 * tests matters.
 */
#include "game/ui/framework/GUIUtil.h"

#include "engine/platform/device/Screen.h"
#include "engine/render/camera/Camera.h"
#include "engine/render/materials/Texture.h"
#include "engine/scene/Scene.h"
#include "engine/widgets/InputField.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/TextureWidget.h"
#include "game/design/EquipmentSocket.h"
#include "schema/design/Skill.h"
#include "tests/support/game/DesignTables.h"
#include "tests/support/game/WidgetTest.h"

#include <stdexcept>

using engine::Color;
using engine::SceneObject;
using engine::Vector2;
using engine::Vector3;

namespace {

class GUIUtilTest : public WidgetTest {
 protected:
  // The initializer runs once the base fixture is built and before each test body, so the town
  // camera exists in the tests that don't mention it too.
  engine::Camera* townCamera = ShowTown();
};

// Conversions go through floating-point matrices and scales, so exact equality would be too
// strict.
void ExpectNear(Vector2 a, Vector2 b) {
  EXPECT_NEAR(a.x, b.x, 0.01f);
  EXPECT_NEAR(a.y, b.y, 0.01f);
}

TEST_F(GUIUtilTest, ConvertsPointsBetweenTheScreenTheInterfaceAndTheTown) {
  // The interface is 1600 wide on a screen of 1280, a scale of 1.25, and its origin is in the
  // middle. The lower right corner lies (640, -360) pixels from the middle, which gives (800,
  // -450). The next line goes the same way back.
  ExpectNear(GUIUtil::ScreenPointToUIScreen(1600, {1280, 0}), {800, -450});
  ExpectNear(GUIUtil::UIScreenPointToScreen(1600, {800, -450}), {1280, 0});
  // One unit of the town is 100 points here. The depth of 5 has no effect while the camera is
  // orthographic.
  ExpectNear(GUIUtil::TownWorldToUIScreenPoint({1, -2, 5}), {100, -200});
  ExpectNear(GUIUtil::UIWorldToUIScreenPoint(panel->object->PointToWorld({30, 40, 0})), {30, 40});
  EXPECT_EQ(GUIUtil::GetUIScreenHalfWidth(), 640);
  EXPECT_EQ(GUIUtil::GetUIScreenHalfHeight(), 360);

  // The ray undoes the conversion above: (100, -200) starts at (1, -2) and points straight into
  // the scene along z.
  engine::Ray ray = GUIUtil::UIScreenPointToRay(1280, {100, -200});
  ExpectNear(ray.origin.XY(), {1, -2});
  EXPECT_GT(ray.direction.z, 0.99f);

  // In perspective, dividing by a negative depth would mirror a point behind the camera to the
  // opposite side. The result must keep its side, so that something pointing towards it points the
  // right way.
  townCamera->isOrthographic = false;
  Vector2 before = GUIUtil::TownWorldToUIScreenPoint({1, 2, 0});
  EXPECT_GT(before.x, 0);
  EXPECT_GT(before.y, 0);
  Vector2 behind = GUIUtil::TownWorldToUIScreenPoint({1, 2, -20});
  EXPECT_GT(behind.x, 0) << "on the same side";
  EXPECT_GT(behind.y, 0);
  // This point lies behind the camera on its axis, so x and y alone would put it mid-screen. The
  // depth has to be checked too.
  EXPECT_FALSE(GUIUtil::IsInScreen(1280, 720, {0, 0, -20}));
}

TEST_F(GUIUtilTest, TellsWhatIsOnTheScreen) {
  // The screen reaches 6.4 units to each side and 3.6 up and down, half of 1280 by 720 at 100
  // points a unit. The left and bottom edges belong to it, the right and top edges do not.
  struct {
    Vector3 place;
    bool isSeen;
  } cases[] = {{{0, 0}, true}, {{-6.4f, 0}, true}, {{6.4f, 0}, false}, {{0, -3.6f}, true}, {{0, 3.6f}, false}};
  for (auto& c : cases) EXPECT_EQ(GUIUtil::IsInScreen(1280, 720, c.place), c.isSeen) << c.place.x << " " << c.place.y;
}

TEST_F(GUIUtilTest, KeepsClearOfNotches) {
  using Side = TAnchor::Side;
  for (Side side : {Side::TopLeft, Side::Bottom, Side::Center}) {
    EXPECT_EQ(GUIUtil::GetPixelOffsetOfSafeArea(panel->object, side), Vector2());
  }
  // The screen has a notch on the left and a bar at the bottom. The interface is twice as high as the screen.
  engine::Rect safe{10, 20, 1270, 700};
  // Offsets are in interface points, here 1440 / 720 = 2 for each pixel: 10 pixels on the left
  // become 20, and 20 at the bottom become 40. The safe area ends at 10 + 1270 = 1280 and 20 + 700
  // = 720, so nothing is cut off on the right or at the top.
  struct {
    Side side;
    Vector2 offset;
  } cases[] = {{Side::Left, {20, 0}},   {Side::TopLeft, {20, 0}}, {Side::BottomLeft, {20, 40}},
               {Side::Bottom, {0, 40}}, {Side::Right, {0, 0}},    {Side::Center, {0, 0}}};
  for (auto& c : cases) EXPECT_EQ(GUIUtil::GetPixelOffsetOfSafeArea(safe, 1440, c.side), c.offset);
}

TEST_F(GUIUtilTest, PlacesPopupsBesideTheirTargets) {
  auto* target = Make<engine::Sprite>("Target");
  // The popup is 200 by 100 and stays 50 away from the target's centre. It goes above if it fits:
  // 0 + 50 + 50 = 100. From y = 250 its top would reach 400, past 360, so it moves left to -150.
  // At x = -600 the left has no room either, which leaves the right side at -450. In the last case
  // y is raised from -340 to -310, so that the lower edge stays at -360.
  struct {
    Vector2 target, popup;
  } cases[] = {{{0, 0}, {0, 100}}, {{0, 250}, {-150, 250}}, {{-600, 250}, {-450, 250}}, {{-600, -340}, {-450, -310}}};
  for (auto& c : cases) {
    target->object->SetLocalPosition(Vector3(c.target));
    Vector2 place = GUIUtil::GetOptimalPosition(target->object, 200, 100);
    // The position comes back in world coordinates and has to be brought into the panel's space
    // before comparing.
    ExpectNear(panel->object->PointToLocal(Vector3(place)).XY(), c.popup);
  }
}

TEST_F(GUIUtilTest, GraysAndRestoresWhatLiesBelow) {
  auto* icon = Make<engine::TextureWidget>("Icon");
  auto* frame = Make<engine::Sprite>("Frame", {}, {100, 100}, icon->object);
  auto* text = Make<engine::Label>("Text", {}, {100, 100}, icon->object);
  frame->color = Color(1, 0, 0, 0.5f);
  text->effectColor = Color(0, 1, 0, 1);
  // Hidden parts must be grayed and restored as well, as they may be shown while the rest is gray.
  frame->object->SetActive(false);
  // The second pass finds everything gray already. It must not save that gray as the original
  // colour, or the restoring below would bring back black.
  for (int time = 0; time < 2; time++) GUIUtil::SetNodeToGray(icon->object, false);
  EXPECT_EQ(frame->color, Color::Black());
  EXPECT_EQ(text->effectColor, Color(0, 1, 0, 1));
  // With true the effect colour of labels is grayed too; with false, as above, it is left alone.
  GUIUtil::SetNodeToGray(icon->object, true);
  EXPECT_NE(text->effectColor, Color(0, 1, 0, 1));
  GUIUtil::SetNodeToColor(icon->object);
  EXPECT_EQ(icon->color, Color::White());
  EXPECT_EQ(frame->color, Color(1, 0, 0, 0.5f));
  EXPECT_EQ(text->effectColor, Color(0, 1, 0, 1));

  GUIUtil::SetNodeToGray(icon->object, true);
  // This forgets the saved colours without restoring them. The call after it then has nothing to
  // bring back, and the icon stays black.
  GUIUtil::ClearGrayByNode(icon->object);
  GUIUtil::SetNodeToColor(icon->object);
  EXPECT_EQ(icon->color, Color::Black());
}

TEST_F(GUIUtilTest, FillsListsFromTheirFirstItem) {
  SceneObject* list = MakeObject("List");
  // The first child serves as the pattern for the others, so an empty list can't be filled and
  // leaves a complaint.
  EXPECT_TRUE(GUIUtil::CreateItem(list, 2, true).empty());
  EXPECT_EQ(TakeComplaints(), std::vector<std::string>{"node:List has no child?"});
  auto* first = Make<engine::Sprite>("Row", {}, {30, 30}, list);
  auto rows = GUIUtil::CreateItem<engine::Sprite>(list, 3, true);
  ASSERT_EQ(rows.size(), 3u);
  // The pattern is itself the first row, and the further rows are copies that take over its size.
  EXPECT_EQ(rows[0], first);
  EXPECT_EQ(rows[2]->Width(), 30);
  EXPECT_EQ(GUIUtil::CreateItem(list, 1, true).size(), 1u);
  // Surplus rows are switched off and not destroyed, which is why the old pointer can still be
  // used here. A count of 0 hides even the pattern.
  EXPECT_FALSE(rows[1]->object->IsActiveSelf());
  EXPECT_TRUE(GUIUtil::CreateItem(list, 0, true).empty());
  EXPECT_FALSE(first->object->IsActiveSelf());
}

TEST_F(GUIUtilTest, LimitsLines) {
  // Two lines allow one line break. The first is kept and the later ones are dropped, which joins
  // the rest to "bcd". Four lines allow all three breaks.
  EXPECT_EQ(GUIUtil::ReplaceEnterKeyString("a\nb\nc\nd", 2), "a\nbcd");
  EXPECT_EQ(GUIUtil::ReplaceEnterKeyString("a\nb\nc\nd", 4), "a\nb\nc\nd");

  using ReturnKey = engine::InputField::ReturnKey;
  auto* input = MakeObject("Input")->AddComponent<engine::InputField>();
  // With a limit of 3 lines, the return key may add lines until the text holds two breaks. After
  // that it submits.
  std::pair<std::string, ReturnKey> cases[] = {
      {"a", ReturnKey::NewLine}, {"a\nb", ReturnKey::NewLine}, {"a\nb\nc", ReturnKey::Submit}};
  for (auto& [text, key] : cases) {
    input->text = text;
    GUIUtil::CheckReturnKeyType(input, 3);
    EXPECT_EQ(input->onReturnKey, key) << text;
  }
}

TEST_F(GUIUtilTest, CutsPicturesToAShape) {
  engine::Image image{4, 2, {}};
  for (int pixel = 0; pixel < 8; pixel++) {
    bool isMiddle = pixel % 4 == 1 || pixel % 4 == 2;
    // The outer columns are black and the two middle ones white, all opaque, since the fourth part
    // of each pixel is its alpha.
    for (int part = 0; part < 4; part++) image.Pixels.push_back(part == 3 || isMiddle ? 255 : 0);
  }
  // Going from 4 by 2 to 2 by 2 has to cut off the sides. Squeezing the picture instead would mix
  // black into the two pixels checked below.
  auto cut = GUIUtil::ResizeAndCrop(engine::Texture(std::move(image)), 2, 2);
  EXPECT_EQ(cut->Width, 2);
  for (int x = 0; x < 2; x++) EXPECT_EQ(cut->PixelAt(x, 0), Color::White());
}

TEST_F(GUIUtilTest, DescribesSkills) {
  DesignTables tables{
      {"SkillV2", R"({"1": {"Effects": [7, 8], "LevelAffect": "Value", "LevelValue": 50}})"},
      {"L10N.SkillV2", R"({"1": {"Desc": "{0}: {1} sooner, {3} more {9}"}})"},
      {"SkillV2Effect", R"({"7": {"EffectObject": "Farm", "EffectObjectId": [5], "EffectValue": 1000, "StuffNameID": 9,
                                  "EffectType": "LuckPoint", "Desc": "Luck"},
                            "8": {"EffectObjectId": [6, 7], "EffectValue": 25, "EffectType": "IncreaseOutput"}})"},
      {"Stuff", R"({"9": {"ID": 9}})"},
      {"L10N.Stuff", R"({"9": {"ExtName": "Wheat"}})"}};
  // Level 2 adds 2 * 50 to each effect's value, and the sum is divided by 100: 1000 + 100 gives
  // 11.00, and 25 + 100 gives 1.25. The name in {0} comes from the stuff that effect 7 refers to.
  // A placeholder without a value, like {9}, stays as written.
  EXPECT_EQ(GUIUtil::GetSkillDesc(1, 2), "Wheat: 11.00 sooner, 1.25 more {9}");
  EXPECT_THROW(GUIUtil::GetSkillDesc(2, 1), std::out_of_range);
  int value = 0;
  EXPECT_EQ(GUIUtil::GetEffectDesc(7, value), "Luck");
  // This is the value as it stands in the table, without any share of a level.
  EXPECT_EQ(value, 1000);
  std::vector<int> targets;
  std::vector<Kivra::Blueprint::SkillEffectType> types;
  GUIUtil::GetSkillEffectTargets(1, targets, types);
  // The ids of both effects are joined in the order in which the skill lists its effects.
  EXPECT_EQ(targets, (std::vector<int>{5, 6, 7}));
  EXPECT_EQ(GUIUtil::GetSkillEffectTypeSpriteName(types.at(0)), "Main_LuckPoint");
  EXPECT_TRUE(GUIUtil::IsSameSkillName("Fast,Strong", "Strong"));
  // Names are compared whole between the commas, so the beginning of a name is not a match.
  EXPECT_FALSE(GUIUtil::IsSameSkillName("Fast,Strong", "Str"));
}

TEST_F(GUIUtilTest, NamesWhatIsOutsideItsTables) {
  EXPECT_EQ(GUIUtil::GetElementSpriteName(3), "Main_MasterAttribute_1");
  EXPECT_EQ(GUIUtil::GetElementSpriteName(8), "");
  EXPECT_EQ(GUIUtil::ConvertQualityColorName("Anna", 6), "[FF0000]Anna");
  // A quality without a colour leaves the name as it is, without a colour tag.
  EXPECT_EQ(GUIUtil::ConvertQualityColorName("Anna", 7), "Anna");
  EXPECT_EQ(GUIUtil::GetEquipmentQualitySpriteName(1), "StitchBoxBrown");
  EXPECT_EQ(GUIUtil::GetEquipmentSocketTextureName(EquipmentSocket::Body), "Tag_Collect_AllChara");
  EXPECT_EQ(GUIUtil::GetEquipmentSocketName(EquipmentSocket::All), "");
  auto* badge = Make<engine::Sprite>("Badge");
  // A grade without a picture hides the badge. It is tried first, so that the valid grade
  // afterwards must also switch the badge on again.
  GUIUtil::SetEquipmentGrade(badge, 5);
  EXPECT_FALSE(badge->object->IsActiveSelf());
  GUIUtil::SetEquipmentGrade(badge, 4);
  EXPECT_TRUE(badge->object->IsActiveSelf());
  EXPECT_EQ(badge->spriteName, "GradeS");
}

}  // namespace
