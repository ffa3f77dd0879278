/*
 * Gives the icons that fly to a HUD counter or button their destinations, plus the extra steps
 * that some of them need. CounterMagnet::Aim() chooses between an object set by the spawner and
 * the usual way, in which the subclass's AimAt() picks a target from the HUD. Hearts and emeralds
 * also act during the flight, because they turn a shared counter. The Prepare() and Appear()
 * overrides fill labels or adjust inherited settings.
 */
#include "game/ui/flyins/CounterMagnets.h"

#include "engine/scene/Declare.h"
#include "game/ui/screens/hud/MainHUDWidget.h"
#include "game/ui/screens/hud/parts/MainHUDMoney.h"
#include "game/ui/screens/hud/parts/MainHUDStats.h"
#include "game/ui/screens/hud/parts/MainHUDSubMenu.h"
#include "game/ui/screens/hud/parts/MainHUDTopMenu.h"

#include <utility>

static const engine::Declares<MagnetCoin, Magnet> declaredMagnetCoin("MagnetCoin");
static const engine::Declares<MagnetCrystal, Magnet> declaredMagnetCrystal("MagnetCrystal");
static const engine::Declares<MagnetEmblem, Magnet> declaredMagnetEmblem("MagnetEmblem");
static const engine::Declares<MagnetEmerald, Magnet> declaredMagnetEmerald("MagnetEmerald");
static const engine::Declares<MagnetExp, Magnet> declaredMagnetExp("MagnetExp");
static const engine::Declares<MagnetFame, Magnet> declaredMagnetFame("MagnetFame");
static const engine::Declares<MagnetFavor, Magnet> declaredMagnetFavor("MagnetFavor");
static const engine::Declares<MagnetFieldPoint, Magnet> declaredMagnetFieldPoint("MagnetFieldPoint");
static const engine::Declares<MagnetGuildExp, Magnet> declaredMagnetGuildExp("MagnetGuildExp");
static const engine::Declares<MagnetGuildRacePoint, Magnet> declaredMagnetGuildRacePoint("MagnetGuildRacePoint");
static const engine::Declares<MagnetHeart, Magnet> declaredMagnetHeart("MagnetHeart");
static const engine::Declares<MagnetMailBox, Magnet> declaredMagnetMailBox("MagnetMailBox");
static const engine::Declares<MagnetMission, Magnet> declaredMagnetMission("MagnetMission");
static const engine::Declares<MagnetRaftPoint, Magnet> declaredMagnetRaftPoint("MagnetRaftPoint");
static const engine::Declares<MagnetSkillExp, Magnet> declaredMagnetSkillExp("MagnetSkillExp");

// With targetObj set, the subclass's AimAt() is not called from here, so its Raise() call is
// skipped as well.
bool CounterMagnet::Aim() { return targetObj ? HeadFor(targetObj.Get()) : Magnet::Aim(); }

// Gives nullptr both when the HUD has no profile and when the profile has no such child.
static engine::SceneObject* PortraitOf(MainHUDWidget& hud) {
  return hud.profile ? hud.profile->Find("AvatarPic") : nullptr;
}

void MagnetCoin::AimAt(MainHUDWidget& hud) { Follow(hud.GetMoney()->GetCoinTarget()); }
void MagnetCrystal::AimAt(MainHUDWidget& hud) { Follow(hud.GetMoney()->GetCrystalTarget()); }
void MagnetExp::AimAt(MainHUDWidget& hud) { Follow(hud.GetStats()->GetExpTarget()); }
void MagnetSkillExp::AimAt(MainHUDWidget& hud) { HeadFor(PortraitOf(hud)); }
void MagnetGuildExp::AimAt(MainHUDWidget& hud) { Follow(PortraitOf(hud)); }
void MagnetGuildRacePoint::AimAt(MainHUDWidget& hud) { Follow(hud.profile.Get()); }
// Raft points share the heart target, but this class has no OnFlight(), so their flight does not
// turn the counter to hearts.
void MagnetRaftPoint::AimAt(MainHUDWidget& hud) { HeadFor(hud.GetMoney()->GetHeartTarget()); }
void MagnetHeart::AimAt(MainHUDWidget& hud) { Follow(hud.GetMoney()->GetHeartTarget()); }
void MagnetEmerald::AimAt(MainHUDWidget& hud) { Follow(hud.GetMoney()->GetEmeraldTarget()); }
void MagnetFame::AimAt(MainHUDWidget& hud) { Follow(hud.GetTopMenu()->GetRankingTarget()); }
void MagnetFieldPoint::AimAt(MainHUDWidget& hud) { Follow(hud.GetStats()->GetProsperityPointTarget()); }
void MagnetEmblem::AimAt(MainHUDWidget& hud) { Follow(hud.GetStats()->GetExpTarget()); }

void MagnetFavor::AimAt(MainHUDWidget& hud) {
  Follow(hud.GetSubMenu()->GetSettingTargetNew());
  // Reads targetTransform after Follow() has run, so keep this order.
  Raise(hud, targetTransform.Get());
}

void MagnetMailBox::AimAt(MainHUDWidget& hud) {
  Follow(hud.GetSubMenu()->GetMailBoxTarget());
  Raise(hud, targetTransform.Get());
}

// Acts once, on the first call past the half-way point. With progress 0.45, 0.52 and 0.6, just the
// call at 0.52 reaches ShowHeart(). The progress test must come first: otherwise the exchange
// would set the flag too early and the turn would be lost. The flag is set even if no HUD is
// found, so there is no second try.
void MagnetHeart::OnFlight(float progress, bool /*isOver*/) {
  if (progress <= 0.5f || std::exchange(isHalfWay_, true)) return;
  if (MainHUDWidget* hud = MainHUDWidget::Find()) hud->GetMoney()->ShowHeart();
}

void MagnetEmerald::Prepare() { SetChildText("Label", "+" + value); }

// Unlike the heart, this also acts on arrival. With 0.45, 0.52 and then the end, ShowEmerald()
// runs at 0.52 and again at the end, which turns the counter back if a heart has changed it in
// between.
void MagnetEmerald::OnFlight(float progress, bool isOver) {
  bool passesHalfWay = progress > 0.5f && !std::exchange(isHalfWay_, true);
  if (!passesHalfWay && !isOver) return;
  if (MainHUDWidget* hud = MainHUDWidget::Find()) hud->GetMoney()->ShowEmerald();
}

// The label is written when the effect appears, so `value` can still be set up to that moment.
Magnet::Hold MagnetFame::Appear() {
  SetChildText("Label", value);
  return Magnet::Appear();
}

Magnet::Hold MagnetFieldPoint::Appear() {
  SetChildText("Label", value);
  return Magnet::Appear();
}

void MagnetMailBox::Prepare() {
  spins_ = false;
  ShowChild("Label");
  SetChildText("Label", "");
}

void MagnetMission::Prepare() {
  // Overwrites a delay that was set before this call.
  startDelayInSec = 0;
  spins_ = false;
  // The target belongs to a screen that can close while the points are still in the air.
  endsWithTarget_ = true;
}
