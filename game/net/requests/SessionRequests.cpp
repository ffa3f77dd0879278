/*
 * Signs the player in, registers avatars, enters towns, and keeps the clock and the lands up to
 * date. The sign-in steps go to one of two servers, through SendToDS or SendToTS, and pass each
 * answer to the shared authentication context, which drives the sign-in. They end it if an answer
 * has the wrong type. The answer to the login visit reopens the job queue, may stop for a warning,
 * and then lets the context enter the town. SendTownLoadFinished reports to the server when the
 * town has been loaded.
 */
#include "game/net/requests/SessionRequests.h"

#include "engine/platform/time/Clock.h"
#include "engine/scene/ComponentType.h"
#include "game/core/GameManager.h"
#include "game/core/SceneTransitions.h"
#include "game/core/config/GameConfig.h"
#include "game/core/jobs/JobManager.h"
#include "game/core/jobs/SysJobManager.h"
#include "game/data/ConnectionInfo.h"
#include "game/data/DataManager.h"
#include "game/data/SystemResult.h"
#include "game/data/avatar/GameSessionData.h"
#include "game/data/pets/ElfPetData.h"
#include "game/data/player/AssetArgs.h"
#include "game/data/social/AssoicationData.h"
#include "game/foundation/Debug.h"
#include "game/foundation/ServerTime.h"
#include "game/jobs/EventJobs.h"
#include "game/jobs/PetJobs.h"
#include "game/jobs/buildings/LandmarkJobs.h"
#include "game/jobs/production/ArtifactMixerJobs.h"
#include "game/jobs/production/FactoryJobs.h"
#include "game/jobs/production/FarmJobs.h"
#include "game/jobs/production/RanchJobs.h"
#include "game/jobs/town/SceneChange.h"
#include "game/jobs/town/TownJobs.h"
#include "game/jobs/town/TownSceneJobs.h"
#include "game/net/NetworkManager.h"
#include "game/net/requests/RequestFrame.h"
#include "game/net/signin/AuthContext.h"
#include "game/services/log/EventLogManager.h"
#include "game/text/Locale.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/dialogs/MessageWidget.h"
#include "game/ui/framework/dialogs/SystemMessageWidget.h"
#include "schema/design/Crop.h"
#include "schema/wire/Avatar.h"
#include "schema/wire/AvatarBag.h"
#include "schema/wire/AvatarRegistration.h"
#include "schema/wire/Login.h"
#include "schema/wire/Town.h"

#include <algorithm>

