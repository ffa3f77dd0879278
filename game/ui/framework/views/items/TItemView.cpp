/*
 * Fills the widgets of one slot from an item: picture, count, name, and marks for pieces and
 * bonuses. Both ways of setting an item end in the first SetItem, which also stores it in the
 * public fields, where TRewardItemTooltip reads it. A TItemTooltip on the same object is given the
 * item too.
 */
#include "game/ui/framework/views/items/TItemView.h"

#include "engine/render/materials/Texture.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/TextureWidget.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/design/BlueprintStorage.h"
#include "game/text/NumberExtensions.h"
#include "game/ui/framework/views/items/TItemTooltip.h"
#include "schema/design/Artifact.h"
#include "schema/wire/Common.h"

#include <utility>

static const engine::Declares<TItemView> declaredTItemView("TItemView", [](auto& type) {
  type.Field("uiTexture", &TItemView::uiTexture);
  type.Field("uiLabel", &TItemView::uiLabel);
  type.Field("uiCount", &TItemView::uiCount);
  type.Field("uiPiece", &TItemView::uiPiece);
  type.Field("bonusTexture", &TItemView::bonusTexture);
});

// Decorations alone can be pieces. An unknown decoration counts as whole.
static bool IsPiece(TItemType type, std::int32_t itemRef) {
  if (type != TItemType::Artifact) return false;
  auto artifact = Designs().Artifact->Item(itemRef);
  return artifact && artifact->AssemblyType() == Kivra::Blueprint::ArtifactAssemblyType::Piece;
}

void TItemView::SetItem(TItemType itemType, std::int32_t itemRefID, std::int32_t count, bool isBonus) {
  ItemType = itemType;
  ItemRefID = itemRefID;
  ItemCount = count;
  if (!uiTexture) uiTexture = GetComponent<engine::TextureWidget>();
  TItem item{itemType, itemRefID, count};
  if (uiTexture) uiTexture->texture = item.FindPicture();
  // A count of 1 or less shows no number, and 2 is the first that does.
  if (uiCount) uiCount->text = count < 2 ? "" : ToNumberString(count);
  if (uiLabel) uiLabel->text = item.Name();
  // Passes no star, so a LuckPoint shown here gets the general text.
  if (auto* tooltip = GetComponent<TItemTooltip>()) tooltip->SetItem(itemType, itemRefID);
  if (uiPiece) uiPiece->object->SetActive(IsPiece(itemType, itemRefID));
  // Ends the method for views without a bonus mark, so steps that concern every view belong above
  // this line.
  if (!bonusTexture) return;
  // Free crystals carry the mark even if the caller does not ask for it.
  bool hasBonus = isBonus || itemType == TItemType::FreeCrystal;
  bonusTexture->object->SetActive(hasBonus);
  if (hasBonus) bonusTexture->texture = ResourceHelper::GetItemIconTextureByName("Bonus_Icon");
}

void TItemView::SetItem(std::int32_t coin, std::int32_t crystal, std::int32_t heart, const Reward& stuff,
                        const Reward& equipment, const Reward& furniture, const Reward& artifact, const Reward& ticket,
                        const Reward& specialty, std::int32_t freeCrystal) {
  // The order of the rows decides, not that of the parameters: freeCrystal comes last in the call
  // but goes before heart. With coin 0, crystal 5 and heart 3, the view shows 5 crystals.
  std::pair<TItemType, std::int32_t> amounts[] = {{TItemType::Coin, coin},
                                                  {TItemType::Crystal, crystal},
                                                  {TItemType::FreeCrystal, freeCrystal},
                                                  {TItemType::Heart, heart}};
  for (auto& [type, amount] : amounts) {
    // Negative amounts are passed over like 0. Money has no design row, so the id is handed on
    // unchanged.
    if (amount >= 1) return SetItem(type, ItemRefID, amount, false);
  }
  std::pair<TItemType, const Reward&> things[] = {{TItemType::Stuff, stuff},         {TItemType::Equipment, equipment},
                                                  {TItemType::Furniture, furniture}, {TItemType::Artifact, artifact},
                                                  {TItemType::Ticket, ticket},       {TItemType::Specialty, specialty}};
  for (auto& [type, thing] : things) {
    if (thing) return SetItem(type, thing->ItemRef(), thing->Count(), false);
  }
  // Draws the stored item again. As isBonus is false, a mark from an earlier call goes away unless
  // the item is FreeCrystal.
  SetItem(ItemType, ItemRefID, ItemCount, false);
}
