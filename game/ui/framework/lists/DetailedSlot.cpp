/*
 * Fills the cell's label with an amount and a number of days, choosing one of three texts by the
 * sign of the time.
 */
#include "game/ui/framework/lists/DetailedSlot.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "game/text/StringUtil.h"

#include <string>

static const engine::Declares<DetailedSlot, UIReuseScrollViewCell> declaredDetailedSlot("DetailedSlot");

void DetailedSlot::UpdateData(const std::shared_ptr<IReuseCellData>& cellData) {
  // Data of another type gives null, and the label then keeps its text.
  item = std::dynamic_pointer_cast<DetailedData>(cellData);
  if (item) UpdateSlot();
}

void DetailedSlot::UpdateSlot() const {
  // The text's key expresses the sign, so -3 selects "Expiration_Date_02" with 3 days.
  std::string days = std::to_string(std::abs(item->time)), count = std::to_string(std::abs(item->num));
  object->At<engine::Label>("Child/Desc")->text =
      item->time > 0   ? StringUtil::GetUIString("Expiration_Date_01", days, count)
      : item->time < 0 ? StringUtil::GetUIString("Expiration_Date_02", days, count)
                       : StringUtil::GetUIString("Expiration_Date_03", count);
}
