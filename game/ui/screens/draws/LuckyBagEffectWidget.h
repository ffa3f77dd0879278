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

// Shows the contents of a lucky bag: a row of bags falls from the top of the screen, then the items appear one after
// the other. A touch on an item explains it.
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
  // The falling bags and the items. The children of both are named by numbers from 0.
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
  // Returns the number of items, or of places if there are fewer.
  int ShownCount() const;

  std::vector<engine::Vector3> restPlaces_;  // where the bags lie after their fall
  engine::Curve heightCurve, scaleCurve;
  engine::Ref<engine::SceneObject> particleCamera;
  bool effectPlay = false;
  std::vector<TItem> items;
};
