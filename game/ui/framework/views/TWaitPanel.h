#pragma once

#include "engine/reactive/Observable.h"
#include "engine/scene/Component.h"

namespace engine {
class Panel;
}

// Covers a screen and blocks its touches while it waits for a server's answer or a picture. Has the children "Sprite"
// and "Collider".
class TWaitPanel final : public engine::Component {
 public:
  // The panel to cover; if not set, it is found among the panels around this one.
  engine::Ref<engine::Panel> belowPanel;

  ~TWaitPanel() override;

  void Play();
  void Stop();
  bool IsPlaying() const { return playing; }
  // Plays while the stream's value is true. The subscription ends with this component at the latest.
  engine::Subscription Bind(const engine::Observable<bool>& isWaiting);
  // Returns how many of these panels are playing. NetworkAlertWidget hides its waiting sign meanwhile.
  static int PlayingCount() { return playingCount_; }

  void Awake() override;
  void OnDestroy() override;

 private:
  int FindDepth() const;
  void Show(bool shown);
  void Fade(float from, float to, float seconds, bool isEnd);

  engine::Ref<engine::Panel> panel;
  bool playing = false;
  int tweenID = 0;
  static int playingCount_;
};
