/*
 * Reads the chosen free games from the server's answer and gives coins their worth, both on the
 * passing strip and in the result. The same range of codes, COIN to GRAND, decides what is held,
 * what has a worth, and which symbols count towards a near win.
 */
#include "DuduvidUvudovaModel.h"

#include "Random.h"

using namespace std;

namespace NS_SLOTS {
// With the choice, and again with the table while its free games last.
void DuduvidUvudovaModel::ParseTableCall(const Json &result)
{
	ParseJackpots(result);
	vector<int> multiples = Get<vector<int>>(result, "wild_multiple_list");
	// Without two multiples the answer holds no choice, and the values of the last one stay as
	// they are.
	if(multiples.size() < 2)
		return;
	WildType = Int(result, "fg_type");
	WildFreeNum = Int(result, "spin_count");
	WildX = multiples[0];
	WildY = multiples[1];
}

int64_t DuduvidUvudovaModel::GetWinCoins(int code)
{
	static constexpr int POWERS[]{1, 2, 3, 4, 5, 10, 15, 20, 50, 100, 50, 100, 500, 5000};
	// IsHeld keeps the index within the 14 entries. Code 1505 has index 4 and is worth 5 times the
	// bet power; MINI, 1511, has index 10 and is worth 50 times.
	return IsHeld(code) ? SlotsModel::Inst().GetBetPower() * POWERS[code - COIN] : 0;
}

// The greatest is never promised.
MachineModel::View DuduvidUvudovaModel::GetNextViewSymbol(int column)
{
	View view = WaysModel::GetNextViewSymbol(column);
	// The coin is picked before its worth is taken, since BONUS itself is not held and would be
	// worth 0.
	if(view.code == BONUS)
		view.code = Random::Range(COIN, GRAND);
	view.worth = GetWinCoins(view.code);
	return view;
}

MachineModel::View DuduvidUvudovaModel::GetResultSymbol(int column, int row)
{
	View view = WaysModel::GetResultSymbol(column, row);
	view.worth = GetWinCoins(view.code);
	return view;
}

bool DuduvidUvudovaModel::IsNearWin(int lastColumn) const
{
	// Four coins are enough for a near win, two fewer than COINS.
	return WaysModel::IsNearWin(lastColumn) || CountSymbols(COIN, GRAND, lastColumn) >= COINS - 2;
}

// Three a reel can still come.
bool DuduvidUvudovaModel::IsHope(int code, int column) const
{
	// With five reels, after column 3 one reel is left for at most three coins, so three must
	// already be there. The cast keeps the subtraction signed.
	return IsHeld(code) ? CountSymbols(COIN, GRAND, column) + 3 * (int(results.size()) - 1 - column) >= COINS : WaysModel::IsHope(code, column);
}

Text DuduvidUvudovaModel::GetAudioFile(const Text &name) const
{
	static const map<Text, Text> files{{"MUSIC_NORMAL_BGM", "eastern_bg_normal"}, {"MUSIC_FREE_BGM", "eastern_bg_free"}, {"MUSIC_BONUS_BGM", "eastern_bg_bonus"}, {"EFFECT_NORMAL_STOP", "ed_normal_stop"},
		{"EFFECT_NEAR_WIN", "nearwin"}, {"EFFECT_SCATTER_DOOR1", "scatter_pearl_1"}, {"EFFECT_SCATTER_DOOR2", "scatter_pearl_2"}, {"EFFECT_SCATTER_DOOR3", "scatter_pearl_3"},
		{"EFFECT_SCATTER_REWARD", "ed_trigger_alarm"}, {"EFFECT_COIN_STAY", "ed_symbol_coin_stay_"}, {"EFFECT_BOSS_COMES", "boss_shout2"}, {"EFFECT_BOSS_FIRE", "boss_shout"},
		{"EFFECT_CHOICE_FIRE", "ed_freegame_fire"}, {"EFFECT_CHOICE_MELT", "ed_freegame_melt"}, {"EFFECT_CHOICE_ROTATE", "freespin_rotate"}, {"EFFECT_BONUS_SPINS_INCREASE", "ed_bonus_spin_reset"},
		{"EFFECT_LIGHTNING_FRAME", "ed_lightning_frame"}, {"EFFECT_LIGHTNING_FLY", "ed_lightning_fly"}};
	auto found = files.find(name);
	return found == files.end() ? "" : found->second;
}
}
