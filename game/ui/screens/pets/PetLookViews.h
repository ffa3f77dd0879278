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

// A live picture of an elf. The player can turn the elf by dragging. Its template is UI/PetParts/ElfLook.
class ElfPetLookView final : public engine::Component {
 public:
  void ShowElfPetView();
  void HideElfPetView();
  void OnDrag(engine::Vector2 step);

  void OnDestroy() override { HideElfPetView(); }

  std::shared_ptr<ElfPetData> elfPet;
  engine::Ref<engine::TextureWidget> uiTexture;
};

// A live picture of the player's avatar. The player can turn it by dragging. Its template is UI/PetParts/PlayerLook.
class PlayerLookView final : public engine::Component {
 public:
  void ShowAppearence(bool ignoreReset, float viewportSize);
  void HideAppearence();
  void OnDrag(engine::Vector2 step);

  void OnDestroy() override { HideAppearence(); }

  engine::Ref<engine::TextureWidget> uiTexture;
  std::shared_ptr<CharacterAppearenceData> avatarAppearence;
};

// Renders a kind of pet into UIManager's petViewRT, for a screen to show.
class PetLookView final : public engine::Component {
 public:
  void ShowPetView(const Kivra::Blueprint::Pet* pet);
  void HidePetView();
};
