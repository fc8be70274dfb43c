// The firecrackers' machine: six of them bring a game in which ten reels catch more, and each pays the reward below
// it when the last spin is over.
#include "Dealer.h"
#include "MachineRules.h"

using namespace std;

namespace Rivu {
namespace {
	struct Firecrackers : Dealer {
		using Dealer::Dealer;

		static constexpr int REELS = MachineRules::FIRECRACKER_REELS, SPINS = 3, ENOUGH = MachineRules::HOLD_GAME_SYMBOLS;
		enum { GRAND = -3, MAJOR, MINOR };

		int FreeSpins() const override { return left ? left : Dealer::FreeSpins(); }

		Json TableInfo() override
		{
			Json info = Dealer::TableInfo();
			info.Set("bonus_multiple_reel", odds.At("rewards"));
			if(left)
				info.Set("bg_info", BonusInfo());
			return info;
		}

		Json BonusInfo() const
		{
			return {{"prev_gt", int(isFromFree)}, {"bg_firecrackers_list", Json(caught)}, {"bg_reel_stop", stop},
				{"chg_index_list", Json::Array()}, {"is_got_grand", int(HasAll())}, {"count", left}};
		}

		bool HasAll() const { return ranges::count(caught, 1) == REELS; }

		// More than six landed firecrackers fill more reels at once.
		void AfterWins(Round &round) override
		{
			int landed = CountCode(round.cells, Code('B'));
			if(landed < ENOUGH || (!round.isFree && CountCode(round.cells, scatter) >= 3))
				return;
			++totals.features;
			isFromFree = round.isFree;
			left = SPINS;
			script = TourValue("Firecrackers");
			caught.assign(REELS, 0);
			if(!Follow())
				for(int more = landed - ENOUGH + 2; more;) {
					int &reel = caught[dice() % REELS];
					more -= !exchange(reel, 1);
				}
			round.result.Set("bg_info", BonusInfo());
		}

		// On a tour the odds say which reels catch one in each spin.
		bool Follow()
		{
			if(!script)
				return false;
			for(const Json &reel : script.At("caught").At(spins++).Items())
				caught.at(reel.As<size_t>()) = 1;
			return true;
		}

		Json DealSpin(int64_t bet) override
		{
			if(!left)
				return Dealer::DealSpin(bet);
			vector<int> before = caught;
			if(!Follow())
				for(int &reel : caught)
					reel |= Chance(odds.At("catches").As<double>());
			left = HasAll() ? 0 : caught != before ? SPINS : left - 1;
			int64_t win = left ? 0 : lastBet * Rewards();
			PayWin(win);
			freeWin += win;
			Json result{{"action", "spin"}, {"code", 0}, {"item_list", Json(LastPicture())}, {"total_multiple", win / lastBet},
				{"total_win", win}, {"win_chip", freeWin}, {"win_lines", Json::Array()}, {"bg_info", BonusInfo()}};
			if(isFromFree)
				result.Set("free_game_info", FreeInfo());
			return result;
		}

		// The first reward lies beside the reels.
		int64_t Rewards()
		{
			const Json rewards = odds.At("rewards");
			stop = script ? script.At("stop").As<int>() : int(dice() % unsigned(rewards.Size())) + 1;
			script = {};
			spins = 0;
			int64_t sum = HasAll() ? WinJackpot("grand") : 0;
			for(int reel = 0; reel < REELS; ++reel)
				if(caught[size_t(reel)]) {
					int reward = rewards.At((stop + reel) % rewards.Size()).As<int>();
					sum += reward >= 0 ? reward : WinJackpot(reward == MINOR ? "minor" : reward == MAJOR ? "major" : "grand");
				}
			return sum;
		}

		void Serialize(Archive &archive) override
		{
			Dealer::Serialize(archive);
			archive("caught", caught)("left", left)("stop", stop)("isFromFree", isFromFree);
		}

		vector<int> caught;
		int left = 0, stop = 1, spins = 0;
		bool isFromFree = false;
		Json script;
	};

	const Dealer::Registration<Firecrackers> firecrackers("ZivezaRevod");
}
}
