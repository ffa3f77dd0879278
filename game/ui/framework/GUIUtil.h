#pragma once

#include "engine/math/Bounds.h"
#include "engine/math/Ray.h"
#include "engine/math/Vector.h"
#include "engine/scene/SceneObject.h"
#include "game/foundation/LayerDef.h"
#include "game/ui/framework/components/placement/TAnchor.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

enum class EquipmentSocket : std::int32_t;

namespace engine {
class InputField;
class Routine;
class Sprite;
class SpriteAnimation;
class Texture;
}  // namespace engine

// Small helpers for screens. Points are in one of four spaces: pixels of the screen, from its lower left corner; points
// of the interface, from the middle of a screen that is `manualWidth` points wide; the world that the interface's
// camera sees; and the town's world.
namespace GUIUtil {

using engine::SceneObject;
using engine::Vector2;
using engine::Vector3;

// Returns the area that the interface keeps to, in pixels: the whole screen.
engine::Rect GetSafeArea();
Vector2 ScreenPointToUIScreen(int manualWidth, Vector2 screen);
Vector2 UIScreenPointToScreen(int manualWidth, Vector2 point);
// Returns the ray from the town's camera through this point.
engine::Ray UIScreenPointToRay(int manualWidth, Vector2 point);
// Converts the position of an object on this layer. Each interface has a layer and a camera of its own.
Vector2 UIWorldToUIScreenPoint(const Vector3& position, int layer = LayerDef::gui);
// A position behind the camera gives a point outside the screen.
Vector2 TownWorldToUIScreenPoint(int manualWidth, const Vector3& position);
Vector2 TownWorldToUIScreenPoint(const Vector3& position);
bool IsInScreen(int manualWidth, int activeHeight, const Vector3& position);
float GetUIScreenHalfWidth();
float GetUIScreenHalfHeight();
// Returns how far an object at this side of the screen has to be moved inwards so that no notch hides it, in points of
// an interface that is `activeHeight` points high.
Vector2 GetPixelOffsetOfSafeArea(const SceneObject* object, TAnchor::Side side);
Vector2 GetPixelOffsetOfSafeArea(const engine::Rect& safeArea, int activeHeight, TAnchor::Side side);
// Returns where to place the middle of a pop-up of this size beside a widget: above it if there is room, else to its
// left, else to its right. The position is in the world of the widget's interface.
Vector2 GetOptimalPosition(const SceneObject* target, int width, int height);

// Returns a copy of the picture that fills this size. What is too wide or too high is cut off at both sides.
std::shared_ptr<engine::Texture> ResizeAndCrop(const engine::Texture& source, int width, int height);
// Returns the text with at most `maxLineCount` lines. Further lines are joined to the last one.
std::string ReplaceEnterKeyString(std::string_view text, int maxLineCount);
// Lets the return key begin a new line only while the text has fewer than `maxLineCount` lines. Returns the number of
// line breaks.
int CheckReturnKeyType(engine::InputField* input, int maxLineCount);

// SetNodeToGray shows the object and everything below it in gray, SetNodeToColor in its own colours again. Call
// ClearGrayByNode before destroying an object that is gray.
void SetNodeToGray(SceneObject* node, bool includeLabel);
void SetNodeToColor(SceneObject* node);
void ClearGrayByNode(SceneObject* node);

// Returns `count` children of `root` and switches them on or off. Copies the first child if there are too few, and
// switches the surplus ones off. Returns an empty list if `root` has no child.
std::vector<SceneObject*> CreateItem(SceneObject* root, int count, bool enabled);
template <class T>
std::vector<T*> CreateItem(SceneObject* root, int count, bool enabled) {
  std::vector<T*> items;
  for (SceneObject* item : CreateItem(root, count, enabled)) items.push_back(item->GetComponent<T>());
  return items;
}
// Tabs, slots and pages have numbers as names. Returns that number, or `otherwise` if the name does not begin with one.
int NumberOf(const SceneObject& part, int otherwise = 0);
// Shows the child "On" of the tab with the number `chosen`, and the child "Off" of all others.
void MarkChosen(const SceneObject& tabs, int chosen);
// Plays the animation once and switches its object off.
engine::Routine PlaySpriteAnimation(engine::Ref<engine::SpriteAnimation> animation);

// Names of the sprites, textures and texts for grades, rarities, elements and the like.
void SetEquipmentGrade(engine::Sprite* sprite, int grade);
std::string GetSkillBoostSpriteName(Kivra::Blueprint::SkillType type, std::string_view postfix);
std::string GetElementSpriteName(int element);
std::string GetElementName(int element);
std::string GetMasterQualityFrame(int rarity);
std::string GetMasterQualitySpriteName(int rarity);
// Returns the name with the colour code of its rarity.
std::string ConvertQualityColorName(std::string_view name, int rarity);
std::string GetEquipmentQualitySpriteName(int rarity);
std::string GetEquipmentSocketName(EquipmentSocket socket);
std::string GetEquipmentSocketSpriteName(EquipmentSocket socket);   // for the filter of a list
std::string GetEquipmentSocketSpriteName1(EquipmentSocket socket);  // for the description of a piece
std::string GetEquipmentSocketTextureName(EquipmentSocket socket);
std::string GetFurnitureTypeName(Kivra::Blueprint::FurnitureFillterType type);
std::string GetFurnitureTypeTextureName(Kivra::Blueprint::FurnitureFillterType type);

// Skills. The functions that take an id throw std::out_of_range if there is no such skill or effect.
std::string GetSkillDesc(int skillID, int level);
std::string GetEffectDesc(int effectID, int& value);
void GetSkillEffectTargets(int skillID, std::vector<int>& targets,
                           std::vector<Kivra::Blueprint::SkillEffectType>& types);
std::string GetSkillEffectTypeSpriteName(Kivra::Blueprint::SkillEffectType type);
// Whether `names`, a list with commas, contains `name`.
bool IsSameSkillName(std::string_view names, std::string_view name);

}  // namespace GUIUtil
