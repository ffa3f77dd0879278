/*
 * Checks which icon a ticket gets and how long decoded icons stay in memory. The first test reads
 * the chosen name from the complaint about the missing texture; the second fills an archive with
 * tiny textures and watches one of them through a weak pointer.
 */
#include "engine/render/materials/Texture.h"
#include "game/core/assets/ResourceHelper.h"
#include "schema/design/Ticket.h"
#include "tests/support/EngineTest.h"

using Kivra::Blueprint::TicketType;

namespace {
class ResourceIconsTest : public engine::EngineTest {};
}  // namespace

// There are no archives here, so each icon is missing, and the complaint tells its name.
TEST_F(ResourceIconsTest, AreChosenByTheKindOfTicket) {
  struct {
    TicketType type;
    int id;
    std::string icon;
  } const kCases[] = {
      {TicketType::MasterHire, 10003, "Master_Rental_Ticket_UR"},
      {TicketType::RouletteCoin, 1, "AD_RouletteCoin"},
      {TicketType::ElPay, 1, "AD_EP"},
      {TicketType::Gacha, 1, "Gacha_Ticket"},  // this ticket has no icon name of its own
  };
  for (auto& [type, id, icon] : kCases) {
    Kivra::Blueprint::Ticket ticket;
    ticket.SetType(type);
    ticket.SetID(id);
    EXPECT_FALSE(ResourceHelper::GetTicketIconTextureByTicketRef(ticket));
    EXPECT_EQ(TakeComplaints(), std::vector{"Cannot find item icon texture: Name=" + icon});
  }
}

TEST_F(ResourceIconsTest, StayDecodedWhileTheyMayBeWantedAgain) {
  // The folder need not exist, because the textures are put into the archive by hand.
  auto archive = engine::AssetSource::OpenFolder("/nowhere");
  ResourceHelper::SetArchive(E_BUNDLE_TYPE::GUITexItem, -1, archive);
  auto add = [&](const std::string& name) { archive->Put(name, std::make_shared<engine::Texture>(1, 1)); };
  add("Bread");
  // A weak pointer gives the test no share in the texture, so expired() tells whether anyone else
  // still holds it.
  std::weak_ptr<engine::Texture> bread = ResourceHelper::GetItemIconTextureByName("Bread");
  engine::Resources::UnloadUnused();
  EXPECT_FALSE(bread.expired());
  // What is kept is limited: "Bread" survives the first clearing, but after 100 other icons have
  // been asked for, it no longer does.
  for (int i = 0; i < 100; ++i) {
    add(std::to_string(i));
    ResourceHelper::GetItemIconTextureByName(std::to_string(i));
  }
  engine::Resources::UnloadUnused();
  EXPECT_TRUE(bread.expired()) << "many others have been shown since";
  ResourceHelper::SetArchive(E_BUNDLE_TYPE::GUITexItem, -1, nullptr);
}
