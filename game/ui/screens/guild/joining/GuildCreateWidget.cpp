/*
 * Tells the player about a guild just founded or joined, with the guild's sign and emblem. Open
 * passes the result to ShowType, which remembers it and writes the texts.
 */
#include "game/ui/screens/guild/joining/GuildCreateWidget.h"

#include "engine/scene/Declare.h"
#include "game/data/DataManager.h"
#include "game/data/social/AssoicationData.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/screens/guild/GuildScreens.h"
#include "schema/wire/Association.h"

static const engine::Declares<GuildCreateWidget, PopupBaseType1> declaredGuildCreateWidget(
    "GuildCreateWidget", [](auto& type) {
      type.Operation("OnClickClose", &GuildCreateWidget::OnClickClose);
      type.Operation("OnNavigateBack", &GuildCreateWidget::OnClickClose);
    });

void GuildCreateWidget::Open(GuildResult result) {
  UIManager::Instance().ChangeToGUIView<GuildCreateWidget>(
      [result](GuildCreateWidget& view) { view.ShowType(result); });
}

void GuildCreateWidget::Start() { SetupViewTransform(object->At("Child")); }

void GuildCreateWidget::ShowType(GuildResult result) {
  curOpenType = result;
  // The result may arrive before the view is ready. It is then only stored, and OnUpdateView calls
  // ShowType again with the stored value.
  if (!viewInitialized) return;
  bool isFounder = result == GuildResult::CreatSuccess;
  GuildScreens::Write(viewTransform.Get(), "Txt",
                      StringUtil::GetUIString(isFounder ? "Alliance_Create_02" : "Alliance_Join_02"));
  // The guild's data must have arrived by now, since sign and emblem are read straight from
  // AssociationBag.
  GuildScreens::Write(viewTransform.Get(), "signTxt", Guild().AssociationBag->Sign());
  GuildScreens::ShowEmblem(viewTransform.Get(), "Img", Guild().AssociationBag->SignIcon());
}
