#pragma once

#include "engine/routine/Routine.h"
#include "game/ui/framework/WidgetBase.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace engine {
class Animation;
class SceneObject;
}  // namespace engine

// Shows how a pet that the player has bought comes out of its carrier, on a stage far from the town. The camera of the
// town's interface is off meanwhile, so this screen lies on the overlay.
class PetPickResultWidget final : public WidgetBase {
 public:
  static constexpr std::string_view kID = "Pet Pick Result Widget";

  // Buys a random pet at this event and shows it.
  static void Draw(std::int32_t petShopEventID);

  using PetChanges = std::vector<std::shared_ptr<Kivra::PetItemChangeBase>>;
  void SetPickResult(const PetChanges& changes, std::int32_t eventID);

  void OnTouchForSkip();
  void OnClickReturnPetUI();
  void OnClickPickButton();

  void Start() override;

 private:
  void SwitchTownOff();
  void BuildStage();
  engine::Routine Reveal();
  // PlayCarrier() and ShowPet() return the seconds until the next step.
  float PlayCarrier(const std::string& clip) const;
  float ShowPet();
  void ShowIcon(engine::SceneObject& face) const;

  void ShowEffect(const std::string& name) const;
  bool IsRare() const;
  bool CanDrawAgain() const;

  engine::Ref<engine::SceneObject> pickObject, petPlace, fxParent;
  engine::Ref<engine::Animation> carrierAnim;
  std::int32_t petShopEventID = 0, resultPickID = 0;
  std::shared_ptr<Kivra::Blueprint::Pet> petRef;
  bool effectFinish = false;
};
