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

// Not on the game's own queue, which drops what comes while the player travels.
void QueueForSession(Core::Action<> action) { SysJobManager::Instance().Enqueue(std::move(action)); }

// What is said at the title is gone when the town comes up. There the player would go on, or hear of a lost line only.
engine::Routine TellInTown(Core::Action<> tell) {
  std::string scene = engine::Scenes::Active().Name();
  while (engine::Scenes::Active().Name() == scene) co_yield nullptr;
  tell();
}

// Whoever agrees leaves the game, or begins at the title anew: then nothing is told again.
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

// The land on which the player stands may have been sold: it is not remembered.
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
