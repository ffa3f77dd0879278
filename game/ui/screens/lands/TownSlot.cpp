/*
 * Draws one card of the list of lands and starts the journey to its land. UpdateData stores the
 * cell, and UpdateView clears the card before it fills it as a land, the home land or the last
 * card, depending on TownRef and TownID. The click handlers work on the stored cell and do nothing
 * without one. The land's token decides whether the player may travel and whether a payment
 * reminder comes first.
 */
#include "game/ui/screens/lands/TownSlot.h"

#include "engine/platform/time/Clock.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "game/core/GameManager.h"
#include "game/core/SceneTransitions.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/core/config/EntryMetaInfo.h"
#include "game/data/DataManager.h"
#include "game/data/town/LandMetaData.h"
#include "game/data/town/TownData.h"
#include "game/design/BlueprintExtensions.h"
#include "game/design/BlueprintStorage.h"
#include "game/services/PackingBoxItemData.h"
#include "game/services/PackingManager.h"
#include "game/text/FillIn.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/buttons/TButtonEnabler.h"
#include "game/ui/framework/components/buttons/TButtonScale.h"
#include "game/ui/framework/components/content/URLTexture.h"
#include "game/ui/framework/dialogs/AskPlayer.h"
#include "game/ui/screens/lands/PackingLandTip.h"
#include "schema/design/Land.h"
#include "schema/design/Town.h"
#include "schema/text/World.h"
#include "schema/wire/Nft.h"
#include "schema/wire/Town.h"

static const engine::Declares<TownSlot, LandSlot> declaredTownSlot("TownSlot", [](auto& type) {
  type.Field("URLTexture", &TownSlot::URLTexture);
  type.Operation("OnClickSwitch", &TownSlot::OnClickSwitch);
  type.Operation("OnClickHelp", &TownSlot::OnClickHelp);
  type.Operation("OnPressViewTexture", &TownSlot::OnPressViewTexture);
});

// Makes a token's details from the land's own, for a land whose token is not in the player's wallet.
static std::shared_ptr<PackingBoxItemData> TokenFromMetaData(const std::shared_ptr<Kivra::TownLand>& land) {
  using Parse = Kivra::LandParse;
  // Pairs the key of a detail with the setter that receives it, so a further text detail needs
  // just a new row here.
  static constexpr std::pair<const char*, void (Parse::*)(std::string)> kFields[] = {
      {"Description", &Parse::SetDescription},
      {"Name", &Parse::SetName},
      {"Image", &Parse::SetImage},
      {"Classification", &Parse::SetClassification},
      {"Rarity", &Parse::SetRarity},
      {"Attribute", &Parse::SetAttribute},
      {"Elf", &Parse::SetElf},
      {"EnvironmentMain", &Parse::SetEnvironmentMain},
      {"EnvironmentSub", &Parse::SetEnvironmentSub},
      {"Uniqueitem", &Parse::SetUniqueitem},
      {"ResourceRight", &Parse::SetResourceRight},
      {"ResourceCenter", &Parse::SetResourceCenter},
      {"ResourceLeft", &Parse::SetResourceLeft}};
  // Without details there is nothing to show, and OnClickHelp then opens no tip.
  if (!land || land->MetaData().empty()) return nullptr;
  Parse token;
  for (auto [key, set] : kFields) (token.*set)(TownSlot::GetDicVal(land, key));
  token.SetExpirationDate(LandMetaData::ExpirationDate(land));
  return std::make_shared<PackingBoxItemData>(token);
}

std::string TownSlot::GetDicVal(const std::shared_ptr<Kivra::TownLand>& land, const std::string& key) {
  return LandMetaData::Get(land, key);
}

std::string TownSlot::MetaData(const std::string& key) const {
  return GetDicVal(LandMetaData::FindLand(data->TownID), key);
}

std::string TownSlot::PictureUrl() const { return data && data->TownID > TownCellData::kHome ? MetaData("Image") : ""; }

void TownSlot::UpdateData(const std::shared_ptr<IReuseCellData>& cellData) {
  data = std::dynamic_pointer_cast<TownCellData>(cellData);
  UpdateView();
}

