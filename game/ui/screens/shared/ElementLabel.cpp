/*
 * Looks up an element's colour and name with one shared index, so both lists must keep the same
 * order.
 */
#include "game/ui/screens/shared/ElementLabel.h"

#include "engine/widgets/Label.h"
#include "game/core/config/GameSetting.h"
#include "game/text/StringUtil.h"
#include "game/ui/screens/help/FAQWidget.h"

void ElementLabel::Show(engine::Label* label, std::int32_t element) {
  // Indexed by the element's number.
  static constexpr std::string_view kNameIDs[] = {"Factory_Dweller_None", "Element_Fire", "Element_Water",
                                                  "Element_Thunder",      "Element_Wood", "Element_Rock",
                                                  "Element_Dark",         "Element_Light"};
  // A negative number becomes a huge unsigned one, so the check below catches both -1 and 8 and
  // falls back to entry 0.
  auto index = static_cast<std::size_t>(element);
  if (index >= std::size(kNameIDs)) index = 0;
  label->color = GameSetting::Instance().ElementUIColor[index];
  // The name is translated first and then put into the translated title.
  label->text = StringUtil::GetUIString("Title_Element", StringUtil::GetUIString(kNameIDs[index]));
}

void ElementLabel::Explain(std::int32_t faqGroup) { FAQWidget::Open(faqGroup); }
