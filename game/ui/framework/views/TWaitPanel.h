#pragma once

#include "engine/reactive/Observable.h"
#include "engine/scene/Component.h"

namespace engine {
class Panel;
}

// Lies over a screen that waits, for the server's answer or for a picture, and takes the touches meanwhile. Has the
// children "Sprite" and "Collider".
class TWaitPanel final : public engine::Component {
 public:
  engine::Ref<engine::Panel> belowPanel;  // what is to be covered, when the panels around it don't tell

  ~TWaitPanel() override;

  void Play();
  void Stop();
  bool IsPlaying() const { return playing; }
  // Waits as long as the stream says so. The subscription ends with this component at the latest.
  engine::Subscription Bind(const engine::Observable<bool>& isWaiting);
  // How many of them play at the moment. Other signs of waiting keep quiet then.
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
