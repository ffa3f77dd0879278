/*
 * Opens the packing screens in the Village. PackingTip works on the player's own seeds, so item
 * 50102 must be among them, while the unpacking and details tips get a made-up box.
 */
#include "game/data/player/StorageStuffData.h"
#include "game/services/PackingManager.h"
#include "game/ui/screens/packing/PackingCropDetailsTip.h"
#include "game/ui/screens/packing/PackingTip.h"
#include "game/ui/screens/packing/PackingUnpackingTip.h"
#include "schema/wire/Nft.h"
#include "tests/game/longday/openers/Openers.h"

namespace {

// Returns a new box at each call, so the two tips don't share one.
std::shared_ptr<PackingBoxItemData> BoxOfSeeds() {
  auto box = std::make_shared<Kivra::BoxParse>();
  box->SetName("Sack of seeds");
  // The item goes in as text here, though it is the same 50102 that PackingTip looks up by number.
  box->SetItemId("50102");
  box->SetItemAmount(5);
  box->SetStatus(Kivra::NFTStatus::Normal);
  return std::make_shared<PackingBoxItemData>(*box);
}

const ScreenOpener kPacking[] = {
    {"Packing Widget", AsView},
    {"PackingSelectTip", AsPopUp},
    {"PackingWalletTip", AsPopUp},
    {"PackingTip",
     [](auto) { PackingTip::Open(std::make_shared<PackingStuffData>(*Me().Seed->Items.Find(50102)), 10, 2); }},
    {"PackingUnPackingTip", [](auto) { PackingUnpackingTip::Open(BoxOfSeeds()); }},
    {"PackingCropDetailsTip", [](auto) { PackingCropDetailsTip::Open(BoxOfSeeds()); }},
};
const ScreenOpeners kPackingScreens(OpenedIn::Village, kPacking);

}  // namespace
