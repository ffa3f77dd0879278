// Finds the camera's presets and applies them to its live setting.

#include "engine/scene/SceneObject.h"
#include "game/characters/AvatarManager.h"
#include "game/characters/CharacterBase.h"
#include "game/characters/camera/CameraController.h"
#include "game/core/GameManager.h"
#include "game/data/DataManager.h"
#include "game/data/town/ResidentData.h"
#include "game/design/BlueprintStorage.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/traits/marks/TraitIndoorCamera.h"
#include "game/world/traits/marks/TraitOutdoorCamera.h"
#include "schema/design/Level.h"

#include <algorithm>

namespace {

// A disabled option leaves the live one untouched, including its enable flag.
template <class Option>
void CopyIfEnabled(Option& live, const Option& preset) {
  if (preset.enable) live = preset;
}

template <class Option>
void LerpIfEnabled(Option& live, const Option& preset, float t) {
  if (preset.enable) live.Lerp(preset, t);
}

// Returns the room's option if it is enabled, or else the preset's.
template <class Option>
const Option& Prefer(const TraitIndoorCamera* room, Option TraitIndoorCamera::* option, const Option& preset) {
  // The result refers into the room or the preset, so both must outlive its use.
  return room && (room->*option).enable ? room->*option : preset;
}

// The option stays disabled although it gets a value. SetYaw() and SetZoomRate() rely on this to
// tell the player's choice from one that the preset fixes.
CameraOptionFloat OrDisabled(CameraOptionFloat option, float value) {
  if (!option.enable) option.value = value;
  return option;
}

// Keeps the land behind the railway out of sight until the town's owner has the level to cross the railway.
void LimitToOpenLand(CameraSetting& setting, bool isBirdsEye) {
  auto& ground = GameManager::Scene->Ground;
  const auto* land = ground ? ground->GetComponent<TraitOutdoorCamera>() : nullptr;
  // Without the component, the setting keeps its own ranges.
  if (!land) return;
  const auto& resident = DataManager::Instance().Resident;
  int permit = BlueprintStorage::Instance().GetActionPermitLevel(Kivra::Blueprint::PermitActionType::RailroadCrossing);
  // Reaching the level is enough: with permit level 12, level 11 is locked and 12 is not. A
  // missing resident counts as level 0.
  bool isLocked = (resident ? resident->Level : 0) < permit;
  if (isBirdsEye) {
    setting.rangeX = isLocked ? land->rangeXLockedOfBirdsEye : land->rangeXUnlockedOfBirdsEye;
    setting.rangeY = isLocked ? land->rangeYLockedOfBirdsEye : land->rangeYUnlockedOfBirdsEye;
  } else {
    setting.rangeX = isLocked ? land->rangeXLocked : land->rangeXUnlocked;
    setting.rangeY = isLocked ? land->rangeYLocked : land->rangeYUnlocked;
  }
}

}  // namespace

// Builds the setting in a copy, so the presets stay as they are. Parents are visited from the
// nearest on, and InheritFrom() fills only what is still disabled. If a preset overrides from B
// and B from C, an option enabled in both comes from B.
std::optional<CameraSetting> CameraController::GetCameraSetting(E_CAMERA_STATE cameraState) const {
  auto preset = std::ranges::find(presets, ToString(cameraState), &CameraSetting::state);
  if (preset == presets.end()) return {};
  CameraSetting setting;
  setting.CopyFrom(*preset);
  // The number of steps is limited, because presets may override each other in a circle.
  for (std::size_t step = 0; step < presets.size() && !preset->overrideFrom.empty(); ++step) {
    preset = std::ranges::find(presets, preset->overrideFrom, &CameraSetting::state);
    // An unknown parent ends the chain, and what has been gathered so far is used.
    if (preset == presets.end()) break;
    setting.InheritFrom(*preset);
  }
  bool isBirdsEye = cameraState == E_CAMERA_STATE::BirdsEye;
  // Comes after inheriting, so that the land's limits replace those of the presets.
  if (isBirdsEye || cameraState == E_CAMERA_STATE::Outdoor) LimitToOpenLand(setting, isBirdsEye);
  return setting;
}

