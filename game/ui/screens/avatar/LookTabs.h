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

// The tabs of the screens that change a look. They lie below each other and are named "0", "1" ... One tab is open and
// shows rows of parts and of colours.
class LookTabs final : public engine::Component {
 public:
  static constexpr float topShrinked = 24, bottomShrinked = -20;
  static constexpr std::string_view haveItemBG = "StitchBoxGreen", noItemBG = "StitchBoxBrown";

  struct Slot {
    std::string name;
    std::shared_ptr<engine::Texture> icon;  // picture of a part
    engine::Color color;                    // the colour, in a row of colours
    bool isSelected = false;
    bool isBought = false;
  };
  using OnTouch = std::function<void(engine::SceneObject* slot)>;

  // Opens the tab and closes the one that was open.
  void ActivatePart(int tab);
  void DeactivatePart(int tab);
  int CurrentPartIndex() const { return currentPartIndex; }

  // Fill a row of the open tab. Do nothing if the tab has no row of this name.
  void ShowParts(std::string_view row, const std::vector<Slot>& slots, const OnTouch& onTouch);
  void ShowColors(std::string_view row, const std::vector<Slot>& slots, const OnTouch& onTouch);
  // Marks the slot with this name, and no other one in the row.
  void Mark(std::string_view row, std::string_view slotName);

  // Slots are named after their place, in two digits, or after their design's id. NumberOf returns that number, or -1
  // for other names.
  static std::string NameAt(int place);
  static int NumberOf(const engine::SceneObject* slot);

  // Return slots for hair, faces or colours, named after their places. `selected` is the selected slot's place, or -1.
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

// Functions for the screens that change a look.
namespace looks {

// Return the skin colours on offer, and the hair colours for new avatars, in the tables' order.
std::vector<std::shared_ptr<Kivra::Blueprint::SkinColor>> SkinColors();
std::vector<std::shared_ptr<Kivra::Blueprint::HairColor>> FirstHairColors();
// Calls `action` with each row of the table of parts for new avatars, and with the part.
void ForEachMakeItem(const std::function<void(const Kivra::Blueprint::AvatarMakeItem&,
                                              const std::shared_ptr<Kivra::Blueprint::Equipment>&)>& action);
void UpdateGenderButtons(engine::SceneObject& buttons, Kivra::Blueprint::Gender gender);
void PlayMakeOverSound();
// Adds the part to the look, in the hair's or the skin's colour, and shows the look on the player's character. Returns
// false if there is no character or no part.
bool TryOn(CharacterAppearenceData& look, const std::shared_ptr<Kivra::Blueprint::Equipment>& part, int hairColorID,
           int skinColorID);

// Returns the item at `place`, or nullptr if the list has no such place.
template <class T>
std::shared_ptr<T> At(const std::vector<std::shared_ptr<T>>& list, int place) {
  return place >= 0 && place < static_cast<int>(list.size()) ? list[static_cast<std::size_t>(place)] : nullptr;
}
// Returns a random index below `count`, or -1 if `count` is 0.
int RandomPlace(std::size_t count);
template <class T>
int IDOf(const std::shared_ptr<T>& design) {
  return design ? design->ID() : 0;
}

}  // namespace looks
