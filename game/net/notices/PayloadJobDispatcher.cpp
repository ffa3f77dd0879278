/*
 * Installs the message handlers and turns refusals from the servers into messages for the player.
 * A refusal usually takes one path: its function passes the result and a matching table to
 * Translate, and Show queues the resulting code together with the action that follows the message.
 * The tables have no row for success, so callers must call these functions for refusals alone; a
 * success would be shown as UnknownResult.
 */
#include "game/net/notices/PayloadJobDispatcher.h"

#include "engine/platform/log/Log.h"
#include "game/core/SceneTransitions.h"
#include "game/core/jobs/SysJobManager.h"
#include "game/data/SystemResult.h"
#include "game/net/NetworkManager.h"
#include "game/net/notices/Notices.h"
#include "game/services/log/EventLogManager.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/settings/RestartServerWidget.h"
#include "schema/wire/AvatarRegistration.h"
#include "schema/wire/Login.h"

#include <algorithm>

using Code = SystemResultCode;
using ResultAction = UIManager::ResultAction;

namespace PayloadJobDispatcher {
namespace {

// Pairs a result on the wire with the code that the UI understands. As a template it ties a table
// to one result type, so a row with a result of another enum does not compile.
template <class Result>
struct Row {
  Result result;
  Code code;
};

using Kivra::ErrorCode;
// The row for HandlerException has a second effect: OnError recognises its code and also reports
// the exception to the event log.
constexpr Row<ErrorCode> kErrors[] = {
    {ErrorCode::UnknownMessage, Code::Server_UnknownMessage},
    {ErrorCode::DeserialzationFailed, Code::Server_DeserializationFailed},
    {ErrorCode::NotAuthenticated, Code::Server_NotAuthenticated},
    {ErrorCode::NotLoggedin, Code::Server_NotLoggedIn},
    {ErrorCode::HandlerException, Code::Server_HandleException},
};

using DSAuth = Kivra::DSAccountAuthResult;
// BadServerStatus has no row, because OnDSAccountAuthAck deals with it before it translates.
constexpr Row<DSAuth> kDSAccountAuth[] = {
    {DSAuth::UnderMaintenance, Code::DS_UnderMaintenance},
    {DSAuth::BadClientVersion, Code::DS_BadClientVer},
    {DSAuth::BadMarketType, Code::DS_BadMarketType},
    {DSAuth::BadProtocolVersion, Code::DS_BadProtocolVersion},
    {DSAuth::BadAssetBundleVersion, Code::DS_BadAssetBundleVersion},
    {DSAuth::BadRevision, Code::DS_BadRevision},
    {DSAuth::BadAvatarId, Code::DS_BadAvatarId},
    {DSAuth::DuplicatedSession, Code::DS_DuplicatedSession},
    {DSAuth::BannedAccount, Code::DS_BannedAccount},
};

using DSBooking = Kivra::DSTownBookingResult;
// BlockAvatarBooking becomes DS_BannedBooking; in the other rows the code repeats the name of the
// result.
constexpr Row<DSBooking> kDSTownBooking[] = {
    {DSBooking::BadTownId, Code::DS_BadTownId},
    {DSBooking::CannotFindTownServer, Code::DS_CannotFindTownServer},
    {DSBooking::DuplicatedBooking, Code::DS_DuplicatedBooking},
    {DSBooking::OverflowBooking, Code::DS_OverflowBooking},
    {DSBooking::BlockAvatarBooking, Code::DS_BannedBooking},
};

using TSAuth = Kivra::TSAccountAuthResult;
// The result names equal those in kDSAccountAuth, but the enum and the codes differ, which keeps
// the two steps apart. BannedAccount, for example, gives TS_BannedAccount here and
// DS_BannedAccount there.
constexpr Row<TSAuth> kTSAccountAuth[] = {
    {TSAuth::UnderMaintenance, Code::TS_UnderMaintenance},
    {TSAuth::BadClientVersion, Code::TS_BadClientVer},
    {TSAuth::BadMarketType, Code::TS_BadMarketType},
    {TSAuth::BadProtocolVersion, Code::TS_BadProtocolVersion},
    {TSAuth::BadAssetBundleVersion, Code::TS_BadAssetBundleVersion},
    {TSAuth::BadRevision, Code::TS_BadRevision},
    {TSAuth::BadAvatarId, Code::TS_BadAvatarId},
    {TSAuth::DuplicatedSession, Code::TS_DuplicatedSession},
    {TSAuth::BannedAccount, Code::TS_BannedAccount},
};

using Prepare = Kivra::AvatarTownLoginPrepareResult;
// BadAvatarId occurs in several steps with a code of its own for each table: TSPrepare_BadAvatarId
// here, TS_BadLoginAvatarId in kLoginVisit, TS_New_BadAvatarId in kAvatarRegister.
constexpr Row<Prepare> kLoginPrepare[] = {
    {Prepare::BadTownId, Code::TSPrepare_BadTownId},
    {Prepare::BadAvatarId, Code::TSPrepare_BadAvatarId},
};

using Visit = Kivra::AvatarTownLoginVisitResult;
// BadAvatarId can't use TS_BadAvatarId, which kTSAccountAuth already gives out. The last two rows
// lead to codes outside the TS_ group.
constexpr Row<Visit> kLoginVisit[] = {
    {Visit::BadAvatarId, Code::TS_BadLoginAvatarId},
    {Visit::BadTownId, Code::TS_BadTownId},
    {Visit::BadTownPermit, Code::TS_BadTownPermit},
    {Visit::BadBooking, Code::TS_BadBooking},
    {Visit::BadAvatarLevel, Code::TS_BadAvatarLevel},
    {Visit::BadChatChannelRef, Code::TS_BadChatChannelRef},
    {Visit::BadUiLangCode, Code::TS_BadUiLangCode},
    {Visit::BadTownVisitLevelLimit, Code::TS_BadTownVisitLevelLimit},
    {Visit::CannotCopyGameFromBag, Code::TS_CannotCopyGameFromBag},
    {Visit::CannotCopyInvenFromBag, Code::TS_CannotCopyInvenFromBag},
    {Visit::CannotCopyQuestFromBag, Code::TS_CannotCopyQuestFromBag},
    {Visit::SyncNFTData, Code::SyncNFTData},
    {Visit::SealNumber, Code::LudrinHub_Login_BlockedSignIn},
};

using Register = Kivra::AvatarRegisterResult;
// The prefix TS_New_ separates these codes from those for an existing avatar, such as
// TS_BadUiLangCode in kLoginVisit.
constexpr Row<Register> kAvatarRegister[] = {
    {Register::BadAvatarId, Code::TS_New_BadAvatarId},
    {Register::BadAvatarMaker, Code::TS_New_BadAvatarMaker},
    {Register::BadHairColorRef, Code::TS_New_BadHairColorRef},
    {Register::BadHairRef, Code::TS_New_BadHairRef},
    {Register::BadOutfit, Code::TS_New_BadOutfit},
    {Register::DuplicatedAvatarId, Code::TS_New_DuplicatedAvatarId},
    {Register::BadSkinColorRef, Code::TS_New_BadSkinColorRef},
    {Register::BadBodyRef, Code::TS_New_BadBodyRef},
    {Register::BadFaceRef, Code::TS_New_BadFaceRef},
    {Register::BadBodyGender, Code::TS_New_BadBodyGender},
    {Register::BadFaceGender, Code::TS_New_BadFaceGender},
    {Register::BadHairGender, Code::TS_New_BadHairGender},
    {Register::BadUiLangCode, Code::TS_New_BadUiLangCode},
};

// Searches the table from the top and returns the code of the first matching row, so a second row
// for the same result would have no effect. The table comes by reference to keep its length, which
// the compiler deduces; new rows need no other change. A result without a row is logged with its
// name and number and becomes UnknownResult, so the player still gets a message.
template <class Result, std::size_t kCount>
Code Translate(const Row<Result> (&table)[kCount], Result result) {
  auto row = std::ranges::find(table, result, &Row<Result>::result);
  if (row != std::end(table)) return row->code;
  engine::Log("No code for the result {} ({})", NameOf(result), static_cast<int>(result));
  return Code::UnknownResult;
}

// Tells the player what the result `code` means. Uses the system's queue, because the game's own queue may be paused.
void Show(Code code, ResultAction action) {
  // Copies both values, because the job runs after this function has returned.
  SysJobManager::Instance().Enqueue(
      [code, action] { UIManager::Instance().ProcessSystemResult(SystemResult::New(code), action); });
}

// The address of the record type is the key, so a type has one handler and a later registration
// replaces it. OnError is stored directly instead of through On, because it keeps the shared
// record for a job, while On passes just a reference.
void InitializeAckHandlers() { NetworkManager::Instance().MessageHandlers[&Kivra::ErrorAck::kRecordType] = OnError; }

void InitializeNotifyHandlers() {
  RegisterChangeNotices();
  RegisterPlayerNotices();
  RegisterMasterNotices();
  RegisAssociaNoti();
  RegisterSessionNotices();
}

}  // namespace

void Initialize() {
  InitializeAckHandlers();
  InitializeNotifyHandlers();
  RegisterPeerRoutes();
}

void OnError(const std::shared_ptr<engine::thrift::Record>& record, const std::shared_ptr<IDisposable>& /*userData*/) {
  // The cast is unchecked. It holds because the handler is registered under the record type of
  // ErrorAck; a direct caller must pass such a record too.
  auto error = std::static_pointer_cast<Kivra::ErrorAck>(record);
  Code code = Translate(kErrors, error->Code());
  // The job shares ownership of the record, which keeps the message and the request type alive
  // until it runs. The report is queued in addition to the message below, not instead of it.
  if (code == Code::Server_HandleException) {
    SysJobManager::Instance().Enqueue(
        [error] { EventLogManager::Instance().OnServerException(error->Message(), error->RequestType()); });
  }
  Show(code, ResultAction::Default);
}

// BadServerStatus has three outcomes. During a visit, the loading screen is rolled back and the
// restart notice appears; during another scene transition, a plain maintenance message appears;
// otherwise the restart notice appears directly. Other results go through the table.
void OnDSAccountAuthAck(const Kivra::DSAccountAuthAck& ack, bool whileVisitAnotherTown) {
  if (ack.Result() == DSAuth::BadServerStatus) {
    // The loading screen would hide the notice below. A player who is on the way home after a refused visit has no town
    // behind the loading screen any more, and gets a plain message instead.
    if (whileVisitAnotherTown) {
      SceneHelper::RollbackLoadingScreen();
    } else if (SceneHelper::FindSceneTransition()) {
      return Show(Code::DS_UnderMaintenance, ResultAction::Default);
    }
    // Shows when the server will be back.
    auto* widget = WidgetManager::Instance().Show<RestartServerWidget>();
    // Show can give null; then there are no times to fill in, and the function still ends here
    // without a translated message.
    if (widget) widget->SetData(ack.ServerTime(), ack.MaintainEndTime());
    return;
  }
  Show(Translate(kDSAccountAuth, ack.Result()),
       whileVisitAnotherTown ? ResultAction::RemainTown : ResultAction::Default);
}

// A refused booking leaves a visitor where they are, since RemainTown is chosen as the action.
void OnDSTownBooking(const Kivra::DSTownBookingAck& ack, bool whileVisitAnotherTown) {
  Show(Translate(kDSTownBooking, ack.Result()),
       whileVisitAnotherTown ? ResultAction::RemainTown : ResultAction::Default);
}

// Here a visitor is sent back with BackToMyTown, unlike after the DS steps and the login
// preparation, which use RemainTown.
void OnTSAccountAuth(const Kivra::TSAccountAuthAck& ack, bool whileVisitAnotherTown) {
  Show(Translate(kTSAccountAuth, ack.Result()),
       whileVisitAnotherTown ? ResultAction::BackToMyTown : ResultAction::Default);
}

void OnAvatarTownLoginPrepare(const Kivra::AvatarTownLoginPrepareAck& ack, bool whileVisitAnotherTown) {
  Show(Translate(kLoginPrepare, ack.Result()),
       whileVisitAnotherTown ? ResultAction::RemainTown : ResultAction::Default);
}

// Like OnTSAccountAuth, this sends a refused visitor home rather than leaving them in the shown
// town.
void OnAvatarTownLoginVisit(const Kivra::AvatarTownLoginVisitAck& ack, bool whileVisitAnotherTown) {
  Show(Translate(kLoginVisit, ack.Result()),
       whileVisitAnotherTown ? ResultAction::BackToMyTown : ResultAction::Default);
}

// Takes no visit flag, so the action is Default in every case.
void OnAvatarRegister(const Kivra::AvatarRegisterAck& ack) {
  Show(Translate(kAvatarRegister, ack.Result()), ResultAction::Default);
}

}  // namespace PayloadJobDispatcher
