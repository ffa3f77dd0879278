/*
 * Carries the scroll offset from one card list to another through the UIManager, using the panel
 * that is the parent of the cards' grid.
 */
#include "game/ui/screens/placing/CatalogueScroll.h"

#include "engine/scene/SceneObject.h"
#include "engine/widgets/Panel.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/lists/UIReuseGrid.h"
#include "game/ui/framework/lists/UIReuseScrollView.h"

#include <algorithm>

static engine::Panel& WindowOnCards(const UIReuseGrid& cards) {
  return *cards.object->Parent()->GetComponent<engine::Panel>();
}

void CatalogueScroll::Save(const UIReuseGrid& cards) {
  engine::Vector2 offset = WindowOnCards(cards).ClipOffset();
  UIManager::Instance().SetPanelOffset({std::max(offset.x, 0.f), offset.y});
}

void CatalogueScroll::Restore(UIReuseGrid& cards) {
  engine::Panel& panel = WindowOnCards(cards);
  // Ten cards of 200 in a window of 900 give 1100, so a saved 1500 becomes 1100. Three cards give
  // -300, which counts as 0.
  float farthest = static_cast<float>(std::ssize(cards.Items()) * cards.m_cellWidth) - panel.clipSize->x;
  engine::Vector2 offset = UIManager::Instance().GetPanelOffset();
  offset.x = std::min(offset.x, std::max(farthest, 0.f));
  // The panel moves against its clip offset, so the window stays in place while the cards shift.
  panel.object->SetLocalPosition({-offset.x, -offset.y, 0});
  panel.SetClipOffset(offset);
  cards.object->SetLocalPosition({-panel.clipSize->x / 2, cards.object->LocalPosition().y, 0});
  cards.m_ReuseScrollView->DisableSpring();
  cards.UpdateAll();
}
