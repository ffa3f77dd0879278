#include "game/ui/screens/quests/QuestRewardWidget.h"

#include "engine/platform/Log.h"
#include "engine/scene/Declare.h"

static const engine::Declares<QuestRewardWidget, PopupBaseType1> declaredQuestRewardWidget("QuestRewardWidget");

void QuestRewardWidget::UpdateView() { engine::Pending("QuestRewardWidget.UpdateView"); }
