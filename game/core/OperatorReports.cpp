#include "game/core/OperatorReports.h"
#include "engine/platform/Log.h"
void GameObservable::SendToLark(std::string) { engine::Pending("GameObservable.SendToLark"); }
