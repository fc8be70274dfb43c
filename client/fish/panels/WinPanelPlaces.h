// The places of the panels that show great wins over the table: wheels, plates, sums. Each panel has its own spot.
//
// Points and sizes are those of the screen. A panel that takes another spot gives up its last one; a destroyed panel frees its spot.
#pragma once

#include "Node.h"
#include "PerPlayer.h"

namespace Rivu {
class WinPanelPlaces {
public:
	// Takes the first of these places that covers no other panel, or the one that covers least. A panel that stands in one of them
	// stays, unless its size has changed.
	static Vec2 Reserve(Ref<Node> owner, Vec2 size, const std::vector<Vec2> &places);
	// Takes a place `inward` from the edge over the seat, or as near as possible.
	static Vec2 ReserveOverSeat(Ref<Node> owner, Vec2 size, int relativeSeat, float inward);
	// Lets a panel over a seat move aside for bosses and shows, and back afterwards. Without a free place the panel is hidden, or only
	// its picture. While the stage is taken, a panel with a picture shrinks to a small sum on the player's purse; `sum` is the
	// distance of the sum from the panel's middle.
	static void StepsAside(Ref<Node> owner, Ref<Node> moved, Ref<Node> picture = nullptr, Vec2 sum = {});
	// The scale of a panel on the purse.
	static constexpr float ON_PURSE = 0.575f;
	static void MoveAside();
	static bool IsFree(Vec2 at, Vec2 size);
	static bool IsBossHere() { return !Bosses().empty(); }
	// Whether a boss swims below the columns of buttons at that side of the screen.
	static bool IsBossAtSide(bool isRight);
	// The area that a panel would cover of bosses, the stage and other panels.
	static float CoveredArea(Vec2 at, Vec2 size, Ref<Node> owner = nullptr);

	// Called before the panel is destroyed.
	static void Release(Ref<Node> owner)
	{
		std::erase_if(reserved, [&](const Spot &spot) { return spot.owner == owner; });
	}

	// The boss has left its place: its show may stand there.
	static void FreeBossPlace(Ref<Node> boss)
	{
		Bosses();
		std::erase_if(bosses, [&](const Spot &spot) { return spot.owner == boss; });
	}

	// The middle of the table is for one show at a time: arrivals, reels, great sums. A show keeps the middle until it is destroyed.
	static bool IsMiddleFree();
	static void ReserveMiddle(Ref<Node> owner);
	// The stage is for the player's own show, until the player reads what it has brought. Other panels stand beside the stage, and a
	// show that finds it taken is as small as another player's.
	static void ReserveStage(Ref<Node> owner);
	static void ReleaseStage(Ref<Node> owner);
	// Removes the panels of earlier catches when a greater show begins. The purse shows those wins, too.
	static void ClearAway();
	// Repeats ClearAway for a moment: other wins of the same shots appear later.
	static void ClearAwayFor(Ref<Node> show);
	// The player's wheels come one after another, and sums beside one are small.
	static void SetOwnWheel(Ref<Node> wheel) { ownWheel = wheel; }
	static bool IsOwnWheelShown() { return bool(ownWheel); }
	// Marks a panel that only shows a win, for ClearAway.
	static void MarkPrize(Ref<Node> owner);
	static bool IsStageFree() { return !stage; }
	static bool IsOnStage(Ref<Node> owner) { return stage && stage == owner; }

	// Keeps the middle for the announcement of a treasure race: no boss is announced before. 0 frees it.
	static void ReserveMiddleFor(float seconds) { middleReservedUntil = Time::GameTime() + seconds; }
	static bool IsMiddleReserved() { return Time::GameTime() < middleReservedUntil; }

	// The player reads a great catch beside the fish for so long.
	static void ReserveReading(float seconds) { catchReadUntil = Time::GameTime() + double(seconds); }
	static inline PerPlayer<double> catchReadUntil = 0;

	// The Sea Beast's life bar, or none after the hunt. During the hunt, everything else waits or is small.
	static void SetHunt(Ref<Node> lifeBar) { beastBar = lifeBar; }
	static inline Ref<Node> beastBar;

