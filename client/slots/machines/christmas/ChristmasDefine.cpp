/*
 * Turns the machine's sound keys into file names.
 */
#include "ChristmasDefine.h"

#include "MachineModel.h"
using namespace std;

namespace NS_CHRISTMAS {
Text ChristmasDefine::GetAudioFile(const Text &key)
{
	// Built once, on the first call, and shared by all later ones; FileOf does the lookup in it.
	static const map<Text, Text> AUDIO_FILES{{"MUSIC_NORMAL_BGM", "bgm_base_game"}, {"MUSIC_FREE_BGM", "bgm_free_game"}, {"EFFECT_NORMAL_STOP", "normal_stop"}, {"EFFECT_NEAR_WIN", "nearwin"},
		{"EFFECT_SCATTER_DOOR1", "scatter_cai_1"}, {"EFFECT_SCATTER_DOOR2", "scatter_cai_2"}, {"EFFECT_SCATTER_DOOR3", "scatter_cai_3"}, {"EFFECT_SCATTER_REWARD", "wheel_cai"}};
	return MachineModel::FileOf(AUDIO_FILES, key);
}
}
