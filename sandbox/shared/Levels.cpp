#include "Levels.h"

#include "Bets.h"
#include "client/core/GameRules.h"
#include "client/core/Numbers.h"
#include "sandbox/Answer.h"
#include "sandbox/DataFiller.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr int HIGHEST_LEVEL = 500;
	// From this level on milestones bring the same diamonds. Coins go on growing, as the stakes for a level do.
	constexpr int MAX_DIAMONDS_LEVEL = 30;

	// The coins that a player has to stake to leave this level. The first levels pass quickly; later ones take some minutes each, at the
	// bets that players have by then.
	int64_t StakesToLeave(const Account &account, int64_t level)
	{
		constexpr int64_t FIRST_SLOW_LEVEL = 10;
		if(level < FIRST_SLOW_LEVEL)
			return max<int64_t>(600 * level * level * level, 2000);
		return max(60'000 * level, account.Read(Levels::LEAST_STAKES_OF_LEVEL));
	}

	// Each fifth level brings more, and is celebrated in a window.
	bool IsMilestone(int level) { return level % 5 == 0; }

	// The window that the client shows for a new level.
	int WindowOf(int level)
	{
		enum { NONE, MILESTONE, GREAT_MILESTONE };
		if(!IsMilestone(level))
			return NONE;
		return level % 10 ? MILESTONE : GREAT_MILESTONE;
	}

	// The highest bet at all machines, as a multiple of the lowest one.
	int HighestMultiple(const Account &account, int level)
	{
		const int64_t affordable = account.Coins() / GameRules::BET_UNLOCK_SPINS / Bets::LOWEST;
		int highest = 0;
		for(const Levels::BetStep &step : Levels::BET_STEPS) {
			if(level >= step.level || affordable >= step.multiple)
				highest = step.multiple;
		}
		return highest;
	}

	Json GainAfter(int level, int64_t stakes)
	{
		constexpr int64_t COINS_PER_LEVEL = 1000;
		constexpr int64_t STAKES_PER_COIN = 40;
		const bool isMilestone = IsMilestone(level + 1);
		// Players get back about three of a hundred coins that they have staked. A milestone pays for two levels.
		const int64_t coins = max(COINS_PER_LEVEL * level, stakes / STAKES_PER_COIN * (isMilestone ? 2 : 1));
		Json gain = Account::Rewards({{CurrencyId::COINS, Numbers::RoundToSignificant(double(coins), 2)}});
		if(isMilestone)
			gain.Append(Account::Reward{CurrencyId::DIAMONDS, 10 * min(level + 1, MAX_DIAMONDS_LEVEL)});
		return gain;
	}

	// Raises the highest bet as soon as the player has enough coins for it.
	class HigherBets : public ServerFeature {
	public:
		using ServerFeature::ServerFeature;

		void Update() override
		{
			const int64_t coinsBefore = exchange(seenCoins, server.account.Coins());
			if(seenCoins <= coinsBefore)
				return;

			LevelProgress progress = server.account.Read(Saved::LEVEL_PROGRESS);
			const int highest = HighestMultiple(server.account, progress.level);
			if(highest <= progress.highestMultiple)
				return;

			progress.highestMultiple = highest;
			server.account.Write(Saved::LEVEL_PROGRESS, progress);
			server.Send("user_level_up",
				{
					{"gameId", HALL_GAME},
					{"userId", Account::USER_ID},
					{"user_level", progress.level},
					{"max_bet_multiple", highest},
				});
		}

	private:
		int64_t seenCoins = 0;
	};

	// Begins the next level, and pays what the last one has promised.
	void RaiseLevel(Sandbox &server, LevelProgress progress)
	{
		Account &account = server.account;
		const Json gain = progress.nextGain;
		const int level = ++progress.level;
		const int64_t stakes = StakesToLeave(account, level);
		progress.stakesLeft = progress.stakesOfLevel = stakes;
		progress.highestMultiple = max(progress.highestMultiple, HighestMultiple(account, level));
		progress.nextGain = GainAfter(level, stakes);

		account.Write(Saved::LEVEL_PROGRESS, progress);
		account.AddRewards(gain);

		server.Send("user_level_up",
			{
				{"gameId", HALL_GAME},
				{"userId", Account::USER_ID},
				{"user_level", level},
				{"max_bet_multiple", progress.highestMultiple},
				{"wnd_type", WindowOf(level)},
				{"free_coin_base_chip", Levels::FreeCoins(account)},
				{"task_system_open", Levels::IsDashOpen(account)},
				{"gain", gain},
				{"next_level_info", {{"user_level_exp", stakes}, {"total_exp", stakes}, {"gain", progress.nextGain}}},
			});
	}
}

PREPARE("game_data", Sandbox &server)
{
	Account &account = server.account;
	LevelProgress progress = account.Read(Saved::LEVEL_PROGRESS);
	progress.highestMultiple = HighestMultiple(account, progress.level);
	account.Write(Saved::LEVEL_PROGRESS, progress);
	server.Start<HigherBets>();
}

DATA_VALUE("level", const Account &account, double) { return Levels::LevelOf(account); }

DATA_VALUE("levelInfo", const Account &account, double)
{
	const LevelProgress progress = account.Read(Saved::LEVEL_PROGRESS);
	return {
		{"user_level", progress.level},
		{"user_level_exp", progress.stakesLeft},
		{"total_exp", progress.stakesOfLevel},
		{"max_bet_multiple", progress.highestMultiple},
		{"next_level_gain", progress.nextGain},
		{"max_level", HIGHEST_LEVEL},
		{"task_system_open", Levels::IsDashOpen(account)},
	};
}

bool Levels::AddStake(Sandbox &server, int64_t coins)
{
	LevelProgress progress = server.account.Read(Saved::LEVEL_PROGRESS);
	if(progress.level >= HIGHEST_LEVEL)
		return false;
	progress.stakesLeft -= coins;
	if(progress.stakesLeft > 0) {
		server.account.Write(Saved::LEVEL_PROGRESS, progress);
		return false;
	}
	RaiseLevel(server, progress);
	return true;
}

void Levels::GiveExtras(Sandbox &server)
{
	constexpr int EXTRA_DIAMONDS = 40, SKILL_ITEMS = 4;
	const int level = LevelOf(server.account);
	if(!IsMilestone(level + 2))
		return;
	const Account::Counts skills{{ItemId::LOCK, SKILL_ITEMS}, {ItemId::FREEZE, SKILL_ITEMS}};
	server.account.Add(CurrencyId::DIAMONDS, EXTRA_DIAMONDS);
	server.account.AddRewards(Account::Rewards(skills));
	Json gain = Account::ToJson(skills);
	gain.Set("dmd", EXTRA_DIAMONDS);
	server.Send("lvup", {{"userId", Account::USER_ID}, {"uLv", level}, {"gain", gain}});
}

int64_t Levels::WithLevelBonus(const Account &account, int64_t coins)
{
	constexpr int FIRST_BONUS_LEVEL = 10, LEVELS_PER_DOUBLE = 10;
	return coins + coins * max(LevelOf(account) - FIRST_BONUS_LEVEL, 0) / LEVELS_PER_DOUBLE;
}

int64_t Levels::FreeCoins(const Account &account) { return max(WithLevelBonus(account, 5000), account.Read(LEAST_FREE_COINS)); }
int64_t Levels::HighestBet(const Account &account) { return Bets::LOWEST * HighestMultiple(account, LevelOf(account)); }
}
