#pragma once

#include "engine/reactive/Subscription.h"
#include "game/ui/screens/hud/parts/MainHUDPart.h"
#include "schema/design/Forward.h"

#include <cstdint>
#include <optional>

// The left edge of the HUD. In a neighbour's town it has a drawer with what the player can still do there, such as
// watering plots. At home it has the buttons that collect all crops or all products at once.
class MainHUDLSideMenu final : public MainHUDPart {
 public:
  void Start() override;
  void Update() override;

  void ShowInMyTown(bool isInMyHouse);
  void ShowInResidentTown(bool isOutdoor, bool isAquarium);
  void Hide();

  // These open and close the drawer.
  void Toggle();
  void ShowSocialslot(bool active);
  void HideSocialslot();

  // Lets the next update write all numbers again.
  void SetDirtyView() { last = {}; }
  void UpdateWaterQuantity();
  void UpdateFeedQuantity();
  void UpdateLetterQuantity();
  void UpdateDayBoxQuantity();
  void UpdatePackageQuantity();
  void UpdateFertilizeQuantity();
  void UpdateFieldPetCareQuantity();
  void UpdateLemurGame();
  void UpdateArtifactMixer();

  void UpdateCollectIcons();
  // Returns true if the player has the right to collect everything of this type at once, or a ticket for that right.
  bool IsShowCollectIcon(Kivra::Blueprint::MultiCollectType type) const;

  SceneObject* GetSocialSlots() const { return Element("L/H/Social"); }
  SceneObject* GetSocialGrid() const { return Element("L/H/Social/Grid"); }
  SceneObject* GetWaterTarget() const { return Element("L/H/Social/Grid/3-Water"); }
  SceneObject* GetLetterTarget() const { return Element("L/H/Social/Grid/4-Letter"); }
  SceneObject* GetPackageTarget() const { return Element("L/H/Social/Grid/5-Package"); }
  SceneObject* GetFertilizeTarget() const { return Element("L/H/Social/Grid/6-TreeWater"); }
  SceneObject* GetBoxTarget() const { return Element("L/H/Social/Grid/7-TBox"); }
  SceneObject* GetPetCareTarget() const { return Element("L/H/Social/Grid/8-PetCare"); }
  SceneObject* GetDailyGiftTarget() const { return Element("L/H/Social/Grid/9-DailyGift"); }
  SceneObject* GetLemurGameTarget() const { return Element("L/H/Social/Grid/A-LemurGame"); }
  SceneObject* GetArtifactMixerTarget() const { return Element("L/H/Social/Grid/C-ArtifactMixer"); }
  SceneObject* GetFeedTarget() const { return Element("L/H/Feed"); }
  SceneObject* GetCollectTarget() const { return Element("L/H/Collect"); }
  SceneObject* GetFarmCollectTarget() const { return Element("L/H/Collect/FarmCrop"); }
  SceneObject* GetFactoryCollectTarget() const { return Element("L/H/Collect/FactoryProduct"); }

 private:
  using Count = std::optional<std::int32_t>;
  using Target = SceneObject* (MainHUDLSideMenu::*)() const;

  // Writes `count` to the label of the slot if it differs from `shown`.
  void ShowQuantity(Target slot, Count& shown, std::int32_t count, Count maximum);
  void ShowToken(Target slot, Count& shown, Kivra::Blueprint::TokenType type);
  void SetDrawerContentActive(bool active);

  struct {
    Count water, feed, package, letter, dayBox, treeFertilize, fieldPetCare, lemurGame, artifactMixer;
  } last;
  bool leftSideToggleOn = false;
  int tweenXId = 0;
  bool updateCollection = false;
  engine::Subscription ticketChanges_, rightChanges_;
};
