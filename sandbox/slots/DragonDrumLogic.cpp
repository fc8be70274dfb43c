// Dragon Drum: a reel full of wilds, with a drum among them, gets the reward that hangs above it.
#include "Machines.h"
#include "client/core/MachineRules.h"

using namespace std;

namespace Rivu {
namespace {
	struct DragonDrumLogic : MachineLogic {
		DragonDrumLogic(Json machineRules, Account &account, unsigned seed) : MachineLogic(std::move(machineRules), account, seed)
		{
			READ(rules, rewardWeights, jackpotWeights);
			for(const auto &[id, reward] : rules.At("rewards").Members())
				rewards.push_back(reward.As<int>());
		}

		using enum DragonDrumRules::Reward;
		// Rewards above 0 are multiples of the bet.
		static constexpr int ONE_BET = 1;

		Json StateAnswer() const override
		{
			Json info = MachineLogic::StateAnswer();
			info.Set("wheel_multiple", rules.At("rewards"));
			if(wheelWin) {
				info.Set("jackpot_type", Jackpots::NameOf(wheelWin->jackpot));
				info.Set("jackpot_wins", wheelWin->coins);
			}
			return info;
		}

		void BeforeWins(Round &round) override
		{
			// A jackpot of a free game counts for their sum only now that the client has shown it.
			const bool followsFreeGame = round.IsFree() && freeGames.left + 1 < freeGames.total;
			if(followsFreeGame && wheelWin)
				freeGames.win += wheelWin->coins;

			const int drum = Code('U');
			for(size_t column = 0; column < round.cells.size(); ++column)
				ranges::transform(round.cells[column], round.wilds[column].begin(), [drum](int code) { return code == drum; });
			HangRewards(round.cells.size());
			WinRewards(round.cells);
		}

		// The wheel hangs above every second reel.
		void HangRewards(size_t reelCount)
		{
			reelRewards.clear();
			if(Json ids = tour.RuleFor("Rewards")) {
				for(int id : ids.As<vector<int>>())
					reelRewards.push_back(rewards.at(size_t(id - 1)));
			}
			while(reelRewards.size() < reelCount)
				reelRewards.push_back(reelRewards.size() % 2 ? int(WHEEL) : rewards[PickIndex(rewardWeights)]);
		}

		void WinRewards(const Cells &cells)
		{
			wonRewards.clear();
			bool hasSign = false;
			for(size_t column = 0; column < cells.size(); ++column) {
				int &reward = reelRewards[column];
				if(IsFull(cells[column]))
					wonRewards.push_back(reward);
				// With two signs of free games it would look as if a third were missing.
				else if(reward == FREE_GAMES && exchange(hasSign, true))
					reward = ONE_BET;
			}
		}

		bool IsFull(const vector<int> &column) const
		{
			const int drum = Code('U');
			return ranges::count(column, drum) && ranges::all_of(column, [&](int code) { return code == wild || code == drum; });
		}

		int FreeGamesFor(int, GameKind game) const override
		{
			return int(ranges::count(wonRewards, int(FREE_GAMES))) * rules.At(game == FREE ? "moreFreeGames" : "freeGames").As<int>();
		}

		void AfterWins(Round &round) override
		{
			int64_t coins = 0;
			wheelWin.reset();
			for(int multiple : wonRewards)
				coins += max(multiple, 0) * round.bet;

			if(ranges::count(wonRewards, int(WHEEL))) {
				Json chosen = tour.RuleFor("Jackpots");
				const auto jackpots = rules.At("jackpots").Members();
				const Text name = chosen ? chosen.ToText() : jackpots.At(int(PickIndex(jackpotWeights))).name;
				wheelWin = PayWheel(Jackpots::Find(name).value());
			}

			Json ids = Json::Array();
			for(int reward : reelRewards)
				ids.Append(ranges::find(rewards, reward) - rewards.begin() + 1);
			round.win += coins;
			round.result = {
				{"wheel_list", ids},
				{"wheel_wins", coins},
				{"jackpot_type", wheelWin ? Jackpots::NameOf(wheelWin->jackpot) : ""},
				{"jackpot_wins", wheelWin ? wheelWin->coins : 0},
			};
			if(round.IsFree())
				round.result.Set("total_win", round.win - coins);
		}

		void Serialize(Archive &archive) override
		{
			MachineLogic::Serialize(archive);
			WheelWin::Serialize(archive, "jackpotType", "jackpot", wheelWin);
		}

		// All that can hang above a reel. Clients know them by their place here, counted from 1.
		vector<int> rewards;
		// How often each of them does.
		vector<double> rewardWeights;
		// How often the wheel stops at each jackpot.
		vector<double> jackpotWeights;
		// The reward above each reel.
		vector<int> reelRewards;
		// The rewards that full reels have won.
		vector<int> wonRewards;
		optional<WheelWin> wheelWin;
	};

	const Machines::Registration<DragonDrumLogic> dragonDrum("VadudodAvuz");
}
}
