#pragma once

#include "engine/scene/Node.h"

namespace Rivu {
// What the player has won lies on top.
//
// Whoever shows something at the table asks for a place: WinPanelPlaces for what stays some seconds, PassingPlaces for amounts, badges and
// cards, NoticePlace for notices. Where the table is too full for all, this order decides who gives way, whoever came first:
//
//     1. the player's own sums, his cannon, and the hero of his own show
//     2. bosses that swim
//     3. other players' wins
//     4. hints, notices and news
//
// The drawing order follows it: GameEffect::KeepOnTop draws own sums above all other effects.
//
// Points and sizes are those of the screen.
struct OwnWins {
	// The area that something there would cover of the player's own sums.
	static float CoveredArea(Vec2 at, Vec2 size, Ref<Node> owner = nullptr);
};
}
