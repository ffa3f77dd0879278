/*
 * Flies a caught fish to its rank in the panel of best catches and refreshes that panel on
 * arrival. Aim() fixes the rank and follows the panel, Destination() turns the rank into a
 * position during the flight, and OnStayed() lets the fishing go on. SetItemTexture() has to come
 * before the flight, because stuffType decides whether the storage display takes part and
 * stuffRare picks the sprite and the pause in Appear().
 */
#include "game/ui/flyins/MagnetFish.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/InterfaceRoot.h"
#include "engine/widgets/Panel.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/views/floating/FloatingPondMessage.h"
#include "game/ui/screens/fishing/PondFishingBestWidget.h"
#include "game/ui/screens/hud/MainHUDWidget.h"
#include "game/ui/screens/storage/StorageInfoWidget.h"
#include "schema/design/Stuff.h"

using Kivra::Blueprint::StuffRare;
using Kivra::Blueprint::StuffType;

static const engine::Declares<MagnetFish, Magnet> declaredMagnetFish("MagnetFish");

void MagnetFish::SetItemTexture(std::shared_ptr<engine::Texture> texture, StuffType type, StuffRare rare) {
  SetChildTexture("Icon", std::move(texture));
  stuffType = type;
  stuffRare = rare;
  ShowChild("Sprite", rare == StuffRare::Undefined);
  ShowChild("SpriteRare", rare != StuffRare::Undefined);
}

void MagnetFish::HideAll() {
  auto* root = WidgetManager::Instance().GetUIRoot();
  if (!root) return;
  // Only the alpha changes, so OnArrived() and OnStayed() still run for these fish. Destroying
  // them would skip both.
  for (auto* fish : root->object->GetComponentsInChildren<MagnetFish>()) fish->GetComponent<engine::Panel>()->alpha = 0;
}

void MagnetFish::Prepare() {
  ShowChild("Sprite", false);
  ShowChild("SpriteRare", false);
}

bool MagnetFish::Aim() {
  WidgetManager& widgets = WidgetManager::Instance();
  // Comes before the check for the panel, so the storage display is told even if the fish then has
  // nowhere to fly.
  if (stuffType != StuffType::Undefined) {
    auto* info = widgets.Get<StorageInfoWidget>();
    if (!info) info = widgets.Show<StorageInfoWidget>();
    if (info) info->AddFX(stuffType == StuffType::Silo, fxID);
  }
  auto* panel = widgets.Get<PondFishingBestWidget>();
  if (!panel) return false;
  // The rank is taken once, before OnArrived() refreshes the panel.
  rank_ = panel->CurrentRank(value);
  FollowPanel(panel->object);
  return true;
}

Magnet::Hold MagnetFish::Appear() {
  bool isRare = stuffRare != StuffRare::Undefined;
  ShowChild("Icon");
  PlayChild(isRare ? "SpriteRare" : "Sprite");
  return {isRare ? Hold::AfterPop : Hold::None, true, "SpriteRare/Particle"};
}

engine::Vector3 MagnetFish::Destination() const {
  return targetTransform->GetComponent<PondFishingBestWidget>()->GetBestListTarget(rank_)->Position();
}

// Also runs if the panel was closed during the flight, hence TryWith() instead of targetTransform.
void MagnetFish::OnArrived() {
  WidgetManager::Instance().TryWith<PondFishingBestWidget>(
      [](PondFishingBestWidget* panel) { panel->UpdatePondFishingInfo(); });
}

void MagnetFish::OnStayed() {
  constexpr std::string_view kMessage = FloatingPondMessage::kID;
  WidgetManager& widgets = WidgetManager::Instance();
  auto* message = widgets.IsActive(kMessage) ? widgets.Get<FloatingPondMessage>(kMessage) : nullptr;
  if (!message) return;
  if (MainHUDWidget* hud = MainHUDWidget::Find(); hud && !hud->IsSubMenuActive()) message->ShowAutoButton(true);
  message->isAutoMode ? message->ContinueAutoFishing()
                      : message->Play(PondAlertMessageType::Idle, "PondFishing_Alert_Ready");
}
