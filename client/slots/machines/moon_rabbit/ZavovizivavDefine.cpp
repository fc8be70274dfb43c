/*
 * Ties the sound keys that the machine's code plays to the names of their files. The game view
 * hands GetAudioFile out as its sound finder.
 */
#include "ZavovizivavDefine.h"

#include "client/slots/framework/MachineSounds.h"

using namespace std;

namespace NS_SLOTS {
// Code plays sounds by these keys, as the bowl does with "EFFECT_COIN_FLY", so a renamed key has
// to change there too.
const map<Text, Text> ZavovizivavDefine::AUDIO_FILES{
	{"MUSIC_NORMAL_BGM", "fufu_bg_normal"},
	{"MUSIC_FREE_BGM", "fufu_bg_free"},
	{"MUSIC_FORTUNE_BGM", "fufu_bg_bonus"},
	{"EFFECT_NORMAL_STOP", "normal_stop"},
	{"EFFECT_COIN_FLY", "coin_fly"},
	{"EFFECT_COIN_TURN", "coin_turn"},
	{"EFFECT_COIN_TURN_FINAL", "coin_turn_final"},
	{"EFFECT_BONUSGAME_INTER", "bonusgame_inter"},
	{"EFFECT_CHOICE_FIRE", "switch_select"},
	{"EFFECT_CHOICE_MELT", "freegame_inter"},
	{"EFFECT_MYSTERY_PICK", "mystery_pick"},
	{"EFFECT_NEAR_WIN", "nearwin"},
	{"EFFECT_SCATTER_REWARD", "scatter_gong"},
	{"EFFECT_SCATTER_DOOR1", "scatter_moon_1"},
	{"EFFECT_SCATTER_DOOR2", "scatter_moon_2"},
	{"EFFECT_SCATTER_DOOR3", "scatter_moon_3"},
};

Text ZavovizivavDefine::GetAudioFile(const Text &key) { return MachineSounds::FileIn(AUDIO_FILES, key); }
}
