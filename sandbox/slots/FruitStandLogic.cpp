// Fruit Stand: a star on every reel brings free games, and each of them counts more than the one before it.
#include "Machines.h"

using namespace std;

namespace Rivu {
namespace {
	// Pays the wins of free spins times a multiplier that grows by one step with every free spin
	// and falls back to 0 on a normal one. BeforeWins settles both the multiplier and the star
	// flag from the round, and AfterWins and FreeGamesFor rely on them, so it has to run first.
	struct FruitStandLogic : MachineLogic {
		using MachineLogic::MachineLogic;

		void BeforeWins(Round &round) override
		{
			hasStarOnEachReel = ranges::all_of(round.cells, [&](const vector<int> &column) { return ranges::count(column, scatter); });
			multiplier = round.IsFree() ? multiplier + Step() : 0;
		}

		// Outside the free games the multiplier is 0, and max keeps the win whole. With a step of
		// 2, the first three free spins pay 2, 4 and 6 times.
		void AfterWins(Round &round) override { round.win *= max(multiplier, 1); }

		int FreeGamesFor(int, GameKind game) const override
		{
			if(!hasStarOnEachReel)
				return 0;
			return rules.At(game == FREE ? "moreFreeGames" : "freeGames").As<int>();
		}

		Json FreeInfo() const override
		{
			Json info = MachineLogic::FreeInfo();
			info.Set("add_mul", Step());
			info.Set("total_mul", multiplier);
			return info;
		}

		void Serialize(Archive &archive) override
		{
			MachineLogic::Serialize(archive);
			archive("multiplier", multiplier);
		}

		int Step() const { return rules.At("multiplier").As<int>(); }

		bool hasStarOnEachReel = false;
		int multiplier = 0;
	};

	const Machines::Registration<FruitStandLogic> fruitStand("VudozOdidudu");
}
}
