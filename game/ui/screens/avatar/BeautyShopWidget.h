#pragma once

#include "game/data/avatar/AvatarAppearenceData.h"
#include "game/ui/framework/layouts/PopupBaseSlideH.h"
#include "game/ui/screens/avatar/LookTabs.h"

#include <map>

class TButtonEnabler;

// The hairdresser's screen. The character shows the chosen hair, face and colours at once, and the player pays for all
// together. For a hair colour the player chooses a hue, and then one of its shades.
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
  void OnClickClose() { CloseView(); }
  void OnNavigateBack() { OnClickClose(); }

  void Start() override;
  void OnUpdateView() override;
  void OnBeginShrink() override;

  engine::Ref<LookTabs> table;
  engine::Ref<TButtonEnabler> button;

 private:
  using HairColors = std::vector<std::shared_ptr<Kivra::Blueprint::HairColor>>;
  // Ids of designs, not places in the lists: the character may wear something that is not on sale and so not listed.
  struct Look {
    std::int32_t hair = 0, hairColor = 0, face = 0, skinColor = 0;
    bool operator==(const Look&) const = default;
  };

  void UpdateDataSource();
  // Returns the hair colours of the chosen hue.
  HairColors Shades() const;

  void ActivatePart(int tab);
  std::vector<LookTabs::Slot> PartSlots(const LookTabs::Parts& parts, std::int32_t chosenID) const;
  void ResetLayoutHairBrightness();

  // Chooses the design at the slot's place in the list. Returns false if that changes nothing.
  template <class List>
  bool Choose(const List& list, const engine::SceneObject* slot, std::int32_t& chosenID);
  void ChangeHairPart();
  void ChangeFacePart();
  void UpdatePrice();
  void SendPacket();

  LookTabs::Parts hairs, faces;
  HairColors hues;
  std::map<int, HairColors> hairColorPresets;  // by hue group
  std::vector<std::shared_ptr<Kivra::Blueprint::SkinColor>> faceColorPresets;

  Look worn, chosen;
  int currentHueIndex = -1;  // -1 if the hair's colour belongs to no hue in the list
  std::int32_t heart = 0, crystal = 0;
  bool removeHeadAcc = false;  // whether a hat was taken off because it hides the hair
  bool isTrying_ = false;      // whether the character shows a look that this screen has to take off again
};
