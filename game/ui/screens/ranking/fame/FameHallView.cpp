#include "game/ui/screens/ranking/fame/FameHallView.h"

#include "engine/platform/Log.h"
#include "engine/scene/Declare.h"
#include "game/ui/framework/UIManager.h"

static const engine::Declares<FameHallView> declaredFameHallView("FameHallView");

void FameHallView::RefreshFameHall() { engine::Pending("FameHallView.RefreshFameHall"); }

void FameHallView::Leave() { UIManager::Instance().ClearAllFameHallLookView(); }
