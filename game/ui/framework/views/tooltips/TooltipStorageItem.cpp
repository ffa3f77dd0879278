/*
 * Describes a stored item beside its target, with buttons for going to its source and for the
 * workers' food list. Both public update calls store their arguments through Open; OnUpdateView
 * then resets the view, lets Describe read the design tables and the player's stores, writes the
 * texts and starts the routine that reveals the tooltip. It also starts a timer that hides it,
 * unless a list of dates is wanted: then it sends a request, and SetBarnDetailList fills in the
 * lines.
 */
#include "game/ui/framework/views/tooltips/TooltipStorageItem.h"

#include "engine/physics/Collider2D.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "game/data/DataManager.h"
#include "game/data/people/MasterData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageFurnitureData.h"
#include "game/data/player/StorageTicketData.h"
#include "game/data/player/TItemType.h"
#include "game/design/BlueprintStorage.h"
#include "game/interaction/guidance/ShortCutHelper.h"
#include "game/net/NetMessageContext.h"
#include "game/net/requests/BarnRequests.h"
#include "game/net/requests/MasterRequests.h"
#include "game/text/NumberExtensions.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/placement/TAlign.h"
#include "game/ui/framework/lists/DetailedSlot.h"
#include "game/ui/framework/lists/UIReuseGrid.h"
#include "game/ui/framework/views/items/ItemTexts.h"
#include "schema/design/Clothing.h"
#include "schema/design/Furniture.h"
#include "schema/design/Stuff.h"
#include "schema/design/Ticket.h"
#include "schema/wire/Barn.h"

#include <algorithm>
#include <cmath>
#include <utility>

using engine::SceneObject;
using engine::Vector3;

static const engine::Declares<TooltipStorageItem, WidgetBaseEx> declaredTooltipStorageItem(
    "TooltipStorageItem", [](auto& type) {
      type.Field("_topCountLabel", &TooltipStorageItem::_topCountLabel);
      type.Field("_bottomCountLabel", &TooltipStorageItem::_bottomCountLabel);
      type.Field("BtnAdd2MasterAutoSupply", &TooltipStorageItem::BtnAdd2MasterAutoSupply);
      type.Field("BtnRemove2MasterAutoSupply", &TooltipStorageItem::BtnRemove2MasterAutoSupply);
      type.Operation("OnClickShortCut", &TooltipStorageItem::OnClickShortCut);
      type.Operation("OnClickAdd2MasterAutoSupply", &TooltipStorageItem::OnClickAdd2MasterAutoSupply);
      type.Operation("OnClickRemove2MasterAutoSupply", &TooltipStorageItem::OnClickRemove2MasterAutoSupply);
      type.Operation("OnClickClose", &TooltipStorageItem::OnClickClose);
    });

constexpr float kHidden = 0.01f;  // opacity until the tooltip is placed

void TooltipStorageItem::Awake() {
  panel = GetComponent<engine::Panel>();
  panel->alpha = kHidden;
}

void TooltipStorageItem::UpdateView(std::int32_t refId, SceneObject* newTarget, StorageType type, bool offersShortCut) {
  Open(refId, newTarget, type, offersShortCut, false);
}

void TooltipStorageItem::UpdateViewHideCount(std::int32_t refId, SceneObject* newTarget, StorageType type,
                                             bool offersShortCut) {
  Open(refId, newTarget, type, offersShortCut, true);
}

void TooltipStorageItem::Open(std::int32_t refId, SceneObject* newTarget, StorageType type, bool offersShortCut,
                              bool hidesCount) {
  // The members are set before the base class opens the view, because OnUpdateView takes no
  // arguments and reads them from here.
  refID = refId;
  storageType = type;
  isShowShortCut = offersShortCut;
  hideHaveCount = hidesCount;
  TargetTooltip::Open(newTarget);
}

// -- The texts.

void TooltipStorageItem::ShowPart(const char* path, bool shown) const { viewTransform->At(path)->SetActive(shown); }

void TooltipStorageItem::ShowText(const char* path, const std::string& text) const {
  // An empty text hides its part. Equipment, for example, gets no description, so that part
  // disappears.
  ShowPart(path, !text.empty());
  Write(path, text);
}

