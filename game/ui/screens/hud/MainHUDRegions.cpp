// How the regions of the HUD slide out of view and back.
#include "engine/tween/Tweens.h"
#include "engine/widgets/Panel.h"
#include "game/data/DataManager.h"
#include "game/data/events/PondFishingData.h"
#include "game/data/town/TownData.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/chat/ChatWidget.h"
#include "game/ui/screens/hud/HUDSupport.h"
#include "game/ui/screens/hud/MainHUDWidget.h"
#include "game/ui/screens/hud/parts/MainHUDLSideMenu.h"
#include "game/ui/screens/hud/parts/MainHUDMultiTownMenu.h"
#include "game/ui/screens/hud/parts/MainHUDStats.h"
#include "game/ui/screens/hud/parts/MainHUDSubMenu.h"

#include <algorithm>

using engine::SceneObject;
using engine::Vector2;

namespace {

// Describes how one region hides: the edge it leaves by, its local position when hidden (before
// the safe area is taken into account), and the seconds that a full slide takes in each direction.
struct RegionRow {
  std::string_view path;  // empty for LTIcons, whose object the template sets
  TAnchor::Side side;
  Vector2 shrinkOffset;
  float expandSeconds, shrinkSeconds;
};

// In the order of HUDAnimTarget.
constexpr RegionRow kRegions[] = {
    {"LT/V", TAnchor::Side::Top, {0, 100}, 0.5f, 0.5f},
    {"LT/H", TAnchor::Side::Left, {-300, 0}, 0.5f, 0.5f},
    {"LT/HButton", TAnchor::Side::Left, {-300, 0}, 0.5f, 0.5f},
    {{}, TAnchor::Side::Left, {-300, 0}, 0.5f, 0.5f},
    {"RT/V", TAnchor::Side::Top, {0, 100}, 0.5f, 0.5f},
    {"RT/H", TAnchor::Side::Right, {400, 0}, 0.5f, 0.4f},
    {"LB/H", TAnchor::Side::Left, {-300, 0}, 0.3f, 0.5f},
    {"RBSafe/H", TAnchor::Side::Right, {200, 0}, 0.5f, 0.5f},
    {"RBUnsafe/H", TAnchor::Side::Right, {200, 0}, 0.5f, 0.5f},
    {"T/V", TAnchor::Side::Top, {0, 100}, 0.5f, 0.5f},
    {"B/V", TAnchor::Side::Bottom, {0, -100}, 0.5f, 0.5f},
    {"L/H", TAnchor::Side::Left, {-350, 0}, 0.5f, 0.4f},
    {"RSafe/H", TAnchor::Side::Right, {380, 0}, 0.5f, 0.5f},
    {"RUnsafe/H", TAnchor::Side::Right, {380, 0}, 0.5f, 0.5f},
};

// The lower left corner is drawn at this depth while the decorating effects are attached.
constexpr int kDecoFXDepth = 299;
constexpr float kDecoFadeSeconds = 0.5f;
constexpr float kPointFlipSeconds = 0.4f;

std::size_t IndexOf(HUDAnimTarget region) { return static_cast<std::size_t>(region); }
const RegionRow& RowOf(HUDAnimTarget region) { return kRegions[IndexOf(region)]; }

}  // namespace

// The table is indexed by the enum, so its rows must keep the same order. The assertion catches a
// region added without a row, but not two rows that were swapped.
SceneObject* MainHUDWidget::GetRegion(HUDAnimTarget region) const {
  static_assert(std::size(kRegions) == kRegionCount);
  return region == HUDAnimTarget::LTIcons ? iconObj.Get() : object->At(RowOf(region).path);
}

// The offset of the safe area is subtracted: with {-300, 0} in the table and an offset of {40, 0},
// the region hides at {-340, 0}.
Vector2 MainHUDWidget::AdjustShrinkPosition(HUDAnimTarget region) const {
  return RowOf(region).shrinkOffset - GUIUtil::GetPixelOffsetOfSafeArea(object, RowOf(region).side);
}

