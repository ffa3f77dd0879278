/*
 * Offers a player two ways into a guild: the one button opens the screen for founding, the other
 * the search in GuildInfoWidget. It keeps no state of its own, and neither handler calls
 * CloseView.
 */
#include "game/ui/screens/guild/joining/GuildMainWidget.h"

#include "engine/scene/Declare.h"
#include "game/ui/screens/guild/GuildInfoWidget.h"
#include "game/ui/screens/guild/joining/BuildAssociationWidget.h"

static const engine::Declares<GuildMainWidget, PopupBaseType1> declaredGuildMainWidget(
    "GuildMainWidget", [](auto& type) {
      type.Operation("OnclickCreateGuild", &GuildMainWidget::OnclickCreateGuild);
      type.Operation("OnclickJoinGuild", &GuildMainWidget::OnclickJoinGuild);
      type.Operation("OnClickClose", &GuildMainWidget::OnClickClose);
      type.Operation("OnNavigateBack", &GuildMainWidget::OnClickClose);
    });

void GuildMainWidget::Start() { SetupViewTransform(object->At("Child")); }
void GuildMainWidget::OnclickCreateGuild() { BuildAssociationWidget::Open(); }
void GuildMainWidget::OnclickJoinGuild() { GuildInfoWidget::OpenSearch(); }
