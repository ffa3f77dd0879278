// The finished products of the factory screen, and how the player sweeps them up.

#include "engine/platform/device/Input.h"
#include "engine/scene/Guarded.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/touch/InterfaceInput.h"
#include "game/data/DataManager.h"
#include "game/data/player/AssetBasketData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/data/town/production/FactoryData.h"
#include "game/design/BlueprintStorage.h"
#include "game/net/requests/FactoryProductRequests.h"
#include "game/net/requests/Unanswered.h"
#include "game/services/rewards/AssetChangesetManager.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/screens/factory/FactoryCompleteSlot.h"
#include "game/ui/screens/factory/FactoryWidget.h"
#include "schema/design/Stuff.h"
#include "schema/wire/FactoryProduct.h"

using engine::SceneObject;

// Shows the finished products in a grid and turns a finger's sweep over them into collect
// requests. ResetCompleteLayout() draws completeList. While a finger is down, Sweep() hands the
// icon under it to CollectProduct(), which moves the product from completeList to collectProducts
// and destroys its cell. Once no finger is down, SendCollectedProducts() sends the gathered
// product numbers together. Sweeping pauses while a recipe is dragged, the queue is edited or the
// factory is locked, and products gathered before that stay in collectProducts.
void FactoryWidget::ResetCompleteLayout() {
  std::vector<SceneObject*> cells = completeGrid->object->Children();
  while (cells.size() < completeList.size())
    cells.push_back(SceneObject::Instantiate(completeSlot->Root(), completeGrid->object));
  for (std::size_t i = 0; i < cells.size(); i++) {
    cells[i]->SetName(std::to_string(i));
    // Surplus cells are hidden, not destroyed: with four cells and two products, cells 2 and 3 go
    // inactive and can be used again.
    cells[i]->SetActive(i < completeList.size());
    if (i >= completeList.size()) continue;
    auto* slot = cells[i]->GetComponent<FactoryCompleteSlot>();
    slot->UpdateView(completeList[i]);
    if (completeList[i]->ProductNo() != effectProductId) continue;
    slot->PlayAddFx();
    // Cleared so that the next layout does not play the effect again.
    effectProductId = 0;
  }
  completeGrid->Reposition();
}

engine::Routine FactoryWidget::FirstCompleteSlotEffect() {
  std::vector<engine::Ref<FactoryCompleteSlot>> slots;
  for (auto* slot : completeGrid->object->GetComponentsInChildren<FactoryCompleteSlot>()) slots.emplace_back(slot);
  for (const auto& slot : slots) {
    co_yield engine::WaitForSeconds(0.1);
    // A sweep can destroy a slot during the waits, so each reference is tested before use.
    if (slot) slot->PlayAddFx();
  }
}

void FactoryWidget::Sweep() {
  if (isRecipeDragging || orderChangeMode || factoryData->IsLocked()) return;
  if (engine::Input::Touches().empty()) return SendCollectedProducts(false);
  SceneObject* touched = engine::InterfaceInput::ObjectAt(engine::Input::TouchPosition());
  if (touched && touched->Parent() && touched->Parent()->GetComponent<FactoryCompleteSlot>()) CollectProduct(touched);
}

void FactoryWidget::CollectProduct(SceneObject* icon) {
  auto* slot = icon->Parent()->GetComponent<FactoryCompleteSlot>();
  if (collectProducts.contains(slot->product->ProductNo())) return;
  // Storage must have room for everything gathered but not yet sent: with counts 1 and 2 pending
  // and 1 here, it must take 4. Otherwise the pending products are sent and this one stays in the
  // grid.
  std::int64_t total = slot->count;
  for (const auto& [productNo, count] : collectProducts) total += count;
  if (!Me().Stuff->CanInsertToStorage(total)) {
    SendCollectedProducts(false);
    return UIManager::Instance().StorageFullOnGUI(Kivra::Blueprint::StuffType::Barn);
  }

  collectProducts[slot->product->ProductNo()] = slot->count;
  std::erase(completeList, slot->product);
  if (!assetBasket) assetBasket = std::make_shared<AssetBasketData>();
  if (auto stuff = Designs().Stuff->Item(slot->product->ItemRef())) {
    // The position has to be read before the cell is destroyed below.
    engine::Vector2 from = GUIUtil::UIWorldToUIScreenPoint(slot->object->Position());
    AssetChangesetManager::Instance().EnqueueRewardEffectStuff(*assetBasket, from.x, from.y, *stuff, slot->count, 1, 0);
  }
  slot->object->DestroyNow();
}

void FactoryWidget::SendCollectedProducts(bool isClosing) {
  if (collectProducts.empty()) return;
  bool holdsLock = factoryData->TryLock();
  if (!holdsLock && !isClosing) return;
  std::vector<std::int64_t> numbers;
  // Empties the map, so that a second call, such as the one from OnDestroy(), does not send the
  // same products again.
  for (const auto& [productNo, count] : std::exchange(collectProducts, {})) numbers.push_back(productNo);
  auto request = NetworkHelper::SendFactoryProductCollect(std::exchange(assetBasket, nullptr), *factoryData, numbers);
  // A closing screen sends even without the lock, as it gets no later chance. The lock is then
  // held elsewhere and must not be released here.
  if (holdsLock) request->Unlock(factoryData);
  // Shows the real amounts again, because the products that were seen flying have not arrived.
  auto takeBack = [] { AssetChangesetManager::Instance().Flush(); };
  request->OnFailure(takeBack);
  NetworkHelper::WhenUnanswered(request, takeBack);
  request->Releasing(NetworkHelper::Guard(engine::Guarded(this, [this] { ChangeFactoryStatus(); })));
}
