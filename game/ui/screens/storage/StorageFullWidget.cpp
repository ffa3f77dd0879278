/*
 * Fills a notice about a full store according to storageType, and leads on to the road shop or to
 * the store's upgrade. The same widget can be the current view or lie over another one, and
 * IsTheView tells the two cases apart for the background and for closing. storageType has to be
 * set before the view is updated, since texts, icon and buttons depend on it.
 */
#include "game/ui/screens/storage/StorageFullWidget.h"

#include "engine/render/materials/Texture.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/TextureWidget.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/design/BlueprintStorage.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/views/TWidgetTitle.h"
#include "game/ui/screens/roadshop/RoadShopWidget.h"
#include "game/ui/screens/storage/StorageUpgradeWidget.h"
#include "game/ui/screens/storage/StorageWidget.h"
#include "schema/design/Level.h"
#include "schema/design/Stuff.h"

static const engine::Declares<StorageFullWidget, PopupBaseType1> declaredStorageFullWidget(
    "StorageFullWidget", [](auto& type) {
      type.Operation("OnClickRoadShop", &StorageFullWidget::OnClickRoadShop);
      type.Operation("OnClickExpand", &StorageFullWidget::OnClickExpand);
      type.Operation("OnClickClose", &StorageFullWidget::OnClickClose);
      // Going back shares the handler of the close button, so it too is ignored until the popup is
      // fully open.
      type.Operation("OnNavigateBack", &StorageFullWidget::OnClickClose);
    });

// Every type but Silo is treated as the barn.
bool StorageFullWidget::IsSilo() const { return storageType == Kivra::Blueprint::StuffType::Silo; }

bool StorageFullWidget::IsTheView() const {
  UIManager& ui = UIManager::Instance();
  return ui.GetCurrentState() == UIState::GUIView && ui.CurrentViewWidgetID() == ID;
}

void StorageFullWidget::Start() { SetupViewTransform(object->At("Child")); }

void StorageFullWidget::OnSetupView() {
  // Only a notice that lies over another view asks for a back screen here.
  if (!IsTheView()) UseBackscreen(GetComponent<engine::Panel>(), {}, true);
}

void StorageFullWidget::OnUpdateView() {
  DataManager& data = DataManager::Instance();
  // One key serves both the title and the message.
  std::string key = IsSilo() ? "Title_GranaryFull" : "Title_BarnFull";
  viewTransform->At<TWidgetTitle>("Title")->StringID = key;
  viewTransform->At<engine::Label>("Message1")->text = StringUtil::GetUIString(key);

  engine::SceneObject* buttons = viewTransform->At("Buttons");
  int sellsFrom = BlueprintStorage::Instance().GetActionPermitLevel(Kivra::Blueprint::PermitActionType::RoadShop);
  // Both conditions must hold: if the shop opens at level 7, a player of level 7 sees the button
  // at home but not in another town.
  buttons->At("Sell")->SetActive(Me().Level >= sellsFrom && data.IsInMyTown());
  // Without a next grade there is nothing to upgrade to, so the button disappears.
  buttons->At("Expand")->SetActive(StorageUpgradeWidget::NextGradeOf(IsSilo()) != nullptr);
  buttons->At<engine::TextureWidget>("Expand/Icon")->texture = engine::Resources::Load<engine::Texture>(
      IsSilo() ? "Textures/Tab/Storage_Ic01Goods" : "Textures/Tab/Storage_Ic02SecGoods");
  // Comes last because the layout depends on which buttons were switched on above.
  buttons->GetComponent<engine::Grid>()->Reposition();
}

void StorageFullWidget::OnClickClose() {
  // As the current view, the notice must leave through the UIManager so that the UI state changes
  // too. Over another view it hides only itself, and that view stays.
  if (IsExpanded()) IsTheView() ? UIManager::Instance().ChangeToBasicState() : Hide();
}

void StorageFullWidget::OnClickRoadShop() {
  if (!IsExpanded()) return;
  Hide();
  RoadShopWidget::Open();
}

void StorageFullWidget::OnClickExpand() {
  if (!IsExpanded()) return;
  Hide();
  StorageWidget::OpenStore(IsSilo(), true);
}
