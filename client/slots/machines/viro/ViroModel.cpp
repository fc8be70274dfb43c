/*
 * Gives the purses their numbers: those in a result come from the server, while those that only
 * pass by are drawn from a list for the bet. ParseTableCall may replace these lists and brings the
 * scores of the free games. The rest answers questions about the bet, the scatters still to come
 * and the sounds.
 */
#include "ViroModel.h"

#include "Random.h"

using namespace std;

namespace NS_SLOTS {
// Until the server tells others, higher bets show higher numbers.
ViroModel::ViroModel()
{
	jackpotMultiple = {{"mini", 50}, {"minor", 100}, {"major", 500}, {"grand", 5000}};
	for(int64_t bet : {880, 4400, 8800, 22000, 26400, 35200, 44000, 88000, 132000, 176000, 264000, 440000, 880000, 1760000, 2640000, 4400000, 8800000}) {
		constexpr int NUMBERS[]{8, 18, 38, 68, 88, 188, 888};
		// A bet of 880 gets only 8, 4400 gets 8 and 18, and from 880000 on all seven are possible.
		SCATTER_NUMBER[bet].assign(NUMBERS, NUMBERS + (bet < 4400 ? 1 : bet < 8800 ? 2 : bet < 26400 ? 3 : bet < 880000 ? 4 : 7));
	}
}

void ViroModel::ParseTableCall(const Json &result)
{
	ParseJackpots(result);
	// A result without these numbers keeps the last ones, whereas the scores below fall back to 0.
	scatter_multiple_list = Get<Cells>(result, "scatter_multiple_hash", scatter_multiple_list);
	if(const Json *types = JsonObj(result, "scatter_type_hash")) {
		// The server's lists replace all the built-in ones, so a bet that it leaves out has no
		// numbers.
		SCATTER_NUMBER.clear();
		for(const auto &[bet, numbers] : types->Members())
			ReadValue(numbers, SCATTER_NUMBER[atoll(Text(bet).c_str())]);
	}
	const Json *free = JsonObj(result, "free_game_info"), *bonus = JsonObj(result, "bonus_game_info");
	fg_basic_score = free ? Int(*free, "fg_basic_score") : 0;
	fg_total_score = free ? Int(*free, "fg_total_score") : 0;
	bonus_total_count = bonus ? Int(*bonus, "total_count") : 0;
}

int ViroModel::SetupRandomScatterNumber() const
{
	auto found = SCATTER_NUMBER.find(SlotsModel::Inst().GetBetPower());
	// 0 for a bet that has no list.
	return found == SCATTER_NUMBER.end() || found->second.empty() ? 0 : found->second[size_t(Random::Range(0, int(found->second.size())))];
}

// What passes in the game that holds scatters is what can land there.
MachineModel::View ViroModel::GetNextViewSymbol(int column)
{
	View view = WaysModel::GetNextViewSymbol(column);
	// Range leaves out its upper end, hence the + 1. ANY is settled first, so that a drawn WILD or
	// SCATTER is still exchanged below.
	if(view.code == ANY)
		view.code = Random::Range(FIRST, LAST + 1);
	// In the bonus game the purses that pass by get no number here.
	if(SlotsModel::Inst().GetGameType() == BONUS_GAME)
		view.code = view.code == WILD ? int(ADDED_SPIN) : view.code == SCATTER ? int(SCATTER_GREEN) : view.code;
	else if(view.code == SCATTER_GREEN)
		view.worth = fg_basic_score;
	else if(IsScatterNumber(view.code))
		view.worth = SetupRandomScatterNumber();
	return view;
}

MachineModel::View ViroModel::GetResultSymbol(int column, int row)
{
	View view = WaysModel::GetResultSymbol(column, row);
	size_t x = size_t(column), y = size_t(row);
	// A negative column becomes a huge x and fails the size check; the row is checked by itself.
	if(IsScatterNumber(view.code) && row >= 0 && x < scatter_multiple_list.size() && y < scatter_multiple_list[x].size())
		view.worth = scatter_multiple_list[x][y];
	return view;
}

int ViroModel::GetYuanBaoCount()
{
	int64_t bet = SlotsModel::Inst().GetBetPower();
	// The first step that the bet reaches counts: 26400 gives 5, 8800 gives 4, and less than 2200
	// gives 0.
	return bet >= 88000 ? 6 : bet >= 26400 ? 5 : bet >= 8800 ? 4 : bet >= 2200 ? 3 : 0;
}

// Three a reel can still come.
bool ViroModel::IsHope(int code, int column) const
{
	// With five reels and column 3 stopped, one reel is left, so three more scatters can come.
	// Other codes are not held back here.
	return code != SCATTER || CountScatters(column) + 3 * (int(results.size()) - 1 - column) >= ENOUGH;
}

bool ViroModel::IsPlaySingleLineEffect() const
{
	const SlotsModel &model = SlotsModel::Inst();
	// Lines are shown singly only in the normal game without auto spin, and only if there are at
	// least two wins.
	return model.GetGameType() == NORMAL_GAME && !model.isAutoSpin && !WinsChoice() && wins.size() > 1;
}

Text ViroModel::GetAudioFile(const Text &name) const
{
	static const map<Text, Text> files{{"MUSIC_NORMAL_BGM", "82_mg_bgm"}, {"MUSIC_FREE_BGM", "82_fg_bgm"}, {"MUSIC_BONUS_BGM", "82_pupu_bgm"}, {"MUSIC_FORTUNE_BGM", "82_jpgame_bgm"},
		{"EFFECT_NORMAL_STOP", "normal_stop"}, {"EFFECT_SCATTER_DOOR1", "82_sc_stop"}, {"EFFECT_SCATTER_DOOR2", "82_sc_stop"}, {"EFFECT_SCATTER_DOOR3", "82_sc_stop"},
		{"EFFECT_SCATTER_REWARD", "82_fg_trigger"}, {"EFFECT_YUANBAO_FLY", "82_wild_fly"}, {"EFFECT_YUANBAO_LANDS", "82_wild_fly_end"}, {"EFFECT_CHOICE", "82_select_game"},
		{"EFFECT_CURTAIN_OPENS", "82_mubu_open"}, {"EFFECT_NUMBER_FLY", "82_fg_increase_coins"}, {"EFFECT_NUMBER_LANDS", "82_fg_increase_coins_2"}, {"EFFECT_BONUS_SPINS_INCREASE", "82_fg_increase_spin"},
		{"EFFECT_SCATTER_GIVES", "82_scatter_show"}, {"EFFECT_SCATTER_TAKES", "82_scatter_hit"}, {"EFFECT_SCORE_FLY", "82_value_fly"}, {"EFFECT_COIN_TURN", "82_jp_flip"}, {"EFFECT_COIN_TURN_FINAL", "82_jp_award"}};
	// A name that is not in the table gives an empty text.
	auto found = files.find(name);
	return found == files.end() ? "" : found->second;
}
}
