/*
 * Translates the sound keys that the game uses into the names of its audio files, through one
 * fixed table.
 */
#include "RezivivEdodDefine.h"

#include "client/slots/framework/MachineSounds.h"

using namespace std;

namespace NS_FORTUNE_WILD {
Text RezivivEdodDefine::GetAudioFile(const Text &key)
{
	// The table is built on the first call and kept for later ones. A map holds one entry per key,
	// so a key must not be listed twice.
	static const map<Text, Text> AUDIO_FILES{
		{"MUSIC_NORMAL_BGM", "bgm_base_game"},
		{"MUSIC_FREE_BGM", "bgm_free_game"},
		{"MUSIC_WHEEL_BGM", "bgm_bonus_game"},
		{"EFFECT_NORMAL_STOP", "normal_stop"},
		{"EFFECT_NEAR_WIN", "nearwin"},
		{"EFFECT_SCATTER_DOOR1", "scatter_cai_1"},
		{"EFFECT_SCATTER_DOOR2", "scatter_cai_2"},
		{"EFFECT_SCATTER_DOOR3", "scatter_cai_3"},
		{"EFFECT_WILD2_DOOR", "scatter_caishen"},
		{"EFFECT_SCATTER_REWARD", "wheel_cai"},
		{"EFFECT_WHEEL_SHOW_HIDE", "wheel_move"},
		{"EFFECT_WHEEL_SPIN", "wheel_spin"},
		{"EFFECT_WHEEL_SPEED_UP", "wheel_speedup"},
		{"EFFECT_WHEEL_LOOP", "wheel_loop"},
		{"EFFECT_WHEEL_SPEED_DOWN", "wheel_speeddown"},
		{"EFFECT_WHEEL_SPEED_STOP", "wheel_stop"},
		{"EFFECT_TRANS_TO_SPINE", "anim_caishen"},
		{"EFFECT_TRANS_TO_FREE", "freegame_enter"},
		{"EFFECT_GOLD_FRAME_MOVE", "goldframe_move"},
		{"EFFECT_GOLD_FRAME_WILD", "goldframe_wild"},
		{"EFFECT_WILD1_SHOW", "wild_show"},
		{"EFFECT_FREE_ADD", "freegameadd"},
		{"EFFECT_JACKPOT", "jackpot"},
	};

	// The search is left to FileIn, which also decides what a key outside the table gives.
	return MachineSounds::FileIn(AUDIO_FILES, key);
}
}
