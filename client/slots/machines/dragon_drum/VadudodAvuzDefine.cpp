/*
 * Supplies random plain symbols and translates the sound keys of the game into file names.
 */
#include "VadudodAvuzDefine.h"

#include "client/slots/framework/MachineSounds.h"
#include "engine/core/Random.h"

using namespace std;

namespace NS_FORTUNE_DRUM {
// The upper bound is exclusive, so SYMBOL_L5 + 1 lets 1009 be drawn, while the wild at 1101 and
// the drum at 1102 stay out of reach.
int VadudodAvuzDefine::GenerateRandomSymbolExpectWB() { return Random::Range(int(SYMBOL_H1), SYMBOL_L5 + 1); }

// The EFFECT_WHEEL names are those that WheelGame plays.
Text VadudodAvuzDefine::GetAudioFile(const Text &key)
{
	// Built once, on the first call, and shared by later ones.
	static const map<Text, Text> AUDIO_FILES{
		{"MUSIC_NORMAL_BGM", "vadudodavuz_bg_normal"},
		{"MUSIC_FREE_BGM", "vadudodavuz_bg_free"},
		{"MUSIC_WHEEL_BGM", "vadudodavuz_bg_bonus"},
		{"EFFECT_NORMAL_STOP", "normal_stop"},
		{"EFFECT_DRUM_BEAT", "drumbeat"},
		{"EFFECT_PRE_SHOW", "preshow"},
		{"EFFECT_PRE_SHOW_REWARD", "preshow_reward"},
		{"EFFECT_SCATTER_SHAKE", "scatter_shake"},
		{"EFFECT_SCATTER_SLIDE", "scatter_slide"},
		{"EFFECT_WHEEL_SHOW_HIDE", "wheel_appear"},
		{"EFFECT_WHEEL_SPEED_UP", "wheel_speedup"},
		{"EFFECT_WHEEL_LOOP", "wheel_loop"},
		{"EFFECT_WHEEL_SPEED_DOWN", "wheel_speeddown"},
		{"EFFECT_WHEEL_UNLOCK", "wheel_unlock"},
	};

	return MachineSounds::FileIn(AUDIO_FILES, key);
}
}