	// An animation over the whole table, which hides other players' shows. A show on the stage only hides their pictures.
	static void SetScene(Ref<Node> animation) { scene = animation; }
	static inline Ref<Node> scene;

	struct Spot {
		Ref<Node> owner;
		Vec2 at, size;
		// Only for panels that step aside: the seat that they belong to, and their distance from the edge.
		int relativeSeat = 0;
		float inward = 0;
		Ref<Node> moved = nullptr, picture = nullptr;
		Vec2 sum = {};
		Vec3 scale = {};
		bool isHidden = false, isBare = false, isPrize = false, isOnPurse = false;

		// The overlap with that rectangle. On a purse, only the sum counts.
		float CoveredArea(Vec2 other, Vec2 otherSize) const
		{
			constexpr float FLAT = 0.4f;
			const Vec2 middle = isOnPurse ? at + sum : at, room = isOnPurse ? Vec2{size.x, size.y * FLAT} * ON_PURSE : size;
			auto along = [&](float Vec2::*way) {
				return std::clamp((room.*way + otherSize.*way) / 2 - std::abs(middle.*way - other.*way), 0.f,
					std::min(room.*way, otherSize.*way));
			};
			return along(&Vec2::x) * along(&Vec2::y);
		}
	};
	// For passing panels, such as amounts, badges and cards: the nearest place that covers no face, show, button or other passing
	// panel. On a full table, the one that covers least of these. The player's own panels may cover those of others.
	static Vec2 PlacePassing(Ref<Node> owner, Vec2 at, Vec2 size, float seconds, bool isOwn = true);
	// Finds a place as PlacePassing does, but none that is far away.
	static std::optional<Vec2> PlacePassingNear(Ref<Node> owner, Vec2 at, Vec2 size, float seconds, bool isOwn = true);
	// The point where a coin leaves a boss: on the side towards `to`, never over the boss's face.
	static Vec2 BesideBoss(Vec2 at, Vec2 to);
	// Whether a panel there would cover the hero of the player's own show.
	static bool IsOnHero(Vec2 at, Vec2 size);
	// Whether a face, or a panel of the own player, has come to that passing panel.
	static bool IsOvertaken(Ref<Node> owner);

	// A show has begun since the panel appeared.
	static bool IsOver(Ref<Node> owner)
	{
		return std::ranges::any_of(passing, [&](const Passing &panel) { return panel.isOver && panel.spot.owner == owner; });
	}

private:
	struct Passing {
		Spot spot;
		double until;
		bool isOwn, isOver = false;
	};
	static void EndSums();
	static void HideIfCovered(Spot &spot, float seconds);
	static void Move(Spot &spot, Vec2 at, float size, float seconds);
	static void MoveToPurse(Spot &spot, float seconds);
	static bool IsOwn(int relativeSeat);
	// The nearest place that covers least, clear of buttons and fixed panels.
	static Vec2 Nearest(Vec2 at, Vec2 size, const std::function<float(Vec2)> &coveredAt);
	// The task banner above the middle, and the cannons and purses at the edge. While the stage is free, the upgrade button and the
	// prize pool come out at the lower right.
	static std::vector<Spot> FixedPanels();
	static std::vector<Vec2> PlacesOverSeat(Vec2 size, int relativeSeat, float inward);
	static const std::vector<Spot> &Bosses();
	// The area that a panel would cover of bosses, the stage, other panels, and passing ones.
	static float CoveredOfAll(Vec2 at, Vec2 size, Ref<Node> owner);
	// The area that a panel would cover of bosses, the stage and the panel of the show on it.
	static float CoveredOfShow(Vec2 at, Vec2 size, Ref<Node> owner);
	// The large pictures and fish of the running shows.
	static const std::vector<Spot> &Faces();

	static inline PerPlayer<double> middleReservedUntil = 0;
	static inline std::vector<Spot> reserved, bosses;
	static inline PerPlayer<std::vector<Passing>> passing;
	static inline std::vector<Ref<Node>> middle;
	static inline Ref<Node> stage, ownWheel;
};
}
