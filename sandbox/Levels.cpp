#include "Levels.h"

#include "Answer.h"
#include "Bets.h"
#include "GameRules.h"
#include "Numbers.h"
#include "ReadNote.h"

namespace Rivu {
namespace {
	// How many coins have to be staked to leave that level. The first levels pass quickly, with cannons that are still weak;
	// later ones take some minutes each, with the stakes that are usual by then.
	int64_t Needed(const Account &account, int64_t level)
	{
		constexpr int64_t FIRST_SLOW_LEVEL = 10;
		return level < FIRST_SLOW_LEVEL
			? std::max<int64_t>(600 * level * level * level, 2000)
			: std::max(60'000 * level, ReadNote<int64_t>(account, Levels::LEAST_NEEDED));
	}

	constexpr int HIGHEST_LEVEL = 500;
	// The daily dash needs some practice.
	constexpr int DASH_LEVEL = 10;
	// From this level on feasts bring the same diamonds. Coins go on growing, as the stakes for a level do.
	constexpr int MAX_DIAMONDS_LEVEL = 30;
	// Each fifth level is a feast.
	bool BringsNewBet(int level) { return level % 5 == 0; }

	// The highest bet, in lowest bets. Each step opens a bet at every machine. It comes with a level, or as soon as the player's coins last
	// for a while with it.
	int Multiple(const Account &account, int level)
	{
		constexpr std::pair<int, int> STEPS[]{{1, 50}, {5, 100}, {20, 200}, {40, 500}, {70, 1000}, {120, 2000}, {180, 5000}};
		int64_t lasting = account.Coins() / GameRules::BET_UNLOCK_SPINS / Bets::LOWEST;
		int highest = 0;
		for(const auto &[since, multiple] : STEPS)
			if(level >= since || lasting >= multiple)
				highest = multiple;
		return highest;
	}

	// Levels give back three of a hundred coins staked. A feast, which has a window, counts for two.
	Json Gain(int level, int64_t needed)
	{
		constexpr int64_t COINS_PER_LEVEL = 1000, STAKES_PER_COIN = 40;
		bool isFeast = BringsNewBet(level + 1);
		Json gain = Account::Rewards({{Account::COINS,
			Numbers::Round(double(std::max(COINS_PER_LEVEL * level, needed / STAKES_PER_COIN * (isFeast ? 2 : 1))), 2)}});
		if(isFeast)
			gain.Append({{"name", Account::DIAMONDS}, {"count", 10 * std::min(level + 1, MAX_DIAMONDS_LEVEL)}});
		return gain;
	}

	// Raises the highest bet as soon as the player has enough coins for it.
	class HigherBets : public ServerFeature {
	public:
		using ServerFeature::ServerFeature;

		void Update() override
		{
			if(std::exchange(coins, server.account.Coins()) >= server.account.Coins())
				return;
			Json now = server.account.notes.At("slotsLevel");
			int level = now.At("user_level").As<int>(), highest = Multiple(server.account, level);
			if(highest <= now.At("max_bet_multiple").As<int>())
				return;
			now.Set("max_bet_multiple", highest);
			server.account.notes.Set("slotsLevel", now);
			server.Send("user_level_up",
				{{"gameId", HALL_GAME}, {"userId", Account::USER}, {"user_level", level}, {"max_bet_multiple", highest}});
		}

	private:
		int64_t coins = 0;
	};
}

// Books of older versions lack what belongs to their level.
PREPARE("game_data")
{
	Json &notes = server.account.notes;
	Json level = notes.At("slotsLevel").Clone();
	level.Set("max_bet_multiple", Multiple(server.account, level.At("user_level").As<int>()));
	level.Set("max_level", HIGHEST_LEVEL);
	notes.Set("slotsLevel", level);
	// The tables go by the same level.
	notes.Set("level", level.At("user_level").As<int>());
	server.Feature<HigherBets>();
}

bool Levels::AddStake(Sandbox &server, int64_t coins)
{
	Json now = server.account.notes.At("slotsLevel");
	int level = now.At("user_level").As<int>();
	int64_t left = now.At("user_level_exp").As<int64_t>() - coins;
	if(level >= HIGHEST_LEVEL)
		return false;
	if(left > 0) {
		now.Set("user_level_exp", left);
		server.account.notes.Set("slotsLevel", now);
		return false;
	}
	Json gain = now.At("next_level_gain");
	int64_t needed = Needed(server.account, ++level);
	// The highest bet never decreases while the player is here.
	int highest = 0;
	ReadMember(now, "max_bet_multiple", highest);
	highest = std::max(highest, Multiple(server.account, level));
	now.Merge({{"user_level", level}, {"user_level_exp", needed}, {"total_exp", needed}, {"max_bet_multiple", highest},
		{"next_level_gain", Gain(level, needed)}, {"task_system_open", int(level >= DASH_LEVEL)}});
	server.account.notes.Set("slotsLevel", now);
	server.account.AddRewards(gain);
	server.Send("user_level_up",
		{{"gameId", HALL_GAME}, {"userId", Account::USER}, {"user_level", level}, {"max_bet_multiple", highest},
			{"wnd_type",
				!BringsNewBet(level) ? 0
					: level % 10     ? 1
									 : 2},
			{"free_coin_base_chip", FreeCoins(server.account)}, {"task_system_open", now.At("task_system_open")}, {"gain", gain},
			{"next_level_info", {{"user_level_exp", needed}, {"total_exp", needed}, {"gain", Gain(level, needed)}}}});
	return true;
}

int64_t Levels::HighestBet(const Account &account)
{
	return Bets::LOWEST * Multiple(account, account.notes.At("slotsLevel").At("user_level").As<int>());
}

int64_t Levels::RaisePurchase(const Account &account, int64_t coins)
{
	constexpr int FIRST_BONUS_LEVEL = 10, LEVELS_PER_DOUBLE = 10;
	return coins + coins * std::max(account.notes.At("slotsLevel").At("user_level").As<int>() - FIRST_BONUS_LEVEL, 0) / LEVELS_PER_DOUBLE;
}

int64_t Levels::FreeCoins(const Account &account)
{
	return std::max(RaisePurchase(account, 5000), ReadNote<int64_t>(account, LEAST_FREE_COINS));
}

void Levels::GiveExtras(Sandbox &server)
{
	int level = server.account.notes.At("slotsLevel").At("user_level").As<int>();
	if(!BringsNewBet(level + 2))
		return;
	constexpr int GEMS = 40, SKILLS = 4;
	Json gain{{"dmd", GEMS}, {Account::LOCK, SKILLS}, {Account::FREEZE, SKILLS}};
	server.account.AddRewards(Account::Rewards({{Account::DIAMONDS, GEMS}, {Account::LOCK, SKILLS}, {Account::FREEZE, SKILLS}}));
	server.Send("lvup", {{"userId", Account::USER}, {"uLv", level}, {"gain", gain}});
}
}
