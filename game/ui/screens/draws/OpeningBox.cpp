/*
 * Runs the opening of a prize box each time the component is enabled. OnEnable restarts the
 * animation with its sound and starts the Play routine of the derived class beside it.
 * GachaBoxEffect offers two operations by name: one raises the event on which the prizes appear,
 * the other switches off the parent object.
 */
#include "game/ui/screens/draws/OpeningBox.h"

#include "engine/animation/Animation.h"
#include "engine/scene/Declare.h"
#include "game/services/SoundManager.h"

static const engine::Declares<GachaBoxEffect> declaredGachaBoxEffect("GachaBoxEffect", [](auto& type) {
  type.Field("OnItemActiveAmt", &GachaBoxEffect::OnItemActiveAmt);
  type.Operation("SetItemActiveAmt", &GachaBoxEffect::SetItemActiveAmt);
  type.Operation("SetBoxDestory", &GachaBoxEffect::SetBoxDestory);
});

void OpeningBox::OnEnable() {
  animation->object->Parent()->SetActive(true);  // the last opening has switched it off at its end
  animation->Stop();
  animation->Play("UIUnboxing");
  SoundManager::Instance().PlayUI(-1, "3D-Gacha-2", 0.4f, false);
  StartRoutine(Play());
}

void GachaBoxEffect::SetItemActiveAmt() {
  SoundManager::Instance().PlayUI(-1, "3D-Gacha-3", 1.1f, false);
  OnItemActiveAmt.Raise();
}

void GachaBoxEffect::SetBoxDestory() { object->Parent()->SetActive(false); }
