// Jade Emperor: in its free games the three reels in the middle show one great symbol.
#include "CoinLogic.h"
#include "Machines.h"

using namespace std;

namespace Rivu {
namespace {
	struct JadeEmperorLogic : CoinLogic {
		using CoinLogic::CoinLogic;

		static constexpr size_t MIDDLE_REEL = 2, MIDDLE_ROW = 1;
		static constexpr int BLOCK_CELLS = 9;
		static bool IsUnderBigSymbol(size_t column) { return column > 0 && column < 4; }

		void BeforeWins(Round &round) override
		{
			if(!round.IsFree())
				return;
			int code = round.cells[MIDDLE_REEL][MIDDLE_ROW];
			for(size_t column = 0; column < round.cells.size(); ++column) {
				if(IsUnderBigSymbol(column))
					ranges::fill(round.cells[column], code);
			}
		}

		// More free games come only with the great gate.
		int FreeGamesFor(int scatters, GameKind game) const override
		{
			if(game == NORMAL)
				return MachineLogic::FreeGamesFor(scatters, game);
			return scatters >= BLOCK_CELLS ? rules.At("moreFreeGames").As<int>() : 0;
		}

		// A great coin out of the free games covers the middle, and counts once.
		bool CountsAsCell(size_t column, size_t row) const override
		{
			return hold.from == NORMAL || !IsUnderBigSymbol(column) || (column == MIDDLE_REEL && row == MIDDLE_ROW);
		}
	};

	const Machines::Registration<JadeEmperorLogic> jadeEmperor("Vaziravur");
}
}
