#pragma once

#include "game/world/play/TraitPropActionPointPlay.h"
#include "game/world/play/TraitPropFX.h"
#include "schema/design/Forward.h"

#include <map>

// What the props have in common that characters play on. The characters' own states play their clips, and tell the prop
// when to play its.
class TraitPropFXActor : public TraitPropFX {
 public:
  // What the prop does while somebody plays in one place. Each clip may be absent.
  struct PropPlay {
    bool loopIdle = false;  // until the actor leaves; else it ends by itself after one idle clip
    engine::Ref<engine::Animation> anim;
    std::string startClip, idleClip, endClip;
  };

  void OnEnablePool() override { ClearQueue(); }
  void SetActorHint(Kivra::Blueprint::Gender gender) { actorGender = gender; }

  engine::Ref<TraitPropActionPointPlay> actionPoint;
  Kivra::Blueprint::Gender actorGender{};  // of who began last: an idle clip may come in a form for each

 protected:
  // Gives the actor the clips that come with the prop. False when it is not known what the prop is.
  bool LoadAnimSet(CharacterBase* actor, const std::string& animSet, bool knowsCraftStations) const;
  // Plays a clip that may be repeated, and gives how long it has to be seen; 0 when there is none.
  float StartRepeatedClip(engine::Animation* animation, const std::string& clipName, std::string_view field) const;
  // Seconds until the clip has come round, while it plays.
  static float RestOfCycle(engine::Animation* animation, const std::string& clipName);

  // The play of one place: start, idle, end.
  void StartPlace(int place, const PropPlay& play);
  void IdlePlace(int place, const PropPlay& play);
  void EndPlace(int place, const PropPlay& play);

 private:
  engine::Routine RunStartWait(int place, PropPlay play, float seconds, unsigned stops);
  engine::Routine RunIdle(int place, PropPlay play, unsigned stops);
  engine::Routine RunEnd(PropPlay play);

  std::map<int, unsigned> stops_;  // by place; a step that was queued before the last stop does nothing
};
