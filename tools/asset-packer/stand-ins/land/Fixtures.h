#pragma once

#include "tools/asset-packer/stand-ins/craft/Figure.h"

#include <string_view>

// The things that stand on the land from the start. Each is made around 0/0 and looks along z, towards the player.
namespace standins::land {

// Things in the town (Fixtures.cpp).
Figure MakeOrderBoard();
Figure MakeRoadShop();
Figure MakeNameSign();
Figure MakeFameStatue();
Figure MakeAchievementStatue();
Figure MakeArtifactMixer();
Figure MakeMasterHouse();
Figure MakePacking();
Figure MakeNewsStand();
Figure MakeTent();
Figure MakeChallengeSign();
Figure MakeClock();
Figure MakeBalloon();

// The guild's things (Guild.cpp).
Figure MakeGuildHouse();
Figure MakeGuildBoard();
Figure MakePuzzleBoard();
Figure MakeLandingPort();
Figure MakeGuildFlag();
Figure MakeGuildWarehouse();
Figure MakeMeetingRoom();
Figure MakeActivityBoard();

// Things at the lake (Harbour.cpp). The pier's outer end is at 0/0, and the ferry stops in front of it.
Figure MakePier();
Figure MakeFerry(std::string_view name, int color);
// The pot has a paper and a dragon for each boat.
Figure MakeDeliveryPot();

// Things on the way out of town (Outskirts.cpp).
Figure MakeBridge();
Figure MakeRailroad();
Figure MakePond();
Figure MakePondStand();

// Pieces that several of these things share (Pieces.cpp).

// Returns an object that can be touched and that nobody can walk through.
Figure Solid(std::string name, Clay shape, const Vector3& size);
// Return the figure with further components. Touchable() also adds the one with which a touch finds the figure.
Figure With(Figure figure, std::string_view components);
Figure Touchable(Figure figure, std::string_view components);
// Returns the paths of children that are named by numbers, for a field that lists them.
std::string Numbered(std::string_view parent, int first, int count);
// A nest for the bird that announces news.
Figure Nest(const Vector3& at);
// A board on two posts under a little roof. The board's face is at z = 0.1 and begins 0.9 above the ground.
Clay NoticeBoard(Vector2 size, int roof);
// A curtain in front of a notice board, inactive at first.
Figure Curtain(Vector2 size, int color);
Clay Cottage(const Vector3& size, int wall, int roof);
// Letters that are read from the front. `height` is that of a line at the text size 0.1, which the game uses.
Figure Lettering(std::string name, std::string_view text, const Vector3& at, float height);
// A particle system for sparks, smoke or dust. `fields` are its further attributes.
Figure Puffs(std::string name, const Vector3& at, int color, std::string_view fields,
             std::string_view material = "Land/Puff");
// A box collider that lets everything pass and reports it.
std::string Trigger(const Vector3& size);

}  // namespace standins::land
