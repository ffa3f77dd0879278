/*
 * Holds the visual steps that plots, crops and trees share. Nothing is stored here: the caller
 * owns the sign or picture through the Ref that it passes in, and that Ref also tells whether one
 * exists already.
 */
#include "game/world/fields/FieldLooks.h"

#include "game/core/assets/ResourceHelper.h"
#include "game/foundation/scene/Discard.h"
#include "game/ui/framework/UIManager.h"
#include "game/world/effects/UsePowderEffect.h"
#include "game/world/effects/icons/UIPropProfile.h"
#include "game/world/effects/icons/UIPropTweenShowHide.h"
#include "game/world/helpers/GOHelper.h"

namespace FieldLooks {

void SetActive(SceneObject* part, bool active) {
  if (part) part->SetActive(active);
}

void Restore(SceneObject* part) {
  if (!part) return;
  // Activates the part for a moment, because GOHelper changes only active objects.
  bool wasActive = part->IsActiveSelf();
  // The order matters: the part is active while alpha and height are reset, and gets its old state
  // back last, so a hidden part stays hidden.
  part->SetActive(true);
  GOHelper::SetAlpha(part, 1);
  GOHelper::DisableAlpha(part);
  GOHelper::SetHeightScale(part, 1);
  part->SetActive(wasActive);
}

SceneObject* PowderNode(const SceneObject* model, std::int32_t number) {
  // Number 2 gives "powder_effect/Powder_effect_2".
  return model ? model->Find("powder_effect/Powder_effect_" + std::to_string(number)) : nullptr;
}

void PlayUsePowder(const SceneObject* model) {
  SceneObject* powder = model ? model->Find("powder_effect") : nullptr;
  if (auto* effect = powder && powder->IsActive() ? powder->GetComponent<UsePowderEffect>() : nullptr) effect->Play();
}

void SpawnHelpCue(engine::Ref<SceneObject>& cue, std::string_view name, SceneObject* parent, Core::Action<> update) {
  // Stored before the subscription, so that an update that tests the cue finds it and does not
  // create a second one.
  cue = ResourceHelper::SpawnPrefab(E_BUNDLE_TYPE::FX, name, parent);
  if (auto* sign = cue ? cue->GetComponent<UIPropTweenShowHide>() : nullptr) {
    // The subscription ends with the sign. Otherwise each change of the interface would still call
    // update() for a sign that is gone.
    UIManager::Instance().State.Subscribe([update] { update(); }).EndWith(sign);
  }
}

void ShowHelpCue(SceneObject* cue, bool isWanted) {
  if (auto* sign = cue ? cue->GetComponent<UIPropTweenShowHide>() : nullptr) {
    sign->UpdateVisibility(isWanted && UIManager::Instance().State.Value() != UIState::BirdsEyeView);
  }
}

// An existing picture is kept even if helperID differs. To show another helper, call this with 0
// first.
void ShowHelper(engine::Ref<SceneObject>& icon, std::int64_t helperID, SceneObject* target, float height,
                std::int32_t guildFarmNo) {
  if (helperID == 0) return Discard(icon);
  UIPropProfile* profile = icon ? nullptr : UIPropProfile::Spawn();
  // Covers both cases: the picture exists already, or none could be spawned.
  if (!profile) return;
  icon = profile->object;
  if (guildFarmNo != 0) {
    profile->SetData(guildFarmNo, helperID, target, height, true, 0, false, false);
  } else {
    profile->SetData(helperID, target, height, true, 0, false, false);
  }
}

}  // namespace FieldLooks
