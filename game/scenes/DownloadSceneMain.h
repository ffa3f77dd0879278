#pragma once

#include "engine/scene/Component.h"
#include "game/foundation/SceneType.h"

class DownloadScreen;
class DownloadScreenHQ;
class DownloadScreenplay;

// The entry object of the download scene: gets all archives, shows how it goes, and takes the sign-in up again where
// the title scene left it.
class DownloadSceneMain final : public engine::Component {
 public:
  void Awake() override;
  void Start() override;
  void Update() override;

  void FinishDownload() { Finish(false); }
  // With the wallet's sign-in.
  void FinishDownloadWallet() { Finish(true); }

  // Where the player was when there was something to download.
  static inline SceneType ComeFrom = SceneType::None;

  // One of these three shows the progress.
  engine::Ref<DownloadScreen> downloadScreen;
  engine::Ref<DownloadScreenHQ> downloadScreenHQ;
  engine::Ref<DownloadScreenplay> screenplay;

 private:
  void PlayStory();
  engine::Routine Download();
  void Finish(bool withWallet);
};
