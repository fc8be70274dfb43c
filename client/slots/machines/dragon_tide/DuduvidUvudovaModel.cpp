#include "DuduvidUvudovaModel.h"

using namespace std;

namespace NS_SLOTS {
// Filled by the reply to the choice, and by the state during its free games.
void DuduvidUvudovaModel::ParseTableCall(const Json &result)
{
	ParseJackpots(result);
	vector<int> multiples = Get<vector<int>>(result, "wild_multiple_list");
	if(multiples.size() < 2)
		return;
	WildType = Int(result, "fg_type");
	WildFreeNum = Int(result, "spin_count");
	WildX = multiples[0];
	WildY = multiples[1];
}

MachineModel::CellView DuduvidUvudovaModel::NextSymbol(int column)
{
	CellView view = WaysModel::NextSymbol(column);
	if(view.code == DuduvidUvudovaDefine::SYMBOL_BONUS)
		view.code = DuduvidUvudovaDefine::GetRandomCoinID();
	view.number = GetWinCoins(view.code);
	return view;
}

MachineModel::CellView DuduvidUvudovaModel::ResultSymbol(int column, int row) const
{
	CellView view = WaysModel::ResultSymbol(column, row);
	view.number = GetWinCoins(view.code);
	return view;
}

bool DuduvidUvudovaModel::CanHelpWin(int code, int column) const
{
	if(DuduvidUvudovaDefine::IsHeld(code))
		return CanReach(NEEDED_COINS, CountCoins(column), column);
	return WaysModel::CanHelpWin(code, column);
}

Text DuduvidUvudovaModel::GetAudioFile(const Text &name) const
{
	static const map<Text, Text> FILES{
		{"MUSIC_NORMAL_BGM", "eastern_bg_normal"},
		{"MUSIC_FREE_BGM", "eastern_bg_free"},
		{"MUSIC_BONUS_BGM", "eastern_bg_bonus"},
		{"EFFECT_NORMAL_STOP", "ed_normal_stop"},
		{"EFFECT_NEAR_WIN", "nearwin"},
		{"EFFECT_SCATTER_DOOR1", "scatter_pearl_1"},
		{"EFFECT_SCATTER_DOOR2", "scatter_pearl_2"},
		{"EFFECT_SCATTER_DOOR3", "scatter_pearl_3"},
		{"EFFECT_SCATTER_REWARD", "ed_trigger_alarm"},
		{"EFFECT_COIN_STAY", "ed_symbol_coin_stay_"},
		{"EFFECT_BOSS_COMES", "boss_shout2"},
		{"EFFECT_BOSS_FIRE", "boss_shout"},
		{"EFFECT_CHOICE_FIRE", "ed_freegame_fire"},
		{"EFFECT_CHOICE_MELT", "ed_freegame_melt"},
		{"EFFECT_CHOICE_ROTATE", "freespin_rotate"},
		{"EFFECT_BONUS_SPINS_INCREASE", "ed_bonus_spin_reset"},
		{"EFFECT_LIGHTNING_FRAME", "ed_lightning_frame"},
		{"EFFECT_LIGHTNING_FLY", "ed_lightning_fly"},
	};

	return FileOf(FILES, name);
}
}
