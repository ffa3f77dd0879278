/*
 * Decides whether an advert may be offered, starts it and turns its outcome into a server request.
 * Initialize() supplies the adapter and CacheBlueprint() the designs, and the readiness checks
 * combine these with the player's level, town and last showings. A Play method hands the type and
 * number to the adapter, which later calls the matching result method. Most placements end in
 * OnGachaAdResult(), which collects or abandons the advert and then blocks it for a minute; the
 * treasure box, boat, powder and interstitial adverts have requests of their own.
 */
#include "game/services/adverts/RewardAds.h"

#include "engine/math/Random.h"
#include "engine/scene/Declare.h"
#include "game/core/GameManager.h"
#include "game/core/InGameTools.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/LuckLvData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/BoardOrderData.h"
#include "game/data/town/production/FarmData.h"
#include "game/design/BlueprintStorage.h"
#include "game/design/Contents.h"
#include "game/foundation/ServerTime.h"
#include "game/jobs/Lists.h"
#include "game/net/requests/AdvertRequests.h"
#include "game/net/requests/BoardOrderRequests.h"
#include "game/net/requests/LuckRequests.h"
#include "game/net/requests/TreasureBoxRequests.h"
#include "game/services/adverts/AdvertNetworkAdapter.h"
#include "game/tutorial/CutsceneManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/orders/DragonBoatWidget.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/fields/FarmController.h"
#include "game/world/fields/FarmManager.h"
#include "game/world/ground/Ground.h"
#include "game/world/props/OrderBoard.h"
#include "schema/design/Advert.h"
#include "schema/design/Level.h"
#include "schema/wire/Advert.h"
#include "schema/wire/StarProduct.h"

static const engine::Declares<RewardAds> declaredRewardAds("RewardAds");

namespace {

using AdvertPermit = Kivra::Blueprint::PermitActionType;

// Maps a design type to the member that caches it. Adverts that callers pick by ID, such as those
// of the multi shop, need no entry.
constexpr std::pair<Kivra::Blueprint::AdvertType, RewardAds::Design RewardAds::*> kFixedPlacements[] = {
    {Kivra::Blueprint::AdvertType::BoardOrder, &RewardAds::boardOrderAdvertRef},
    {Kivra::Blueprint::AdvertType::RoadShop, &RewardAds::roadShopAdvertRef},
    {Kivra::Blueprint::AdvertType::Letter, &RewardAds::letterAdvertRef},
    {Kivra::Blueprint::AdvertType::RandomBox, &RewardAds::randomBoxAdvertRef}};

// Returns nullptr both when there is no avatar and when this advert has no recorded showing.
std::shared_ptr<Kivra::Advert> LastShowingOf(std::int32_t advertRefID) {
  const auto& me = DataManager::Instance().MyAvatar;
  return me ? FindBy(me->LastAdverts, &Kivra::Advert::AdvertRef, advertRefID) : nullptr;
}

bool MayWatch(AdvertPermit permit) {
  const auto& me = DataManager::Instance().MyAvatar;
  return me && me->Level >= BlueprintStorage::Instance().GetActionPermitLevel(permit);
}

// The count matters only on the server's current date. With a maximum of 3, three rewards today
// use it up, while three from yesterday do not.
bool IsUsedUpToday(const MyAvatarData& me, const Kivra::Blueprint::AdvertInterstitial& design) {
  auto shown = FindBy(me.InterAdverts, &Kivra::AdvertInterstitial::AdvertInterstitialRef, design.ID());
  return shown && shown->LastRewardAt().Date() == ServerNow().Date() && shown->RewardCount() >= design.CountMax();
}

}  // namespace

RewardAds* RewardAds::Find() { return GameManager::Tools ? GameManager::Tools->ads.Get() : nullptr; }

void RewardAds::Initialize() {
  // The flag is set in the same step as it is tested, so a second call leaves the adapter and the
  // service alone.
  if (std::exchange(initialized, true)) return;
  adapter = GetComponent<AdvertNetworkAdapter>();
  if (!adapter) adapter = object->AddComponent<AdvertNetworkAdapter>();
  adapter->InitNetwork();
}

