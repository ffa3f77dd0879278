/*
 * Sends requests about the account, the profile and the town's settings, and brings the local data
 * in line with the answers. A sender fills a record, attaches a callback through Ask, AskFreely or
 * WithAnswer, and returns the Context so that the caller can add to it. The senders change local
 * data when the answer is there, not when they send, and many do so in a queued job. With
 * WithAnswer the callback sorts the results itself; ForgetWallet undoes the local side of a wallet
 * link that did not succeed.
 */
#include "game/net/requests/AccountRequests.h"

#include "game/characters/AvatarManager.h"
#include "game/characters/looks/CharacterWidgetHolder.h"
#include "game/core/GameManager.h"
#include "game/core/OperatorReports.h"
#include "game/data/AccountInfo.h"
#include "game/data/DataManager.h"
#include "game/data/HudNews.h"
#include "game/data/avatar/AccountData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/social/SocialData.h"
#include "game/data/town/ResidentData.h"
#include "game/data/town/TownData.h"
#include "game/foundation/Debug.h"
#include "game/foundation/containers/DictionaryExtensions.h"
#include "game/jobs/SocialJobs.h"
#include "game/jobs/trade/ExchangeJobs.h"
#include "game/net/requests/RequestFrame.h"
#include "game/net/signin/LoginManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/locators/AvatarLocatorWidget.h"
#include "schema/wire/Avatar.h"
#include "schema/wire/Equipment.h"
#include "schema/wire/Login.h"
#include "schema/wire/Nft.h"
#include "schema/wire/Notice.h"
#include "schema/wire/Push.h"
#include "schema/wire/Town.h"
#include "schema/wire/TownBag.h"

