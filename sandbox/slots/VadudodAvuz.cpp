// The drums' machine: a reel full of wilds, with a drum among them, gets the reward that hangs above it.
#include "Dealer.h"

using namespace std;

namespace Rivu {
namespace {
	struct Drums : Dealer {
		Drums(Json machineRules, Account &account, unsigned seed) : Dealer(std::move(machineRules), account, seed)
		{
			READ(rules, rewardWeights);
			jackpotWeights = rules.At("weights").As<vector<double>>();
		}

		// Rewards that are no multiple of the bet.
		enum Reward { FREE_GAMES = -2, WHEEL = -1 };
		// Two of the rewards by their place in the rules, counted from 1. The wheel hangs above every second reel.
		static constexpr int WHEEL_ID = 8, COINS_ID = 1;

		Json TableInfo() const override
		{
			Json info = Dealer::TableInfo();
			info.Set("wheel_multiple", rules.At("rewards"));
			// The table names the jackpot until the next spin: the player may have left before the wheel was turned.
			if(jackpot) {
				info.Set("jackpot_type", jackpotName);
				info.Set("jackpot_wins", jackpot);
			}
			return info;
		}

		void BeforeWins(Round &round) override
		{
			// A jackpot counts for the sum of the free games only after the client has shown it.
			if(int64_t shown = exchange(unshownJackpot, 0); round.isFree)
				freeGames.win += shown;

			hanging.clear();
			won.clear();
			if(Json rewards = TourValue("Rewards"))
				hanging = rewards.As<vector<int>>();
			while(hanging.size() < round.cells.size())
				hanging.push_back(hanging.size() % 2 ? WHEEL_ID : int(PickIndex(rewardWeights)) + 1);

			int drum = Code('U');
			// With two signs of free games it would look as if a third were missing.
			bool hasSign = false;

			for(size_t column = 0; column < round.cells.size(); ++column) {
				const vector<int> &cells = round.cells[column];
				for(size_t row = 0; row < cells.size(); ++row)
					round.wilds[column][row] = cells[row] == drum;
				if(ranges::count(cells, drum) && ranges::all_of(cells, [&](int code) { return code == wild || code == drum; }))
					won.push_back(RewardAbove(column));
				else if(RewardAbove(column) == FREE_GAMES) {
					if(hasSign)
						hanging[column] = COINS_ID;
					hasSign = true;
				}
			}
		}

		int RewardAbove(size_t column) const { return rules.At("rewards").At(to_string(hanging[column])).As<int>(); }

		int FreeGamesFor(int, bool isFree) const override
		{
			return int(ranges::count(won, int(FREE_GAMES))) * rules.At(isFree ? "moreFreeGames" : "freeGames").As<int>();
		}

		void AfterWins(Round &round) override
		{
			int64_t coins = 0;
			jackpot = 0;
			jackpotName.clear();
			for(int multiple : won)
				coins += max(multiple, 0) * round.bet;

			if(ranges::count(won, int(WHEEL))) {
				Json chosen = TourValue("Jackpots");
				const auto jackpots = rules.At("jackpots").Members();
				jackpotName = chosen ? chosen.ToText() : jackpots.At(int(PickIndex(jackpotWeights))).name;
				jackpot = WinJackpot(jackpotName) * round.bet;
				++totals.features;
				PayWin(jackpot);
				unshownJackpot = round.isFree ? jackpot : 0;
			}

			round.win += coins;
			round.result = {
				{"wheel_list", Json(hanging)},
				{"wheel_wins", coins},
				{"jackpot_type", jackpotName},
				{"jackpot_wins", jackpot},
			};
			if(round.isFree)
				round.result.Set("total_win", round.win - coins);
		}

		void Serialize(Archive &archive) override
		{
			Dealer::Serialize(archive);
			archive("unseen", unshownJackpot)("jackpot", jackpot)("jackpotType", jackpotName);
		}

		// How often each reward hangs above a reel.
		vector<double> rewardWeights;
		// How often the wheel stops at each jackpot.
		vector<double> jackpotWeights;
		// The rewards above the reels.
		vector<int> hanging;
		// The rewards that full reels have won.
		vector<int> won;
		int64_t unshownJackpot = 0, jackpot = 0;
		Text jackpotName;
	};

	const Dealer::Registration<Drums> drums("VadudodAvuz");
}
}
