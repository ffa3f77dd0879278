#pragma once

#include "engine/scene/Component.h"

#include <cstdint>
#include <functional>
#include <set>
#include <string>
#include <string_view>
#include <vector>

struct AssetProgress;

// Shows the progress of the archives' download: a bar, the number of archives, and a hint that changes now and then.
class DownloadProgress : public engine::Component {
 public:
  void DisplayProgress(const std::string& bundleName, const AssetProgress& abProgress);

 protected:
  std::set<std::string> assetBundles;  // names of the archives whose download has begun
  int progressDescIndex = 0;
  double progressDescSelectedAt = 0;
};

// Poses and faces are shown by the child of the same name, effects by the child with their number from 1. A mouth has
// the name of the face that it belongs to.
enum class FigurePoses : std::int32_t { Base, Angry, HandUp, Cheer, Sigh, Boast };
enum class FigureFaces : std::int32_t { None, Alarm, Embarrass, Smile, Upset, Boast };
using FigureMouths = FigureFaces;
enum class FigureFXs : std::int32_t { Emphasize, Sweat, Sigh };

// The download screen with two figures that tell stories. DownloadScreenplay has the scenes.
class DownloadScreen final : public DownloadProgress {
 public:
  enum class Side { Left, Right };
  // Groups of scenes that continue each other.
  using Scenes = std::vector<std::vector<std::function<engine::Routine()>>>;

  // Distance of the figures from their edges of the screen: inwards when they are shown, outwards when they are hidden.
  static constexpr float FigureLOffsetX = 230, FigureROffsetX = 195;
  static constexpr double DialogReadTimeOut = 3;

  // Plays the scenes in order, again and again.
  void Play(Scenes scenes);

  void FadeInBackground(std::string_view bgResName);
  void FadeOutBackground();
  // Whether a background picture has fully appeared. Stays true when it fades out.
  bool IsOpaqueBackground() const { return opaqueBackground; }

  void AppearFigures();
  void DisappearFigures();
  void DisappearAll();
  // FigureSet() changes the figure at once, with the mouth of `face`. FigureChange() fades to the new look.
  void FigureSet(Side side, FigurePoses pose, FigureFaces face);
  void FigureChange(Side side, FigurePoses pose, FigureFaces face, FigureMouths mouth);
  void FigureFX(Side side, FigureFXs fx, float startDelay);

  void DialogAppear(Side side);
  void DialogDisappear(Side side);
  void FigureTalk(Side side, std::string_view stringID);
  // Whether the latest line of either figure has been shown for DialogReadTimeOut seconds.
  bool DialogIsRead() const;
  // A touch does not skip the line.
  void OnClickLeftDialog() {}
  void OnClickRightDialog() {}

 private:
  engine::SceneObject* Figure(Side side) const;
  void LayOut();
  engine::Routine PlayLoop(Scenes scenes);

  double dialogMessageBeginAt = 0;
  bool opaqueBackground = false;
};

// The download screen with a film instead of the figures.
class DownloadScreenHQ final : public DownloadProgress {
 public:
  void Start() override;

  // The object that shows the film as soon as it is active.
  engine::Ref<engine::SceneObject> videoPlayer;
};
