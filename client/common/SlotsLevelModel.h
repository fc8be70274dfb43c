#pragma once

#include "MsgGiftItem.h"
#include "PerPlayer.h"
#include "SlotsDataParser.h"

namespace NS_SLOTS {
struct LevelReward {
	int64_t count = 0;
	Text name;
	void Read(const Json &in) { READ(in, count, name); }
};

// A new level that has still to be shown.
struct LevelUp {
	int32_t level = 0;
	// 0 a small board, 1 a blue window, 2 a red one.
	int32_t wnd_type = 0;
	int32_t max_bet_multiple = 0, task_system_open = 0;
	int64_t free_coin_base_chip = 0;
	// Higher bets than before.
	bool isShowMaxBetTip = false;
	std::vector<LevelReward> reward;
	// Its coins and diamonds wait for the show that tells it, however late that comes.
	Rivu::Rewards paid{};
	int64_t Count(const Text &thing) const;
	// The one after it, before this one was told: both are told as one.
	void Add(const LevelUp &next);
};

// The player's one level: stakes in both games raise it. It decides how much he may bet at the machines, and what is open to
// him.
class SlotsLevelModel : public SlotsDataParser {
public:
	static SlotsLevelModel &Inst() { return Service<SlotsLevelModel>(); }
	static int32_t Level() { return Inst().user_level; }
	static int32_t WaitingLevelUps() { return int32_t(Inst().levelUpQueue.size()); }

	bool IsAtTop() const { return user_level == max_level; }
	// What was staked counts at once. The last step to a new level is the server's: false when this would be it.
	bool Stake(int64_t coins);
	void ParseLevelInfo(const Json &block);
	// Raises "evt_slots_level_up".
	void ParseLevelUp(const Json &result);
	// What is to be told next, once.
	std::optional<LevelUp> TakeLevelUp();

	PerPlayer<int32_t> user_level = 0, max_level = 0, max_bet_multiple = 0, task_system_open = 0;
	// What the next level still takes, what this one takes in all, and what there is of it.
	PerPlayer<int64_t> user_level_exp = 0, total_exp = 0, next_level_exp = 0;
	PerPlayer<int64_t> next_level_gain_coin = 0;
	PerPlayer<std::deque<LevelUp>> levelUpQueue;

private:
	void ReadExperience(const Json &in, const Json &gain);
	static void ReportUserLevel(int32_t level);
};
}
