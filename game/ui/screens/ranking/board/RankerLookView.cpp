/*
 * Passes a figure's appearance and the finger's movements on to UIManager, which draws, turns and
 * animates the figure. Set avatarAppearence before calling either Show method, because both start
 * nothing without it. ShowFameHallAppearence also stores which figure of the hall this component
 * stands for, and OnDrag and the two animations use that index.
 */
#include "game/ui/screens/ranking/board/RankerLookView.h"

#include "engine/scene/Declare.h"
#include "game/core/GameManager.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/town/CharacterAppearenceData.h"
#include "game/ui/framework/UIManager.h"
#include "game/world/CachedSceneObjects.h"
#include "schema/design/Npc.h"

static const engine::Declares<RankerLookView> declaredRankerLookView("RankerLookView", [](auto& type) {
  type.Field("footReference", &RankerLookView::footReference);
  type.Field("fameCameraDragEnable", &RankerLookView::fameCameraDragEnable);
  type.Operation("OnDrag", &RankerLookView::OnDrag);
  type.Operation("StartWinAnim", &RankerLookView::StartWinAnim);
  type.Operation("StartLoseAnim", &RankerLookView::StartLoseAnim);
});

void RankerLookView::ShowAppearence() const {
  if (avatarAppearence) UIManager::Instance().StartRankerLookView(*avatarAppearence);
}

void RankerLookView::HideAppearence() const { UIManager::Instance().StopRankerLookView(); }

void RankerLookView::ShowFameHallAppearence(int index) {
  fameHallCamIndex = index;
  if (avatarAppearence) UIManager::Instance().StartFameHallLookView(*avatarAppearence, index);
}

void RankerLookView::HideFameHallAppearence(int index) const { UIManager::Instance().StopFameHallLookView(index); }

// Only the sideways part of the step counts, with its sign reversed: a step with x = 10 turns the
// figure by -10.
void RankerLookView::OnDrag(engine::Vector2 step) {
  UIManager::Instance().TurnRankerLookView(-step.x);
  if (fameCameraDragEnable) UIManager::Instance().TurnFameHallLookView(fameHallCamIndex, -step.x);
}

void RankerLookView::StartWinAnim() {
  constexpr float kAboveAnchor = 1.6f;
  bool isWoman = avatarAppearence && avatarAppearence->Gender == Kivra::Blueprint::Gender::Female;
  UIManager::Instance().StartFameHallAnim(fameHallCamIndex, isWoman ? "w_levelup01" : "m_levelup01");
  auto* effect = ResourceHelper::SpawnPrefab(E_BUNDLE_TYPE::FX, "FX_Chr_Create", GameManager::Scene->FXGroup.Get());
  if (effect) effect->SetPosition(object->Position() + engine::Vector3(0, kAboveAnchor, 0));
}

void RankerLookView::StartLoseAnim() { UIManager::Instance().StartFameHallAnim(fameHallCamIndex, "notallowed01"); }
