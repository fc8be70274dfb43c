// Dragon Dance: six firecrackers bring a game in which ten reels catch more, and each pays the reward below it when the last spin is over.
#include "Machines.h"
#include "client/core/MachineRules.h"

using namespace std;

namespace Rivu {
namespace {
	struct DragonDanceLogic : MachineLogic {
		DragonDanceLogic(Json machineRules, Account &account, unsigned seed) : MachineLogic(std::move(machineRules), account, seed)
		{
			READ(rules, catchChance, rewards);
		}

		static constexpr int REELS = DragonDanceRules::FIRECRACKER_REELS;
		static constexpr int SPINS = 3;
		// How many landed firecrackers begin the game.
		static constexpr int MIN_LANDED = HoldGameRules::SYMBOLS_TO_BEGIN;
		// The game that firecrackers bring: the current one, or the last.
		struct FirecrackerGame {
			int spinsLeft = 0;
			// 1 for each reel that has caught a firecracker.
			vector<int> caught{};
			// The game that it interrupts.
			GameKind from = NORMAL;
			// On a tour: which reels catch one in each spin, and the reward below the first of them in the end.
			TourSpins tourCatches{};
			optional<int> tourReward{};
		};

		using enum DragonDanceRules::Reward;

		int FreeSpins() const override { return game.spinsLeft ? game.spinsLeft : MachineLogic::FreeSpins(); }

		Json StateAnswer() const override
		{
			Json info = MachineLogic::StateAnswer();
			info.Set("bonus_multiple_reel", rules.At("rewards"));
			if(game.spinsLeft)
				info.Set("bg_info", BonusInfo());
			return info;
		}

		Json BonusInfo() const
		{
			return {
				{"prev_gt", game.from},
				{"bg_firecrackers_list", Json(game.caught)},
				{"bg_reel_stop", firstReward},
				{"chg_index_list", Json::Array()},
				{"is_got_grand", int(HasAll())},
				{"count", game.spinsLeft},
			};
		}

		bool HasAll() const { return ranges::count(game.caught, 1) == REELS; }

		// More than six landed firecrackers fill more reels at once.
		void AfterWins(Round &round) override
		{
			constexpr int SCATTERS_FOR_FREE_GAMES = 3;
			const int landed = CountCode(round.cells, Code('B'));
			const bool beginsFreeGames = !round.IsFree() && CountCode(round.cells, scatter) >= SCATTERS_FOR_FREE_GAMES;
			if(landed < MIN_LANDED || beginsFreeGames)
				return;
			++totals.features;
			game = {.spinsLeft = SPINS, .caught = vector<int>(REELS), .from = round.game};
			if(const Json written = tour.RuleFor("Firecrackers")) {
				game.tourCatches = TourSpins(written.At("caught"));
				game.tourReward = written.At("stop").As<int>();
			}
			if(!FollowTour())
				CatchOnRandomReels(min(landed - MIN_LANDED + 2, REELS));
			round.result.Set("bg_info", BonusInfo());
		}

		// Gives a firecracker to `count` of the reels that have none yet.
		void CatchOnRandomReels(int count)
		{
			while(count > 0) {
				int &reel = game.caught[rng() % REELS];
				if(!exchange(reel, 1))
					--count;
			}
		}

		// On a tour the rules say which reels catch one in each spin.
		bool FollowTour()
		{
			if(!game.tourCatches)
				return false;
			for(const Json &reel : game.tourCatches.Next().Items())
				game.caught.at(reel.As<size_t>()) = 1;
			return true;
		}

		Json DealSpin(int64_t bet) override
		{
			if(!game.spinsLeft)
				return MachineLogic::DealSpin(bet);

			const vector<int> before = game.caught;
			if(!FollowTour()) {
				for(int &reel : game.caught)
					reel |= RollChance(catchChance);
			}
			// New firecrackers bring all spins again.
			game.spinsLeft = game.caught != before ? SPINS : game.spinsLeft - 1;
			if(HasAll())
				game.spinsLeft = 0;

			const int64_t win = game.spinsLeft ? 0 : lastBet * DrawRewards();
			PayWin(win);
			freeGames.win += win;

			Json result = SpinAnswer(EnsureBoard(game.from), win, freeGames.win);
			result.Set("bg_info", BonusInfo());
			if(game.from == FREE)
				result.Set("free_game_info", FreeInfo());
			return result;
		}

		// Turns the rewards below the reels, and returns the sum in bets. The first reward lies beside the reels.
		int64_t DrawRewards()
		{
			firstReward = game.tourReward ? *game.tourReward : int(rng() % rewards.size()) + 1;
			int64_t sum = HasAll() ? WinJackpot(Jackpot::GRAND) : 0;
			for(int reel = 0; reel < REELS; ++reel) {
				if(game.caught[reel])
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
			MachineLogic::Serialize(archive);
			archive("caught", game.caught)("spinsLeft", game.spinsLeft)("firstReward", firstReward)("isFromFree", game.from);
		}

		// The chance of each reel to catch a firecracker in a spin.
		double catchChance = 0;
		// The rewards below the reels, in their order: multiples of the bet, or jackpots.
		vector<int> rewards;
		// The index of the reward that has stopped below the first reel.
		int firstReward = 1;
		FirecrackerGame game;
	};

	const Machines::Registration<DragonDanceLogic> dragonDance("ZivezaRevod");
}
}
