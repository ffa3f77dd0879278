#include "game/ui/screens/quests/QuestInfoWidget.h"

#include "engine/scene/Declare.h"

static const engine::Declares<QuestInfoWidget, PopupBaseType1> declaredQuestInfoWidget("QuestInfoWidget");
