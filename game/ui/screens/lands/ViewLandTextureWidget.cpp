/*
 * Loads one picture from a URL into a popup, which the close button or the backscreen's callback
 * hides. Start sets up the view and the backscreen, while the picture comes separately through
 * LoadTexture.
 */
#include "game/ui/screens/lands/ViewLandTextureWidget.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Panel.h"
#include "game/ui/framework/components/content/URLTexture.h"

static const engine::Declares<ViewLandTextureWidget, PopupBaseType1> declaredViewLandTextureWidget(
    "ViewLandTextureWidget", [](auto& type) {
      type.Field("texture", &ViewLandTextureWidget::texture);
      type.Operation("OnClickClose", &ViewLandTextureWidget::OnClickClose);
    });

void ViewLandTextureWidget::Start() {
  SetupViewTransform(object->At("Child"));
  UseBackscreen(GetComponent<engine::Panel>(), [this] { Hide(); }, true);
}

void ViewLandTextureWidget::LoadTexture(std::string_view url) { texture->Load(url, url, true, false); }
