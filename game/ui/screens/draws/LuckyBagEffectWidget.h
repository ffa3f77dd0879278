#pragma once

#include "engine/math/Curve.h"
#include "engine/math/Vector.h"
#include "engine/routine/Routine.h"
#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "game/ui/framework/views/items/TItem.h"
#include "schema/wire/Forward.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

// What was in a lucky bag: a row of bags falls from the top of the screen, then one thing after the other appears. Who
// touches one reads what it is.
class LuckyBagEffectWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "LuckyBag Effect Widget";

  static void Open(std::string title, std::shared_ptr<Kivra::LuckyBagEventSet> set);

  void OnClickSkip();
  void OnClickItem(engine::SceneObject* item);
  void OnClickClose() { Hide(); }
  void OnNavigateBack() { OnClickClose(); }

  void Start() override;
  void OnSetupView() override;
  void OnUpdateView() override;

  std::string strTitle;
  std::shared_ptr<Kivra::LuckyBagEventSet> eventSet;
  // The bags, and what was in them; both are numbered from 0.
  engine::Ref<engine::SceneObject> effectBox, resultView;
  engine::Ref<engine::SceneObject> exitBtn, skipBtn;

 private:
  void UpdateView();
  void ShuffleList();
  void ShowEffect(std::string_view name);
  engine::Routine EffectPickMultiResult();
  void PickMultiResultFinish();
  engine::Routine EffectPickMultiResultFinish();
  void EffectEnd();
  void Drop(engine::SceneObject* bag, engine::Vector3 place) const;
  // As many as there is room for.
  int ShownCount() const;

  std::vector<engine::Vector3> restPlaces_;  // of the bags
  engine::Curve heightCurve, scaleCurve;
  engine::Ref<engine::SceneObject> particleCamera;
  bool effectPlay = false;
  std::vector<TItem> items;
};
