/*
 * Builds the popup menu of the thing that the TFollowObject component points at. A view update
 * throws the old buttons away, makes an entry per available action, sorts and instantiates them,
 * fits the background to their number and then refreshes the info, point, work and element views,
 * which ask for the target anew. buttonInfo holds the entries behind the buttons, and a button's
 * object is named after its action ID, which is how GetButton finds it. LateUpdate claims the
 * menu's room on the screen, and OnDisable gives it back.
 */
#include "game/ui/screens/actionmenu/TargetActionWidget.h"

#include "engine/scene/Declare.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/production/RanchData.h"
#include "game/data/town/production/TreeData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/containers/DictionaryExtensions.h"
#include "game/interaction/TargetActionBase.h"
#include "game/interaction/TargetActionController.h"
#include "game/text/NumberExtensions.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/placement/TFollowObject.h"
#include "game/ui/screens/actionmenu/TargetActionButton.h"
#include "game/ui/screens/actionmenu/TargetActionInfoView.h"
#include "game/ui/screens/masters/ChooseWorkMasterButton.h"
#include "game/ui/screens/shared/ElementLabel.h"
#include "game/ui/screens/storage/StorageItemChooseButton.h"
#include "game/world/fields/FarmController.h"
#include "game/world/fields/FarmManager.h"
#include "game/world/fields/TreeController.h"
#include "game/world/fields/TreeManager.h"
#include "game/world/helpers/Identity.h"
#include "game/world/ranches/RanchController.h"
#include "game/world/ranches/RanchManager.h"
#include "schema/design/Guide.h"
#include "schema/design/Stuff.h"

#include <algorithm>

using engine::SceneObject;

static const engine::Declares<TargetActionWidget, PopupBaseType0> declaredTargetActionWidget(
    "TargetActionWidget", [](auto& type) {
      type.Operation("OnClickElementExplainButton", &TargetActionWidget::OnClickElementExplainButton);
    });

namespace {

constexpr int kButtonsPerRow = 3;
constexpr float kButtonCellWidth = 150, kButtonCellHeight = 120, kButtonsMargin = 45;

// Returns nullptr if hired workers don't look after this thing.
std::shared_ptr<OutdoorGridObjectController> FindWorkplace(const InstanceID& id) {
  if (id.idType == IdentifierType::Ranch) return RanchManager::Instance().Ctrls.Find(id.id);
  if (id.idType == IdentifierType::Tree) return TreeManager::Instance().Ctrls.Find(id.id);
  // Farms have no workplace while the player is in an alliance town. The ranch and tree cases
  // above don't depend on the town.
  if (id.idType != IdentifierType::Farm || DataManager::Instance().IsInAllianceTown()) return nullptr;
  return FarmManager::Instance().Ctrls.Find(id.id);
}

template <class Things>
std::int32_t ElementOf(const Things& things, std::int64_t id) {
  // An ID without an entry in the data gives element 0, so the caller needs no null check.
  auto found = GetOrNull(things, id);
  return found ? found->Element : 0;
}

}  // namespace

void TargetActionWidget::Awake() {
  buttons = object->At("Child/Buttons");
  // Read here, before LayOutButtons first resizes the sprite, because menus with few buttons go
  // back to this size.
  usualBackgroundSize_ = object->At<engine::Sprite>("Child/Background")->Size();
  actionButtonPrefab = WidgetManager::Instance().GetPrefab("Target Action Button");
  itemChooseButtonPrefab = WidgetManager::Instance().GetPrefab("Storage Item Choose Button");
  SetupViewTransform(object->At("Child"));
}

Identity* TargetActionWidget::GetTarget() const {
  SceneObject* target = GetComponent<TFollowObject>()->Target();
  return target ? target->GetComponent<Identity>() : nullptr;
}

// A missing target gives a default InstanceID, so callers can compare its idType without a null
// check.
InstanceID TargetActionWidget::TargetID() const { return GetTarget() ? GetTarget()->ID() : InstanceID(); }

void TargetActionWidget::OnUpdateView() {
  // The entries and buttons of the last update have to go first, since the loop below only
  // appends.
  ReleaseButtons();
  for (auto& action : UIManager::Instance().ActionCtrl->AvailableActions) {
    auto design = Designs().TargetAction->Item(NameOf(action->ButtonID()));
    buttonInfo.push_back({action->ButtonID(), design, action});
  }
  // Sorts downwards by the pair of "has a design" and priority. Priorities 5, none, 9, 5 become 9,
  // 5, 5, none; an entry without a design comes last even after a negative priority. The sort is
  // stable, so equal entries keep the order of AvailableActions.
  std::ranges::stable_sort(buttonInfo, std::greater(), [](const ButtonInfo& info) {
    return std::pair<bool, int>(info.targetActionRef != nullptr,
                                info.targetActionRef ? info.targetActionRef->Priority() : 0);
  });
  // Walks over a copy, so the loop stays valid even if buttonInfo changes while a button is being
  // made.
  for (const ButtonInfo& info : std::vector(buttonInfo)) AddButton(info);

  LayOutButtons();
  UpdateInfoView();
  UpdatePointView();
  UpdateWorkMasterView();
  UpdateElementView();
}

void TargetActionWidget::OnBeginShrink() {
  if (UIManager::Instance().IsTutorialMode()) WidgetManager::Instance().Hide("Touch Arrow Surface Widget");
}

