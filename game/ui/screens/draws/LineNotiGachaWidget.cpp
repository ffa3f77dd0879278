/*
 * Turns the latest prize news held by DataManager into one line of text on the screen. ShowNews
 * takes the news out of the shared gachaNewInfo value, finds or shows the widget and hands over to
 * SetGachaInfo, which puts the winner's name and the prize's name into a text looked up by its
 * key.
 */
#include "game/ui/screens/draws/LineNotiGachaWidget.h"

#include "engine/scene/Declare.h"
#include "game/data/DataManager.h"
#include "game/text/FillIn.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/views/items/TItem.h"
#include "game/ui/screens/draws/GachaController.h"
#include "schema/design/Event.h"
#include "schema/design/Gacha.h"
#include "schema/wire/Gacha.h"

static const engine::Declares<LineNotiGachaWidget, PopupBaseTooltip> declaredLineNotiGachaWidget("LineNotiGachaWidget");

// Returns the prize's name, or an empty string if the prize is neither clothes nor furniture.
static std::string NameOfPrize(std::int32_t id) {
  using enum Kivra::Blueprint::ContentType;
  auto prize = GachaController::GetBagContent(id);
  if (!prize) return "";
  auto type = prize->ContentType();
  bool isNamed = type == Equipment || type == EquipmentFragment || type == Furniture;
  return isNamed ? TItem::Of(type, prize->ArticleID(), 1).Name() : "";
}

void LineNotiGachaWidget::ShowNews() {
  auto& news = DataManager::Instance().gachaNewInfo;
  auto info = news.Value() ? news.Value()->GachaNewNotiInfo() : nullptr;
  if (!info) return;
  // Emptying the value makes the next call return early, so the same news is not shown twice.
  news = nullptr;
  auto* line = WidgetManager::Instance().Get<LineNotiGachaWidget>();
  // A widget that exists but is not expanded has to be shown again before it can take the text.
  if (!line || !line->IsExpanded()) line = WidgetManager::Instance().Show<LineNotiGachaWidget>();
  if (line) line->SetGachaInfo(info->LanKey(), info->NickName(), info->ItemId());
}

void LineNotiGachaWidget::SetGachaInfo(std::string_view key, std::string_view name, std::int32_t id) {
  Tell(FillIn(StringUtil::GetUIString(key), {std::string(name), NameOfPrize(id)}), kUsualSeconds, Manners::Waits);
}
