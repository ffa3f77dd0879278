/*
 * Lists the card bags on offer and shows the number of tickets. A change of the bags rebuilds the
 * rows, while a change of the tickets rewrites only their number. UpdateCachList also gathers the
 * advert bags, which the rows pass along when an advert pays for a draw. When a countdown in a row
 * ends, the row calls AskWhatFollows, which sends a request.
 */
#include "game/ui/screens/draws/GachaWidget.h"

#include "engine/physics/Collider2D.h"
#include "engine/reactive/Observable.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageTicketData.h"
#include "game/foundation/ServerTime.h"
#include "game/net/requests/RouletteRequests.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/lists/UIReuseGrid.h"
#include "game/ui/screens/draws/GachaController.h"
#include "game/ui/screens/draws/GachaSlot.h"
#include "schema/design/Gacha.h"
#include "schema/design/Ticket.h"

static const engine::Declares<GachaWidget, PopupBaseType1> declaredGachaWidget("GachaWidget", [](auto& type) {
  type.Field("slotGrid", &GachaWidget::slotGrid);
  type.Field("emptyMark", &GachaWidget::emptyMark);
  type.Operation("OnClickBuy", &GachaWidget::OnClickBuy);
  type.Operation("OnClickClose", &GachaWidget::OnClickClose);
});

void GachaWidget::Open() {
  UIManager& ui = UIManager::Instance();
  ui.ChangeToBasicState();
  if (ui.HudCanOpenUI()) ui.ChangeToGUIView<GachaWidget>(kID, GUIViewOption::Default);
}

void GachaWidget::Start() { SetupViewTransform(object->At("Child")); }

void GachaWidget::OnSetupView() {
  MyAvatarData& me = Me();
  me.GachaChangedAt.Subscribe([this] { UpdateView(); }).EndWith(this);
  me.Ticket->FxChangedAt.Subscribe([this] { UpdateRes(); }).EndWith(this);
}

void GachaWidget::UpdateView() {
  UpdateRes();
  UpdateCachList();
}

void GachaWidget::UpdateRes() {
  viewTransform->At<engine::Label>("Raffle/Number")->text = std::to_string(GachaController::GetTicketCount());
}

void GachaWidget::UpdateCachList() {
  constexpr std::int32_t kLastListed = 500;
  const auto& bags = GachaController::GetCachaLsit();
  // An empty list leaves the former rows and adGachaList as they are.
  if (bags.empty()) return;
  adGachaList.clear();
  std::vector<std::shared_ptr<GachaSlotData>> rows;
  for (const auto& bag : bags) {
    if (!bag->Cfg) continue;  // the tables of this version lack the bag
    // Comes before the tests below, so an advert bag that gets no row, because its ID is above 500
    // or its time is over, still takes its turn in adGachaList.
    if (bag->Cfg->CurrencyType() == Kivra::Blueprint::CurrencyType::Advert) adGachaList.push_back(bag);
    // A default TakedownTime means that the bag has no end. A bag that ends exactly now already
    // counts as over.
    bool isOver = bag->TakedownTime != engine::DateTime() && bag->TakedownTime <= ServerNow();
    if (bag->ID <= kLastListed && !isOver) rows.push_back(std::make_shared<GachaSlotData>(bag->ID, this));
  }
  slotGrid->object->Parent()->SetActive(!rows.empty());
  emptyMark->SetActive(rows.empty());
  slotGrid->Fill(rows);
}

void GachaWidget::AskWhatFollows(engine::DateTime endedAt) {
  // insert reports true only for a time that is new to the set, so several rows that end together
  // cause one request.
  if (askedAfter_.insert(endedAt).second) NetworkHelper::SendGachaRead();
}

void GachaWidget::OnClickBuy(engine::SceneObject* button) {
  if (!IsExpanded()) return;
  auto* collider = button->GetComponent<engine::Collider2D>();
  // Bars further taps on the button until the timer fires, so a quick second tap does not ask for
  // the purchase view again. The timer is tied to the collider that its callback turns back on.
  collider->SetEnabled(false);
  engine::Timer(0.5).Subscribe([rested = engine::Ref(collider)] { rested->SetEnabled(true); }).EndWith(collider);
  GachaController::ShowBuyView(Kivra::Blueprint::CurrencyType::Ticket);
}
