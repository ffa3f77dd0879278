/*
 * Makes an avatar in the active town walk to a character or a spot and play an emotion there.
 * SyncEmotion() finds the avatar and the target and starts the walk. The rest happens in the
 * callback given to that walk: the optional speech bubble, the turn and then the animation. State
 * can change during the walk, so the callback looks up the avatar again.
 */
#include "game/jobs/EmotionJobs.h"

#include "game/characters/AvatarManager.h"
#include "game/characters/CharacterHelper.h"
#include "game/characters/camera/CameraController.h"
#include "game/core/GameManager.h"
#include "game/core/timers/TimerManager.h"
#include "game/data/avatar/AvatarAppearenceData.h"
#include "game/data/avatar/AvatarData.h"
#include "game/design/BlueprintExtensions.h"
#include "game/foundation/LayerDef.h"
#include "game/npc/dialog/DialogManager.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/helpers/MathFunctions.h"
#include "schema/design/Avatar.h"
#include "schema/design/Npc.h"
#include "schema/text/Interface.h"

namespace {

void SpeakEmotion(const AvatarData& avatar, const std::shared_ptr<Kivra::Blueprint::Emotion>& emotion) {
  auto words = BlueprintExtensions::L10N(emotion);
  if (!words || !avatar.Character || !avatar.Appearence) return;
  bool male = avatar.Appearence->Gender == Kivra::Blueprint::Gender::Male;
  std::string line = male ? words->MaleSpeak() : words->FemaleSpeak();
  // An emotion may have no line for this gender. The avatar then plays it silently.
  if (line.empty()) return;
  float start = male ? emotion->MaleSpeakStartTime() : emotion->FemaleSpeakStartTime();
  float duration = male ? emotion->MaleSpeakDuration() : emotion->FemaleSpeakDuration();
  // Copies the id and the text, because the reference `avatar` may no longer be valid when the
  // timer runs.
  auto speak = [id = avatar.ID, line, duration] { DialogManager::Instance().BubbleTalk(id, line, duration); };
  if (start <= 0) return speak();
  TimerManager::Instance().RunAfter(start, Core::Action<>(engine::Guarded(avatar.Character, speak)));
}

}  // namespace

engine::Routine Jobs::SyncEmotion(std::int64_t avatarID, std::shared_ptr<Kivra::Blueprint::Emotion> emotion,
                                  float angle, engine::Ref<CharacterBase> actee, engine::Vector2 targetPos,
                                  bool speak) {
  auto* found = AvatarManager::Instance().Avatars.Find(avatarID);
  if (!emotion || !GameManager::IsTownActive() || !found || !(*found)->Character) co_return;
  engine::Ref<CharacterBase> actor = (*found)->Character;
  engine::Vector3 target = actee
                               ? actee->object->Position()
                               : MathFunctions::GetRayCastPhysicPosByLogicPos(targetPos, LayerDef::maskForGroundHeight);
  // Has to be measured before the walk, since afterwards every actor would be near its target. An
  // actor 0.005 away counts as staying, one 3 away does not.
  bool staysPut = engine::Distance(MathFunctions::GetLogicPosByPhysicPos(target), actor->currentPosition) < 0.01f;

  actor->ManualSyncMoveTo(target, actee ? 1 : 0, [=] {
    // The avatar may have left the town during the walk, so the earlier `found` must not be used
    // here.
    auto* avatar = AvatarManager::Instance().Avatars.Find(avatarID);
    if (!actor || !avatar) return;
    if (speak) SpeakEmotion(**avatar, emotion);
    if (actee) {
      actor->UpdateTargetAngle(actee->object->Position());
    } else if (staysPut) {
      // The requested angle counts only for an avatar that was already at the spot. One that
      // walked there keeps the direction of its walk.
      actor->SetAngle(angle);
    }
    if (actor->IsPlayer()) {
      CharacterHelper::ExpressPlayerEmotion(*emotion, actee ? &*actee->object : nullptr, false);
      const auto& camera = GameManager::Scene->CameraController;
      // Without a partner, the player's own character turns to the camera's resting position. This
      // comes after the angle set above.
      if (camera && !actee) actor->UpdateTargetAngle(camera->RestingView().eye);
    } else {
      CharacterHelper::ExpressEmotion(actor.Get(), *emotion, false);
    }
  });
}