std::unique_ptr<TooltipStorageItem::Description> TooltipStorageItem::DescribeStuff() {
  auto stuff = Designs().Stuff->Item(refID);
  if (!stuff) return nullptr;
  const MyAvatarData& player = Me();
  ItemTexts texts = ItemTexts::Of(TItemType::Stuff, refID);
  // Silo items are counted in the seed store and the others in the stuff store. A store that is
  // null gives a count of 0.
  const auto& storage = stuff->Type() == Kivra::Blueprint::StuffType::Silo ? player.Seed : player.Stuff;
  // Only stuff sets this. For the other kinds it keeps the false from OnUpdateView, so no list of
  // dates opens for them.
  expires = stuff->ExpireTime() > 0;

  bool canGoThere = player.Level >= stuff->LevLimit() && isShowShortCut && DataManager::Instance().IsInMyTown() &&
                    DataManager::Instance().IsOutdoor() && !UIManager::Instance().IsTutorialMode();
  // The helper is asked last, when the level, the caller's wish, the place and the tutorial all
  // permit the button. It gets true here and false in OnClickShortCut, where the player really
  // goes.
  ShowPart("layout/tail/shortcut", canGoThere && ShortCutHelper::Stuff(refID, true));
  if (WidgetManager::Instance().IsActive("Storage Widget") && stuff->EatVit() > 0) {
    ShowMasterButtons(true);
    texts.desc += " " + StringUtil::GetUIString("Warehouse_Tips_01", std::to_string(stuff->EatVit()),
                                                std::to_string(stuff->EatEnergy()));
    // OnUpdateView undoes this move for the next item by means of shortCutPlace_.
    viewTransform->At("layout/tail/shortcut")->SetLocalPosition({80, -60, 0});  // beside the workers' button
  }
  return std::make_unique<Description>(
      Description{texts.name, texts.desc, storage ? storage->FindItemByRefID(refID) : 0, stuff->LevLimit()});
}

std::unique_ptr<TooltipStorageItem::Description> TooltipStorageItem::DescribeFurniture() const {
  auto furniture = Designs().Furniture->Item(refID);
  if (!furniture) return nullptr;
  // Shows one of two figures: a cost of 3 writes "+3" into interior_cost, while a cost of 0 writes
  // the interior points into prosperity_point. OnUpdateView has hidden both parts before, so the
  // other one stays hidden.
  bool costsRoom = furniture->CostInteriorPoint() >= 1;
  const char* points = costsRoom ? "layout/body/interior_cost" : "layout/body/prosperity_point";
  ShowPart(points, true);
  Write(std::string(points) + "/label",
        "+" + ToNumberString(costsRoom ? furniture->CostInteriorPoint() : furniture->InteriorPoint()));
  const auto& storage = Me().Furniture;
  ItemTexts texts = ItemTexts::Of(TItemType::Furniture, refID);
  return std::make_unique<Description>(
      Description{texts.name, texts.desc, storage ? storage->FindItemByRefID(refID) : 0, furniture->LevLimit()});
}

std::unique_ptr<TooltipStorageItem::Description> TooltipStorageItem::Describe() {
  const BlueprintTables& tables = Designs();
  const MyAvatarData& player = Me();
  if (storageType == StorageType::Crop || storageType == StorageType::Stuff) return DescribeStuff();
  if (storageType == StorageType::Furniture) return DescribeFurniture();
  // A storage type that no branch handles ends with this empty description and not with nullptr,
  // so the tooltip still opens, with a count of 0 and no texts.
  auto described = std::make_unique<Description>();
  if (storageType == StorageType::Equipment) {
    auto equipment = tables.Equipment->Item(refID);
    if (!equipment) return nullptr;
    described->name = ItemTexts::Of(TItemType::Equipment, refID).name;
    described->count = player.GetEquipmentCountInClothBag(refID) + player.GetEquipmentCountInClothCabinet(refID);
    described->level = equipment->LevLimit();
  } else if (storageType == StorageType::Ticket) {
    auto ticket = tables.Ticket->Item(refID);
    if (!ticket) return nullptr;
    ItemTexts texts = ItemTexts::Of(TItemType::Ticket, refID);
    described->name = texts.name;
    described->desc = texts.desc;
    described->count = player.Ticket ? player.Ticket->GetCount(refID) : 0;
    described->level = ticket->LevLimit();
  }
  return described;
}

