#pragma once

#include "game/data/avatar/AvatarAppearenceData.h"
#include "game/ui/framework/layouts/PopupBaseSlideH.h"
#include "game/ui/screens/avatar/LookTabs.h"

// Replaces what an avatar was born with: gender, hair, face and their colours. The first time is free.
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

  // The two answers to the account screen's question.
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
  // A choice by hand has been stored.
  void ShowChoice(const std::shared_ptr<Kivra::Blueprint::Equipment>& part, std::string_view row,
                  const engine::SceneObject& slot);

  Kivra::Blueprint::Gender gender{};
  LookTabs::Parts hairParts, faceParts;  // for that gender
  std::vector<std::shared_ptr<Kivra::Blueprint::HairColor>> hairColors;
  std::vector<std::shared_ptr<Kivra::Blueprint::SkinColor>> skinColors;
  std::shared_ptr<Kivra::Blueprint::HairColor> hairColorRef;
  std::shared_ptr<Kivra::Blueprint::SkinColor> skinColorRef;
  int hairIndex = 0, faceIndex = 0;
  AvatarAppearenceData appearence;  // what the character shows meanwhile
  bool isTrying_ = false;           // and nobody else is going to take that off
};
