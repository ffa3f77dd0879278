#include "game/net/requests/LemurGameRequests.h"

#include "game/net/requests/RequestFrame.h"
#include "schema/wire/LemurGame.h"

namespace NetworkHelper {

Context SendLemurGamePlayerHit(std::int32_t gemNo, std::int32_t gemRefID) {
  auto request = New<Kivra::LemurGamePlayerHitReq>();
  request->SetGemNo(static_cast<std::int16_t>(gemNo));
  return Ask<Kivra::LemurGamePlayerHitAck>(request, [=](auto& ack) {
    Apply(ack.LemurGameChangeList());
    Log(&EventLogManager::OnLemurGamePlayerHit, gemNo, gemRefID);
  });
}

}  // namespace NetworkHelper
