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

// The pictures of characters and things that screens show. Each model stands far from the town, in front of its own
// camera, which draws into a picture.
//
// Portraits are drawn once. The other pictures move until they are stopped. A Start...LookView function shows its
// picture in the widget that it is given. Without a widget, it stores the picture in a field such as petViewRT for the
// caller.
class LookViews {
 public:
  using Picture = std::shared_ptr<engine::RenderTexture>;

  LookViews();
  ~LookViews();

  // These draw portraits, into the existing picture if there is one.
  void TakeAvatarPicture(const CharacterAppearenceData& appearance, Picture& picture);
  void TakeMyAvatarPicture();
  // Sets currentAvatarRT to the portrait of the town's owner, or of the player in an alliance's town.
  void PrepareResidentAvatarPicture();
  void TakeMegaphonePicture(const CharacterAppearenceData& appearance);
  // Called when the player has uploaded a picture of themselves. Downloads it and shows it in their profile if that is
  // open.
  void DownloadResidentPicture(std::int64_t avatarID);

  // Shows an avatar. `viewportSize` is the part of the picture's width and height that is used, up to 1.
  void StartAvatarLookView(const CharacterAppearenceData& appearance, float viewportSize);
  void StopAvatarLookView();
  void StartRankerLookView(const CharacterAppearenceData& appearance);
  void StopRankerLookView();
  void TurnRankerLookView(float degrees);
  // These show several avatars at once. `index` is the avatar's place in the hall of fame.
  void StartFameHallLookView(const CharacterAppearenceData& appearance, int index);
  void StopFameHallLookView(int index);
  void TurnFameHallLookView(int index, float degrees);
  void ClearAllFameHallLookView();
  void StartFameHallAnim(int index, const std::string& clip);
  // Shows a hired worker in the widget. `isUpdatingSpringBones` tells whether hair and cloth swing.
  void StartMasterLookView(engine::TextureWidget* widget, const CharacterAppearenceData& appearance,
                           bool isUpdatingSpringBones);
  void StopMasterLookView(const engine::TextureWidget* widget);
  // Turns the worker or the elf that the widget shows.
  void TurnLookView(const engine::TextureWidget* widget, float degrees);

  // These show things from the shops, which turn by themselves except while the player has a finger on them.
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
  // Called when the town is left, and when the game is left for the title.
  void ForgetResidentPicture() { residentAvatarRT = nullptr; }
  void ForgetPictures() { myAvatarRT = residentAvatarRT = currentAvatarRT = nullptr; }

 private:
  using Rig = engine::Ref<engine::SceneObject>;
  // A model and the widget that shows its picture.
  struct Camera3DViewData {
    engine::Ref<engine::TextureWidget> widget;
    Rig Obj;
    Picture RT;
  };
  using WidgetViews = std::vector<Camera3DViewData>;

  static void TakePicture(const char* rigName, const char* mount, const CharacterAppearenceData& appearance,
                          Picture& picture);
  // Spawn() and SpawnAvatar() return nullptr and log an error if the archives have no template `rigName`.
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
  std::vector<Picture> unused_;  // pictures of closed views, for the next ones
};
