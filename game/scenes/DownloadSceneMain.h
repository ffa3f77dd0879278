#pragma once

#include "engine/scene/Component.h"
#include "game/foundation/SceneType.h"

class DownloadScreen;
class DownloadScreenHQ;
class DownloadScreenplay;

// The main object of the download scene. It downloads the game's archives, shows the progress, and then continues the
// sign-in.
class DownloadSceneMain final : public engine::Component {
 public:
  void Awake() override;
  void Start() override;
  void Update() override;

  void FinishDownload() { Finish(false); }
  // Continues with the sign-in of a wallet.
  void FinishDownloadWallet() { Finish(true); }

  // The scene in which the player was when something had to be downloaded.
  static inline SceneType ComeFrom = SceneType::None;

  // One of the first two shows the progress. `screenplay` has the story that is played meanwhile.
  engine::Ref<DownloadScreen> downloadScreen;
  engine::Ref<DownloadScreenHQ> downloadScreenHQ;
  engine::Ref<DownloadScreenplay> screenplay;

 private:
  void PlayStory();
  engine::Routine Download();
  void Finish(bool withWallet);
};
