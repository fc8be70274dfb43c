#include "Levels.h"

#include "Answer.h"
#include "Bets.h"
#include "GameRules.h"
#include "Numbers.h"
#include "ReadNote.h"

namespace Rivu {
namespace {
	// Coins to spend for the next level, by the level that it leads away from. The first ones come quickly, with cannons that are still weak;
	// later on each takes some minutes, with whatever he plays by then.
	int64_t Needed(const Books &books, int64_t level)
	{
		constexpr int64_t SLOW = 10;
		return level < SLOW ? std::max<int64_t>(600 * level * level * level, 2000) : std::max(60'000 * level, ReadNote<int64_t>(books, Levels::LEAST_NEEDED));
	}
	constexpr int HIGHEST = 500;
	// The daily dash needs some practice.
	constexpr int OPENS_DASH = 10;
	// From that level on, feasts bring the same diamonds. Coins go on growing, as what a level takes does.
	constexpr int BEST = 30;
	// Each fifth level is a feast.
	bool IsFeast(int level) { return level % 5 == 0; }
	// In lowest bets. Each step opens a bet at every machine. It comes with a level, or as soon as his coins last for a while with it.
	int Multiple(const Books &books, int level)
	{
		constexpr std::pair<int, int> STEPS[]{{1, 50}, {5, 100}, {20, 200}, {40, 500}, {70, 1000}, {120, 2000}, {180, 5000}};
		int64_t lasting = books.Coins() / GameRules::BET_UNLOCK_SPINS / Bets::LOWEST;
		int highest = 0;
		for(const auto &[since, multiple] : STEPS)
			if(level >= since || lasting >= multiple)
				highest = multiple;
		return highest;
	}
	// Of a hundred that he stakes levels give back three. A feast, which has a window, counts for two.
	Json Gain(int level, int64_t needed)
	{
		constexpr int64_t COINS = 1000, PART = 40;
		bool isFeast = IsFeast(level + 1);
		Json gain = Books::Rewards({{Books::COINS, Numbers::Rounded(double(std::max(COINS * level, needed / PART * (isFeast ? 2 : 1))), 2)}});
		if(isFeast)
			gain.Append({{"name", Books::DIAMONDS}, {"count", 10 * std::min(level + 1, BEST)}});
		return gain;
	}
	// Coins that have just come open higher bets at once.
	class HigherBets : public ServerFeature {
	public:
		using ServerFeature::ServerFeature;
		void Update() override
		{
			if(std::exchange(coins, server.books.Coins()) >= server.books.Coins())
				return;
			Json now = server.books.notes.At("slotsLevel");
			int level = now.At("user_level").As<int>(), highest = Multiple(server.books, level);
			if(highest <= now.At("max_bet_multiple").As<int>())
				return;
			now.Set("max_bet_multiple", highest);
			server.books.notes.Set("slotsLevel", now);
			server.Say("user_level_up", {{"gameId", HALL_GAME}, {"userId", Books::USER}, {"user_level", level}, {"max_bet_multiple", highest}});
		}

	private:
		int64_t coins = 0;
	};
}

// Whoever has his level from other times finds what belongs to it now.
PREPARE("game_data")
{
	Json &notes = server.books.notes;
	Json level = notes.At("slotsLevel").Clone();
	level.Set("max_bet_multiple", Multiple(server.books, level.At("user_level").As<int>()));
	level.Set("max_level", HIGHEST);
	notes.Set("slotsLevel", level);
	server.At<HigherBets>();
}

bool Levels::Stake(Sandbox &server, int64_t coins)
{
	Json now = server.books.notes.At("slotsLevel");
	int level = now.At("user_level").As<int>();
	int64_t left = now.At("user_level_exp").As<int64_t>() - coins;
	if(level >= HIGHEST)
		return false;
	if(left > 0) {
		now.Set("user_level_exp", left);
		server.books.notes.Set("slotsLevel", now);
		return false;
	}
	Json gain = now.At("next_level_gain");
	int64_t needed = Needed(server.books, ++level);
	// Nothing closes while he plays.
	int highest = 0;
	ReadMember(now, "max_bet_multiple", highest);
	highest = std::max(highest, Multiple(server.books, level));
	now.Merge({{"user_level", level}, {"user_level_exp", needed}, {"total_exp", needed}, {"max_bet_multiple", highest}, {"next_level_gain", Gain(level, needed)}, {"task_system_open", int(level >= OPENS_DASH)}});
	server.books.notes.Set("slotsLevel", now);
	server.books.Earn(gain);
	server.Say("user_level_up", {{"gameId", HALL_GAME}, {"userId", Books::USER}, {"user_level", level}, {"max_bet_multiple", highest}, {"wnd_type", !IsFeast(level) ? 0 : level % 10 ? 1 : 2},
		{"free_coin_base_chip", FreeCoins(server.books)}, {"task_system_open", now.At("task_system_open")}, {"gain", gain},
		{"next_level_info", {{"user_level_exp", needed}, {"total_exp", needed}, {"gain", Gain(level, needed)}}}});
	return true;
}

int64_t Levels::HighestBet(const Books &books) { return Bets::LOWEST * Multiple(books, books.notes.At("slotsLevel").At("user_level").As<int>()); }

int64_t Levels::Bought(const Books &books, int64_t coins)
{
	constexpr int SINCE = 10, PARTS = 10;
	return coins + coins * std::max(books.notes.At("slotsLevel").At("user_level").As<int>() - SINCE, 0) / PARTS;
}

int64_t Levels::FreeCoins(const Books &books) { return std::max(Bought(books, 5000), ReadNote<int64_t>(books, LEAST_FREE_COINS)); }

void Levels::Celebrate(Sandbox &server)
{
	int level = server.books.notes.At("slotsLevel").At("user_level").As<int>();
	if(!IsFeast(level + 2))
		return;
	constexpr int GEMS = 40, SKILLS = 4;
	Json gain{{"dmd", GEMS}, {Books::LOCK, SKILLS}, {Books::FREEZE, SKILLS}};
	server.books.Earn(Books::Rewards({{Books::DIAMONDS, GEMS}, {Books::LOCK, SKILLS}, {Books::FREEZE, SKILLS}}));
	server.Say("lvup", {{"userId", Books::USER}, {"uLv", level}, {"gain", gain}});
}
}
