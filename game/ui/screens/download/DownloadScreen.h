#pragma once

#include "engine/scene/Component.h"

#include <cstdint>
#include <functional>
#include <set>
#include <string>
#include <string_view>
#include <vector>

struct AssetProgress;

// Shows how the download of the archives goes: a bar, a line that counts them, and a hint that changes now and then.
class DownloadProgress : public engine::Component {
 public:
  void DisplayProgress(const std::string& bundleName, const AssetProgress& abProgress);

 protected:
  std::set<std::string> assetBundles;  // those that have begun
  int progressDescIndex = 0;
  double progressDescSelectedAt = 0;
};

// Each value shows the child of its name. Mouths are named like the faces that they belong to.
enum class FigurePoses : std::int32_t { Base, Angry, HandUp, Cheer, Sigh, Boast };
enum class FigureFaces : std::int32_t { None, Alarm, Embarrass, Smile, Upset, Boast };
using FigureMouths = FigureFaces;
enum class FigureFXs : std::int32_t { Emphasize, Sweat, Sigh };

// The download screen with its two storytellers: the stage on which a DownloadScreenplay is played.
class DownloadScreen final : public DownloadProgress {
 public:
  enum class Side { Left, Right };
  // Groups of scenes that belong together.
  using Scenes = std::vector<std::vector<std::function<engine::Routine()>>>;

  // Where the figures stand, from their edges of the screen: so far in, or so far out.
  static constexpr float FigureLOffsetX = 230, FigureROffsetX = 195;
  static constexpr double DialogReadTimeOut = 3;

  // One after the other, and over again.
  void Play(Scenes scenes);

  void FadeInBackground(std::string_view bgResName);
  void FadeOutBackground();
  // The picture behind them covers everything.
  bool IsOpaqueBackground() const { return opaqueBackground; }

  void AppearFigures();
  void DisappearFigures();
  void DisappearAll();
  // At once, with the mouth of that face.
  void FigureSet(Side side, FigurePoses pose, FigureFaces face);
  void FigureChange(Side side, FigurePoses pose, FigureFaces face, FigureMouths mouth);
  void FigureFX(Side side, FigureFXs fx, float startDelay);

  void DialogAppear(Side side);
  void DialogDisappear(Side side);
  void FigureTalk(Side side, std::string_view stringID);
  // The last line, whoever has said it.
  bool DialogIsRead() const;
  // A touch hurries nobody.
  void OnClickLeftDialog() {}
  void OnClickRightDialog() {}

 private:
  engine::SceneObject* Figure(Side side) const;
  void LayOut();
  engine::Routine PlayLoop(Scenes scenes);

  double dialogMessageBeginAt = 0;
  bool opaqueBackground = false;
};

// The same in front of a film.
class DownloadScreenHQ final : public DownloadProgress {
 public:
  void Start() override;

  // Whatever shows the film, from the moment that it is active.
  engine::Ref<engine::SceneObject> videoPlayer;
};
