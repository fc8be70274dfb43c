/*
 * Gives the sound file for each key of this machine, from a table that is built on the first call
 * and kept for later ones. The search itself is left to MachineSounds::FileIn.
 */
#include "ZivezaRevodDefine.h"

#include "client/slots/framework/MachineSounds.h"

using namespace std;

namespace NS_DRAGON_DANCE {
Text ZivezaRevodDefine::GetAudioFile(const Text &key)
{
	// Keys have to match letter for letter what is played elsewhere, as EFFECT_BONUS_REWEARD_ROLL
	// does in StopRewards. Several keys may share a file: all three scatter doors sound alike.
	static const map<Text, Text> AUDIO_FILES{
		{"MUSIC_NORMAL_BGM", "zivezarevod_bg_normal"},
		{"MUSIC_FREE_BGM", "zivezarevod_bg_free"},
		{"MUSIC_BONUS_BGM", "zivezarevod_bg_bonusgame"},
		{"EFFECT_NORMAL_STOP", "normal_stop"},
		{"EFFECT_NEAR_WIN", "nearwin"},
		{"EFFECT_SCATTER_DOOR1", "scatter_lion"},
		{"EFFECT_SCATTER_DOOR2", "scatter_lion"},
		{"EFFECT_SCATTER_DOOR3", "scatter_lion"},
		{"EFFECT_SCATTER_REWARD", "freegame_se"},
		{"EFFECT_BONUS_APPEAR", "scatter_firecracker"},
		{"EFFECT_BONUS_EFFECT", "bonusgame_se"},
		{"EFFECT_BONUS_SPINS_INCREASE", "spins_increase"},
		{"EFFECT_BONUS_FIRECRACKER_READY", "firecracker_ready"},
		{"EFFECT_BONUS_ROLL", "firecracker_roll"},
		{"EFFECT_BONUS_FIRECRACKER_GET", "firecracker_get"},
		{"EFFECT_BONUS_REWEARD_ROLL", "number_roll"},
		{"EFFECT_BONUS_LAUNCH", "firecracker_spell"},
		{"EFFECT_BONUS_REWARD_FLY", "bonus_fly"},
		{"EFFECT_BONUS_REWARD_SHOW", "bonus_se"},
	};

	return MachineSounds::FileIn(AUDIO_FILES, key);
}
}
