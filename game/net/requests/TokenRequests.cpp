/*
 * Sends requests about wallet tokens and brings the answers into PackingManager. A request object
 * is filled and goes out through Ask() or AskFreely(), and its handler runs when the answer comes.
 * Screens are not updated directly: the handlers touch TokensChangedAt once the data is new, and a
 * failed unpacking touches TokensOutdatedAt instead.
 */
#include "game/net/requests/TokenRequests.h"

#include "game/net/requests/RequestFrame.h"
#include "game/services/PackingManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "schema/wire/Nft.h"
#include "schema/wire/Town.h"

namespace NetworkHelper {

Context ItemUnPackReq(std::string walletAddr, std::string tokenId, std::string unpackTx, std::string contractAddress) {
  auto request = New<Kivra::ItemUnPackReq>();
  request->SetUserAddress(walletAddr);
  request->SetTokenId(tokenId);
  request->SetUnpackTx(unpackTx);
  request->SetContractAddress(contractAddress);
  // Copies the strings, because the answer comes after this function has returned.
  auto onSuccess = [=](auto&) {
    JobHelper::Push([=] {
      auto token = PackingManager::Instance().GetDataBySid(contractAddress, tokenId);
      // The token may not be in the list. Then there is no status to set, but the change is still
      // signalled.
      if (token) token->UpdatePackBoxStatus(Kivra::PackBoxStatus::UnPacking);
      PackingManager::Instance().TokensChangedAt.Touch();
    });
  };
  // After a failure the goods are not lost, because the request is repeated at the next sign-in.
  return Ask<Kivra::ItemUnPackAck>(request, onSuccess)
      ->OnCatch(Kivra::ItemUnPackResult::NoCapacity, [] { Alert("Alert_StorageFull"); })
      ->OnFailure([] { PackingManager::Instance().TokensOutdatedAt.Touch(); });
}

Context SendGetNFTTypeNumReq() {
  return AskFreely<Kivra::GetNFTTypeNumAck>(New<Kivra::GetNFTTypeNumReq>(), [](auto&) {});
}

Context SendRefreshLandReq(std::string tokenId) {
  WidgetManager::Instance().Show("SyncNFTDataMessageWidget");
  auto request = New<Kivra::RefreshLandReq>();
  request->SettokenId(tokenId);
  return Ask<Kivra::RefreshLandAck>(request, [](auto& ack) {
    // Without land data in the answer, neither the stored land nor the change mark is touched.
    if (!ack.landInfo()) return;
    PackingManager::Instance().UpdateLandPackingData(std::make_shared<PackingBoxItemData>(*ack.landInfo()));
    PackingManager::Instance().TokensChangedAt.Touch();
  });
}

}  // namespace NetworkHelper
