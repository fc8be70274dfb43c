// Dragon Dance: six firecrackers bring a game in which ten reels catch more, and each pays the reward below it when the last spin is over.
#include "Dealer.h"
#include "MachineRules.h"

using namespace std;

namespace Rivu {
namespace {
	struct DragonDanceDealer : Dealer {
		DragonDanceDealer(Json machineRules, Account &account, unsigned seed) : Dealer(std::move(machineRules), account, seed)
		{
			READ(rules, catchChance, rewards);
		}

		static constexpr int REELS = MachineRules::FIRECRACKER_REELS;
		static constexpr int SPINS = 3;
		// How many landed firecrackers begin the game.
		static constexpr int MIN_LANDED = MachineRules::HOLD_GAME_SYMBOLS;
		// Jackpots among the rewards.
		enum { GRAND = -3, MAJOR, MINOR };

		int FreeSpins() const override { return spinsLeft ? spinsLeft : Dealer::FreeSpins(); }

		Json StateAnswer() const override
		{
			Json info = Dealer::StateAnswer();
			info.Set("bonus_multiple_reel", rules.At("rewards"));
			if(spinsLeft)
				info.Set("bg_info", BonusInfo());
			return info;
		}

		Json BonusInfo() const
		{
			return {
				{"prev_gt", from},
				{"bg_firecrackers_list", Json(caught)},
				{"bg_reel_stop", firstReward},
				{"chg_index_list", Json::Array()},
				{"is_got_grand", int(HasAll())},
				{"count", spinsLeft},
			};
		}

		bool HasAll() const { return ranges::count(caught, 1) == REELS; }

		// More than six landed firecrackers fill more reels at once.
		void AfterWins(Round &round) override
		{
			constexpr int SCATTERS_FOR_FREE_GAMES = 3;
			const int landed = CountCode(round.cells, Code('B'));
			const bool beginsFreeGames = !round.IsFree() && CountCode(round.cells, scatter) >= SCATTERS_FOR_FREE_GAMES;
			if(landed < MIN_LANDED || beginsFreeGames)
				return;
			++totals.features;
			from = round.game;
			spinsLeft = SPINS;
			tourRules = TourValue("Firecrackers");
			caught.assign(REELS, 0);
			if(!FollowTour())
				CatchOnRandomReels(min(landed - MIN_LANDED + 2, REELS));
			round.result.Set("bg_info", BonusInfo());
		}

		// Gives a firecracker to `count` of the reels that have none yet.
		void CatchOnRandomReels(int count)
		{
			while(count > 0) {
				int &reel = caught[rng() % REELS];
				if(!exchange(reel, 1))
					--count;
			}
		}

		// On a tour the rules say which reels catch one in each spin.
		bool FollowTour()
		{
			if(!tourRules)
				return false;
			for(const Json &reel : tourRules.At("caught").At(nextTourSpin++).Items())
				caught.at(reel.As<size_t>()) = 1;
			return true;
		}

		Json DealSpin(int64_t bet) override
		{
			if(!spinsLeft)
				return Dealer::DealSpin(bet);

			const vector<int> before = caught;
			if(!FollowTour()) {
				for(int &reel : caught)
					reel |= RollChance(catchChance);
			}
			// New firecrackers bring all spins again.
			spinsLeft = caught != before ? SPINS : spinsLeft - 1;
			if(HasAll())
				spinsLeft = 0;

			const int64_t win = spinsLeft ? 0 : lastBet * DrawRewards();
			PayWin(win);
			freeGames.win += win;

			Json result = SpinAnswer(EnsureBoard(), win, freeGames.win);
			result.Set("bg_info", BonusInfo());
			if(from == FREE)
				result.Set("free_game_info", FreeInfo());
			return result;
		}

		// Turns the rewards below the reels, and returns the sum in bets. The first reward lies beside the reels.
		int64_t DrawRewards()
		{
			firstReward = tourRules ? tourRules.At("stop").As<int>() : int(rng() % rewards.size()) + 1;
			tourRules = {};
			nextTourSpin = 0;
			int64_t sum = HasAll() ? WinJackpot(Jackpot::GRAND) : 0;
			for(int reel = 0; reel < REELS; ++reel) {
				if(caught[reel])
					sum += WinReward(rewards[size_t(firstReward + reel) % rewards.size()]);
			}
			return sum;
		}

		int64_t WinReward(int reward)
		{
			switch(reward) {
				case GRAND: return WinJackpot(Jackpot::GRAND);
				case MAJOR: return WinJackpot(Jackpot::MAJOR);
				case MINOR: return WinJackpot(Jackpot::MINOR);
				default: return reward;
			}
		}

		void Serialize(Archive &archive) override
		{
			Dealer::Serialize(archive);
			archive("caught", caught)("left", spinsLeft)("stop", firstReward)("isFromFree", from);
		}

		// The chance of each reel to catch a firecracker in a spin.
		double catchChance = 0;
		// The rewards below the reels, in their order: multiples of the bet, or jackpots.
		vector<int> rewards;
		// 1 for each reel that has caught a firecracker.
		vector<int> caught;
		int spinsLeft = 0, nextTourSpin = 0;
		// The index of the reward that has stopped below the first reel.
		int firstReward = 1;
		// The game that the firecrackers interrupt.
		GameKind from = NORMAL;
		Json tourRules;
	};

	const Dealer::Registration<DragonDanceDealer> dragonDance("ZivezaRevod");
}
}
