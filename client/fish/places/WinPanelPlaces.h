#pragma once

#include "TableSpot.h"
#include "client/fish/table/Position.h"

namespace Rivu {
// Reserves places for the panels that show great wins over the table: wheels, plates, sums. Each panel has its own spot.
//
// Points and sizes are those of the screen. A panel that takes another spot gives up its last one; a destroyed panel frees its spot.
// TableStage knows who has the stage and the middle, PassingPanels where amounts, badges and cards appear.
class WinPanelPlaces {
public:
	// The scale of a panel on the balance.
	static constexpr float ON_BALANCE_SCALE = 0.82f;

	// Takes the first of these places that covers no other panel, or the one that covers least. A panel that stands in one of them
	// stays, unless its size has changed. `weightOfFish` says how much it counts to cover great fish.
	static Vec2 Reserve(Ref<Node> owner, Vec2 size, const std::vector<Vec2> &places, Vec2 margin = {}, float weightOfFish = 1);
	// Takes a place `inward` from the edge over the seat, or as near as possible.
	static Vec2 ReserveOverSeat(Ref<Node> owner, Vec2 size, Position::RelativeSeat relativeSeat, float inward);
	// Keeps the fixed place of one of the player's own sums, or of his hero.
	static void ReserveForOwn(Ref<Node> owner, Vec2 at, Vec2 size);
	// Called before the panel is destroyed.
	static void Release(Ref<Node> owner);

	// Lets a panel over a seat move aside for bosses and shows, and back afterwards. Without a free place the panel is hidden, or only
	// its picture. The player's own panels only make way for his own show, once. While the stage is taken, others' are hidden, and an own
	// one with a picture shrinks to a small sum on the balance; `sumOffset` leads there from the panel's middle.
	static void LetStepAside(Ref<Node> owner, Ref<Node> moved, Ref<Node> picture = nullptr, Vec2 sumOffset = {});
	// Moves all these panels to where they cover least now.
	static void MoveAside();

	// Whether another player's panel is hidden while the table is free, and has found no other place.
	static bool HasMadeRoom(Ref<Node> owner);

	// The seats of other players over which panels stand.
	static std::set<Position::RelativeSeat> NeighboursShown();

	// Marks a panel that only shows one of the player's wins, for ClearAway.
	static void MarkWin(Ref<Node> owner);
	// Removes the panels of earlier catches when a greater show begins, as soon as the player has read them. The balance includes those
	// wins, too.
	static void ClearAway();
	// Repeats ClearAway for a moment: other wins of the same shots appear later.
	static void ClearAwayFor(Ref<Node> show);

	// What can be seen of these panels now.
	static std::vector<TableSpot> Shown();

	static bool IsFree(Vec2 at, Vec2 size);
	// The area that a panel would cover of bosses, the stage and other panels.
	static float CoveredArea(Vec2 at, Vec2 size, Ref<Node> owner = nullptr);
	// The area that a panel would cover of the player's own sums.
	static float CoveredOwnArea(Vec2 at, Vec2 size, Ref<Node> owner = nullptr);
};
}
