/*
 * Checks both directions of the exchange between players. In one, routes are handed to the
 * visitor's playback, which has to carry them out with the visitor's character. In the other, the
 * player acts and the tests read what CharacterNetSync has sent to the servers. ArriveWithGuest
 * prepares the first: a visitor at (2, 0) and a bench at (-2, 2), entered in the decoration
 * manager so that a route can name it by number.
 */
#include "game/characters/CharacterHelper.h"
#include "game/characters/sync/CharacterNetSync.h"
#include "game/characters/sync/CharacterNetSyncPlayback.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/PeerLocation.h"
#include "game/data/town/ArtifactData.h"
#include "game/foundation/VectorExtensions.h"
#include "game/net/requests/PropRoute.h"
#include "game/world/decorations/FieldDecoController.h"
#include "game/world/decorations/FieldDecoManager.h"
#include "schema/wire/Common.h"
#include "schema/wire/Peer.h"
#include "tests/game/characters/people/PeopleInTown.h"

#include <limits>

class Visitors : public PeopleInTown {
 protected:
  static constexpr std::int64_t kGuest = 21, kBench = 9001;

  // The manager lives longer than the test, so the bench must be taken out again, or its entry
  // would point to a prop of a finished test.
  ~Visitors() override { FieldDecoManager::Instance().Ctrls.Remove(kBench); }

  void ArriveWithGuest() {
    Arrive();
    guest = Welcome(kGuest, 2, 0);
    // The playback sits on the character, which exists once Welcome has placed the visitor.
    playback = guest->Character->GetComponent<CharacterNetSyncPlayback>();
    bench = NewSeat(kBench, -2, 2);
    // A route carries just a number. The controller leads from that number to the object, and the
    // prop serves as its own model.
    auto controller = std::make_shared<FieldDecoController>(std::make_shared<ArtifactData>());
    controller->Object = bench->object->AddComponent<FieldDecoObject>();
    controller->Object->ModelObject = bench->object;
    FieldDecoManager::Instance().Ctrls.Add(kBench, controller);
  }

  std::shared_ptr<Kivra::PositionMoveRoute> MoveRoute(float x, float y, float angle = 0) const {
    auto route = std::make_shared<Kivra::PositionMoveRoute>();
    // Routes carry positions of the town, so the middle of the meadow is added here.
    route->SetTarPos(VectorExtensions::ToProtocolVector2(middle + engine::Vector2{x, y}));
    route->SetTarAngle(angle);
    return route;
  }
  static auto SitRoute(std::int64_t prop) {
    return NetworkHelper::P2P::MakePropRoute<Kivra::FieldDecoSitRoute>(kGuest, 0, prop);
  }

  std::shared_ptr<AvatarData> guest;
  CharacterNetSyncPlayback* playback = nullptr;
  TraitPropActionPointSit* bench = nullptr;
};

TEST_F(Visitors, DoInOrderWhatTheirPlayersDid) {
  ArriveWithGuest();
  CharacterBase& character = *guest->Character;
  auto unsit = std::make_shared<Kivra::UnsitRoute>();
  unsit->SetDirection(Kivra::PropActionPointDirection::Front);
  playback->Add(1, unsit, false);  // ignored, because the visitor does not sit
  // No decoration has this number. The route must be dropped without holding up those behind it.
  playback->Add(2, SitRoute(kBench + 1), false);
  playback->Add(3, MoveRoute(-2, 1), false);
  playback->Add(3, SitRoute(kBench), false);
  playback->Add(4, unsit, false);
  // The visitor gets up, and then two walks wait. It goes straight to (3, 3) and leaves out the
  // way by (-4, -4).
  playback->Add(5, MoveRoute(-4, -4), false);
  playback->Add(6, MoveRoute(3, 3, 135), false);

  WaitForState(character, State::SIT_IDLE);
  EXPECT_EQ(bench->GetOccupant(0), &character);
  Picture("visitor-sits");
  WaitUntil([&] {
    // Checked at each look during the wait. A detour to (-4, -4) would take the visitor below this
    // line even if it reached the right end.
    EXPECT_GT(character.currentPosition.y - middle.y, 0.5f);  // when two walks are waiting, the first is skipped
    return DistanceTo(character, 3, 3) < 0.1 && character.IsArrived(false);
  });
  Pass(1);
  EXPECT_NEAR(character.currentAngle, 135, 1);
  EXPECT_EQ(bench->GetOccupantCount(), 0);
}