void TownSlot::UpdateView() {
  // Starts from an empty card, because a card can be given a new cell. Otherwise the last card
  // could keep the title and buttons of a land that it showed before.
  for (const char* part : {"lock", "title", "help", "switch"}) object->At(part)->SetActive(false);
  object->At<engine::Label>("reserved")->text = "";
  URLTexture->object->SetActive(data && (data->TownRef || data->TownID <= TownCellData::kHome));
  if (!data) return;
  if (data->TownRef) return ShowLand();
  if (data->TownID == TownCellData::kHome) return ShowHome();
  // A land whose design was not found has no TownRef and stays a blank card. The last card has the
  // ID kMoreLand, which is -1, and goes on to the text below.
  if (data->TownID >= 0) return;
  URLTexture->Load(ResourceHelper::GetMultiTownTexture("Ground1_1"));
  object->At<engine::Label>("reserved")->text =
      FillIn(StringUtil::GetUIString("Buy_More_Land"), {GameManager::EntryMeta->OrvUrl});
}

void TownSlot::ShowHome() {
  auto town = Designs().Town->Item(TownCellData::kHome);
  if (town) URLTexture->Load(ResourceHelper::GetMultiTownTexture(town->Name()));
  auto texts = BlueprintExtensions::L10N(town);
  ShowTexts(texts->ExtName(), texts->Desc());
  ShowSwitch();
}

void TownSlot::ShowLand() {
  std::string url = PictureUrl();
  URLTexture->Load(url, url, true, url.empty());
  const std::string &main = data->TownRef->EnvironmentMain(), &sub = data->TownRef->EnvironmentSub();
  // Equal elements count as one: Gaia with Gaia takes the text for a main element, Gaia with
  // Plasma the text for main and sub.
  std::string elements =
      main == sub ? StringUtil::GetUIString("Main_Element_Land") : StringUtil::GetUIString("MainSub_Element_Land");
  ShowTexts(LandMetaData::Name(LandMetaData::FindLand(data->TownID)),
            FillIn(elements, {StringUtil::GetElementName(main), StringUtil::GetElementName(sub)}));
  object->At("help")->SetActive(true);
  object->At("lock")->SetActive(PackingManager::Instance().CheckNFTPastDue(PackType::Land, data->TownID));
  ShowSwitch();
}

void TownSlot::ShowTexts(std::string title, std::string reserved) {
  object->At("title")->SetActive(true);
  object->At<engine::Label>("title/label")->text = std::move(title);
  object->At<engine::Label>("reserved")->text = std::move(reserved);
}

void TownSlot::ShowSwitch() {
  // The button stays visible for the land that the player is on, but it is disabled and loses its
  // press effect.
  bool isElsewhere = data->TownID != DataManager::Instance().Town->TownRefID;
  object->At("switch")->SetActive(true);
  object->At<TButtonEnabler>("switch")->enableButton = isElsewhere;
  object->At<TButtonScale>("switch")->SetEnabled(isElsewhere);
}

void TownSlot::OnClickSwitch() {
  constexpr double kDeafFor = 0.5;
  PackingManager& tokens = PackingManager::Instance();
  // Checks the token before the deaf time is set, so a refused click does not block the next one.
  // After an accepted click at 10.0 seconds, clicks are ignored until 10.5.
  if (!data || engine::Clock::Time() < deafUntil_ || !tokens.CheckNFTCanUse(PackType::Land, data->TownID)) return;
  deafUntil_ = engine::Clock::Time() + kDeafFor;
  DataManager& game = DataManager::Instance();
  // Copies both IDs, because the card may hold another cell by the time the player answers the
  // reminder.
  auto travel = [townID = game.Town->ID, page = data->TownID] { SceneHelper::LeaveTown(townID, page); };
  // The reminder appears when the player is in their own town and the land's token is past due.
  // Otherwise the journey starts at once.
  if (!game.IsInMyTown() || !tokens.CheckNFTPastDue(PackType::Land, data->TownID)) return travel();
  std::string name = MetaData("Name");
  std::erase(name, ' ');
  AskPlayer::Okay(name + StringUtil::GetUIString("Payment_Reminder_01"), travel);
}

void TownSlot::OnClickHelp() {
  if (!data) return;
  auto token = PackingManager::Instance().GetDataBySid(PackType::Land, data->TownID);
  // The player's own token takes precedence; the land's details are the fallback.
  if (!token) token = TokenFromMetaData(LandMetaData::FindLand(data->TownID));
  if (!token) return;
  if (auto* tip = WidgetManager::Instance().Show<PackingLandTip>()) tip->RefreshView(*token);
}