namespace NetworkHelper {
namespace {

using AuthContext = std::shared_ptr<IAuthContext>;

// Logs a step of the sign-in, with the name of the context that drives it.
void Trace(const char* step, const AuthContext& authCtx) {
  // Dereferencing the pointer makes typeid name the actual class of the object instead of the
  // interface. The context must therefore not be null.
  LCon::Log("{} ({})", step, engine::ReadableName(typeid(*authCtx)));
}

// Calls the handler with every answer. An answer of another type ends the sign-in, which cannot go on without the right
// one.
template <class Ack, class Handler>
void WithSignInAnswer(const Context& context, Handler handler) {
  context->Ack<Ack>([handler = std::move(handler)](const std::shared_ptr<Ack>& ack, const Context& answered) {
    // The pointer is null if the answer is not an Ack.
    if (ack) return handler(ack);
    NetworkManager::Instance().EndAuthSessions();
    // Goes through SysJobManager, because the normal job queue is locked during a change of towns
    // and the message would have to wait there.
    SysJobManager::Instance().Enqueue([] {
      UIManager::Instance().ProcessSystemResult(SystemResult::New(SystemResultCode::Network_DeserialzationFailed),
                                                UIManager::ResultAction::Default);
    });
    // Comes last, so that the sessions have ended and the message is queued before the error
    // leaves this handler.
    ThrowWrongAnswer(*answered);
  });
}

// Hands an answer of the sign-in to its context, in a job after those that are already queued.
template <class Ack>
void HandToContext(const Context& context, const AuthContext& authCtx,
                   void (IAuthContext::*handler)(std::shared_ptr<Ack>), const char* step) {
  WithSignInAnswer<Ack>(context, [=](const std::shared_ptr<Ack>& ack) {
    // The job holds its own shared pointers to the context and the answer, so both live until it
    // has run, even if the sender has dropped them.
    JobHelper::Push([=] {
      Trace(step, authCtx);
      ((*authCtx).*handler)(ack);
    });
  });
}

// Returns a request with what both servers want to know about this client.
template <class Request>
std::shared_ptr<Request> MakeAuthRequest(const IAuthContext& authCtx) {
  auto request = std::make_shared<Request>();
  request->SetAvatarId(authCtx.AvatarID());
  request->SetVersion(GameConfig::GetApplicationVersion());
  request->SetMarketType(GameConfig::Build::MarketType);
  // The key belongs to the connection and not to the context, so GameManager::Connection must be
  // set before either server is asked.
  request->SetGlobalSessionKey(GameManager::Connection->GlobalSessionKey);
  return request;
}

std::string ToUpper(std::string text) {
  // The parameter is an unsigned char because toupper is undefined for negative values, which a
  // plain char can have. Works byte by byte, so "kr" becomes "KR".
  std::ranges::transform(text, text.begin(), [](unsigned char c) { return std::toupper(c); });
  return text;
}

}  // namespace

void SendAuth(AuthContext authCtx) {
  HandToContext(SendToDS(MakeAuthRequest<Kivra::DSAccountAuthReq>(*authCtx)), authCtx,
                &IAuthContext::OnDSAccountAuthAck, "=> OnDSAuthAck");
}

void SendTownBooking(std::int64_t townId, AuthContext authCtx) {
  LCon::Log("=> SendTownBooking");
  auto request = std::make_shared<Kivra::DSTownBookingReq>();
  request->SetTownId(townId);
  HandToContext(SendToDS(request), authCtx, &IAuthContext::OnDSTownBookingAck, "=> OnDSTownBooking");
}

void SendTSAccountAuth(AuthContext authCtx) {
  // Does not use HandToContext, because the maintenance data has to be stored before the context
  // hears of the answer.
  WithSignInAnswer<Kivra::TSAccountAuthAck>(SendToTS(MakeAuthRequest<Kivra::TSAccountAuthReq>(*authCtx)),
                                            [authCtx](const std::shared_ptr<Kivra::TSAccountAuthAck>& ack) {
                                              JobHelper::Push([authCtx, ack] {
                                                Trace("=> OnTSAccountAuth", authCtx);
                                                // Set first, so that OnTSAccountAuthAck can already
                                                // rely on it.
                                                DataManager::Instance().GameSession->Maintenance = ack->Maintenance();
                                                authCtx->OnTSAccountAuthAck(ack);
                                              });
                                            });
}

void SendAvatarTownLoginPrepare(std::int64_t townID, AuthContext authCtx) {
  LCon::Log("=> SendAvatarTownLoginPrepare");
  auto request = std::make_shared<Kivra::AvatarTownLoginPrepareReq>();
  request->SetTownId(townID);
  HandToContext(SendToTS(request), authCtx, &IAuthContext::OnAvatarTownLoginPrepare, "=> AvatarTownLoginPrepare");
}

// Sends a farewell without a handler, so nothing here waits for an answer.
void SendTSAccountBye() { SendToTS(std::make_shared<Kivra::TSAccountByeReq>()); }

void SendAvatarRegister(std::int64_t avatarID, Kivra::Blueprint::Gender gender,
                        std::shared_ptr<Kivra::AvatarOutfit> outfit, engine::TimeSpan /*timeZone*/,
                        Kivra::AvatarRegisterRandomType randomOutfit, AuthContext authCtx, Core::Action<> ackHandler,
                        std::int32_t tVersion) {
  auto request = std::make_shared<Kivra::AvatarRegisterReq>();
  request->SetAvatarId(avatarID);
  request->SetGender(gender);
  request->SetOutfit(outfit);
  request->SetRandomOutfit(randomOutfit);
  request->SetUiLangCode(Locale::Current().Lang());
  request->SetUtcOffset(engine::Clock::TimeZone());
  request->SetTutorialVersion(tVersion);
  WithSignInAnswer<Kivra::AvatarRegisterAck>(
      SendToTS(request), [=](const std::shared_ptr<Kivra::AvatarRegisterAck>& ack) {
        JobHelper::Push([=] {
          bool isMade = ack->Result() == Kivra::AvatarRegisterResult::Success;
          if (isMade) {
            // The outfit is shared with the caller and not copied. It must not be null, and a
            // change made to it before the answer arrives would show up in this log.
            EventLogManager::Instance().OnAvatarCreate(gender, outfit->HairRef(), outfit->HairColorRef(),
                                                       outfit->FaceRef(), outfit->SkinColorRef(), outfit->BodyRef(),
                                                       randomOutfit == Kivra::AvatarRegisterRandomType::Outfit);
          }
          // The context gets the answer whether or not the avatar was made, and has to look at the
          // result itself.
          authCtx->OnAvatarRegisterAck(ack);
          // Despite its general name, this handler is called only after a failure, and after the
          // context has been told.
          if (!isMade && ackHandler) ackHandler();
        });
      });
}

void SendAvatarUnregister(AuthContext authCtx) {
  auto request = std::make_shared<Kivra::AvatarUnregisterReq>();
  request->SetAvatarId(authCtx->AvatarID());
  HandToContext(SendToTS(request), authCtx, &IAuthContext::OnAvatarUnregisterAck, "=> OnAvatarUnregister");
}

// ---- The login visit

void SetWeather(const Kivra::Blueprint::GoldenSeed& seed) {
  DataManager& data = DataManager::Instance();
  // The values are copied, so the weather does not depend on the login answer staying in memory.
  data.WeatherType = seed.WeatherType();
  data.GoldenSeedClearMasterDataID = seed.ClearCardId();
  data.GoldenSeedRainyMasterDataID = seed.RainyCardId();
  DCon::Log("Weather: {}", NameText(seed.WeatherType()));
}

namespace {

// Returns the first warning that the operators have for this player, or nullptr if there is none. Returns a warning
// only once until the player has gone back to the start menu.
const std::string* FindWarning(const Kivra::AvatarBag& bag) {
  if (AssoicationData::FirstUseAssData || bag.BlackListItems().empty()) return nullptr;
  // Set before the search, so a list without any Warn item also counts as seen and is not searched
  // again. An empty list leaves the flag alone.
  AssoicationData::FirstUseAssData = true;
  for (auto& item : bag.BlackListItems()) {
    // The pointer leads into the bag, so the caller must use or copy the text while the bag
    // exists.
    if (item->BlackType() == Kivra::BlackType::Warn) return &item->WarnType();
  }
  return nullptr;
}

// Shows a warning, and calls `next` when the player has agreed.
void ShowWarning(std::string text, Core::Action<> next) {
  // During a change of towns, only system messages lie above the loading screen.
  if (SceneHelper::FindSceneTransition()) {
    // OnAlways lets the login go on however this message is closed.
    auto agreed = GOAction<engine::SceneObject*>::New()->OnAlways([=](engine::SceneObject*) { next(); });
    WidgetManager::Instance().SysMessagePopup(nullptr, SystemMessageType::Warning, text, 0, 0, agreed, nullptr, true);
    return;
  }
  auto* widget = WidgetManager::Instance().Show<MessageWidget>();
  // Without a widget there would be nothing to agree to, and the player would never get into the
  // town. So the login goes on at once.
  if (!widget) return next();
  // Going back must not close the message, because then `next` would not be called and the login
  // would stand still.
  widget->SetCanBack(false);
  widget->ShowBackscreen();
  widget->SetCallback(
      [text = std::move(text)](MessageWidget* shown) {
        shown->SetShowCloseButton(false);
        shown->SetTitleOnUpdateView(StringUtil::GetUIString("Title_Warning"));
        shown->SetMessageViewOnUpdateView(text, MessageWidget::Alignment::Center);
        shown->SetButtonTypeOnUpdateView(MessageWidget::ButtonType::Okay);
      },
      [next = std::move(next)](MessageWidget::Result result) {
        // No other result leads on. That is why the close button is hidden and Okay is the only
        // button type offered.
        if (result == MessageWidget::Result::Yes) next();
      });
}

// Keeps the context alive until its job has ended.
engine::Routine EnterTown(std::shared_ptr<Kivra::AvatarTownLoginVisitAck> ack, AuthContext authCtx) {
  // The leading colons are needed, because within this namespace AuthContext is the alias for the
  // shared pointer. The parameters are taken by value, since a coroutine keeps copies of those but
  // not of what a reference points to.
  co_yield ::AuthContext::Arrive(authCtx->OnAvatarTownLoginVisitAck(ack));
}

void OnLoginVisit(const std::shared_ptr<Kivra::AvatarTownLoginVisitAck>& ack, std::int64_t townID,
                  const AuthContext& authCtx) {
  // Only this step depends on success. After a failure the queue is opened as well and the context
  // still gets the answer, so it has to handle the result.
  if (ack->Result() == Kivra::AvatarTownLoginVisitResult::Success) NetworkManager::Instance().SetInTown();
  // The change of towns has locked the queue. From here on, jobs are for the new town.
  JobHelper::Unlock();
  JobHelper::Resume();
  JobManager::Instance().TownNews.clear();  // the answer includes these changes
  Trace("=> OnAvatarTownLoginVisit", authCtx);
  engine::DateTime now = ServerNow();
  LCon::Log("   ServerTime: {:04}-{:02}-{:02} {:02}:{:02}:{:02}", now.Year(), now.Month(), now.Day(), now.Hour(),
            now.Minute(), now.Second());
  const std::shared_ptr<Kivra::AvatarBag>& bag = ack->AvatarBag();
  // Both the bag and its seed can be missing, in which case the weather stays as it was.
  if (bag && bag->GoldenSeed()) SetWeather(*bag->GoldenSeed());
  // Captures copies of the answer and the context, because it may run much later, when the player
  // has agreed to the warning.
  auto enter = [=] {
    // The entry is queued before the log event, so the visit is logged after the town's job has
    // had its turn.
    JobHelper::Push(EnterTown(ack, authCtx));
    JobHelper::Push([townID] { EventLogManager::Instance().OnTownVisit(townID); });
  };
  const std::string* warning = bag ? FindWarning(*bag) : nullptr;
  // Exactly one path calls `enter`: directly, or through the warning. The text is copied for the
  // warning, so it can outlive the bag.
  warning ? ShowWarning(*warning, enter) : enter();
}

}  // namespace

void SendAvatarTownLoginVisit(std::int64_t avatarID, std::int64_t townID, AuthContext authCtx) {
  DataManager& data = DataManager::Instance();
  // Runs before the request is filled in, so the chat channel sent below is the one that this call
  // leaves behind.
  data.OnBeforeTownLoad();
  auto request = std::make_shared<Kivra::AvatarTownLoginVisitReq>();
  request->SetAvatarId(avatarID);
  request->SetTownId(townID);
  request->SetChatChannelRef(data.chatChannel);
  request->SetUiLangCode(Locale::Current().Lang());
  request->SetUtcOffset(engine::Clock::TimeZone());
  request->SetHubCountryCode(ToUpper(Locale::Current().Country()));
  request->SetMarketType(GameConfig::Build::MarketType);
  request->SetAssociationId(authCtx->AllianceID());
  // The handler runs directly and not in a job. The job queue is still locked at this point, and
  // OnLoginVisit is what unlocks it, so a job would wait for itself.
  WithSignInAnswer<Kivra::AvatarTownLoginVisitAck>(
      SendToTS(request),
      [=](const std::shared_ptr<Kivra::AvatarTownLoginVisitAck>& ack) { OnLoginVisit(ack, townID, authCtx); });
}

void SendTownLoadFinished() {
  DataManager& data = DataManager::Instance();
  // Once the server has confirmed the load, further calls only announce the spawn.
  if (data.TownLoadFinished) {
    SceneChange::NotifySpawn();
  } else {
    auto request = std::make_shared<Kivra::TownLoadFinishedReq>();
    // Outside an alliance town the id is 0. AssoicationData is read only inside one.
    request->SetAssociationId(data.IsInAllianceTown() ? data.AssoicationData->AssociationId() : 0);
    // The result is not looked at, so the game goes on even if the server reports a failure.
    WithAnswer<Kivra::TownLoadFinishedAck>(request, [](auto&) {
      JobHelper::Push([] {
        // Set only when the answer's job runs. A second call before that sends the request again.
        DataManager::Instance().TownLoadFinished = true;
        GameManager::UnloadUnusedAssets(true, false);
        JobHelper::Push(Jobs::UnloadUnusedAssets());
        SceneChange::NotifySpawn();
      });
    })->NoAutoWarning();
  }
  // The pets are queued in both cases and do not wait for the server's answer.
  JobHelper::Push(Jobs::SpawnMyPet());
  JobHelper::Push(Jobs::TrySpawnElfPet(ElfPetFollowTarget::Player, 0));
}

// ---- The clock and the lands

Context SendServerTime() {
  // Not Ask(), because the device may have slept since it last asked.
  return AskFreely<Kivra::AvatarQueryTimeAck>(New<Kivra::AvatarQueryTimeReq>(), [](auto& ack) {
    // Set at once: a job may have to wait, and the clock would then be late.
    NetworkManager::Instance().UpdateServerTime(ack.Date());
    NetworkManager::Instance().DiffSeconds = ack.seconds();
  });
}

Context SendTownSelectReq(std::vector<std::int32_t> selectList) {
  auto request = New<Kivra::TownSelectReq>();
  request->SetSelectTownRefList(std::move(selectList));
  auto onSuccess = [](auto& ack) {
    // Choosing lands touches more than the town, so the farms, factories and livestock from the
    // same answer are applied along with it.
    Apply(ack.TownChangeList(), ack.FarmChangeList(), ack.FactoryChangeList(), ack.LivestockChangeList());
  };
  return Ask<Kivra::TownSelectAck>(request, onSuccess);
}

Context SendTownAdd(std::int32_t townRefID) {
  auto request = New<Kivra::TownAddReq>();
  request->SetTownRef(townRefID);
  return Ask<Kivra::TownAddAck>(request, [townRefID](auto& ack) {
    // Kept in a variable because the log event at the end needs what was booked here.
    auto assets = ApplyAssets(AssetsOf(ack));
    Apply(ack.MoneyAchieveEventChangeList(), ack.LandmarkChangeList(), ack.TownChangeList(),
          ack.ArtifactMixerChangeList());
    // Not every answer has a house. The job is queued only if there is one, although AddNewHouse()
    // itself is called either way.
    JobHelper::PushIf(ack.House(), Jobs::AddNewHouse(ack.House()));
    Log(&EventLogManager::OnTownAdd, townRefID, assets);
  });
}

}  // namespace NetworkHelper
