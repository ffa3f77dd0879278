#pragma once

#include "engine/math/Color.h"
#include "engine/scene/Component.h"
#include "schema/design/Forward.h"

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

class CharacterAppearenceData;
namespace engine {
class Template;
class Texture;
}  // namespace engine

// What the screens that change a look are made of: tabs "0", "1" ... below each other, of which one is open and shows
// rows of parts and of colours.
class LookTabs final : public engine::Component {
 public:
  static constexpr float topShrinked = 24, bottomShrinked = -20;
  static constexpr std::string_view haveItemBG = "StitchBoxGreen", noItemBG = "StitchBoxBrown";

  struct Slot {
    std::string name;
    std::shared_ptr<engine::Texture> icon;  // of a part
    engine::Color color;                    // or the colour that it stands for
    bool isSelected = false;
    bool isBought = false;
  };
  using OnTouch = std::function<void(engine::SceneObject* slot)>;

  // Opens the tab and closes the one that was open.
  void ActivatePart(int tab);
  void DeactivatePart(int tab);
  int CurrentPartIndex() const { return currentPartIndex; }

  // The rows of the open tab, by their names. One that it does not have is left out.
  void ShowParts(std::string_view row, const std::vector<Slot>& slots, const OnTouch& onTouch);
  void ShowColors(std::string_view row, const std::vector<Slot>& slots, const OnTouch& onTouch);
  // Only the slot of that name.
  void Mark(std::string_view row, std::string_view slotName);

  // Slots are named by their place in two digits, or by their design's id; this is -1 for any other name.
  static std::string NameAt(int place);
  static int NumberOf(const engine::SceneObject* slot);

  // Hair or faces, and colours, named by their places.
  using Parts = std::vector<std::shared_ptr<Kivra::Blueprint::Equipment>>;
  static std::vector<Slot> SlotsOf(const Parts& parts, int selected);
  static std::vector<Slot> SlotsOf(const std::vector<std::shared_ptr<Kivra::Blueprint::HairColor>>&, int selected);
  static std::vector<Slot> SlotsOf(const std::vector<std::shared_ptr<Kivra::Blueprint::SkinColor>>&, int selected);

  float topExpanded = 140, bottomExpanded = -140;
  std::shared_ptr<engine::Template> itemSlot, colorSlot;

 private:
  void Shape(int tab, bool isOpen);
  engine::SceneObject* FindGrid(std::string_view row) const;
  void Fill(std::string_view row, const engine::Template& original, const std::vector<Slot>& slots,
            const std::function<void(engine::SceneObject&, const Slot&)>& draw, const OnTouch& onTouch);

  int currentPartIndex = 0;
};

// What else those screens share.
namespace looks {

// The skin colours that can be had, and the hair colours that an avatar can begin with, in the tables' order.
std::vector<std::shared_ptr<Kivra::Blueprint::SkinColor>> SkinColors();
std::vector<std::shared_ptr<Kivra::Blueprint::HairColor>> FirstHairColors();
// What a new avatar can be made of: each row with its part.
void ForEachMakeItem(const std::function<void(const Kivra::Blueprint::AvatarMakeItem&,
                                              const std::shared_ptr<Kivra::Blueprint::Equipment>&)>& action);
void UpdateGenderButtons(engine::SceneObject& buttons, Kivra::Blueprint::Gender gender);
void PlayMakeOverSound();
// The part joins that look, in the colour of its kind, and the player wears the look. False without player or part.
bool TryOn(CharacterAppearenceData& look, const std::shared_ptr<Kivra::Blueprint::Equipment>& part, int hairColorID,
           int skinColorID);

// Nothing when the list has no such place.
template <class T>
std::shared_ptr<T> At(const std::vector<std::shared_ptr<T>>& list, int place) {
  return place >= 0 && place < static_cast<int>(list.size()) ? list[static_cast<std::size_t>(place)] : nullptr;
}
// -1 in an empty list.
int RandomPlace(std::size_t count);
template <class T>
int IDOf(const std::shared_ptr<T>& design) {
  return design ? design->ID() : 0;
}

}  // namespace looks
