/*
 * Shows and fades a cover while something is awaited, and counts over all instances how many are
 * playing. Play() finds a depth for the panel, shows it and fades it in; Stop() fades it out and
 * hides it at the end. The playing flag pairs each counted Play() with one decrease of the count,
 * whether Stop() or destruction comes first.
 */
#include "game/ui/framework/views/TWaitPanel.h"

#include "engine/scene/Declare.h"
#include "engine/tween/Tweens.h"
#include "engine/widgets/Panel.h"

#include <algorithm>
#include <optional>
#include <utility>

using engine::EaseType;
using engine::Panel;

static const engine::Declares<TWaitPanel> declaredTWaitPanel("TWaitPanel", [](auto& type) {
  type.Field("belowPanel", &TWaitPanel::belowPanel);
  type.Operation("Play", &TWaitPanel::Play);
  type.Operation("Stop", &TWaitPanel::Stop);
});

int TWaitPanel::playingCount_ = 0;

void TWaitPanel::Awake() {
  panel = GetComponent<Panel>();
  // Play() may have run first, and its cover must then stay.
  if (!playing) Show(false);
}

// A panel that has never been active can play, too, but its OnDestroy is not called.
TWaitPanel::~TWaitPanel() { TWaitPanel::OnDestroy(); }

void TWaitPanel::OnDestroy() {
  if (std::exchange(playing, false)) playingCount_--;
}

void TWaitPanel::Play() {
  if (std::exchange(playing, true)) return;
  playingCount_++;
  if (!panel) panel = GetComponent<Panel>();  // Awake has not run if the object has never been active
  panel->depth = FindDepth();
  // Sprite and collider go on at once, so touches are blocked while the panel is still
  // transparent.
  Show(true);
  Fade(0, 1, 1, false);
}

void TWaitPanel::Stop() {
  if (!std::exchange(playing, false)) {
    // A second Stop() cuts a running fade-out short and hides the cover at once.
    engine::Tweens::Cancel(std::exchange(tweenID, 0));
    return Show(false);
  }
  playingCount_--;
  Fade(panel->alpha, 0, 0.3f, true);
}

engine::Subscription TWaitPanel::Bind(const engine::Observable<bool>& isWaiting) {
  auto binding =
      std::make_shared<engine::Subscription>(isWaiting.Subscribe([this](bool waits) { waits ? Play() : Stop(); }));
  // Both subscriptions share one binding, so whichever ends first, the caller's or this
  // component's, cuts the stream off.
  engine::Subscription([binding] { binding->End(); }).EndWith(this);
  return engine::Subscription([binding] { binding->End(); });
}

int TWaitPanel::FindDepth() const {
  if (belowPanel) return belowPanel->depth + 1;
  std::optional<int> highest;
  for (const Panel* other : object->GetComponentsInChildren<Panel>(true)) {
    if (other != panel) highest = std::max(highest.value_or(other->depth), *other->depth);
  }
  // Panels inside with depths 3 and 7 give 8. With no others inside, or a highest depth of 0, a
  // panel further up counts instead.
  if (highest.value_or(0) != 0) return *highest + 1;
  const Panel* above = object->Parent() ? object->Parent()->GetComponentInParent<Panel>(true) : nullptr;
  return above ? above->depth + 1 : panel->depth;
}

void TWaitPanel::Show(bool shown) {
  if (panel) panel->SetEnabled(shown);
  for (const char* part : {"Sprite", "Collider"}) {
    if (auto* child = object->Find(part)) child->SetActive(shown);
  }
}

void TWaitPanel::Fade(float from, float to, float seconds, bool isEnd) {
  engine::Tweens::Cancel(tweenID);
  panel->alpha = from;
  tweenID = engine::Tweens::Value(object, from, to, seconds, [this](float alpha) { panel->alpha = alpha; })
                .Ease(isEnd ? EaseType::easeOutExpo : EaseType::easeInExpo)
                .OnComplete([this, isEnd] {
                  tweenID = 0;
                  if (isEnd) Show(false);
                })
                .Id();
}
