#pragma once

#include "game/data/avatar/AvatarAppearenceData.h"
#include "game/ui/framework/layouts/PopupBaseSlideH.h"
#include "game/ui/screens/avatar/LookTabs.h"

#include <map>

class TButtonEnabler;

// The hairdresser's offer: hair, faces and their colours, tried on the character at once and paid for together. A hair
// colour is chosen by its hue, and then among the shades of that.
class BeautyShopWidget final : public PopupBaseSlideH {
 public:
  static constexpr std::string_view kID = "Beauty Shop Widget";

  void OnClickPart(engine::SceneObject* tab);
  void OnSelectHair(engine::SceneObject* slot);
  void OnSelectHairHue(engine::SceneObject* slot);
  void OnSelectHairBrightness(engine::SceneObject* slot);
  void OnSelectFace(engine::SceneObject* slot);
  void OnSelectFaceColor(engine::SceneObject* slot);
  void OnClickSubmit();
  void OnClickClose();
  void OnNavigateBack() { OnClickClose(); }

  void Start() override;
  void OnUpdateView() override;
  void OnBeginShrink() override;

  engine::Ref<LookTabs> table;
  engine::Ref<TButtonEnabler> button;

 private:
  using HairColors = std::vector<std::shared_ptr<Kivra::Blueprint::HairColor>>;
  // By their designs' ids. What is worn need not be on sale.
  struct Look {
    std::int32_t hair = 0, hairColor = 0, face = 0, skinColor = 0;
    bool operator==(const Look&) const = default;
  };

  void UpdateDataSource();
  // The hair colours of the hue that is chosen.
  HairColors Shades() const;

  void ActivatePart(int tab);
  std::vector<LookTabs::Slot> PartSlots(const LookTabs::Parts& parts, std::int32_t chosenID) const;
  void ResetLayoutHairBrightness();

  // Takes the design at the slot's place in the list; false when that changes nothing.
  template <class List>
  bool Choose(const List& list, const engine::SceneObject* slot, std::int32_t& chosenID);
  void ChangeHairPart();
  void ChangeFacePart();
  void UpdatePrice();
  void SendPacket();

  LookTabs::Parts hairs, faces;
  HairColors hues;
  std::map<int, HairColors> hairColorPresets;  // by their hue groups
  std::vector<std::shared_ptr<Kivra::Blueprint::SkinColor>> faceColorPresets;

  Look worn, chosen;
  int currentHueIndex = -1;  // none of them, when the hair is of another hue
  std::int32_t heart = 0, crystal = 0;
  bool removeHeadAcc = false;  // a hat was in the way
  bool isTrying_ = false;      // the character shows something that nobody else is going to take off
};
