#pragma once

#include "game/world/play/TraitPropActionPointPlay.h"
#include "game/world/play/TraitPropFX.h"
#include "schema/design/Forward.h"

#include <map>

// Base of the effects of props on which characters play. The states of the characters play the characters' clips, and
// tell the prop when to play its own.
class TraitPropFXActor : public TraitPropFX {
 public:
  // The clips of the prop while a character plays in one of its places. Each may be missing.
  struct PropPlay {
    bool loopIdle = false;  // the idle clip repeats until the actor leaves; else the play ends after one idle clip
    engine::Ref<engine::Animation> anim;
    std::string startClip, idleClip, endClip;
  };

  void OnEnablePool() override { ClearQueue(); }
  void SetActorHint(Kivra::Blueprint::Gender gender) { actorGender = gender; }

  engine::Ref<TraitPropActionPointPlay> actionPoint;
  // The gender of the actor who began last. An idle clip may have a version for each gender.
  Kivra::Blueprint::Gender actorGender{};

 protected:
  // Adds the clips of `animSet` to the actor. Returns false if there is an `animSet` but the prop has no Identity.
  bool LoadAnimSet(CharacterBase* actor, const std::string& animSet, bool knowsCraftStations) const;
  // Plays a clip that may be repeated. Returns the seconds for which it should play at least, or 0 if there is no such
  // clip.
  float StartRepeatedClip(engine::Animation* animation, const std::string& clipName, std::string_view field) const;
  // Returns the seconds until the clip ends or begins again, or 0 if it is not playing.
  static float RestOfCycle(engine::Animation* animation, const std::string& clipName);

  // Play the start, the idle and the end clip of the prop for one place.
  void StartPlace(int place, const PropPlay& play);
  void IdlePlace(int place, const PropPlay& play);
  void EndPlace(int place, const PropPlay& play);

 private:
  engine::Routine RunStartWait(int place, PropPlay play, float seconds, unsigned stops);
  engine::Routine RunIdle(int place, PropPlay play, unsigned stops);
  engine::Routine RunEnd(PropPlay play);

  // How often the play in each place was stopped; a step that was queued before the last stop does nothing.
  std::map<int, unsigned> stops_;
};
