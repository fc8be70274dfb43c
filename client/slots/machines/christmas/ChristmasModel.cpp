#include "ChristmasModel.h"

using namespace std;

namespace NS_SLOTS {
void ChristmasModel::ParseTableCall(const Json &result)
{
	CandyResult = Get<vector<int>>(result, "bubble_list");
	CandyWin = Long(result, "bubble_wins");
}

Text ChristmasModel::GetAudioFile(const Text &name) const
{
	static const map<Text, Text> files{{"MUSIC_NORMAL_BGM", "bgm_base_game"}, {"MUSIC_FREE_BGM", "bgm_free_game"}, {"EFFECT_NORMAL_STOP", "normal_stop"}, {"EFFECT_NEAR_WIN", "nearwin"},
		{"EFFECT_SCATTER_DOOR1", "scatter_cai_1"}, {"EFFECT_SCATTER_DOOR2", "scatter_cai_2"}, {"EFFECT_SCATTER_DOOR3", "scatter_cai_3"}, {"EFFECT_SCATTER_REWARD", "wheel_cai"}};
	auto found = files.find(name);
	return found == files.end() ? "" : found->second;
}
}