// Returns how far the region is out, from 0 when hidden to 1 when expanded. If it hides at x =
// -300, expands to 0 and stands at -75, the result is 225 / 300 = 0.75. Equal end points give 0
// rather than a division by zero.
float MainHUDWidget::ExpandedPart(HUDAnimTarget region) const {
  const engine::Vector3& place = GetRegion(region)->LocalPosition();
  Vector2 shrunk = AdjustShrinkPosition(region);
  float way = (AdjustExpandPosition(region) - shrunk).Length();
  return way > 0 ? std::min((Vector2{place.x, place.y} - shrunk).Length() / way, 1.0f) : 0;
}

// Each region has one tween at a time. Cancelling the old one also drops its completion, so a
// shrink that was interrupted can't deactivate a region that is coming back.
void MainHUDWidget::Slide(HUDAnimTarget region, Vector2 to, float seconds, Core::Action<> onComplete) {
  int& tweenID = hudTweenIDs[IndexOf(region)];
  engine::Tweens::Cancel(tweenID);
  engine::Tween slide = engine::Tweens::MoveLocal(GetRegion(region), {to.x, to.y, 0}, seconds);
  if (onComplete) slide.OnComplete(std::move(onComplete));
  tweenID = slide.Id();
}

// The region is activated first, since a shrink may have deactivated it. The time covers only the
// way that is left: at 0.75, a slide of 0.5 seconds takes 0.125.
void MainHUDWidget::ExpandHUD(HUDAnimTarget region, Core::Action<> onComplete) {
  GetRegion(region)->SetActive(true);
  float seconds = RowOf(region).expandSeconds * (1 - ExpandedPart(region));
  Slide(region, AdjustExpandPosition(region), seconds, std::move(onComplete));
}

// Without a callback the region is deactivated at the end of the slide. A callback replaces that
// step, so the region then stays active.
void MainHUDWidget::ShrinkHUD(HUDAnimTarget region, Core::Action<> onComplete) {
  if (!onComplete) onComplete = [target = GetRegion(region)] { target->SetActive(false); };
  float seconds = RowOf(region).shrinkSeconds * ExpandedPart(region);
  Slide(region, AdjustShrinkPosition(region), seconds, std::move(onComplete));
}

void MainHUDWidget::HideHUD(HUDAnimTarget region) {
  // A tween still running would move the region out of the place set below.
  engine::Tweens::Cancel(hudTweenIDs[IndexOf(region)]);
  Vector2 shrunk = AdjustShrinkPosition(region);
  GetRegion(region)->SetLocalPosition({shrunk.x, shrunk.y, 0});
  GetRegion(region)->SetActive(false);
}

void MainHUDWidget::Shrink(HUDAnimTarget region, bool noTween) { noTween ? HideHUD(region) : ShrinkHUD(region); }

void MainHUDWidget::ExpandLTHoriz() {
  ExpandHUD(HUDAnimTarget::LTHoriz, [this] {
    // The flag is cleared even if the icon turns out to be hidden, so the effect isn't played
    // later for an old change.
    if (!std::exchange(dirtyPointIcon, false)) return;
    if (hudStats->GetProsperityPointTarget()->IsActiveSelf()) StartRoutine(PlayPointIconFX());
  });
}

// Turns and enlarges the icon for 0.4 seconds, then starts the way back. With the first pause, the
// whole effect lasts 0.9 seconds.
engine::Routine MainHUDWidget::PlayPointIconFX() {
  SceneObject* icon = hudStats->GetProsperityPointTarget()->At("Icon");
  co_yield engine::WaitForSeconds(0.1);
  engine::Tweens::RotateLocal(icon, {0, 180, 0}, kPointFlipSeconds);
  engine::Tweens::Scale(icon, engine::Vector3::One() * 1.1f, kPointFlipSeconds);
  co_yield engine::WaitForSeconds(kPointFlipSeconds);
  engine::Tweens::RotateLocal(icon, {}, kPointFlipSeconds);
  engine::Tweens::Scale(icon, engine::Vector3::One(), kPointFlipSeconds);
}

void MainHUDWidget::ShrinkLTHButton(bool noTween) {
  // The button of the fishing contest stays while the player fishes.
  if (UIManager::Instance().GetCurrentState() != UIState::PondFishing) Shrink(HUDAnimTarget::LTHButton, noTween);
}

