#include "game/net/requests/ArtifactMixerRequests.h"

#include "game/net/requests/RequestFrame.h"
#include "schema/wire/ArtifactMixer.h"

namespace NetworkHelper {

Context SendArtifactMixerHelp(std::int64_t artifactMixerNo, GOAction<>::Pointer ackHandler) {
  auto request = New<Kivra::ArtifactMixerHelpReq>();
  request->SetArtifactMixerNo(static_cast<std::int32_t>(artifactMixerNo));
  auto onSuccess = [](auto& ack) {
    Acquire(AssetsOf(ack));
    Apply(ack.TokenChangeList(), ack.ArtifactMixerChangeList());
  };
  return Ask<Kivra::ArtifactMixerHelpAck>(request, onSuccess,
                                          Outcome().WarnTwice().OnFailure([=] { Follow(ackHandler); }));
}

}  // namespace NetworkHelper
