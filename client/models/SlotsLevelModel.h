#pragma once

#include "client/core/PerPlayer.h"
#include "client/messages/paid/MsgGiftItem.h"
#include "client/slots/messages/SlotsDataParser.h"

namespace NS_SLOTS {
// Coins, diamonds or an item that a level brings.
struct LevelReward {
	int64_t count = 0;
	Text name;
	void Read(const Json &in) { READ(in, count, name); }
};

// A new level that the player has not seen yet.
struct LevelUp {
	enum Window : int { SMALL_BOARD, BLUE_WINDOW, RED_WINDOW };

	int level = 0;
	// The window that announces the level.
	Window wnd_type = SMALL_BOARD;
	int max_bet_multiple = 0, task_system_open = 0;
	int64_t free_coin_base_chip = 0;
	// The level allows higher bets than before.
	bool isShowMaxBetTip = false;
	std::vector<LevelReward> reward;
	// The wallet shows these coins and diamonds only after the level-up window, however late that opens.
	Rivu::Rewards paid{};

	// Whether the window that announces the level covers the screen.
	bool HasWindow() const { return wnd_type == BLUE_WINDOW || wnd_type == RED_WINDOW; }
	int64_t CountOf(int moneyId) const;
	void Read(const Json &in);
	// Merges the next level-up into this one, so that one window shows both.
	void Merge(const LevelUp &next);
};

// The player's level, and what it takes to reach the next one.
struct LevelStanding {
	int user_level = 0, max_level = 0;
	// What the level allows: bets up to so many times a machine's lowest one, and the daily dash when this is 1.
	int max_bet_multiple = 0, task_system_open = 0;
	// The experience that is missing for the next level.
	int64_t user_level_exp = 0;
	// The experience that this level needs in all.
	int64_t total_exp = 0;
	// The coins that the next level brings.
	int64_t next_level_gain_coin = 0;

	void Read(const Json &in);
	// `gain` is what the next level brings, if the server tells it.
	void ReadExperience(const Json &in, const Json &gain);
};

// The player's level, raised by stakes in both games. It limits the bets at the machines and unlocks features.
class SlotsLevelModel : public SlotsDataParser {
public:
	static SlotsLevelModel &Inst() { return Service<SlotsLevelModel>(); }
	static int Level() { return Inst().standing().user_level; }
	// The player has yet to see a new level.
	static bool HasLevelUp() { return Inst().levelUpQueue.has_value(); }

	// The part of `total_exp` that the player has collected.
	int64_t next_level_exp() const { return standing().total_exp - standing().user_level_exp; }
	bool IsAtTop() const { return standing().user_level == standing().max_level; }
	// The fraction of the current level that is done, from 0 to 1.
	double LevelProgress() const;
	// The player's level has opened the daily dash.
	bool IsDailyDashOpen() const { return standing().task_system_open == 1; }
	// Counts a stake at once, and raises "evt_level_progress" with the fraction that is done. A stake that would reach the next level makes
	// it 1, and counts only when the server confirms the level.
	void AddStake(int64_t coins);
	void ParseLevelInfo(const Json &block);
	// Books what the level has brought, and raises "evt_slots_level_up".
	void ParseLevelUp(const Json &result);
	// The level-up to show; it is returned once.
	std::optional<LevelUp> TakeLevelUp() { return std::exchange(levelUpQueue.Mutable(), std::nullopt); }
	// The coins and diamonds of that level-up, for those who pay them out before the player can read of it.
	Rivu::Rewards TakePaid();

	PerPlayer<LevelStanding, SlotsLevelModel> standing;
	// All new levels that the player has yet to see, as one level-up.
	PerPlayer<std::optional<LevelUp>, SlotsLevelModel> levelUpQueue;

private:
	static void ReportUserLevel(int level);
};
}
