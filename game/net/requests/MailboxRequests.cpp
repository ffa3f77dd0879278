/*
 * Opens mail from both mailboxes, either one piece or a list at a time. The four senders work
 * alike: the assets in the answer go through `TakeFromMail`, the remaining changes through
 * `ApplyNonAssets`, and what both return is logged together.
 */
#include "game/net/requests/MailboxRequests.h"

#include "game/net/requests/RequestFrame.h"
#include "schema/wire/Mail.h"

namespace NetworkHelper {
namespace {

// Adds the answer's assets to `effects` and applies them in one go. The `requires` test is settled
// at compile time: an answer type without furniture skips the inner block, while one that has it
// must offer cloth bags, specialties and artifacts too, or the code will not compile.
template <class Ack>
AssetArgs TakeFromMail(const Ack& ack, AssetArgs effects) {
  effects.Set(ack.MoneyChangeList()).Set(ack.BarnChangeList()).Set(ack.SiloChangeList()).Set(ack.TicketChangeList());
  if constexpr (requires { ack.FurnitureChangeList(); }) {
    effects.Set(ack.ClothBagChangeList()).Set(ack.FurnitureChangeList());
    effects.Set(ack.SpecialtyChangeList()).Set(ack.ArtifactChangeList());
  }
  return ApplyAssets(std::move(effects));
}

}  // namespace

Context SendMailRead(std::int32_t mailNo, const AssetArgs& effects) {
  auto request = New<Kivra::MailReadReq>();
  request->SetMailNo(mailNo);
  return Ask<Kivra::MailReadAck>(request, [=](auto& ack) {
    auto assets = TakeFromMail(ack, effects);
    // Equipment is applied separately and is not part of the `assets` that are logged.
    Apply(ack.EquipChangeBaseList(), ack.EquipFragmentChangeList());
    auto mail = ApplyNonAssets(NonAssetsOf(ack));
    Log(&EventLogManager::OnMailRead, {assets, mail});
  });
}

Context SendMailReadAll(std::vector<std::int32_t> mailIdList) {
  auto request = New<Kivra::MailReadAllReq>();
  request->SetMailNoList(std::move(mailIdList));
  return Ask<Kivra::MailReadAllAck>(request, [](auto& ack) {
    // This sender takes no effects from its caller, so the assets start from an empty set.
    auto assets = TakeFromMail(ack, {});
    auto mail = ApplyNonAssets(NonAssetsOf(ack));
    Log(&EventLogManager::OnMailRead, {assets, mail});
  });
}

Context SendSocialMailRead(std::int32_t mailNo, const AssetArgs& effects) {
  auto request = New<Kivra::SocialMailReadReq>();
  request->SetSocialMailNo(mailNo);
  return Ask<Kivra::SocialMailReadAck>(request, [=](auto& ack) {
    auto assets = TakeFromMail(ack, effects);
    auto mail = ApplyNonAssets(NonAssetsOf(ack));
    Log(&EventLogManager::OnSocialMailRead, {assets, mail});
  });
}

Context SendSocialMailReadAll(std::vector<std::int32_t> mailIdList, const AssetArgs& effects) {
  auto request = New<Kivra::SocialMailReadAllReq>();
  request->SetSocialMailNoList(std::move(mailIdList));
  return Ask<Kivra::SocialMailReadAllAck>(request, [=](auto& ack) {
    auto assets = TakeFromMail(ack, effects);
    auto mail = ApplyNonAssets(NonAssetsOf(ack));
    Log(&EventLogManager::OnMailRead, {assets, mail});
  });
}

}  // namespace NetworkHelper