// Keeps the template's place, because DescribeStuff may move the button and OnUpdateView has to
// put it back.
void TooltipStorageItem::OnSetupView() { shortCutPlace_ = viewTransform->At("layout/tail/shortcut")->LocalPosition(); }

void TooltipStorageItem::OnUpdateView() {
  // Ends what an earlier opening left behind. Its timer would otherwise close the tooltip too
  // early for the new item, and its subscription would stay beside the new one.
  disposables.Clear();
  hiding.Stop();
  panel->alpha = kHidden;
  if (!target) return Hide();
  expires = false;
  // The same view serves one item after another, so the parts that Describe may switch on are
  // switched off first. This has to come before Describe, or it would undo its work.
  for (auto* part : {"layout/body/prosperity_point", "layout/body/interior_cost", "layout/tail/shortcut"}) {
    ShowPart(part, false);
  }
  ShowPart("layout/tail/have", !hideHaveCount);
  ShowMasterButtons(false);
  ShowPart("DetailedList", false);
  _topCountLabel->object->SetActive(false);
  viewTransform->At("layout/tail/shortcut")->SetLocalPosition(shortCutPlace_);
  std::unique_ptr<Description> described = Describe();
  if (!described) return;

  Write("layout/tail/have", ToNumberString(described->count));
  ShowText("layout/body/name", described->name);
  ShowText("layout/body/descBg/desc", described->desc);
  // The lock shows only below the level: an item of level 12 is locked for a player at 11 but not
  // at 12.
  ShowPart("layout/tail/locked", Me().Level < described->level);
  Write("layout/tail/locked/value", StringUtil::GetLevel(described->level));
  // Fits the frame again whenever the layout's size changes. The handler captures `this`, so the
  // subscription must not outlive the tooltip; disposables holds it until the next update.
  viewTransform->Find("layout")
      ->GetComponent<TAlign>()
      ->OnDimensionChangedAsObservable()
      .Subscribe([this] { UpdateLayout(); })
      .EndWith(disposables);
  StartRoutine(Appear());
  // The wish for a list counts for one opening. The exchange resets it even if the item does not
  // go bad, so a caller has to set it again before the next UpdateView.
  bool showsDetail = std::exchange(isShowDetail, false) && expires;
  ShowPart("DetailedList", showsDetail);
  if (showsDetail) {
    UpdateDetail(refID);
  } else {
    // Only a tooltip without the list gets the timer, so that the player has time to read the
    // dates.
    hiding = StartRoutine(HideLater());
  }
}

void TooltipStorageItem::HideBottomCountAndShowTop(std::int64_t numerator, std::int32_t denominator) {
  _bottomCountLabel->object->SetActive(false);
  _topCountLabel->object->SetActive(true);
  std::string have = ToNumberString(numerator);
  // Marks a count that is too small with a colour: 3 of 5 becomes "[FC321D]3[-]/5", while 5 of 5
  // is plain "5/5".
  if (numerator < denominator) have = "[FC321D]" + have + "[-]";
  _topCountLabel->text = have + "/" + ToNumberString(denominator);
}

// -- The layout.

// Fits the frame to the content. The frame is centred, so its size is twice the content's longer side.
void TooltipStorageItem::UpdateLayout() {
  // The subscription can call this after the target was cleared at the end of shrinking, and
  // without a target there is no place to compute.
  if (!target) return;
  engine::Rect content = viewTransform->At<TAlign>("layout")->Dimension;
  // Content from x -100 with a width of 260 reaches 100 to the left and 160 to the right. The
  // longer side counts twice, and the margin of 40 makes the width 360.
  int width = static_cast<int>(2 * std::max(-content.x, content.x + content.width)) + 40;
  int height = static_cast<int>(2 * std::max(-content.y, content.y + content.height)) + 45;
  viewTransform->At<engine::Widget>("frame")->SetSize({static_cast<float>(width), static_cast<float>(height)});
  PlaceBesideTarget(width, height);
  // The list of dates opens towards the middle of the screen.
  SceneObject* list = viewTransform->Find("DetailedList/BG");
  Vector3 place = list->LocalPosition();
  // Takes the absolute value first, so that repeated calls do not flip the list back and forth:
  // from 200 or -200 it goes to -200 if the tooltip is right of the centre, else to 200.
  place.x = std::abs(place.x) * (object->LocalPosition().x > 0 ? -1.0f : 1.0f);
  list->SetLocalPosition(place);
}

