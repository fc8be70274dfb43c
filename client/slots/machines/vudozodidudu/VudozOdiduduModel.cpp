/*
 * Reads the multipliers of the free games and judges from the results whether the scatters still
 * reach from reel to reel.
 */
#include "VudozOdiduduModel.h"

using namespace std;

namespace NS_SLOTS {
void VudozOdiduduModel::ParseTableCall(const Json &result)
{
	// An answer without this part leaves both numbers as they were.
	if(const Json *info = JsonObj(result, "free_game_info")) {
		AddNumber = Int(*info, "add_mul");
		TotalNumber = Int(*info, "total_mul");
	}
}

bool VudozOdiduduModel::CheckFreeGame(int checkCount) const
{
	// At least 1 is asked for, because a check over no reels at all would succeed.
	size_t count = checkCount ? size_t(checkCount) : max<size_t>(results.size(), 1);
	return results.size() >= count && all_of(results.begin(), results.begin() + ptrdiff_t(count), [this](const vector<int> &column) {
		return ranges::count(column, Scatter());
	});
}

vector<float> VudozOdiduduModel::GetDelayStopTimeList() const
{
	// With scatters on the first four reels the fifth is held back to 4.2; otherwise the list is
	// empty.
	return CheckFreeGame(VudozOdiduduDefine::kNearWinScatterCount) ? vector<float>{0, 0.3f, 0.6f, 0.9f, 4.2f} : vector<float>();
}

Text VudozOdiduduModel::GetAudioFile(const Text &name) const
{
	static const map<Text, Text> files{{"MUSIC_NORMAL_BGM", "bgm_back"}, {"MUSIC_FRONT_BGM", "bgm_front"}, {"MUSIC_FREE_BGM", "bgm_free"},
		{"EFFECT_NORMAL_STOP", "ed_normal_stop"}, {"EFFECT_SCATTER_STAY", "ed_symbol_coin_stay_"}, {"EFFECT_NEAR_WIN", "nearwin"},
		{"EFFECT_SCATTER_REWARD", "ed_trigger_alarm"}, {"EFFECT_MULTIPLY", "freegame_add"}};
	return FileOf(files, name);
}
}
