#pragma once

#include "tools/asset-packer/stand-ins/craft/Figure.h"

#include <string_view>

// What stands on the land from the start. Each stands around 0/0 and looks along z, towards the player.
namespace standins::land {

// In the town (Fixtures.cpp).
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

// The guild's (Guild.cpp).
Figure MakeGuildHouse();
Figure MakeGuildBoard();
Figure MakePuzzleBoard();
Figure MakeLandingPort();
Figure MakeGuildFlag();
Figure MakeGuildWarehouse();
Figure MakeMeetingRoom();
Figure MakeActivityBoard();

// At the lake (Harbour.cpp). The pier stands with its outer end at 0/0, and the ferry stops before that.
Figure MakePier();
Figure MakeFerry(std::string_view name, int color);
// With a paper and a dragon for each boat.
Figure MakeDeliveryPot();

// On the way out of town (Outskirts.cpp).
Figure MakeBridge();
Figure MakeRailroad();
Figure MakePond();
Figure MakePondStand();

// What they share.

// Something that can be touched and that nobody walks through.
Figure Solid(std::string name, Clay shape, const Vector3& size);
// The figure with further components; and so that a touch finds it.
Figure With(Figure figure, std::string_view components);
Figure Touchable(Figure figure, std::string_view components);
// For a field that lists children which are named by their numbers.
std::string Numbered(std::string_view parent, int first, int count);
// With a place for the bird that tells of news.
Figure Nest(const Vector3& at);
// A board on two posts under a little roof; its face is at z = 0.1, from 0.9 above the ground on.
Clay NoticeBoard(Vector2 size, int roof);
// Hangs before such a board.
Figure Curtain(Vector2 size, int color);
Clay Cottage(const Vector3& size, int wall, int roof);
// Letters that are read from the front; at the usual size of 0.1 a line is so high.
Figure Lettering(std::string name, std::string_view text, const Vector3& at, float height);
// Sparks, smoke or dust, with further fields of a particle system.
Figure Puffs(std::string name, const Vector3& at, int color, std::string_view fields,
             std::string_view material = "Land/Puff");
// A box that lets everything pass and tells of it.
std::string Trigger(const Vector3& size);

}  // namespace standins::land