// Keeps the signs of the town away from the menu, which they would shine through.
void TargetActionWidget::LateUpdate() {
  // Repeated in each LateUpdate, so that the room taken follows the menu when it moves or changes
  // its size.
  buttonsRoom_.Take(*object->At<engine::Sprite>("Child/Background"));
  titleRoom_.Take(*object->At<engine::Sprite>("Child/Info/BG/Title"));
  timeRoom_.Take(*object->At<engine::Label>("Child/Info/BG/Time"));
}

void TargetActionWidget::OnDisable() {
  // No LateUpdate corrects the rooms once the component is disabled, so they are given up here.
  buttonsRoom_.Leave();
  titleRoom_.Leave();
  timeRoom_.Leave();
}

void TargetActionWidget::ReleaseButtons() {
  buttonInfo.clear();
  for (SceneObject* button : buttons->Children()) button->DestroyNow();
}

void TargetActionWidget::AddButton(const ButtonInfo& info) {
  // The context of the action decides the kind of button. A UIContextItemChooseButton gets the
  // storage item prefab; another context, or none, gets the plain action prefab.
  auto item = std::dynamic_pointer_cast<UIContextItemChooseButton>(info.action->Context());
  SceneObject* made =
      SceneObject::Instantiate((item ? itemChooseButtonPrefab : actionButtonPrefab)->Root(), buttons.Get());
  made->SetName(NameOf(info.buttonID));
  if (!item) return made->GetComponent<TargetActionButton>()->UpdateView(info.action, info.targetActionRef);

  auto* button = made->GetComponent<StorageItemChooseButton>();
  button->action = info.action;
  // Brings the quantity up to date before mineQty is read on the next line. An item without a
  // design gets no quantity.
  item->UpdateItemQty();
  if (auto stuff = Designs().Stuff->Item(item->itemRefID)) button->SetupQty1(*stuff, item->mineQty);
}

void TargetActionWidget::LayOutButtons() {
  auto* grid = buttons->GetComponent<engine::Grid>();
  auto* background = object->At<engine::Sprite>("Child/Background");
  auto count = static_cast<int>(buttonInfo.size());
  // With fewer than three buttons this size and the centred grid stay as set here. With more, one
  // of the branches below replaces them.
  engine::Vector2 size = usualBackgroundSize_;
  grid->pivot = engine::Pivot::Center;
  grid->maxPerLine = kButtonsPerRow;
  // The statue puts its buttons in a single row and keeps the usual height: four buttons give a
  // width of 4 * 150 = 600.
  if (count >= kButtonsPerRow && TargetID().idType == IdentifierType::AchievementStatue) {
    grid->maxPerLine = count;
    size.x = kButtonCellWidth * static_cast<float>(count);
  } else if (count >= kButtonsPerRow) {
    // Rounds up to whole rows. 3 buttons give 1 row and a height of 120 + 45 = 165; 4 buttons give
    // (4 + 2) / 3 = 2 rows and 285; 7 buttons give 3 rows and 405.
    int rows = (count + kButtonsPerRow - 1) / kButtonsPerRow;
    grid->pivot = engine::Pivot::Bottom;
    size = {kButtonCellWidth * kButtonsPerRow, kButtonCellHeight * static_cast<float>(rows) + kButtonsMargin};
  }
  background->SetSize(size);
  // Comes last, because the grid places the buttons by the pivot and the row length set above.
  grid->Reposition();
}

SceneObject* TargetActionWidget::GetButton(ActionButtonID id) const {
  // The entries are asked first, so the children are searched only for an action that the menu
  // offers.
  return std::ranges::count(buttonInfo, id, &ButtonInfo::buttonID) ? buttons->Find(NameOf(id)) : nullptr;
}

void TargetActionWidget::UpdateInfoView() { object->At<TargetActionInfoView>("Child/Info")->UpdateView(GetTarget()); }

void TargetActionWidget::UpdatePointView() {
  SceneObject* reward = object->Find("Child/Reward");
  if (!reward) return;
  DataManager& data = DataManager::Instance();
  reward->SetActive(TargetID().idType == IdentifierType::House && data.IsInMyTown());
  if (reward->IsActiveSelf()) reward->At<engine::Label>("Point/Label")->text = ToNumberString(Me().Prosperity);
}

void TargetActionWidget::UpdateWorkMasterView() {
  auto* button = GetComponentInChildren<ChooseWorkMasterButton>(true);
  if (!button) return;
  auto workplace = FindWorkplace(TargetID());
  // Without a workplace the button is hidden and keeps its old content, which is replaced before
  // it is shown again.
  button->object->SetActive(workplace != nullptr);
  if (workplace) button->SetWorkContent(workplace);
}

void TargetActionWidget::UpdateElementView() {
  SceneObject* view = object->Find("Child/Element");
  if (!view) return;
  DataManager& data = DataManager::Instance();
  InstanceID id = TargetID();
  view->SetActive((id.idType == IdentifierType::Ranch || id.idType == IdentifierType::Tree) && data.IsInMyTown());
  if (!view->IsActiveSelf()) return;

  // Other types have left the method above, so what is not a ranch here is a tree.
  std::int32_t element =
      id.idType == IdentifierType::Ranch ? ElementOf(data.Ranches, id.id) : ElementOf(data.Trees, id.id);
  ElementLabel::Show(view->At<engine::Label>("Info"), element);
}

void TargetActionWidget::OnClickElementExplainButton() { ElementLabel::Explain(); }
