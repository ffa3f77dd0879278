/*
 * Fills a popup with the conditions for opening a piece of land, and deselects the object when the
 * player navigates back. SetLimit chooses which lines appear from the two conditions it is given.
 */
#include "game/ui/screens/facility/FieldPointLockWidget.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "game/text/FillIn.h"
#include "game/text/NumberExtensions.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/UIManager.h"

static const engine::Declares<FieldPointLockWidget, PopupBaseType0> declaredFieldPointLockWidget(
    "FieldPointLockWidget",
    [](auto& type) { type.Operation("OnNavigateBack", &FieldPointLockWidget::OnNavigateBack); });

void FieldPointLockWidget::Awake() { SetupViewTransform(object->At("Child")); }
void FieldPointLockWidget::OnNavigateBack() { UIManager::Instance().DeselectObject(); }

void FieldPointLockWidget::SetLimit(std::int32_t fieldPointLimit, std::string name, std::int32_t lv) {
  auto write = [this](std::string_view path, bool isShown, std::string text) {
    auto* label = viewTransform->At<engine::Label>(path);
    label->object->SetActive(isShown);
    label->text = std::move(text);
  };
  // A limit of 500 with lv 3 shows the points in Text2 and the house in Text3. A limit of 0 with
  // lv 3 shows the house alone, in Text4. With lv 0 neither condition counts, even if the limit is
  // 500.
  bool needsPoints = fieldPointLimit > 0 && lv >= 1, needsHouse = lv >= 2;
  std::string house = FillIn(StringUtil::GetUIString("Castle_Expansion_Conditions"), {std::to_string(lv)});
  write("Name", true, std::move(name));
  viewTransform->At("Center/Texture")->SetActive(needsPoints);
  write("Center/Text2", needsPoints,
        StringUtil::GetUIString("Ranking_CategoryIneterior") + ToNumberString(fieldPointLimit));
  write("Center/Text3", needsPoints, needsHouse ? house : StringUtil::GetUIString("FieldPointLock3"));
  write("Center/Text4", needsHouse && fieldPointLimit == 0, house);
}