void MainHUDWidget::ExpandRT() {
  ExpandHUD(HUDAnimTarget::RT);
  ExpandHUD(HUDAnimTarget::RTH);
}

void MainHUDWidget::ShrinkRT(bool noTween) {
  Shrink(HUDAnimTarget::RT, noTween);
  Shrink(HUDAnimTarget::RTH, noTween);
}

void MainHUDWidget::ExpandLB(bool fxMode) {
  // In effect mode lbActive keeps its value, so DetachDecoFX can tell whether the corner was out
  // for its own sake.
  if (!fxMode) lbActive = true;
  // Expanding the corner cancels the slide that would have restored its depth, so the depth is restored here.
  if (!IsDecoFXMode()) RestoreLBDepth();
  ExpandHUD(HUDAnimTarget::LB);
  // The town menu and the sub menu are not left open together. ExpandBottom expands this corner
  // first, so the town menu wins if both are on.
  if (!hudMultiTownMenu->IsToggleOn()) return;
  hudMultiTownMenu->ShowMenu(true);
  if (hudSubMenu->IsToggleOn()) hudSubMenu->Toggle();
}

// The callback runs at once without a tween, and otherwise at the end of the slide, where it takes
// the place of the deactivation.
void MainHUDWidget::ShrinkLB(bool noTween, Core::Action<> onComplete) {
  lbActive = false;
  if (noTween) {
    HideHUD(HUDAnimTarget::LB);
    if (onComplete) onComplete();
    hudMultiTownMenu->Hide();
  } else {
    ShrinkHUD(HUDAnimTarget::LB, std::move(onComplete));
    hudMultiTownMenu->ShowMenu(false);
  }
}

void MainHUDWidget::ExpandRB() {
  ExpandHUD(HUDAnimTarget::RBSafe);
  ExpandHUD(HUDAnimTarget::RBUnsafe);
  if (!hudSubMenu->IsToggleOn() || !GetMenuBarTarget()->IsActiveSelf()) return;
  hudSubMenu->ShowMenu(true);
  if (hudMultiTownMenu->IsToggleOn()) hudMultiTownMenu->Toggle();
}

void MainHUDWidget::ShrinkRB(bool noTween) {
  Shrink(HUDAnimTarget::RBSafe, noTween);
  Shrink(HUDAnimTarget::RBUnsafe, noTween);
  noTween ? hudSubMenu->Hide() : hudSubMenu->ShowMenu(false);
}

void MainHUDWidget::ExpandB() {
  auto& town = DataManager::Instance().Town;
  // The bottom region belongs to the fishing contest and stays hidden until one has started.
  if (town && town->PondFishing && town->PondFishing->IsStarted()) ExpandHUD(HUDAnimTarget::B);
}

void MainHUDWidget::ExpandL() {
  if (DataManager::Instance().Town) ExpandHUD(HUDAnimTarget::L);
}

void MainHUDWidget::ShrinkL(bool noTween) {
  Shrink(HUDAnimTarget::L, noTween);
  hudLSideMenu->HideSocialslot();
}

void MainHUDWidget::ExpandR() {
  ExpandHUD(HUDAnimTarget::RSafe);
  ExpandHUD(HUDAnimTarget::RUnsafe);
}

void MainHUDWidget::ShrinkR(bool noTween) {
  Shrink(HUDAnimTarget::RSafe, noTween);
  Shrink(HUDAnimTarget::RUnsafe, noTween);
  // Creates the chat, closed, so that it receives messages from now on.
  if (WidgetManager::Instance().Find(ChatWidget::kID)) return;
  if (WidgetBase* chat = HUDSupport::ShowWidget(ChatWidget::kID)) chat->Hide();
}

void MainHUDWidget::ExpandTop() {
  ExpandLTVert();
  ExpandLTHoriz();
  ExpandLTHButton();
  ExpandLTIcons();
  ExpandRT();
  ExpandT();
}

