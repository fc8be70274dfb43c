// Moon Rabbit: moons and wilds count from the left without a gap, and only a wild makes the bowl overflow.
#include "Machines.h"

using namespace std;

namespace Rivu {
namespace {
	struct MoonRabbitLogic : MachineLogic {
		using MachineLogic::MachineLogic;

		void BeforeWins(Round &round) override
		{
			auto gap = ranges::find_if(round.cells, [&](const vector<int> &column) {
				return ranges::none_of(column, [&](int code) { return code == wild || code == scatter; });
			});
			reelsInRun = int(gap - round.cells.begin());
		}

		int FreeGamesFor(int, GameKind game) const override
		{
			constexpr int MIN_RUN = 3, MORE_GAMES[]{3, 5, 8};
			if(reelsInRun < MIN_RUN)
				return 0;
			return game == FREE ? MORE_GAMES[reelsInRun - MIN_RUN] : 1;
		}

		bool CanWinFortuneGame(const Round &round) override { return CountCode(round.cells, wild); }

		Json FreeInfo() const override
		{
			// The first kind of free games has three rows, each further one a row more.
			constexpr int ROWS_ABOVE_TYPE = 2;
			Json info = MachineLogic::FreeInfo();
			info.Set("type", ChosenRules().At("rows").As<int>() - ROWS_ABOVE_TYPE);
			return info;
		}

		Json DealChoice(const Json &params) override
		{
			Json result = MachineLogic::DealChoice(params);
			if(!result.Has("code"))
				result.Set("choice_idx", stoi(choice.wish));
			return result;
		}

		int reelsInRun = 0;
	};

	const Machines::Registration<MoonRabbitLogic> moonRabbit("Zavovizivav");
}
}
