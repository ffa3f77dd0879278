#include "game/characters/masters/MasterHireDurationTimer.h"

#include "engine/scene/Declare.h"

static const engine::Declares<MasterHireDurationTimer> declaredMasterHireDurationTimer("MasterHireDurationTimer");

void MasterHireDurationTimer::CheckExpiredMasterAndSendRequest() {
  engine::Pending("MasterHireDurationTimer.CheckExpiredMasterAndSendRequest");
}