void RewardAds::CacheBlueprint() {
  const BlueprintTables& tables = Designs();
  for (const auto& [id, advert] : tables.Advert->Records()) {
    for (auto [type, placement] : kFixedPlacements) {
      // If several records share a type, the one visited last wins. A type without a record leaves
      // its member unchanged, and a null member makes IsReadyAtHome() return false.
      if (advert->Type() == type) this->*placement = advert;
    }
  }
  for (const auto& [id, advert] : tables.AdvertInterstitial->Records()) {
    if (advert->Type() == Kivra::Blueprint::AdvertInterstitialType::BoardOrder) boardOrderInterAd = advert;
  }
}

bool RewardAds::HasVideo() const { return adapter && adapter->IsReadyCheckAd(); }

bool RewardAds::IsReadyMultiShopAd(std::int32_t advertId) const {
  auto last = LastShowingOf(advertId);
  // An advert without a recorded showing is free at once. One deferred at 12:00:00 is ready again
  // from 12:01:00, provided that a video is loaded.
  return (!last || last->WillAdvertRewardAt() <= ServerNow()) && HasVideo();
}

bool RewardAds::IsReadyAtHome(const Design& advert) const {
  // The null test must come first, because the ID is read from the design at the end.
  return advert && DataManager::Instance().IsInMyTown() && IsReadyMultiShopAd(advert->ID());
}

bool RewardAds::IsReadyBoardOrderAd() const {
  return MayWatch(AdvertPermit::AdBoardOrder) && IsReadyAtHome(boardOrderAdvertRef);
}
bool RewardAds::IsReadyRoadShopAd() const {
  return MayWatch(AdvertPermit::AdRoadShop) && IsReadyAtHome(roadShopAdvertRef);
}
bool RewardAds::IsReadyLetterAd() const { return MayWatch(AdvertPermit::AdLetter) && IsReadyAtHome(letterAdvertRef); }
// Unlike the three checks above, this one asks for no minimum level.
bool RewardAds::IsReadyRandomBox() const { return IsReadyAtHome(randomBoxAdvertRef); }

void RewardAds::PlayBoardOrderAd() {
  // Only the video is tested here; level, town and waiting time are left to the IsReady methods,
  // so call those before offering the advert.
  if (HasVideo()) adapter->Play(RewardAdType::BoardOrderAd);
}

void RewardAds::PlayRoadShopAd() {
  if (HasVideo()) adapter->Play(RewardAdType::RoadShopAd);
}

void RewardAds::PlayLetterAd() {
  if (HasVideo()) adapter->Play(RewardAdType::LetterAd);
}

void RewardAds::PlayRandomBoxAd() {
  if (HasVideo()) adapter->Play(RewardAdType::RandomBoxAd);
}

void RewardAds::PlayRaftOrderAd() {
  if (HasVideo()) adapter->Play(RewardAdType::RaftOrderAd);
}

void RewardAds::PlayTreasureBoxAd(std::int32_t boxId) {
  if (HasVideo()) adapter->Play(RewardAdType::TreasureBoxAd, boxId);
}

void RewardAds::PlayMultiShopAd(std::int32_t advertId) {
  if (HasVideo()) adapter->Play(RewardAdType::MultiShopAd, advertId);
}

void RewardAds::PlayBoatOrderAd(std::int32_t orderNo) {
  if (HasVideo()) adapter->Play(RewardAdType::BoatOrderAd, orderNo);
}

void RewardAds::PlayGachaAd(std::int32_t advertId, RewardCallback resCallback) {
  // Without a video the callback is dropped and never called.
  if (HasVideo()) adapter->Play(RewardAdType::Gacha, advertId, std::move(resCallback));
}

void RewardAds::PlayPowderAd(std::int32_t farmNo) {
  if (!HasVideo()) return WidgetManager::Instance().Alert(AlertMessageType::Info, "Waiting_Advertisement");
  adapter->Play(RewardAdType::PowderAd, farmNo);
}

bool RewardAds::IsReadyInterAd() const {
  DataManager& data = DataManager::Instance();
  if (!data.IsInMyTown() || CutsceneManager::Instance().IsPlaying() || !boardOrderInterAd) return false;
  if (Me().Level < boardOrderInterAd->LevLimit() || IsUsedUpToday(Me(), *boardOrderInterAd)) {
    return false;
  }
  // ShowRatio counts in thousandths: 250 lets roughly a quarter of the calls pass, and 0 lets none
  // pass, because the lowest draw is 1.
  return engine::RandomRange(1, 1000) <= boardOrderInterAd->ShowRatio() && adapter && adapter->IsReadyInterstitialAd();
}

