/*
 * Runs the opening of a treasure box as one routine that fades the icon in, rattles it, gives the
 * rewards and returns to the basic state. The answer should be set through SetRewards() before the
 * rattle ends, because GiveRewards() does nothing without it.
 */
#include "game/ui/screens/boxes/TreasureBox.h"

#include "engine/platform/time/Clock.h"
#include "engine/scene/Declare.h"
#include "engine/tween/PositionTween.h"
#include "engine/widgets/TextureWidget.h"
#include "game/net/requests/RequestFrame.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/UIManager.h"
#include "schema/wire/TreasureBox.h"

#include <algorithm>

static const engine::Declares<TreasureBox> declaredTreasureBox("TreasureBox");

void TreasureBox::HandOver(const Kivra::TreasureBoxNewCollectAck& answer, engine::Vector2 from) {
  NetworkHelper::Acquire(NetworkHelper::AssetsOf(answer), from);
}

void TreasureBox::GiveRewards() {
  // The payload is emptied before the rewards are handed over, so a repeated call finds nullptr.
  auto answer = std::exchange(payload, nullptr);
  if (answer) HandOver(*answer, GUIUtil::UIWorldToUIScreenPoint(object->At("StartPos")->Position()));
}

engine::Routine TreasureBox::Play() {
  constexpr float kFadesPerSecond = 1.5f;
  auto* icon = object->At<engine::TextureWidget>("Icon");
  auto* rattle = icon->GetComponent<engine::PositionTween>();
  rattle->SetEnabled(false);
  for (float left = 1; left > 0;) {
    left = std::max(left - kFadesPerSecond * engine::Clock::DeltaTime(), 0.0f);
    // This equals (1 - left) squared, so the fade starts slowly: at left = 0.5 the alpha is 0.25.
    // The whole fade lasts about 0.67 seconds.
    icon->SetAlpha(1 - left * (2 - left));
    co_yield nullptr;
  }
  rattle->SetEnabled(true);
  co_yield engine::WaitForSeconds(1);
  rattle->SetEnabled(false);
  GiveRewards();
  co_yield engine::WaitForSeconds(2);
  UIManager::Instance().ChangeToBasicState();
}
