/*
 * Shows the picture, name, count and description of one token in a popup. Open passes the token in
 * through the callback of Show, and OnUpdateView then writes it into the widgets.
 */
#include "game/ui/screens/packing/PackingCropDetailsTip.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "game/services/PackingBoxItemData.h"
#include "game/text/FillIn.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/packing/PackingPictures.h"

static const engine::Declares<PackingCropDetailsTip, PopupBaseType1> declaredPackingCropDetailsTip(
    "PackingCropDetailsTip", [](auto& type) {
      type.Operation("OnClickClose", &PackingCropDetailsTip::OnClickClose);
      type.Operation("OnNavigateBack", &PackingCropDetailsTip::OnClickClose);
    });

void PackingCropDetailsTip::Open(std::shared_ptr<PackingBoxItemData> token) {
  // The callback holds its own reference to the token. It must set the token before OnUpdateView
  // runs, which uses it without a check, so `token` must not be null.
  WidgetManager::Instance().Show<PackingCropDetailsTip>([=](PackingCropDetailsTip* tip) { tip->token = token; });
}

void PackingCropDetailsTip::Start() { SetupViewTransform(object->At("Child")); }

void PackingCropDetailsTip::OnSetupView() {
  UseBackscreen(GetComponent<engine::Panel>(), [this] { OnClickClose(); }, true);
}

void PackingCropDetailsTip::OnUpdateView() {
  engine::SceneObject* item = viewTransform->At("Item");
  // Lets the picture be cached, as this popup shows just one.
  ShowTokenPicture(*item->At("BG/Icon"), *token, true);
  item->At<engine::Label>("Name")->text = token->name;
  item->At<engine::Label>("Count")->text =
      FillIn(StringUtil::GetUIString("Desc_Packaging_Factory_03"), {std::to_string(token->count)});
  item->At<engine::Label>("Desc")->text = token->desc;
}

void PackingCropDetailsTip::OnClickClose() {
  if (IsExpanded()) Hide();
}
