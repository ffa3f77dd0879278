/*
 * Fills the panel beside a wheel in two independent steps. Show takes the wheel's current data and
 * sets both buttons and the payment pictures, so it can be repeated whenever the counts change.
 * DownLoadRouletteImages works from rouletteID alone, which must be set first, and loads the
 * banner and the bonus picture, then puts the bonus prize on top.
 */
#include "game/ui/screens/wheels/RouletteMode.h"

#include "engine/render/materials/Texture.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextureWidget.h"
#include "engine/widgets/controls/Button.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/design/BlueprintExtensions.h"
#include "game/design/BlueprintStorage.h"
#include "game/ui/framework/components/content/URLTexture.h"
#include "game/ui/framework/views/items/TItem.h"
#include "game/ui/screens/wheels/Roulette.h"
#include "game/ui/screens/wheels/RouletteButton.h"
#include "game/ui/screens/wheels/RouletteUtils.h"
#include "schema/design/Event.h"
#include "schema/text/Item.h"

static const engine::Declares<RouletteModeByItem> declaredRouletteModeByItem("RouletteModeByItem", [](auto& type) {
  using Mode = RouletteModeByItem;
  type.Field("rouletteID", &Mode::rouletteID);
  type.Field("oneTimeButton", &Mode::_oneTimeButton);
  type.Field("tenTimesButton", &Mode::_tenTimesButton);
  type.Field("percentageProvided", &Mode::_percentageProvided);
  type.Field("bannerTexture", &Mode::_bannerTexture);
  type.Field("bonusAppeal", &Mode::_bonusAppeal);
  type.Field("havingResourceCount", &Mode::_havingResourceCount);
  type.Field("itemIcon", &Mode::_itemIcon);
  type.Field("havingResourceCountPrioritySecond", &Mode::_havingResourceCountPrioritySecond);
  type.Field("itemIconSecond", &Mode::_itemIconSecond);
});

void RouletteModeByItem::Show(const Roulette& roulette) {
  _oneTimeButton->Show(roulette, roulette.RemainingOne, roulette.OnePrice);
  // Ten turns have their own remaining count but no price of their own: at a price of 300 the
  // button shows 3000.
  _tenTimesButton->Show(roulette, roulette.RemainingTen, roulette.OnePrice * 10);
  SetItemIcon(roulette);
}

void RouletteModeByItem::SetItemIcon(const Roulette& roulette) {
  _itemIcon->texture = RouletteUtils::GetPayItemTexture(roulette.PayWay, roulette.PaymentItemId);
  // The second picture is optional, and its reference is empty on panels for wheels with one kind
  // of payment.
  if (_itemIconSecond)
    _itemIconSecond->texture = ResourceHelper::GetStuffIconTextureById(RouletteStakes::kSeedOfTheLands);
}

void RouletteModeByItem::DownLoadRouletteImages() {
  auto bag = Designs().CardBag->Item(rouletteID);
  // An unknown ID or a card bag that is not a wheel leaves the pictures, the bonus included, as
  // they are.
  if (!bag || bag->GachaType() != Kivra::Blueprint::GachaType::Roulette) return;
  // For these bags the localized name and description hold picture addresses rather than text to
  // show, so each language can have its own pictures.
  auto addresses = BlueprintExtensions::L10N(bag);
  // An empty address starts no load, and the widget keeps its present picture.
  if (!addresses->Name().empty()) _bannerTexture->Load(addresses->Name(), "", true, false);
  if (!addresses->Desc().empty()) _bonusAppeal->Load(addresses->Desc(), "", true, false);
  SetBonusItemIcon();
}

void RouletteModeByItem::SetBonusItemIcon() {
  auto bonus = Roulette::BonusOf(rouletteID);
  if (!bonus) return;
  TItem item = TItem::Of(bonus->ContentType(), bonus->ArticleID(), bonus->Amount());
  if (auto picture = item.FindPicture(TItem::Pictures::Splendid)) {
    // Relies on the template: the first child of the bonus picture must carry a TextureWidget. If
    // the prize has no such picture, the child stays unchanged.
    _bonusAppeal->object->Child(0)->GetComponent<engine::TextureWidget>()->texture = picture;
  }
}
