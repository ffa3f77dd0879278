/*
 * Keeps one sprite under a stack of open pop-ups. Raise adds a use and Lower removes the one that
 * belongs to a panel; the newest use decides about dimming and touches. OnShow applies that state
 * and also runs again while the widget is already active. After a visible fade-out, the end of the
 * tween calls ForceHide.
 */
#include "game/ui/framework/backscreens/Backscreen.h"

#include "engine/physics/BoxCollider2D.h"
#include "engine/scene/Declare.h"
#include "engine/tween/Tweens.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Sprite.h"

#include <utility>

static const engine::Declares<Backscreen, WidgetBase> declaredBackscreen("Backscreen", [](auto& type) {
  type.Operation("OnClick", &Backscreen::OnClick);
});

constexpr const char* kDefaultSprite = "BlackSemiTransparent";

void Backscreen::Awake() {
  backscreen_ = object->At("Sprite")->GetComponent<engine::Sprite>();
  backscreen_->object->SetActive(false);
}

void Backscreen::Start() {
  auto* panel = GetComponent<engine::Panel>();
  engine::Panel* above = uses_.empty() ? nullptr : uses_.back().widgetPanel.Get();
  if (!above && object->Parent()) above = object->Parent()->GetComponentInParent<engine::Panel>(true);
  // Just behind the pop-up: a panel at depth 100 puts this one at 99.
  if (panel && above) panel->depth = above->depth - 1;
}

void Backscreen::Raise(Use use) {
  uses_.push_back(std::move(use));
  // Otherwise the end of the fade-out would still hide the widget.
  if (isHiding_) engine::Tweens::Cancel(std::exchange(tweenID_, 0));
  widgetAction == WidgetAction::Active ? OnShow() : Show();
}

bool Backscreen::Lower(const engine::Panel* widgetPanel) {
  auto isIts = [&](const Use& use) { return use.widgetPanel == widgetPanel; };
  auto found = std::find_if(uses_.rbegin(), uses_.rend(), isIts);
  if (found == uses_.rend()) return false;
  // base() of a reverse iterator points one element further on. With uses A, B, C and B found,
  // found.base() is C and next(found).base() is B.
  uses_.erase(std::next(found).base());
  if (uses_.empty()) {
    Hide();
  } else if (widgetAction == WidgetAction::Active) {
    OnShow();
  }
  return true;
}

void Backscreen::OnShow() {
  if (uses_.empty()) return;
  const Use& use = uses_.back();
  isHiding_ = false;
  engine::Tweens::Cancel(std::exchange(tweenID_, 0));
  // Read before the sprite is changed below. If it was already dark, the fade continues from its
  // present alpha, so one dimmed pop-up following another causes no flash.
  bool wasSeen = backscreen_->object->IsActiveSelf() && !backscreen_->spriteName->empty();
  backscreen_->object->SetActive(true);
  backscreen_->spriteName = use.dimBackground ? kDefaultSprite : "";
  if (!use.dimBackground) {
    backscreen_->SetAlpha(1);
  } else if (!wasSeen) {
    backscreen_->SetAlpha(0);
  }
  if (auto* collider = backscreen_->GetComponent<engine::BoxCollider2D>()) {
    // Without dimming, touches are taken only for a pop-up that has a live handler.
    collider->SetEnabled(use.dimBackground || (use.onTouch && use.onTouch->onLive));
  }
  if (use.dimBackground) Fade(0.5f, false);
}

bool Backscreen::OnHide() {
  engine::Tweens::Cancel(std::exchange(tweenID_, 0));
  if (backscreen_->spriteName->empty()) {
    backscreen_->object->SetActive(false);
    return true;
  }
  isHiding_ = true;
  Fade(0, true);
  return false;
}

void Backscreen::Fade(float alpha, bool isEnd) {
  auto step = [this](float value) { backscreen_->SetAlpha(value); };
  tweenID_ = engine::Tweens::Value(object, backscreen_->color->a, alpha, 0.5f, step)
                 .Ease(engine::EaseType::easeOutQuad)
                 .OnComplete([this, isEnd] {
                   tweenID_ = 0;
                   if (!isEnd) return;
                   isHiding_ = false;
                   backscreen_->object->SetActive(false);
                   ForceHide(false);
                 })
                 .Id();
}

void Backscreen::OnClick() {
  if (isHiding_ || uses_.empty()) return;
  // Works on a copy of the pointer, because the handler may close its pop-up, and Lower then
  // erases the entry.
  if (auto onTouch = uses_.back().onTouch) onTouch->Do();
}
