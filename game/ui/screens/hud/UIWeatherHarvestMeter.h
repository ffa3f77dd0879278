#pragma once

#include "engine/reactive/ReactiveValue.h"
#include "engine/reactive/Stream.h"
#include "engine/scene/Component.h"
#include "schema/design/Forward.h"

#include <cstdint>

namespace engine {
class EventTrigger;
}

namespace land {

// Shows the weather for golden seeds on the HUD. When the weather changes, the player gets a message and stops sowing
// these seeds.
class UIWeatherHarvestMeter final : public engine::Component {
 public:
  enum class State : std::int32_t { Sun = 0, Rain = 1 };

  void SetActive(bool active);
  void ShowSun() { CurrentState = State::Sun; }
  void ShowRain() { CurrentState = State::Rain; }
  engine::Observable<State> OnClickObservable() const { return onClickSubject; }

  void Start() override;
  void OnDestroy() override { onClickSubject.Complete(); }

  engine::Ref<engine::SceneObject> sunIcon, rainIcon;
  engine::Ref<engine::EventTrigger> uiEventTrigger;
  engine::ReactiveValue<State> CurrentState;

 private:
  void OnWeather(Kivra::Blueprint::GoldenSeedWeatherType weather);

  engine::Stream<State> onClickSubject;
  bool isFirstBuild = true;
};

}  // namespace land