TEST_F(Visitors, AreNotThrownByNonsenseOrByAFlood) {
  ArriveWithGuest();
  constexpr float kNoNumber = std::numeric_limits<float>::quiet_NaN();
  playback->Add(1, MoveRoute(kNoNumber, 0), false);
  playback->Add(2, MoveRoute(0, 3, std::numeric_limits<float>::infinity()), false);
  // This route has no target at all, while the two before it have a target or an angle that is not
  // a finite number.
  playback->Add(3, std::make_shared<Kivra::PositionMoveRoute>(), false);
  Pass(1);
  // Compares with exactly 0, since the visitor must not have moved even a little.
  EXPECT_EQ(DistanceTo(*guest->Character, 2, 0), 0);

  playback->Add(4, SitRoute(kBench), false);
  auto unplay = std::make_shared<Kivra::UnplayRoute>();
  // The visitor is not playing, so these routes have nothing to do. They must be got through
  // quickly enough for the walk behind them to happen within the wait.
  for (int i = 0; i < 100'000; ++i) playback->Add(4, unplay, false);
  playback->Add(5, MoveRoute(3, -2), false);
  WaitUntil([&] { return DistanceTo(*guest->Character, 3, -2) < 0.1; });
}

TEST_F(Visitors, AnnouncedInAPostureAreInItAtOnce) {
  ArriveWithGuest();
  playback->Add(1, SitRoute(kBench), false);
  Pass(0.2);
  // The first route is still being carried out when the visitor is announced again. The
  // announcement must put it on the bench at once, and the older route must not disturb that
  // later.
  AvatarManager::Instance().PlaceAvatar(guest, false, false);
  Kivra::SpawnAction action;
  action.SetFieldDecoSit(SitRoute(kBench));
  playback->PlaySpawnAction(action);
  EXPECT_EQ(guest->Character->GetCurrentCharacterState(), State::SIT_IDLE);
  Pass(1);
  EXPECT_EQ(bench->GetOccupant(0), guest->Character.Get());

  AvatarManager::Instance().RemoveAvatar(kGuest);
  EXPECT_EQ(bench->GetOccupantCount(), 0);
  // With the last visitor gone, the game must return to the mode for a single player.
  EXPECT_EQ(GameManager::NetSync.Value(), NetSyncMode::Single);
}

TEST_F(Visitors, KeepOneCharacterAndOneMarkerAndLeaveNothingBehind) {
  ArriveWithGuest();
  auto& avatars = AvatarManager::Instance();
  SceneObject* group = GameManager::Scene->CharacterGroup.Get();
  // Leaves the visitor out of the count, so that it can be compared again after the visitor has
  // been removed.
  int others = group->ChildCount() - 1;
  engine::Ref<CharacterBase> character = guest->Character;
  EXPECT_EQ(avatars.FindNearestFriend(), guest);
  EXPECT_TRUE(avatars.IsGridOccupied(Cell(2, 0).gridX, Cell(2, 0).gridY));

  // Goes in, out, and in twice in a row, so that a repeated placement without a change is covered
  // too.
  for (bool isIndoors : {true, false, true, true}) {
    guest->Position.interiorID = isIndoors ? InstanceID{IdentifierType::HouseInterior, 1} : InstanceID();
    avatars.PlaceAvatar(guest, false, false);
    Pass(0.1);
    // Indoors the avatar has no character, but the object is kept inactive. Outdoors the same one
    // must come back and not a new one.
    EXPECT_EQ(guest->Character.Get(), isIndoors ? nullptr : character.Get());
    EXPECT_EQ(character->object->IsActive(), !isIndoors);
    EXPECT_EQ(avatars.HasActiveFriends(), !isIndoors);
    // The count must stay the same in each round. If a placement created something anew without
    // removing the old, it would grow.
    EXPECT_EQ(group->ChildCount(), others + 2);
  }
  avatars.RemoveAvatar(kGuest);
  Pass(0.1);
  EXPECT_EQ(group->ChildCount(), others);
}

TEST_F(Visitors, HearWhereThePlayerGoes) {
  Arrive();
  auto* sync = Player().GetComponent<CharacterNetSync>();
  auto walkTo = [&](float x, float y) {
    Player().MoveTo(Ground(x, y));
    Pass(4);
    return servers->CountOf("PositionMoveRoute");
  };
  // Nobody else is in the town yet, so the walk is not sent.
  EXPECT_EQ(walkTo(4, 4), 0);

  Welcome(kGuest, 2, 0);
  Pass(3);
  // Counted after a pause, so that what is sent because of the visitor's arrival is not taken for
  // the walk.
  int before = servers->CountOf("PositionMoveRoute");
  EXPECT_EQ(walkTo(-4, 4), before + 1);
  auto move = servers->Last<Kivra::PositionMoveRoute>();
  EXPECT_NEAR(move->TarPos()->X(), middle.x - 4, 0.1);
  EXPECT_EQ(move->SyncId(), sync->GetCurrentSyncID());
  EXPECT_EQ(move->ActorId(), Me().ID);

  // A walk that ends next to the previous goal is not sent to the visitors, and does not delay the next one.
  Player().WarpTo(middle + engine::Vector2{4, 4});
  // The goal is 0.004 from the last one sent, which is too little to tell the visitors about.
  EXPECT_EQ(walkTo(-4.004f, 4), before + 1);
  EXPECT_EQ(walkTo(4, 4), before + 2);

  // The player's place is also sent without a walk if it is far from the last one that was sent.
  Player().WarpTo(middle + engine::Vector2{4, -4});
  // The last place sent was (4, 4), so the player is now 8 cells away from it, and that must be
  // noticed without a walk.
  Pass(2);
  EXPECT_EQ(servers->CountOf("PositionMoveRoute"), before + 3);
  EXPECT_NEAR(servers->Last<Kivra::PositionMoveRoute>()->TarPos()->Y(), middle.y - 4, 0.1);
}

TEST_F(Visitors, WhoComeLaterHearWhoThePlayerIsAndWhereTheySit) {
  ArriveWithGuest();
  CharacterHelper::SetPropAttached(Player(), *bench, nullptr);
  auto announce = [&] {
    Player().GetComponent<CharacterNetSync>()->NotifySpawn();
    Pass(0.5);
    return servers->Last<Kivra::PositionSpawnRoute>();
  };
  // A newly known peer has not heard yet who the player is, so the next announcement includes the
  // name. The one after it leaves the name out.
  DataManager::Instance().PeerLocations.push_back(std::make_shared<PeerLocation>());
  auto spawn = announce();
  // Stops the test if a part is missing, because the lines below read through these pointers.
  ASSERT_TRUE(spawn && spawn->PeerInfo() && spawn->Action() && spawn->Action()->FieldDecoSit());
  EXPECT_EQ(spawn->PeerInfo()->Nickname(), Me().Nickname.Value());
  EXPECT_EQ(spawn->Action()->FieldDecoSit()->FieldDecoId(), kBench);
  EXPECT_FALSE(announce()->PeerInfo());

  Player().ReleasePropAndDoAction(Ground(-5, 2), nullptr, ReleasePropOptions::SendSync);
  WaitForAnswer("UnsitRoute");
  // The goal lies on the negative x side of the bench, so the visitors are told that the player
  // got up to the left.
  EXPECT_EQ(servers->Last<Kivra::UnsitRoute>()->Direction(), Kivra::PropActionPointDirection::Left);
}