void CameraController::ApplyPreset(E_CAMERA_STATE state) {
  if (auto setting = GetCameraSetting(state)) ApplyPreset(*setting);
}

void CameraController::ApplyPreset(const CameraSetting& setting, const TraitIndoorCamera* traitCamera) {
  if (!setting.flush) return ApplyPresetSmoothly(setting, 1);
  // Finishes the former blend first, so that its options are in place before the new preset
  // changes some of them.
  ResetPresetBlending();
  UpdatePreset(setting, traitCamera);
  // Uses the live setting instead of the preset, because FinishPreset() may have put the room's
  // point into it. FlushCamera() then needs the final look-at source.
  ApplyCameraLookAt(currentSetting);
  FlushCamera();
}

// The camera looks at the new target from the start, and only the framing is blended. The speed is
// set after ResetPresetBlending(), which clears it.
void CameraController::ApplyPresetSmoothly(const CameraSetting& setting, float speed) {
  ResetPresetBlending();
  nextSetting = setting;
  blendSpeed = speed;
  blendTime = 0;
  ApplyCameraLookAt(setting);
  // Even at 0 this has an effect: if the preset sets no zoom rate, the player's own is restored at
  // once.
  BlendPreset(setting, nullptr, 0);
}

// Jumps to the end of the blend by copying the options that the preset enables. Without a running
// blend, only the speed is cleared.
void CameraController::ResetPresetBlending() {
  if (nextSetting) UpdatePreset(*nextSetting, nullptr);
  nextSetting.reset();
  blendSpeed = 0;
}

// The player comes before the point, and the point before the transform. If the preset names none
// of them, or there is no player character when it asks for one, the camera keeps what it looks
// at.
void CameraController::ApplyCameraLookAt(const CameraSetting& setting) {
  if (setting.lookAtPlayer) {
    if (CharacterBase* player = AvatarManager::Instance().GetPlayerCharacter()) SetLookAtTarget(player->object);
  } else if (setting.lookAtPos.enable) {
    // The option has two values, and its y is the z of the world.
    SetLookAtTarget(Vector3(setting.lookAtPos.value.x, 0, setting.lookAtPos.value.y));
  } else if (setting.lookAtTransform.enable) {
    SetLookAtTarget(setting.lookAtTransform.value.Get());
  }
}

CameraOptionFloat CameraController::YawOf(const CameraSetting& setting, const TraitIndoorCamera* traitCamera) {
  return OrDisabled(Prefer(traitCamera, &TraitIndoorCamera::yaw, setting.yaw), RememberedYaw());
}

CameraOptionFloat CameraController::ZoomRateOf(const CameraSetting& setting, const TraitIndoorCamera* traitCamera) {
  return OrDisabled(Prefer(traitCamera, &TraitIndoorCamera::zoomRate, setting.zoomRate), RememberedZoomRate());
}

void CameraController::UpdatePreset(const CameraSetting& setting, const TraitIndoorCamera* traitCamera) {
  CameraSetting& live = currentSetting;
  CopyIfEnabled(live.fovRange, setting.fovRange);
  CopyIfEnabled(live.distanceRange, setting.distanceRange);
  CopyIfEnabled(live.heightRange, setting.heightRange);
  CopyIfEnabled(live.lookUp, setting.lookUp);
  CopyIfEnabled(live.xawRange, setting.xawRange);
  CopyIfEnabled(live.viewportOffset, setting.viewportOffset);
  CopyIfEnabled(live.speed, setting.speed);
  CopyIfEnabled(live.translateSpeed, setting.translateSpeed);
  CopyIfEnabled(live.yawRange, Prefer(traitCamera, &TraitIndoorCamera::yawRange, setting.yawRange));
  // Yaw, pitch and zoom rate are assigned even if disabled, so that their enable flags show
  // whether the preset fixes them. A missing pitch becomes 0, since none is remembered.
  live.yaw = YawOf(setting, traitCamera);
  live.xaw = OrDisabled(setting.xaw, 0);
  live.zoomRate = ZoomRateOf(setting, traitCamera);
  // Must come last, because it may remember the live yaw and zoom rate.
  FinishPreset(setting, traitCamera, true);
}

