/*
 * Loads a token's picture from its address, and falls back to a ground texture for land without
 * one.
 */
#include "game/ui/screens/packing/PackingPictures.h"

#include "engine/scene/SceneObject.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/services/PackingBoxItemData.h"
#include "game/ui/framework/components/content/URLTexture.h"
#include "schema/wire/Nft.h"

void ShowTokenPicture(engine::SceneObject& picture, const PackingBoxItemData& token, bool isKept) {
  auto* shown = picture.GetComponent<URLTexture>();
  bool hasNone = token.imgUrl.empty();
  if (hasNone && token.itemType == Kivra::ItemType::Land) {
    return shown->Load(ResourceHelper::GetMultiTownTexture("Ground1_1"));
  }
  shown->Load(token.imgUrl, token.tokenID, isKept, hasNone);
  // Without an address there is nothing to wait for, so the waiting sign, if the widget has one,
  // is hidden.
  if (hasNone && shown->waitShow) shown->waitShow->SetActive(false);
}
