#include "ViroModel.h"

#include "client/slots/framework/SlotsGameTypes.h"

using namespace std;

namespace NS_SLOTS {
void ViroModel::ParseTableCall(const Json &result)
{
	ParseJackpots(result);
	scatter_multiple_list = Get<Cells>(result, "scatter_multiple_hash", scatter_multiple_list);
	if(const Json *types = JsonObj(result, "scatter_type_hash")) {
		SCATTER_NUMBER.clear();
		for(const Json::Member &numbers : types->Members())
			SCATTER_NUMBER[atoll(numbers.name.c_str())] = Get<vector<int>>(*types, numbers.name);
	}

	const Json *free = JsonObj(result, "free_game_info");
	fg_basic_score = free ? Int(*free, "fg_basic_score") : 0;
	fg_total_score = free ? Int(*free, "fg_total_score") : 0;
	const Json *bonus = JsonObj(result, "bonus_game_info");
	bonus_total_count = bonus ? Int(*bonus, "total_count") : 0;
}

int ViroModel::GetYuanBaoCount()
{
	const int64_t bet = SlotsModel::Inst().GetBetPower();
	if(bet < BOWL_MINI_BET)
		return 0;
	return MIN_INGOTS + int(ranges::count_if(MachineRules::BOWL_JACKPOT_BETS, [bet](int64_t needed) { return needed <= bet; }));
}

bool ViroModel::CanHelpWin(int code, int column) const
{
	return code != ScatterCode() || CanReach(NEEDED_PURSES, CountScatters(column), column);
}

Text ViroModel::GetAudioFile(const Text &name) const
{
	static const map<Text, Text> FILES{
		{"MUSIC_NORMAL_BGM", "82_mg_bgm"},
		{"MUSIC_FREE_BGM", "82_fg_bgm"},
		{"MUSIC_BONUS_BGM", "82_pupu_bgm"},
		{"MUSIC_FORTUNE_BGM", "82_jpgame_bgm"},
		{"EFFECT_NORMAL_STOP", "normal_stop"},
		{"EFFECT_SCATTER_DOOR1", "82_sc_stop"},
		{"EFFECT_SCATTER_DOOR2", "82_sc_stop"},
		{"EFFECT_SCATTER_DOOR3", "82_sc_stop"},
		{"EFFECT_SCATTER_REWARD", "82_fg_trigger"},
		{"EFFECT_YUANBAO_FLY", "82_wild_fly"},
		{"EFFECT_YUANBAO_LANDS", "82_wild_fly_end"},
		{"EFFECT_BOWL_BURSTS", "82_bowl_bursts"},
		{"EFFECT_CHOICE", "82_select_game"},
		{"EFFECT_CHOICE_GOES", "82_select_disapear"},
		{"EFFECT_CURTAIN_OPENS", "82_mubu_open"},
		{"EFFECT_NUMBER_FLY", "82_fg_increase_coins"},
		{"EFFECT_NUMBER_LANDS", "82_fg_increase_coins_2"},
		{"EFFECT_BONUS_SPINS_INCREASE", "82_fg_increase_spin"},
		{"EFFECT_SCATTER_GIVES", "82_scatter_show"},
		{"EFFECT_SCATTER_TAKES", "82_scatter_hit"},
		{"EFFECT_SCORE_FLY", "82_value_fly"},
		{"EFFECT_COIN_TURN", "82_jp_flip"},
		{"EFFECT_COIN_TURN_FINAL", "82_jp_award"},
	};

	return FileOf(FILES, name);
}
}
