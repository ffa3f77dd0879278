/*
 * TryShow() only reports itself to the engine as still pending.
 */
#include "game/ui/screens/shop/ShowProcessRouletteChallengeWidget.h"

#include "engine/platform/Log.h"

void ShowProcessRouletteChallengeWidget::TryShow() { engine::Pending("ShowProcessRouletteChallengeWidget.TryShow"); }