namespace NetworkHelper {
namespace {

// The nickname is held in several places: the cached social profile, the player's data, the
// resident of the shown town if that is the player, and the label at the character. Those that
// don't exist at the moment are skipped.
void Rename(const std::string& nickname) {
  DataManager& data = DataManager::Instance();
  auto profile = DictionaryExtensions::GetOrNull(data.SocialInfos, Me().ID);
  if (profile && profile->AvatarInfo) profile->AvatarInfo->SetNickname(nickname);
  Me().Nickname = nickname;
  if (data.Resident && data.Resident->ID == Me().ID) data.Resident->ChangeNickname(nickname);
  auto* player = AvatarManager::Instance().GetPlayerCharacter();
  auto* holder = player ? player->GetComponent<CharacterWidgetHolder>() : nullptr;
  // The label gets no name as an argument, so Me().Nickname must be set before this. A
  // dynamic_cast of null gives null, which covers a missing character or holder as well as a
  // widget of another type.
  if (auto* locator = dynamic_cast<AvatarLocatorWidget*>(holder ? holder->Show(AvatarLocatorWidget::kID) : nullptr))
    locator->ChangeNickName();
}

}  // namespace

Context SendAvatarNicknameChange(std::string nickname, GOAction<Kivra::NicknameResult>::Pointer ackHandler) {
  auto request = New<Kivra::AvatarNicknameChangeReq>();
  request->SetNewNickname(nickname);
  using Result = Kivra::NicknameResult;
  // The old nickname is captured when the request is made, because Rename overwrites it and the
  // log entry needs both names.
  auto onAnswer = [=, former = Me().Nickname.Value()](auto& ack) {
    if (ack.Result() == Result::Success) {
      Apply(ack.NicknameChangeList(), ack.MoneyChangeList(), ack.MoneyAchieveEventChangeList());
      JobHelper::Push([nickname] { Rename(nickname); });
      Log(&EventLogManager::OnAvatarNicknameChange, former, nickname, ack.MoneyChangeList());
    }
    // The caller hears of every result that arrives, so this stands outside the test for success.
    Follow(ackHandler, ack.Result());
  };
  // Builds a handler for one alert text. The handler keeps the bare pointer, so the text must live
  // as long as the program does, as the literals below do.
  auto forbid = [](const char* text) { return [text] { Alert(text, AlertMessageType::Prohibition); }; };
  return WithAnswer<Kivra::AvatarNicknameChangeAck>(request, onAnswer)
      ->OnCatch(Result::BadNickname, forbid("Alert_BadNickname"))
      ->OnCatch(Result::BadTownPermit, forbid("Alliance_Desc_50"))
      ->OnCatch(Result::DuplicatedNickname, forbid("Alert_DuplicatedNickname"))
      ->OnCatch(Result::UnderflowCrystal);
}

// The new greeting is shown locally just when the player is the resident of the loaded town. The
// job tests this when it runs, since the player may have travelled since the request.
Context SendAvatarGreetingChange(std::string newGreeting) {
  auto request = New<Kivra::AvatarGreetingChangeReq>();
  request->SetNewGreeting(newGreeting);
  return Ask<Kivra::AvatarGreetingChangeAck>(request, [=](auto&) {
    JobHelper::Push([=] {
      const DataManager& data = DataManager::Instance();
      if (data.Resident && data.Resident->ID == data.MyAvatarID) data.Resident->Greeting = newGreeting;
    });
  });
}

// The preview is filed under the ID that was asked for, which the callback captures.
Context SendAvatarPreview(std::int64_t avatarId) {
  auto request = New<Kivra::AvatarPreviewReq>();
  request->SetAvatarId(avatarId);
  auto onSuccess = [=](auto& ack) { JobHelper::Push(Jobs::ApplyAvatarSocialInfo(avatarId, ack.Preview())); };
  return AskFreely<Kivra::AvatarPreviewAck>(request, onSuccess)->NoAutoWarning();
}

// The job writes the requested name, not one read from the answer, and does nothing if no town is
// loaded.
Context SendTownNameChange(std::string townName) {
  auto request = New<Kivra::TownNameChangeReq>();
  request->SetTownName(townName);
  return Ask<Kivra::TownNameChangeAck>(request, [=](auto&) {
    JobHelper::Push([=] {
      if (auto town = DataManager::Instance().Town) town->Name = townName;
    });
  });
}

// Preferences that are not in the list keep their value. With one entry that has Active() false,
// for example, that type is switched off and the rest stay. The vector is copied but its elements
// are shared, so the caller must not alter them before the answer has been applied.
Context SendAvatarPreferenceUpdate(std::vector<std::shared_ptr<Kivra::AvatarPreference>> preferences) {
  auto request = New<Kivra::AvatarPreferenceUpdateReq>();
  request->SetAvatarPreferenceList(preferences);
  return Ask<Kivra::AvatarPreferenceUpdateAck>(request, [=](auto&) {
    JobHelper::Push([=] {
      for (auto& one : preferences) Me().AvatarPreferences[one->Type()] = one->Active();
    });
  });
}

// The new state is not set from the argument; it comes with the town changes in the answer.
Context SendTownDayNightStateChangeReq(Kivra::TownDayNightState state) {
  auto request = New<Kivra::TownDayNightStateChangeReq>();
  request->SetState(state);
  return Ask<Kivra::TownDayNightStateChangeAck>(request, [](auto& ack) { Apply(ack.TownChangeList()); });
}

// Replaces the whole list of push items on success, so the caller must pass the complete list and
// not just the changed entries.
Context SendFireNotiType(std::vector<Kivra::PushItemNotice> noticeItems) {
  auto request = New<Kivra::PushFireBaseSetReq>();
  request->SetNoticeItems(noticeItems);
  return Ask<Kivra::PushFireBaseSetAck>(request, [=](auto&) { Me().PushItems = noticeItems; })->NoAutoWarning();
}

// Needs both a token and a positive user ID. If one is missing it returns without a trace and does
// not try again, so it has to be called again once both are known.
void SendFireBaseToken() {
  if (DataManager::Instance().FrieBaseToken.empty() || GameManager::Account->UserID() <= 0) return;
  GameObservable::SendWWWFirebase();
}

Context NoticeReq() {
  return Ask<Kivra::NoticeAck>(New<Kivra::NoticeReq>(), [](auto& ack) {
    // The `isset` flag tells a missing field from an empty list: without the field the old notices
    // stay, while an empty list that was sent replaces them.
    JobHelper::PushIf(ack.isset.notices, [notices = ack.notices()] {
      DataManager::Instance().Notices = notices;
      HudNews::HotBanner = true;
    });
  });
}

Context SendVipRead() {
  return Ask<Kivra::EquityRecordAck>(New<Kivra::EquityRecordReq>(), [](auto& ack) {
    // An answer without an equity change queues nothing.
    JobHelper::PushIf(ack.EquityChange(), Jobs::ApplyVipDataSync(ack.EquityChange()));
  });
}

Context GetContractInfoReq() {
  return Ask<Kivra::GetContractInfoAck>(New<Kivra::GetContractInfoReq>(),
                                        [](auto&, auto kept) { DataManager::Instance().SetContractInfo(kept); });
}

// Clears the wallet data both in memory and on the device. Without an account it returns at once,
// and the stored wallet stays too.
void ForgetWallet() {
  auto account = DataManager::Instance().Account;
  if (!account) return;
  account->WalletAddress.clear();
  account->UserEmail.clear();
  account->Provider = GameWallet::LoginProvider::Unknown;
  account->WalletAccout = {};
  // Otherwise the device would sign in with this wallet from now on, and so to another town.
  GameWallet::DefaultUserWalletRepository().RemoveUserWallet();
}

// Needs an account whose wallet address, token and nonce are already filled in, as they go into
// the request with the signature. An answer leads to exactly one of the three callbacks; without
// an answer none of them is run from here.
Context SendWalletAddressLink(Core::Action<> sucessCallback, Core::Action<> alreadyLinkedCallback,
                              Core::Action<> errorCallback) {
  auto account = DataManager::Instance().Account;
  auto request = New<Kivra::WalletAddressLinkReq>();
  request->SetWalletAddress(account->WalletAddress);
  request->SetToken(account->Token);
  request->SetNonce(account->Nonce);
  request->SetSignature(LoginManager::Instance().Sign());
  // Shared between the answer and the release below. The lambdas capture by copy, so a plain bool
  // would leave the release with its own value of false, and it would forget a wallet that had
  // just been linked.
  auto isLinked = std::make_shared<bool>(false);
  auto onAnswer = [=](auto& ack) {
    using Result = Kivra::WalletAddressLinkResult;
    *isLinked = ack.Result() == Result::Success || ack.Result() == Result::WalletAddressAlreadyLinked;
    // Success and WalletAddressAlreadyLinked both set the flag and keep the wallet; they differ
    // just in the callback.
    if (ack.Result() == Result::Success) return JobHelper::Run(sucessCallback);
    if (*isLinked) return JobHelper::Run(alreadyLinkedCallback);
    Core::Debug::LogError("WalletAddressLink failed: " + NameText(ack.Result()));
    // Comes before the error callback, so that the wallet data is already cleared when the caller
    // reacts.
    ForgetWallet();
    JobHelper::Run(errorCallback);
  };
  return WithAnswer<Kivra::WalletAddressLinkAck>(request, onAnswer)
      ->NoAutoWarning()
      // Without an answer the result is unknown. So the wallet is forgotten, and the player has to link it again.
      ->Releasing(Guard([isLinked] {
        // The flag is still false after a refusal as well as without an answer. After a refusal
        // this clears the wallet a second time, which finds the fields already empty.
        if (!*isLinked) ForgetWallet();
      }));
}

}  // namespace NetworkHelper
