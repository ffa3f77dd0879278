/*
 * Writes an item's name and index into the label, such as "Apple 3", and leaves the label
 * unchanged for null or other data.
 */
#include "game/ui/framework/lists/TestCell.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"

#include <fmt/format.h>

static const engine::Declares<TestCell, UIReuseScrollViewCell> declaredTestCell("TestCell", [](auto& type) {
  type.Field("label", &TestCell::label);
});

void TestCell::UpdateData(const std::shared_ptr<IReuseCellData>& cellData) {
  if (auto* item = dynamic_cast<ItemCellData*>(cellData.get())) {
    label->text = fmt::format("{} {}", item->ImgName, item->Index);
  }
}
