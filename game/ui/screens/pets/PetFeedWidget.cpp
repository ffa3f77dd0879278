#include "game/ui/screens/pets/PetFeedWidget.h"

#include "engine/scene/Declare.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextureWidget.h"
#include "game/characters/camera/CameraController.h"
#include "game/characters/pets/ElfPetController.h"
#include "game/characters/pets/FieldPetController.h"
#include "game/characters/pets/MyPetController.h"
#include "game/characters/pets/PetManager.h"
#include "game/core/GameManager.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/pets/ElfPetData.h"
#include "game/data/pets/FieldPetData.h"
#include "game/data/pets/MyPetData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/ServerTime.h"
#include "game/interaction/actions/PetActions.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/shared/Countdown.h"
#include "game/ui/screens/storage/StorageItemChooseButton.h"
#include "game/ui/screens/storage/StorageTicketChooseButton.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/helpers/Identity.h"
#include "schema/design/Elf.h"
#include "schema/design/Stuff.h"
#include "schema/design/Ticket.h"

static const engine::Declares<PetFeedWidget, PopupBaseType0> declaredPetFeedWidget("PetFeedWidget", [](auto& type) {
  type.Operation("OnNavigateBack", &PetFeedWidget::OnNavigateBack);
});

static const engine::Declares<PetFeedCoolTimeWidget, PopupBaseType0> declaredPetFeedCoolTimeWidget(
    "PetFeedCoolTimeWidget", [](auto& type) {
      type.Field("remainedTime", &PetFeedCoolTimeWidget::remainedTime);
      type.Field("icon", &PetFeedCoolTimeWidget::icon);
      type.Operation("OnNavigateBack", &PetFeedCoolTimeWidget::OnNavigateBack);
    });

static std::shared_ptr<Kivra::Blueprint::Stuff> FoodOfElves() {
  constexpr std::int32_t kUsualFood = 60001;
  auto& tables = Designs();
  auto food = tables.ElfFood->Item(kUsualFood);
  return food ? tables.Stuff->Item(food->ID()) : nullptr;
}

void PetFeedWidget::OnBeginExpand() {
  const auto& camera = GameManager::Scene->CameraController;
  if (camera && attachTarget) camera->SetLookAtTarget(attachTarget.Get());
}

void PetFeedWidget::OnUpdateView() {
  engine::SceneObject* buttons = object->At("Child/Panel/Buttons");
  for (engine::SceneObject* button : buttons->Children()) button->DestroyNow();
  auto* identity = attachTarget ? attachTarget->GetComponent<Identity>() : nullptr;
  if (!identity) return;
  if (identity->ID().Type() == IdentifierType::ElfPet) {
    if (auto food = FoodOfElves()) {
      AddButton<StorageItemChooseButton>("Storage Item Choose Button", food->ID())->SetupStuffItem(*food, nullptr, 0);
    }
  } else {
    for (const auto& [id, ticket] : Designs().Ticket->Records()) {
      if (ticket->Type() != Kivra::Blueprint::TicketType::PetFood) continue;
      AddButton<StorageTicketChooseButton>("Storage Ticket Choose Button", id)->SetupStuffItem(*ticket);
    }
  }
  buttons->GetComponent<engine::Grid>()->Reposition();
}

template <class Button>
Button* PetFeedWidget::AddButton(std::string_view templateName, std::int32_t foodID) {
  engine::SceneObject* buttons = object->At("Child/Panel/Buttons");
  auto original = WidgetManager::Instance().GetPrefab(templateName);
  engine::SceneObject* made = engine::SceneObject::Instantiate(original->Root(), buttons);
  made->SetName(std::to_string(buttons->ChildCount() - 1));
  auto* button = made->GetComponent<Button>();
  InputTarget touched{.target = attachTarget, .identity = attachTarget->GetComponent<Identity>()};
  button->action = std::make_shared<PetActionFeedDrag>(touched, foodID);
  button->target = attachTarget;
  return button;
}

void PetFeedWidget::OnNavigateBack() { UIManager::Instance().DeselectObject(); }

void PetFeedCoolTimeWidget::OnUpdateView() {
  countdown_.Clear();
  auto* identity = attachTarget ? attachTarget->GetComponent<Identity>() : nullptr;
  auto pet = identity ? PetManager::Instance().Find(identity->ID()).Ctrl : nullptr;
  engine::DateTime hungryAt;
  if (auto resident = std::dynamic_pointer_cast<FieldPetController>(pet)) hungryAt = resident->Data->WillFeedPutAt;
  if (auto companion = std::dynamic_pointer_cast<MyPetController>(pet)) hungryAt = companion->Data->WillFeedPutAt;
  auto elf = std::dynamic_pointer_cast<ElfPetController>(pet);
  if (elf) hungryAt = elf->Data->NextFeedPutAt();
  auto food = elf ? FoodOfElves() : nullptr;
  icon->texture = food ? ResourceHelper::GetItemIconTextureByName(food->Name()) : nullptr;
  if (hungryAt <= ServerNow()) return Shrink();
  auto show = [this](engine::TimeSpan left) { remainedTime->text = StringUtil::GetShortTimeSpanString(left); };
  Countdown(hungryAt, 1, show, [this] { Shrink(); }).EndWith(countdown_);
}

void PetFeedCoolTimeWidget::OnNavigateBack() { UIManager::Instance().DeselectObject(); }
