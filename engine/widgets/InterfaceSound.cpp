/*
 * Plays sounds through one shared AudioSource, which is made for the first audible sound and kept
 * across scenes, and scales each volume by ofAll.
 */
#include "engine/widgets/InterfaceSound.h"

#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioSource.h"
#include "engine/math/Vector.h"
#include "engine/scene/SceneObject.h"

namespace engine::InterfaceSound {
namespace {

float ofAll = 1;
Ref<AudioSource> source;

}  // namespace

float Volume() { return ofAll; }
void SetVolume(float volume) { ofAll = Clamp01(volume); }

void Play(const std::shared_ptr<AudioClip>& clip, float volume, float pitch) {
  // Returns before the source is made, so a silent interface adds no object.
  if (!clip || ofAll * volume <= 0) return;
  if (!source) {
    SceneObject* object = SceneObject::New("Interface Sound");
    object->KeepAcrossScenes();
    source = object->AddComponent<AudioSource>();
  }
  source->pitch = pitch;
  source->PlayOneShot(clip, ofAll * volume);
}

}  // namespace engine::InterfaceSound
