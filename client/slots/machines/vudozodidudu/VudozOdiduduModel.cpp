#include "VudozOdiduduModel.h"

#include "Random.h"

using namespace std;

namespace NS_SLOTS {
void VudozOdiduduModel::ParseTableCall(const Json &result)
{
	if(const Json *info = JsonObj(result, "free_game_info")) {
		AddNumber = Int(*info, "add_mul");
		TotalNumber = Int(*info, "total_mul");
	}
}

void VudozOdiduduModel::SetupResultData()
{
	WaysModel::SetupResultData();
	const Cells dealt = results;
	if(wins.empty() || CheckFreeGame(4) || ranges::any_of(wins, [](const Win &win) { return win.id == SCATTER; }))
		return;
	for(size_t column = 1; column < dealt.size(); ++column)
		for(size_t row = 0; row < dealt[column].size(); ++row)
			if(dealt[column][row] == SCATTER)
				results[column][row] = ReplaceScatterSymbolId(int(column), int(row));
}

// A star right behind a winning cell looks as if it had broken the row, where it cannot matter: it is a fruit that would
// have won nothing either.
int VudozOdiduduModel::ReplaceScatterSymbolId(int column, int row) const
{
	auto isBefore = [=](WinSymbolWrapper1 at) { return at.ColumnIndex == column - 1 && at.RowIndex == row; };
	if(ranges::none_of(wins, [&](const Win &win) { return ranges::any_of(win.cells, isBefore); }))
		return SCATTER;
	vector<int> fruits;
	for(int code = SEVEN; code <= CHERRY; ++code)
		if(ranges::none_of(wins, [=](const Win &win) { return win.id == code; }) && !ranges::count(results[size_t(column) - 1], code))
			fruits.push_back(code);
	return fruits.empty() ? int(SCATTER) : fruits[size_t(Random::Range(0, int(fruits.size())))];
}

bool VudozOdiduduModel::CheckFreeGame(int checkCount) const
{
	size_t count = checkCount ? size_t(checkCount) : max<size_t>(results.size(), 1);
	return results.size() >= count && all_of(results.begin(), results.begin() + ptrdiff_t(count), [](const vector<int> &column) { return ranges::count(column, SCATTER); });
}

vector<float> VudozOdiduduModel::GetDelayStopTimeList() const
{
	return CheckFreeGame(4) ? vector<float>{0, 0.3f, 0.6f, 0.9f, 4.2f} : vector<float>();
}

Text VudozOdiduduModel::GetAudioFile(const Text &name) const
{
	static const map<Text, Text> files{{"MUSIC_NORMAL_BGM", "bgm_back"}, {"MUSIC_FRONT_BGM", "bgm_front"}, {"MUSIC_FREE_BGM", "bgm_free"}, {"EFFECT_NORMAL_STOP", "ed_normal_stop"},
		{"EFFECT_SCATTER_STAY", "ed_symbol_coin_stay_"}, {"EFFECT_NEAR_WIN", "nearwin"}, {"EFFECT_SCATTER_REWARD", "ed_trigger_alarm"}, {"EFFECT_MULTIPLY", "freegame_add"}};
	auto found = files.find(name);
	return found == files.end() ? "" : found->second;
}
}
