/*
 * Lists the avatars known to AvatarManager and reacts to a touch on one of them. Each cell carries
 * an action that leads from its VisitorSlot back to OnClickVisitor, which remembers the player in
 * selectedVisitor. OnClickTrade then opens the trade with that player. Enabling the view only sets
 * a flag, and the next Update refills the list.
 */
#include "game/ui/screens/chat/VisitorView.h"

#include "engine/scene/Declare.h"
#include "game/characters/AvatarManager.h"
#include "game/characters/CharacterBase.h"
#include "game/characters/camera/CameraController.h"
#include "game/core/GameManager.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarData.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/lists/UIReuseGrid.h"
#include "game/ui/screens/chat/ChatWidget.h"
#include "game/ui/screens/chat/VisitorSlot.h"
#include "game/ui/screens/roadshop/TradeWidget.h"
#include "game/world/CachedSceneObjects.h"

#include <algorithm>

static const engine::Declares<VisitorView> declaredVisitorView("VisitorView", [](auto& type) {
  type.Field("tooltipVisitor", &VisitorView::tooltipVisitor);
  type.Operation("OnClickVisitor", &VisitorView::OnClickVisitor);
  type.Operation("HideTooltip", &VisitorView::HideTooltip);
  type.Operation("OnClickTrade", &VisitorView::OnClickTrade);
  type.Operation("OnClickReturnChat", &VisitorView::OnClickReturnChat);
});

void VisitorView::Start() {
  HideTooltip();
  UpdateVisitor();
}

void VisitorView::Update() {
  // Clears the flag before the refill, so a request made during the refill is kept for the next
  // Update.
  if (std::exchange(updateVisitorNow, false)) UpdateVisitor();
}

void VisitorView::UpdateVisitor() {
  auto* grid = object->At<UIReuseGrid>("Visitors/Visitor/View/Rows");
  std::vector<std::shared_ptr<VisitorCellData>> visitors;
  for (const auto& [id, avatar] : AvatarManager::Instance().Avatars) {
    auto cell = std::make_shared<VisitorCellData>();
    cell->Data = avatar;
    // The cell data can outlive this view, so the action checks the reference before using it.
    cell->OnClickInfo = [self = engine::Ref<VisitorView>(this)](engine::SceneObject* slot) {
      if (self) self->OnClickVisitor(slot);
    };
    visitors.push_back(cell);
  }
  grid->Fill(visitors, UIReuseGrid::Place::Kept);
  object->At("Visitors/Notice")->SetActive(false);
}

void VisitorView::OnClickVisitor(engine::SceneObject* slot) {
  UIManager& ui = UIManager::Instance();
  auto* cell = slot->GetComponent<VisitorSlot>();
  // These cases leave selectedVisitor as it was. A touch on the player's own row does select it,
  // but goes no further.
  if (ui.GetCurrentState() == UIState::PondFishing || !cell->cellData || !cell->cellData->Data) return;
  selectedVisitor = cell->cellData->Data;
  if (selectedVisitor->ID == DataManager::Instance().MyAvatarID) return;
  cell->SetIsNew(false);

  const auto& online = AvatarManager::Instance().OnlineFriends;
  // Searches by ID for the entry that holds the character. A character whose object is inactive is
  // treated like a missing one.
  auto found = std::ranges::find(online, selectedVisitor->ID, [](auto& avatar) { return avatar->ID; });
  CharacterBase* character = found != online.end() ? (*found)->Character.Get() : nullptr;
  if (character && character->object->IsActive()) {
    if (auto camera = GameManager::Scene->CameraController) camera->SetLookAtTarget(character->object);
    ui.SelectTarget(character->object);
  } else if (DataManager::Instance().IsInMyTown()) {
    // The tooltip is shared by all rows, so it is moved to the touched one before it appears.
    tooltipVisitor->SetPosition(slot->Position());
    tooltipVisitor->SetActive(true);
  }
}

void VisitorView::HideTooltip() { tooltipVisitor->SetActive(false); }

void VisitorView::OnClickTrade() {
  HideTooltip();
  TradeWidget::Open(selectedVisitor);
}

void VisitorView::OnClickReturnChat() {
  WidgetManager::Instance().TryWith<ChatWidget>([](ChatWidget* chat) { chat->OnClickReturnChat(); });
}