engine::Routine TooltipStorageItem::Appear() {
  // Aligns at once, so that UpdateLayout measures the new texts and not the previous item's. The
  // panel becomes opaque a frame later, when the tooltip is in place.
  viewTransform->At<TAlign>("layout")->AlignNow();
  UpdateLayout();
  co_yield nullptr;
  panel->alpha = 1;
}

engine::Routine TooltipStorageItem::HideLater() {
  co_yield engine::WaitForSeconds(1.8);
  Hide();
}

// -- Items that go bad.

void TooltipStorageItem::UpdateDetail(std::int32_t id) { NetworkHelper::SendBarnItemDetailGet(id); }

void TooltipStorageItem::SetBarnDetailList(const std::vector<std::shared_ptr<Kivra::BarnDetailItem>>& details) {
  if (!viewTransform) return;
  ShowPart("DetailedList", !details.empty());
  // Without the list, the tooltip closes soon.
  if (details.empty() && !hiding.IsRunning()) hiding = StartRoutine(HideLater());
  std::vector<std::shared_ptr<DetailedData>> lines;
  for (auto& item : details) lines.push_back(std::make_shared<DetailedData>(item->Day(), item->BarnItemCount()));
  viewTransform->At<UIReuseGrid>("DetailedList/BG/List/View/Rows")->Fill(lines);
}

// -- The buttons.

void TooltipStorageItem::ShowMasterButtons(bool canBeEaten) const {
  bool isEaten = false;
  if (canBeEaten) {
    // The food list is read only for items that can be eaten, so the resetting call with false
    // does not touch MasterData. An eatable item then shows exactly one of the two buttons, and
    // others show none.
    auto& foods = Me().MasterData->AutoEatItemList();
    isEaten = std::ranges::count(foods, refID) > 0;
  }
  BtnAdd2MasterAutoSupply->SetActive(canBeEaten && !isEaten);
  BtnRemove2MasterAutoSupply->SetActive(canBeEaten && isEaten);
}

// Disables the button for half a second, against a second touch by mistake.
engine::Routine TooltipStorageItem::DisableForAWhile(engine::Ref<engine::Component> pressed) {
  // The button arrives as a Ref and not as a plain pointer, because the routine goes on after the
  // click handler has returned. The collider is tested again after the wait, since the button may
  // be gone by then.
  engine::Ref<engine::Collider2D> collider = pressed ? pressed->GetComponent<engine::Collider2D>() : nullptr;
  if (!collider) co_return;
  collider->SetEnabled(false);
  co_yield engine::WaitForSeconds(0.5);
  if (collider) collider->SetEnabled(true);
}

void TooltipStorageItem::OnClickShortCut(engine::Component* pressed) {
  StartRoutine(DisableForAWhile(pressed));
  std::int32_t stuffID = refID;  // a copy, because closing the screens may destroy this tooltip
  // Hides the target's screen first: a pop-up would stay open when the screen below it closes.
  if (auto* screen = target ? target->GetComponentInParent<WidgetBase>() : nullptr) screen->Hide();
  UIManager::Instance().ChangeToBasicState();
  // Uses the copy alone: after the screens have closed, no member of this tooltip may be read.
  ShortCutHelper::Stuff(stuffID, false);
}

void TooltipStorageItem::OnClickAdd2MasterAutoSupply(engine::Component* pressed) { SetAutoFood(pressed, true); }
void TooltipStorageItem::OnClickRemove2MasterAutoSupply(engine::Component* pressed) { SetAutoFood(pressed, false); }

void TooltipStorageItem::SetAutoFood(engine::Component* pressed, bool add) {
  StartRoutine(DisableForAWhile(pressed));
  // Blocks the screen until the answer: each request sends the whole list of foods, so the next one needs the list from
  // this answer.
  WidgetManager::Instance().ShowUIWait("Storage Widget");
  // The guard and not the success handler removes the wait, because a failed request would
  // otherwise leave the screen blocked. The tooltip closes only on success, so after a failure the
  // player can press again.
  NetworkHelper::SendMasterSetAutoFoodReq(refID, add)
      ->Releasing(NetworkHelper::Guard([] { WidgetManager::Instance().HideUIWait(); }))
      ->OnSuccess(object, [this] { Hide(); });
}