// Leaves out the top middle region, which callers shrink or expand separately.
void MainHUDWidget::ShrinkTopCorners(bool noTween) {
  ShrinkLTVert(noTween);
  ShrinkLTHoriz(noTween);
  ShrinkLTHButton(noTween);
  ShrinkLTIcons(noTween);
  ShrinkRT(noTween);
}

void MainHUDWidget::ExpandAll() {
  ExpandTop();
  ExpandBottom();
}

void MainHUDWidget::ShrinkAll(bool noTween) {
  ShrinkTopCorners(noTween);
  ShrinkLB(noTween);
  ShrinkRB(noTween);
  ShrinkT(noTween);
  ShrinkB(noTween);
  ShrinkL(noTween);
  ShrinkR(noTween);
}

void MainHUDWidget::ExpandBottom() {
  ExpandLB(false);
  ExpandRB();
  ExpandB();
  ExpandL();
  ExpandR();
}

void MainHUDWidget::ShrinkBottom(bool expandOthers) {
  ShrinkLB(false);
  ShrinkRB(false);
  ShrinkB(false);
  ShrinkL(false);
  ShrinkR(false);
  if (expandOthers) ExpandTop();
}

void MainHUDWidget::ShrinkExceptBottomAll(bool expandOthers) {
  ShrinkTopCorners(false);
  ShrinkL(false);
  ShrinkT(false);
  ShrinkR(false);
  if (!expandOthers) return;
  ExpandLB(false);
  ExpandRB();
  ExpandB();
}

// The right side holds the chat, so expandChat leaves it as it is; it is not expanded here.
void MainHUDWidget::ShrinkExceptTop(bool expandOthers, bool expandChat) {
  ShrinkLB(false);
  ShrinkRB(false);
  ShrinkB(false);
  ShrinkTopCorners(false);
  ShrinkL(false);
  if (!expandChat) ShrinkR(false);
  if (expandOthers) ExpandT();
}

bool MainHUDWidget::IsDecoButtonActive() const {
  return GetFieldDecoTarget()->IsActiveSelf() || GetHomeDecoTarget()->IsActiveSelf();
}

void MainHUDWidget::AttachDecoFX() {
  // Attachments are counted, and only the first one changes the picture. Two calls need two
  // detachments.
  if (++decoFxAttachCount != 1) return;
  GetLBTarget()->GetComponent<engine::Panel>()->depth = kDecoFXDepth;
  ExpandLB(true);
  if (IsDecoButtonActive()) return;
  GetDecoFXTarget()->SetActive(true);
  // The fade starts from the current alpha, so it is set to 0 for the effect to appear gradually.
  GetDecoFXTarget()->GetComponent<engine::Panel>()->alpha = 0;
  FadeDecoFX(1);
}

void MainHUDWidget::DetachDecoFX() {
  // A surplus call is ignored, which keeps the count from falling below 0.
  if (decoFxAttachCount == 0) return;
  if (--decoFxAttachCount == 0 && !IsDecoButtonActive()) FadeDecoFX(0);
  if (lbActive) {
    RestoreLBDepth();
  } else if (decoFxAttachCount == 0) {
    // The depth is restored after the slide, so the corner doesn't drop behind other widgets on
    // its way out.
    ShrinkLB(false, [this] { RestoreLBDepth(); });
  }
}

// Fades from the present alpha, so a change of direction halfway doesn't jump. After a fade to 0
// the object is deactivated.
void MainHUDWidget::FadeDecoFX(float alpha) {
  auto* panel = GetDecoFXTarget()->GetComponent<engine::Panel>();
  engine::Tweens::Cancel(decoTweenID);
  auto step = [panel](float value) { panel->alpha = value; };
  decoTweenID = engine::Tweens::Value(panel->object, panel->alpha, alpha, kDecoFadeSeconds, step)
                    .OnComplete([panel, alpha] { panel->object->SetActive(alpha > 0); })
                    .Id();
}

// The normal depth of the corner is that of the HUD's own panel, read afresh each time.
void MainHUDWidget::RestoreLBDepth() {
  GetLBTarget()->GetComponent<engine::Panel>()->depth = GetComponent<engine::Panel>()->depth;
}
