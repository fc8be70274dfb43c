// What tells a great win stands over the table for some seconds: wheels, plates, panels. Each has a spot for itself.
//
// Points and sizes are those of the screen. Whoever takes another spot gives up his last one, and it is free when he has gone.
#pragma once

#include "Node.h"
#include "PerPlayer.h"

namespace Rivu {
class WinPanelPlaces {
public:
	// The first of these places where it touches nobody else's, or the one where it covers least of them. Who stands in one of
	// them stays, unless he has grown.
	static Vec2 Take(Ref<Node> who, Vec2 size, const std::vector<Vec2> &places);
	// So far from the edge over that seat, or as near as it can be.
	static Vec2 OverSeat(Ref<Node> who, Vec2 size, int place, float inward);
	// Who stands over a seat steps aside with that node for bosses and shows that come, and back when they have gone. Where he
	// finds no room he is not seen, or only without his picture. As long as somebody has the stage he stands on his own purse, as a
	// small sum, which is so far from the middle of his place.
	static void StepsAside(Ref<Node> who, Ref<Node> moved, Ref<Node> picture = nullptr, Vec2 sum = {});
	// How small it is there.
	static constexpr float ON_PURSE = 0.575f;
	static void MakeWay();
	static bool IsFree(Vec2 at, Vec2 size);
	// How much that would cover of bosses, and of what others tell there.
	static float Covered(Vec2 at, Vec2 size, Ref<Node> who = nullptr);
	// Before he has gone.
	static void Leave(Ref<Node> who) { std::erase_if(taken, [&](const Spot &spot) { return spot.who == who; }); }
	// He swims there no more: his show may stand where he was caught.
	static void Caught(Ref<Node> boss)
	{
		Bosses();
		std::erase_if(bosses, [&](const Spot &spot) { return spot.who == boss; });
	}
	// The middle of the table is for one show at a time: arrivals, reels, great sums. Who has it has it until he has gone.
	static bool IsMiddleFree();
	static void TakeMiddle(Ref<Node> who);
	// The stage, where faces are: the own player's show has it until he reads what it has brought. Whatever else is told
	// stands beside it, and a show that finds it taken is as small as a neighbour's.
	static void TakeStage(Ref<Node> who);
	static void LeaveStage(Ref<Node> who);
	// Something greater begins, there or on the stage: what still tells of earlier catches makes way for it. His purse tells them, too.
	static void ClearAway();
	// What the same shots have brought comes a moment later, and goes, too.
	static void ClearAwayFor(Ref<Node> show);
	// Whoever has taken that place only tells what was won.
	static void TellsPrize(Ref<Node> who);
	static bool IsStageFree() { return !stage; }
	static bool IsOnStage(Ref<Node> who) { return stage && stage == who; }

	// A race starts on time: until then no fish is announced there.
	static inline PerPlayer<double> middleReservedUntil = 0;

	// So long a great catch of the own player is told beside the fish.
	static inline PerPlayer<double> catchReadUntil = 0;

	// The Sea Beast's bar: as long as it is hunted, all else waits or is small.
	static inline Ref<Node> hunt;

	// Plays all over the table: others' shows are not seen meanwhile. Beside one that has the stage they have no picture.
	static inline Ref<Node> scene;

	struct Spot {
		Ref<Node> who;
		Vec2 at, size;
		// Of one that steps aside.
		int place = 0;
		float inward = 0;
		Ref<Node> moved = nullptr, picture = nullptr;
		Vec2 sum = {};
		Vec3 scale = {};
		bool isHidden = false, isBare = false, isPrize = false, isOnPurse = false;
		// How much of that it covers. On a purse it is only a sum.
		float Covers(Vec2 other, Vec2 otherSize) const
		{
			constexpr float FLAT = 0.4f;
			const Vec2 middle = isOnPurse ? at + sum : at, room = isOnPurse ? Vec2{size.x, size.y * FLAT} * ON_PURSE : size;
			auto along = [&](float Vec2::*way) { return std::clamp((room.*way + otherSize.*way) / 2 - std::abs(middle.*way - other.*way), 0.f, std::min(room.*way, otherSize.*way)); };
			return along(&Vec2::x) * along(&Vec2::y);
		}
	};
	// For what only passes, as amounts, badges and cards do: the nearest place where it covers no face, no show, nothing that can be
	// pressed and nothing else that passes. On a full table the one where it covers least of these. Others' make way for the own.
	static Vec2 Pass(Ref<Node> who, Vec2 at, Vec2 size, float seconds, bool isOwn = true);
	// The same, unless it would be far away.
	static std::optional<Vec2> PassNear(Ref<Node> who, Vec2 at, Vec2 size, float seconds, bool isOwn = true);
	// Where a coin springs out of a boss who swims there: at the side from which it flies to that point, and never over his face.
	static Vec2 BesideBoss(Vec2 at, Vec2 to);
	// A face has come to where it passes, or something of the own player's.
	static bool IsOvertaken(Ref<Node> who);
	// A show has begun since then.
	static bool IsOver(Ref<Node> who) { return std::ranges::any_of(passing, [&](const Passing &one) { return one.isOver && one.spot.who == who; }); }

private:
	struct Passing {
		Spot spot;
		double until;
		bool isOwn, isOver = false;
	};
	static void EndSums();
	static void Hide(Spot &spot, float seconds);
	static void Move(Spot &spot, Vec2 at, float size, float seconds);
	static void MoveToPurse(Spot &spot, float seconds);
	static bool IsOwn(int place);
	// Of those on the table where nothing is ever pressed or read, the nearest place that covers least.
	static Vec2 Nearest(Vec2 at, Vec2 size, const std::function<float(Vec2)> &covered);
	static std::vector<Vec2> PlacesOverSeat(Vec2 size, int place, float inward);
	static const std::vector<Spot> &Bosses();
	// Of what only passes, too.
	static float CoveredOfAll(Vec2 at, Vec2 size, Ref<Node> who);
	// Of bosses, of the stage and of what is said there.
	static float CoveredOfShow(Vec2 at, Vec2 size, Ref<Node> who);
	// Who plays a show at this moment, by what is painted of him.
	static const std::vector<Spot> &Faces();

	static inline std::vector<Spot> taken, bosses;
	static inline PerPlayer<std::vector<Passing>> passing;
	static inline std::vector<Ref<Node>> middle;
	static inline Ref<Node> stage;
};
}
