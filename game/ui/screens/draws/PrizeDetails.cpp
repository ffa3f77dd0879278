/*
 * Fills the details of one prize at a time. Choose moves the selection mark from the old award to
 * the new one, clears what the last prize left behind and shows the picture and the chance;
 * Describe then adds the text, the points and the sockets. The chosen award is kept until the next
 * call, because its mark has to be removed then.
 */
#include "game/ui/screens/draws/PrizeDetails.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "game/design/EquipmentSocket.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/views/items/TItem.h"
#include "game/ui/screens/draws/AwardSlot.h"
#include "game/ui/screens/draws/GachaController.h"
#include "schema/design/Clothing.h"
#include "schema/design/Event.h"
#include "schema/design/Gacha.h"

static const engine::Declares<PrizeDetails> declaredPrizeDetails("PrizeDetails", [](auto& type) {
  type.Field("SelectItem", &PrizeDetails::SelectItem);
  type.Field("SocketTagRoot", &PrizeDetails::SocketTagRoot);
  type.Field("Proportion", &PrizeDetails::Proportion);
  type.Field("AddCount", &PrizeDetails::AddCount);
  type.Field("Desc", &PrizeDetails::Desc);
});

void PrizeDetails::Choose(std::shared_ptr<AwardSlotData> award, bool isPerview) {
  // The old mark goes first, so choosing the same award again leaves it marked.
  if (selectAwardSlotData) selectAwardSlotData->Select(false);
  selectAwardSlotData = std::move(award);
  const auto& chosen = selectAwardSlotData;
  SelectItem->SetActive(chosen != nullptr);
  // Sockets and texts are cleared for each choice, because Describe sets some of them only for
  // certain types, and those of the last prize would remain.
  SocketTagRoot->SetActive(false);
  for (engine::Label* label : {Desc.Get(), AddCount.Get(), Proportion.Get()}) label->text = "";
  if (!chosen) return;
  chosen->Select(true);
  GachaController::SetAwardItem(SelectItem.Get(), *chosen->cardBagContent, isPerview);
  Proportion->text = chosen->ChanceText();
  Describe(*chosen->cardBagContent);
}

void PrizeDetails::Describe(const Kivra::Blueprint::CardBagContent& prize) {
  using Kivra::Blueprint::ContentType;
  TItem item = TItem::Of(prize.ContentType(), prize.ArticleID(), prize.Amount());
  bool isGoods = item.type == TItemType::Stuff || item.type == TItemType::Ticket;
  // Other types keep the empty text that Choose has set.
  if (isGoods) Desc->text = item.Description();
  // Shows 0 for a decoration, because its points count for the town and not for the player.
  AddCount->text = std::to_string(item.type == TItemType::Artifact ? 0 : item.Points().value_or(0));
  // For a prize without equipment the socket row stays hidden, as Choose left it.
  if (auto equipment = GachaController::EquipmentOf(prize)) ShowSockets(*equipment);
}

void PrizeDetails::ShowSockets(const Kivra::Blueprint::Equipment& equipment) {
  SocketTagRoot->SetActive(true);
  const auto& sockets = equipment.Sockets();
  auto tags = GUIUtil::CreateItem<engine::Sprite>(SocketTagRoot.Get(), static_cast<int>(sockets.size()), true);
  for (std::size_t i = 0; i < tags.size(); i++) {
    tags[i]->spriteName = GUIUtil::GetEquipmentSocketSpriteName1(EquipmentExtensionMethods::ToSocket(sockets[i]));
  }
  SocketTagRoot->GetComponent<engine::Grid>()->Reposition();
}
