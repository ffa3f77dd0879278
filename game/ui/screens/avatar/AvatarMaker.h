#pragma once

#include "engine/scene/Component.h"
#include "game/data/avatar/AvatarAppearenceData.h"
#include "game/ui/screens/avatar/LookTabs.h"
#include "schema/wire/Forward.h"

#include <map>

namespace engine {
class ParticleSystem;
}
class TButtonEnabler;

// Lets a new player choose the look of their avatar. The character in the scene shows each choice at once.
class AvatarMaker final : public engine::Component {
 public:
  // Starts again with a random look. A gender of Undefined stands for Female.
  void Reset(Kivra::Blueprint::Gender newGender);

  void OnClickMale();
  void OnClickFemale();
  void OnRandom();
  void OnClickPart(engine::SceneObject* tab);
  void OnSelectPart(engine::SceneObject* slot);
  void OnSelectHairColor(engine::SceneObject* slot);
  void OnSelectSkinColor(engine::SceneObject* slot);
  void OnClickGameStart(engine::SceneObject* button);
  void OnClickConnect();

  void Awake() override;
  void Update() override;

  engine::Ref<engine::SceneObject> genderButtons;
  engine::Ref<TButtonEnabler> btnOKEnabler;
  engine::Ref<LookTabs> table;
  engine::Ref<engine::ParticleSystem> randomPS;

 private:
  using Part = std::shared_ptr<Kivra::Blueprint::Equipment>;

  void CachePartsData();
  LookTabs::Parts GetEquipments(EquipmentSocket socket);
  void SelectRandomParts(bool first);
  void ApplyPart(const Part& part);
  void PlayAnim();
  void PlayAnimWelcome();

  void ActivatePart(int tab);
  void ResetLayout(EquipmentSocket socket);
  void ResetLayoutHairColor();
  void ResetLayoutSkinColor();

  std::shared_ptr<Kivra::AvatarOutfit> MakeOutfit();
  void StartGame(engine::SceneObject& button);

  Kivra::Blueprint::Gender gender{};
  std::vector<std::shared_ptr<Kivra::Blueprint::HairColor>> hairColors;
  std::vector<std::shared_ptr<Kivra::Blueprint::SkinColor>> skinColors;
  std::map<EquipmentSocket, LookTabs::Parts> parts;  // the parts for both genders
  std::map<EquipmentSocket, Part> equippedParts;
  std::shared_ptr<Kivra::Blueprint::HairColor> hairColorRef;
  std::shared_ptr<Kivra::Blueprint::SkinColor> skinColorRef;
  AvatarAppearenceData appearence;
  Kivra::AvatarRegisterRandomType randomType{};  // whether the look is still the random one
  double lastUpdated = 0;
  bool isSent_ = false;  // true from the request until it is refused
};
