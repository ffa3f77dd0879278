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

// Small helpers that every screen uses.
//
// Points are in one of four spaces: pixels of the screen from its lower left corner; points of the interface from the
// middle of the screen, of which it is so many wide as the caller says; the world that the interface's camera sees; and
// the town's world.
namespace GUIUtil {

using engine::SceneObject;
using engine::Vector2;
using engine::Vector3;

// What the interface keeps to, in pixels: the whole screen.
engine::Rect GetSafeArea();
Vector2 ScreenPointToUIScreen(int manualWidth, Vector2 screen);
Vector2 UIScreenPointToScreen(int manualWidth, Vector2 point);
// From the town's camera.
engine::Ray UIScreenPointToRay(int manualWidth, Vector2 point);
// Something on the layer of an interface: each has a camera of its own.
Vector2 UIWorldToUIScreenPoint(const Vector3& position, int layer = LayerDef::gui);
// For what lies behind the camera the screen's pixels are mirrored at its lower left corner.
Vector2 TownWorldToUIScreenPoint(int manualWidth, const Vector3& position);
Vector2 TownWorldToUIScreenPoint(const Vector3& position);
bool IsInScreen(int manualWidth, int activeHeight, const Vector3& position);
float GetUIScreenHalfWidth();
float GetUIScreenHalfHeight();
// How far something that keeps to a side of the screen has to come in so that no notch hides it, in points; for an
// interface that is so many points high.
Vector2 GetPixelOffsetOfSafeArea(const SceneObject* object, TAnchor::Side side);
Vector2 GetPixelOffsetOfSafeArea(const engine::Rect& safeArea, int activeHeight, TAnchor::Side side);
// Where a pop-up of that size lies well beside a widget: above it, else to its left, else to its right. Its middle, in
// the world of the widget's interface.
Vector2 GetOptimalPosition(const SceneObject* target, int width, int height);

// A new picture of that size, filled; what is too wide or too high is cut off on both sides.
std::shared_ptr<engine::Texture> ResizeAndCrop(const engine::Texture& source, int width, int height);
// At most so many lines; the last one takes in all that follow.
std::string ReplaceEnterKeyString(std::string_view text, int maxLineCount);
// The return key begins a new line as long as there may be more of them. Returns how many breaks there are by now.
int CheckReturnKeyType(engine::InputField* input, int maxLineCount);

// Shows everything below an object in gray, and in its own colours again. Who destroys it while it is gray tells
// ClearGrayByNode.
void SetNodeToGray(SceneObject* node, bool includeLabel);
void SetNodeToColor(SceneObject* node);
void ClearGrayByNode(SceneObject* node);

// So many of a container's children, switched on or off; the first one is copied when there are too few, and those that
// are too many are switched off. Nothing when there is none to copy.
std::vector<SceneObject*> CreateItem(SceneObject* root, int count, bool enabled);
template <class T>
std::vector<T*> CreateItem(SceneObject* root, int count, bool enabled) {
  std::vector<T*> items;
  for (SceneObject* item : CreateItem(root, count, enabled)) items.push_back(item->GetComponent<T>());
  return items;
}
// Plays it once and switches its object off.
engine::Routine PlaySpriteAnimation(engine::Ref<engine::SpriteAnimation> animation);

// Names of sprites, textures and texts for what the game knows as numbers.
void SetEquipmentGrade(engine::Sprite* sprite, int grade);
std::string GetSkillBoostSpriteName(Kivra::Blueprint::SkillType type, std::string_view postfix);
std::string GetElementSpriteName(int element);
std::string GetElementName(int element);
std::string GetMasterQualityFrame(int rarity);
std::string GetMasterQualitySpriteName(int rarity);
// The name in the colour of a rarity.
std::string ConvertQualityColorName(std::string_view name, int rarity);
std::string GetEquipmentQualitySpriteName(int rarity);
std::string GetEquipmentSocketName(EquipmentSocket socket);
std::string GetEquipmentSocketSpriteName(EquipmentSocket socket);   // as in the warehouse
std::string GetEquipmentSocketSpriteName1(EquipmentSocket socket);  // as an equipment's type
std::string GetEquipmentSocketTextureName(EquipmentSocket socket);
std::string GetFurnitureTypeName(Kivra::Blueprint::FurnitureFillterType type);
std::string GetFurnitureTypeTextureName(Kivra::Blueprint::FurnitureFillterType type);

// Skills. These throw std::out_of_range when there is no such skill or effect.
std::string GetSkillDesc(int skillID, int level);
std::string GetEffectDesc(int effectID, int& value);
void GetSkillEffectTargets(int skillID, std::vector<int>& targets,
                           std::vector<Kivra::Blueprint::SkillEffectType>& types);
std::string GetSkillEffectTypeSpriteName(Kivra::Blueprint::SkillEffectType type);
// Whether the name is one of those between the commas.
bool IsSameSkillName(std::string_view names, std::string_view name);

}  // namespace GUIUtil
