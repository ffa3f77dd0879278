/*
 * Builds a fresh row of entries from the player's ExpireBarn whenever the popup is shown, and
 * empties that list when the player closes it.
 */
#include "game/ui/screens/storage/ExpiredStuffWidget.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Grid.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/screens/storage/ExpiredStuffUi.h"
#include "schema/wire/Barn.h"

static const engine::Declares<ExpiredStuffWidget, PopupBaseType1> declaredExpiredStuffWidget(
    "ExpiredStuffWidget", [](auto& type) {
      type.Field("UiGrid", &ExpiredStuffWidget::UiGrid);
      type.Field("ItemPrefab", &ExpiredStuffWidget::ItemPrefab);
      type.Operation("OnClickCloseBtn", &ExpiredStuffWidget::OnClickCloseBtn);
    });

void ExpiredStuffWidget::Start() { SetupViewTransform(object->Find("View")); }

void ExpiredStuffWidget::Show() {
  PopupBaseType1::Show();
  ItemPrefab->SetActive(false);
  // Entries of an earlier showing go at once, so that the Reposition below places only the new
  // ones.
  for (engine::SceneObject* item : UiGrid->object->Children()) item->DestroyNow();
  for (auto& item : Me().ExpireBarn) {
    // Copies of the hidden template start out hidden as well; Refresh switches each one on.
    auto* entry = engine::SceneObject::Instantiate(*ItemPrefab, UiGrid->object);
    entry->GetComponent<ExpiredStuffUi>()->Refresh(item->BarnItemRef(), static_cast<int>(item->BarnItemCount()));
  }
  UiGrid->Reposition();
}

void ExpiredStuffWidget::OnClickCloseBtn() {
  if (!IsExpanded()) return;
  // Clearing waits for this click, so goods that the player has not dismissed stay in the list.
  Me().ExpireBarn.clear();
  UIManager::Instance().ChangeToBasicState();
}
