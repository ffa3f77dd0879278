/*
 * Collects a name, a sign and an emblem for a new guild and pays for its founding. Each accepted
 * change of the name goes into lastName, from which CreatSign rebuilds the letters in Spinner;
 * SpinnerIdx remembers which of them is the sign. SelectClanIcon stores the emblem in
 * clanIconName. OnClickCreate checks these values and the player's money before it sends them, and
 * a change of membership that makes the player chairman opens GuildCreateWidget.
 */
#include "game/ui/screens/guild/joining/BuildAssociationWidget.h"

#include "engine/platform/formats/Unicode.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/InputField.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Markup.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/TextureWidget.h"
#include "engine/widgets/controls/PopupList.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/chat/NameRules.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/social/AssoicationData.h"
#include "game/design/BlueprintStorage.h"
#include "game/net/requests/AssociationRequests.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/buttons/TDoubleClickButton.h"
#include "game/ui/screens/guild/GuildScreens.h"
#include "game/ui/screens/guild/joining/GuildCreateWidget.h"
#include "schema/design/Constant.h"
#include "schema/wire/Association.h"

static const engine::Declares<ClanIconChoice> declaredClanIconChoice("ClanIconChoice", [](auto& type) {
  type.Field("icon", &ClanIconChoice::icon);
});
static const engine::Declares<BuildAssociationWidget, PopupBaseType1> declaredBuildAssociationWidget(
    "BuildAssociationWidget", [](auto& type) {
      type.Field("Spinner", &BuildAssociationWidget::Spinner);
      type.Field("InputName", &BuildAssociationWidget::InputName);
      type.Field("SignList", &BuildAssociationWidget::SignList);
      type.Field("moneyType", &BuildAssociationWidget::moneyType);
      type.Field("moneyCost", &BuildAssociationWidget::moneyCost);
      type.Operation("OnClanNameChange", &BuildAssociationWidget::OnClanNameChange);
      type.Operation("OnChangeSpinner", &BuildAssociationWidget::OnChangeSpinner);
      type.Operation("SelectClanIcon", &BuildAssociationWidget::SelectClanIcon);
      type.Operation("OnClickCreate", &BuildAssociationWidget::OnClickCreate);
      type.Operation("OnClickClose", &BuildAssociationWidget::OnClickClose);
      type.Operation("OnNavigateBack", &BuildAssociationWidget::OnClickClose);
    });

using Kivra::Blueprint::ConstantType;

namespace {

// Returns the name of the currency, such as "Coin". Its icon has the same name.
std::string FoundingCurrency() {
  auto row = Designs().Constant->Item(ConstantType::AssociationConsumeCoinType);
  return row ? row->Value() : std::string();
}

int FoundingPrice() { return ConstantOf(ConstantType::AssociationConsumeCoinNumber); }

// Compares the price with the player's crystals or coins, whichever the design data names. Any
// other currency counts as payable here.
bool CanPayForGuild() {
  const AvatarMoneyData& money = *Me().Money;
  std::string currency = FoundingCurrency();
  if (currency == "Crystal") return money.Crystal() >= FoundingPrice();
  return currency != "Coin" || money.Coin() >= FoundingPrice();
}

void WarnFounder(std::string_view text, AlertMessageType type = AlertMessageType::Info) {
  WidgetManager::Instance().Alert(type, text);
}

}  // namespace

void ClanIconChoice::Start() {
  GetComponent<engine::TextureWidget>()->texture = ResourceHelper::GetItemIconTextureByName(icon);
}

void BuildAssociationWidget::Open() { UIManager::Instance().ChangeToGUIView(kID, GUIViewOption::Default); }

void BuildAssociationWidget::Start() {
  // The label must be found before CreatSign, because ShowSign writes the letter into it.
  clanSignChar = Spinner->object->At<engine::Label>("Label");
  InputName->placeholder = StringUtil::GetUIString("Alliance_Title_01");
  SetupViewTransform(object->At("Child"));
  CreatSign();
  for (const auto& mark : SignList) mark->SetActive(false);
  moneyType->texture = ResourceHelper::GetItemIconTextureByName(FoundingCurrency());
  moneyCost->text = std::to_string(FoundingPrice());
  // The button gets a price only if the guild costs crystals; for other currencies it gets 0.
  TDoubleClickButton::SetPrice(viewTransform->At("Create"), FoundingCurrency() == "Crystal" ? FoundingPrice() : 0);
}