// Each call starts from the live values that the last one left, not from those at the start of the
// blend. A value going from 0 to 10 is 1 after a call with 0.1, and 2.8 after another with 0.2. So
// the live setting may also be changed during a blend.
bool CameraController::BlendPreset(const CameraSetting& setting, const TraitIndoorCamera* traitCamera, float t) {
  CameraSetting& live = currentSetting;
  LerpIfEnabled(live.fovRange, setting.fovRange, t);
  LerpIfEnabled(live.distanceRange, setting.distanceRange, t);
  LerpIfEnabled(live.heightRange, setting.heightRange, t);
  LerpIfEnabled(live.lookUp, setting.lookUp, t);
  LerpIfEnabled(live.speed, setting.speed, t);
  LerpIfEnabled(live.translateSpeed, setting.translateSpeed, t);
  const auto& yawRange = Prefer(traitCamera, &TraitIndoorCamera::yawRange, setting.yawRange);
  if (yawRange.enable) live.yawRange.LerpAngle(yawRange, t);
  live.yaw.LerpAngle(YawOf(setting, traitCamera), t);
  if (setting.xawRange.enable) live.xawRange.LerpAngle(setting.xawRange, t);
  live.xaw.LerpAngle(OrDisabled(setting.xaw, 0), t);
  // Unlike the options above, the offset is blended even if the preset has it disabled.
  live.viewportOffset.Lerp(setting.viewportOffset, t);
  // The player's own zoom rate is restored at once, so that a pinch during the blend is not undone.
  CameraOptionFloat zoomRate = ZoomRateOf(setting, traitCamera);
  live.zoomRate.Lerp(zoomRate, zoomRate.enable ? t : 1);
  // The last frame may pass 1, for example from 0.99 to 1.006, so this is no test for equality.
  if (t < 1) return false;
  FinishPreset(setting, traitCamera, false);
  return true;
}

void CameraController::FinishPreset(const CameraSetting& setting, const TraitIndoorCamera* traitCamera,
                                    bool withTransform) {
  CameraSetting& live = currentSetting;
  CopyIfEnabled(live.rangeX, setting.rangeX);
  CopyIfEnabled(live.rangeY, setting.rangeY);
  // Limits of the former preset must not remain. If the new one has none either, SetZoomRate()
  // falls back to 1 to 2. The ranges of x and z, in contrast, are kept.
  live.zoomRange.enable = false;
  CopyIfEnabled(live.zoomRange, setting.zoomRange);

  live.lookAtPlayer = false;
  // Only one source is taken over: the room's or preset's point, else the transform, else the
  // player flag.
  if (const auto& point = Prefer(traitCamera, &TraitIndoorCamera::lookAtPos, setting.lookAtPos); point.enable) {
    live.lookAtPos = point;
  } else if (withTransform && setting.lookAtTransform.enable) {
    live.lookAtTransform = setting.lookAtTransform;
  } else {
    live.lookAtPlayer = setting.lookAtPlayer;
  }

  live.flush = setting.flush;
  live.turnOffCamera = setting.turnOffCamera;
  live.zoomEnabled = setting.zoomEnabled;
  live.defaultYaw = setting.defaultYaw;
  live.defaultZoomRate = setting.defaultZoomRate;
  // The live values are final here, so they can become the player's choice, for indoors or
  // outdoors as isOutdoor tells.
  if (live.defaultYaw) RememberedYaw() = live.yaw.value;
  if (live.defaultZoomRate) RememberedZoomRate() = live.zoomRate.value;
  // An unknown name gives None, and then updateNow applies nothing.
  if (!Parse(setting.state, currentPreset)) currentPreset = E_CAMERA_STATE::None;
}

void CameraController::SaveControlParams() { savedSetting = currentSetting; }

// The saved copy is kept, so it can be restored again. Without one, nothing happens. The current
// preset's state is not restored.
void CameraController::RestoreControlParams() {
  if (savedSetting) currentSetting.CopyFrom(*savedSetting);
}
