#pragma once

#include "game/data/avatar/AvatarAppearenceData.h"
#include "game/ui/framework/layouts/PopupBaseSlideH.h"
#include "game/ui/screens/avatar/LookTabs.h"

// Changes the look that the avatar was created with: gender, hair, face and their colours. The first change is free.
class AvatarChangeWidget final : public PopupBaseSlideH {
 public:
  static constexpr std::string_view kID = "Avatar Change Widget";

  void OnClickMale();
  void OnClickFemale();
  void OnRandom();
  void OnClickPart(engine::SceneObject* tab);
  void OnSelectHair(engine::SceneObject* slot);
  void OnSelectHairHue(engine::SceneObject* slot);
  void OnSelectFace(engine::SceneObject* slot);
  void OnSelectSkinColor(engine::SceneObject* slot);
  void OnClickChangeAvatar();
  void OnClickClose();
  void OnNavigateBack() { OnClickClose(); }

  // Called by AccountWidget when the player has agreed to the change or has refused it.
  void SendOutfit();
  void ResetToOriginalLook();

  void Awake() override;
  void Start() override;
  void OnUpdateView() override;
  void OnBeginShrink() override;

  engine::Ref<engine::SceneObject> genderButtons;
  engine::Ref<LookTabs> table;

 private:
  void Reset(Kivra::Blueprint::Gender newGender);
  void ShowGender();
  void CachePartsData();
  void SelectRandomParts();
  void ApplyPart(const std::shared_ptr<Kivra::Blueprint::Equipment>& part);
  void PlayAnim();
  void ActivatePart(int tab);
  // Shows a part that the player has chosen, and marks its slot in the row.
  void ShowChoice(const std::shared_ptr<Kivra::Blueprint::Equipment>& part, std::string_view row,
                  const engine::SceneObject& slot);

  Kivra::Blueprint::Gender gender{};
  LookTabs::Parts hairParts, faceParts;  // the parts for the chosen gender
  std::vector<std::shared_ptr<Kivra::Blueprint::HairColor>> hairColors;
  std::vector<std::shared_ptr<Kivra::Blueprint::SkinColor>> skinColors;
  std::shared_ptr<Kivra::Blueprint::HairColor> hairColorRef;
  std::shared_ptr<Kivra::Blueprint::SkinColor> skinColorRef;
  int hairIndex = 0, faceIndex = 0;
  AvatarAppearenceData appearence;  // the look that the character shows meanwhile
  bool isTrying_ = false;           // whether the character shows a look that this screen has to take off again
};