void BuildAssociationWidget::OnSetupView() { UseBackscreen(GetComponent<engine::Panel>(), {}, true); }

void BuildAssociationWidget::OnUpdateView() {
  // Skip(1) drops the first signal, so that showing the screen does not itself count as a change.
  // The subscription ends with whileShown, because each call of OnUpdateView makes a new one.
  Guild()
      .MembershipChangedAt.Skip(1)
      .Subscribe([] {
        // The player may also have been accepted by another guild. That is announced elsewhere.
        if (Guild().AssociationGrade() == Kivra::AssociationGrade::Chairman)
          GuildCreateWidget::Open(GuildResult::CreatSuccess);
      })
      .EndWith(whileShown);
}

void BuildAssociationWidget::OnClanNameChange() {
  constexpr std::size_t kLongest = 8;
  const std::string& name = InputName->text;
  std::string_view fault;
  // Refuses the ordinary space and the wide ideographic one, U+3000.
  if (name.find(' ') != name.npos || name.find("\u3000") != name.npos) {
    fault = "Alert_Filter_Words";
  } else if (engine::Unicode::Decode(name).size() > kLongest) {
    fault = "Alliance_Desc_40";
  }
  if (!fault.empty()) {
    // Puts the last accepted name back, so the letters in Spinner still belong to the name in the
    // field.
    InputName->SetQuietly(lastName);
    return WarnFounder(fault);
  }
  // Must be stored before CreatSign, which reads lastName and not the field.
  lastName = GUIUtil::ReplaceEnterKeyString(name, 1);
  InputName->SetQuietly(lastName);
  CreatSign();
}

void BuildAssociationWidget::CreatSign() {
  std::u32string letters = engine::Unicode::Decode(lastName);
  Spinner->Clear();
  for (char32_t letter : letters) Spinner->AddItem(engine::Unicode::Encode({&letter, 1}));
  // Keeps the chosen position while it still exists. With index 3, a name cut to three letters has
  // only the indexes 0 to 2, so the choice returns to the first letter.
  if (SpinnerIdx >= std::ssize(letters)) SpinnerIdx = 0;
  ShowSign();
}

void BuildAssociationWidget::ShowSign() {
  // An empty name has no letters, so the index must not be used then.
  Spinner->Set(Spinner->items.empty() ? "" : Spinner->items[SpinnerIdx], false);
  clanSignChar->text = Spinner->Value();
}

void BuildAssociationWidget::OnChangeSpinner() {
  // A negative index means that no letter is selected, and the previous choice stays.
  if (Spinner->Index() < 0) return;
  SpinnerIdx = Spinner->Index();
  ShowSign();
}

// The clicked object must carry a ClanIconChoice. A mark is shown only if it lies below that
// object, which also clears the mark of the emblem chosen before.
void BuildAssociationWidget::SelectClanIcon(engine::SceneObject* emblem) {
  if (!emblem) return;
  clanIconName = emblem->GetComponent<ClanIconChoice>()->icon;
  for (const auto& mark : SignList) mark->SetActive(mark->IsChildOf(emblem));
}

// Stops at the first check that fails, so the player sees one warning at a time.
void BuildAssociationWidget::OnClickCreate() {
  if (!IsExpanded()) return;
  if (!DataHelper::FaultOfText(lastName).empty()) {
    return WarnFounder("Alert_Filter_Words", AlertMessageType::Prohibition);
  }
  if (!CanPayForGuild()) return WarnFounder("Alliance_Desc_34");
  if (clanIconName.empty()) return WarnFounder("Alliance_Desc_31");
  // A name that consists only of markup counts as empty. Passing this check also means that
  // lastName has at least one letter, so the index into Spinner's items below is valid.
  if (engine::Markup::Strip(lastName).empty()) return WarnFounder("Alliance_Desc_32");
  // Copies the name, sign and emblem into the request, so later changes on the screen do not alter
  // what is sent.
  NetworkHelper::Pay([name = lastName, sign = Spinner->items[SpinnerIdx], icon = clanIconName] {
    return NetworkHelper::CreateAssoication(name, sign, icon, FoundingCurrency(), FoundingPrice());
  });
}
