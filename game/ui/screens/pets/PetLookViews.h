#pragma once

#include "engine/math/Vector.h"
#include "engine/scene/Component.h"
#include "schema/design/Forward.h"

#include <memory>

namespace engine {
class TextureWidget;
}
class CharacterAppearenceData;
class ElfPetData;

// An elf, alive, in a picture of a screen. A finger turns it. Its template is UI/PetParts/ElfLook.
class ElfPetLookView final : public engine::Component {
 public:
  void ShowElfPetView();
  void HideElfPetView();
  void OnDrag(engine::Vector2 step);

  void OnDestroy() override { HideElfPetView(); }

  std::shared_ptr<ElfPetData> elfPet;
  engine::Ref<engine::TextureWidget> uiTexture;
};

// The same for the player's avatar. Its template is UI/PetParts/PlayerLook.
class PlayerLookView final : public engine::Component {
 public:
  void ShowAppearence(bool ignoreReset, float viewportSize);
  void HideAppearence();
  void OnDrag(engine::Vector2 step);

  void OnDestroy() override { HideAppearence(); }

  engine::Ref<engine::TextureWidget> uiTexture;
  std::shared_ptr<CharacterAppearenceData> avatarAppearence;
};

// A kind of pet, for a screen to show in UIManager's petViewRT.
class PetLookView final : public engine::Component {
 public:
  void ShowPetView(const Kivra::Blueprint::Pet* pet);
  void HidePetView();
};