void RewardAds::PlayInterstitialAd() {
  if (adapter && adapter->IsReadyInterstitialAd()) adapter->PlayInterstitialAd();
}

// Blocks the advert for a minute, because the servers have not answered yet. An advert that is watched for the first
// time is not in the list yet, so it is added.
void RewardAds::DeferAdvertRewardAt(std::int32_t advertRefID) {
  const auto& me = DataManager::Instance().MyAvatar;
  // An ID of 0 names no advert and must not create an entry in the list.
  if (!me || advertRefID == 0) return;
  Jobs::FindOrAdd(me->LastAdverts, &Kivra::Advert::AdvertRef, &Kivra::Advert::SetAdvertRef, advertRefID)
      ->SetWillAdvertRewardAt(ServerNow().AddMinutes(1));
}

void RewardAds::Settle(bool success, const Design& advert) const {
  // The fixed placements join the common path here. A design that was never cached means there is
  // no ID to report.
  if (advert) OnMutiShopAdResult(success, advert->ID());
}

void RewardAds::OnGachaAdResult(bool success, std::int32_t paramId, RewardCallback resCallback) const {
  // The town may have been unloaded while the advert played.
  if (!GameManager::IsTownActive()) return;
  if (success) {
    NetworkHelper::SendAdvertRewardCollect(paramId, std::move(resCallback));
  } else {
    NetworkHelper::SendAdvertAbandon(paramId);
  }
  // Blocked after failure as well as success, so the advert is not offered again at once while the
  // request is under way.
  DeferAdvertRewardAt(paramId);
}

void RewardAds::OnTreasureBoxAdResult(bool success, std::int32_t currnetBoxID) const {
  // A failure sends nothing, since this advert is known only by its box number and has no advert
  // ID to abandon.
  if (success && GameManager::IsTownActive()) NetworkHelper::SendTreasureBoxCollect(currnetBoxID, {});
}

void RewardAds::OnBoatOrderAdResult(bool success, std::int32_t paramId) const {
  if (!success || !GameManager::IsTownActive()) return;
  // The skip is requested through the boat screen, so nothing is sent if that screen cannot be
  // found.
  if (DragonBoatWidget* screen = DragonBoatWidget::Find()) screen->RequestTimeSkipByAd(paramId);
}

void RewardAds::OnPowderAdResult(bool success, std::int32_t farmNo) const {
  // The farm is looked up only after a success in a loaded town; otherwise `farm` is null and the
  // next check returns.
  auto farm = success && GameManager::IsTownActive() ? FarmManager::Instance().Ctrls.Find(farmNo) : nullptr;
  // The crop may have been harvested while the advert played.
  if (!farm || !farm->Data->HasCrop()) return;
  NetworkHelper::SendUseLuckyPowderReq({NetworkHelper::PowderTarget(*farm->Data)}, 0, Kivra::FieldType::Farm,
                                       GameConfig::Contents::TicketRefID_LuckyPowder, true)
      ->Then([](const std::string&) { LuckLvData::PowderGivenAt.Touch(); });
}

void RewardAds::OnInterstitialAdResult(bool success) const {
  if (success && GameManager::IsTownActive() && boardOrderInterAd) CollectDeliveredOrder(boardOrderInterAd->ID());
}

void RewardAds::CollectDeliveredOrder(std::int32_t interstitialRef) {
  auto board = Me().BoardOrder;
  auto order = board ? board->GetDeliveredOrder() : nullptr;
  // TryLock() comes last because it changes state: the earlier tests can return without leaving
  // the board locked.
  if (!order || !board->IsIdle() || !board->TryLock()) return;
  OrderBoard* prop = OrderBoard::Find();
  // The position of the board is used if it stands in the scene, otherwise a default vector.
  // Unlock() is chained to the request, so the board stays locked while that is under way.
  NetworkHelper::SendBoardOrderRewardCollect(*order, prop ? prop->object->Position() : engine::Vector3(),
                                             interstitialRef)
      ->Unlock(board);
}
