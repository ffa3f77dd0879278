#pragma once

#include "engine/math/Vector.h"
#include "engine/scene/Ref.h"
#include "schema/design/Forward.h"

#include <cstdint>
#include <map>
#include <memory>
#include <string>
#include <vector>

namespace engine {
class Camera;
class RenderTexture;
class SceneObject;
class TextureWidget;
}  // namespace engine
class CharacterAppearenceData;
class ElfPetData;

// The pictures of characters and things that screens show. Each model stands far from the town, in front of a camera of
// its own that draws into a picture.
//
// Portraits are taken once. The others turn and move until they are stopped; whoever starts one shows the picture that
// belongs to it, save for those that are given a widget.
class LookViews {
 public:
  using Picture = std::shared_ptr<engine::RenderTexture>;

  LookViews();
  ~LookViews();

  // Portraits. A picture that is there already is drawn anew.
  void TakeAvatarPicture(const CharacterAppearenceData& appearance, Picture& picture);
  void TakeMyAvatarPicture();
  // Of the one to whom the town belongs, into currentAvatarRT.
  void PrepareResidentAvatarPicture();
  void TakeMegaphonePicture(const CharacterAppearenceData& appearance);
  // Fetches the picture that a player has uploaded, for the screens that show it.
  void DownloadResidentPicture(std::int64_t avatarID);

  // An avatar, in a part of the picture's height and width.
  void StartAvatarLookView(const CharacterAppearenceData& appearance, float viewportSize);
  void StopAvatarLookView();
  void StartRankerLookView(const CharacterAppearenceData& appearance);
  void StopRankerLookView();
  void TurnRankerLookView(float degrees);
  // Several side by side, by their places in the hall of fame.
  void StartFameHallLookView(const CharacterAppearenceData& appearance, int index);
  void StopFameHallLookView(int index);
  void TurnFameHallLookView(int index, float degrees);
  void ClearAllFameHallLookView();
  void StartFameHallAnim(int index, const std::string& clip);
  // A worker, with hair and cloth that swing or don't.
  void StartMasterLookView(engine::TextureWidget* widget, const CharacterAppearenceData& appearance,
                           bool isUpdatingSpringBones);
  void StopMasterLookView(const engine::TextureWidget* widget);
  // The worker or the elf that the widget shows.
  void TurnLookView(const engine::TextureWidget* widget, float degrees);

  // Things from the shops. They turn, unless the player has a finger on them.
  void StartPropStoreLookView(const Kivra::Blueprint::Artifact& artifact, bool isBlockView);
  void StartSpecialtyStoreLookView(const Kivra::Blueprint::Specialty& specialty);
  void StartFurnitureLookView(const Kivra::Blueprint::Furniture& furniture);
  void StartFactorySkinLookView(const Kivra::Blueprint::FactorySkin& skin);
  void OnDragPropStoreLookView(bool rotate);
  void TurnPropStoreLookView(float degrees);
  void StopPropStoreLookView();

  void StartPetLookView(const Kivra::Blueprint::Pet& pet);
  void StopPetLookView();
  void StartElfPetLookView(engine::TextureWidget* widget, const ElfPetData& elf, float size);
  void StopElfPetLookView(const engine::TextureWidget* widget);
  void ClearElfPetLookView();

  void ClearCams();
  void StartStarSeedCollectAnim(engine::TextureWidget* widget, std::vector<std::int32_t> products);

  Picture myAvatarRT, residentAvatarRT, currentAvatarRT, specialMegaphoneAvatarRT;
  Picture characterViewRT, rankerViewRT, propStoreViewRT, petViewRT;
  std::map<int, Picture> fameHallRenderTexDic;

 protected:
  // The town's resident is no longer the one of the portrait; and nobody is.
  void ForgetResidentPicture() { residentAvatarRT = nullptr; }
  void ForgetPictures() { myAvatarRT = residentAvatarRT = currentAvatarRT = nullptr; }

 private:
  using Rig = engine::Ref<engine::SceneObject>;
  // A model whose picture a widget shows.
  struct Camera3DViewData {
    engine::Ref<engine::TextureWidget> widget;
    Rig Obj;
    Picture RT;
  };
  using WidgetViews = std::vector<Camera3DViewData>;

  static void TakePicture(const char* rigName, const char* mount, const CharacterAppearenceData& appearance,
                          Picture& picture);
  // These give nothing, and say so, when the archives have no such rig.
  static engine::SceneObject* Spawn(const char* rigName, const engine::Vector3& place);
  engine::SceneObject* SpawnAvatar(const char* rigName, const engine::Vector3& place,
                                   const CharacterAppearenceData& appearance, bool hasGradeEffects, Picture& picture);
  template <class Show>
  void ShowProp(const Show& show);
  void ShowIn(engine::TextureWidget& widget, engine::SceneObject* rig, WidgetViews& views);
  void Stop(const engine::TextureWidget* widget, WidgetViews& views);
  static void LineUp(WidgetViews& views, const engine::Vector3& first);
  void ForgetLost(WidgetViews& views);

  Rig socialInfoCam, rankerCam, propStoreCam, petViewCam;
  std::map<int, Rig> fameHallCamDic;
  WidgetViews masterViewCams, elfPetViewCams;
  std::vector<Picture> unused_;  // of the two above, for the next ones
};
