#include "engine/routine/Routine.h"
#include "engine/scene/Scene.h"
#include "game/core/GameManager.h"
#include "game/core/OperatorReports.h"
#include "game/core/SceneTransitions.h"
#include "game/core/jobs/JobRunner.h"
#include "game/core/jobs/SysJobManager.h"
#include "game/data/DataManager.h"
#include "game/data/SystemResult.h"
#include "game/data/local/PlayerLocalData.h"
#include "game/net/notices/Notices.h"
#include "game/services/PackingManager.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/dialogs/Farewell.h"
#include "game/ui/framework/dialogs/SystemMessageWidget.h"
#include "schema/wire/Login.h"
#include "schema/wire/Notice.h"

namespace PayloadJobDispatcher {
namespace {

// Uses the system's queue, because the game's own queue drops jobs while the player travels.
void QueueForSession(Core::Action<> action) { SysJobManager::Instance().Enqueue(std::move(action)); }

// Tells the player again when the next scene has come up, because a message on the title screen disappears with it.
// Without the second message, the player would play on, or only hear that the connection is lost.
engine::Routine TellInTown(Core::Action<> tell) {
  std::string scene = engine::Scenes::Active().Name();
  while (engine::Scenes::Active().Name() == scene) co_yield nullptr;
  tell();
}

// Tells the player that the session ends, and again in the town if they are not there yet. A player who confirms the
// first message leaves the game or starts again at the title, and is not told twice.
void TellOfEnd(Core::Action<> tell) {
  QueueForSession([tell] {
    tell();
    if (!GameManager::IsTownScene()) SysJobManager::Instance().Runner()->StartRoutine(TellInTown(tell));
  });
}

void ShowKickOffNotice() { ShowFarewell("Packing_KickOffFromNFTPackingTips"); }

void OnForceDownLine(Kivra::ForceDownLine&) {
  GameObservable::SendToLark("断线重连OnForceDownLine");
  NetworkManager::Instance().CloseTownServer();
  QueueForSession([] { SceneHelper::BackToFrontendMenu(); });
}

void OnTSAccountSessionDuplicate(Kivra::TSAccountSessionDuplicateNoti&) {
  TellOfEnd([] {
    UIManager::Instance().ProcessSystemResult(std::make_shared<SystemResult>(SystemResultCode::TS_DuplicatedLogin),
                                              UIManager::ResultAction::Default);
  });
}

void OnTSAccountSessionKickOut(Kivra::TSAccountSessionKickOutNoti&) {
  TellOfEnd([] {
    WidgetManager::Instance().SysMessagePopup(
        SystemMessageType::Info, StringUtil::GetUIString("alert_account_banned"), 0, 0,
        GOAction<engine::SceneObject*>::New(nullptr)->OnAlways([](engine::SceneObject*) { GameManager::Quit(); }), {});
  });
}

void OnTSAccountSyncNFTDataNoti(Kivra::TSAccountSyncNFTDataNoti& notice) {
  constexpr std::string_view kWidget = "SyncNFTDataMessageWidget";
  auto& widgets = WidgetManager::Instance();
  if (notice.Op() == Kivra::SyncNFTOperate::Gaming) TellOfEnd(ShowKickOffNotice);
  if (notice.Op() == Kivra::SyncNFTOperate::Login && !widgets.IsActive(kWidget)) widgets.Show(kWidget);
}

// Forgets on which land the player was last, because that land may have been sold.
void OnTSAccountGroundingNoti(Kivra::TSAccountGroundingNoti&) {
  if (auto local = DataManager::Instance().Local) local->Delete(PlayerLocalData::Key::AvatarLoc_TownRef);
  PackingManager::Instance().KickOffGame_Sell = true;
  TellOfEnd(ShowKickOffNotice);
}

}  // namespace

void RegisterSessionNotices() {
  On<Kivra::ForceDownLine>(OnForceDownLine);
  On<Kivra::TSAccountSessionDuplicateNoti>(OnTSAccountSessionDuplicate);
  On<Kivra::TSAccountSessionKickOutNoti>(OnTSAccountSessionKickOut);
  On<Kivra::TSAccountSyncNFTDataNoti>(OnTSAccountSyncNFTDataNoti);
  On<Kivra::TSAccountGroundingNoti>(OnTSAccountGroundingNoti);
}

}  // namespace PayloadJobDispatcher
