/*
 * Picks the window for a change of game and the sound file for a sound's name. Both are plain
 * lookups, offered to the base class through its overrides.
 */
#include "PiggybankGameView.h"

using namespace std;

namespace NS_PIGGYBANK {
Text PiggybankGameView::WindowFor(SLOTS_SWITCH_GAME_TYPE effect) const
{
	switch(effect) {
		case FREE_TO_FREE: return "ExtraFree";
		case FREE_TO_NORMAL: return "Settlement_free";
		// The pigs open with the same window from normal and from free games, and close with the
		// same one too.
		case NORMAL_TO_BONUS:
		case FREE_TO_BONUS: return "TransToBonus";
		case BONUS_TO_NORMAL:
		case BONUS_TO_FREE: return "Settlement_bonus";
		default: return "";
	}
}

Text PiggybankGameView::GetAudioFile(const Text &name)
{
	// Built on the first call and shared by later ones.
	static const map<Text, Text> FILES{
		{"MUSIC_NORMAL_BGM", "pig_bg_normal"},
		{"MUSIC_FREE_BGM", "pig_bg_free"},
		{"MUSIC_BONUS_BGM", "pig_bg_bonus"},
		{"EFFECT_NORMAL_STOP", "spin2"},
		{"EFFECT_NEAR_WIN", "nearwin"},
		{"EFFECT_SCATTER_DOOR1", "scatterdown1"},
		{"EFFECT_SCATTER_DOOR2", "scatterdown2"},
		{"EFFECT_SCATTER_DOOR3", "scatterdown3"},
		{"EFFECT_SCATTER_REWARD", "scatter"},
		{"EFFECT_BIG_WILD", "get_bigcoin"},
		{"EFFECT_PIG", "get_pig"},
		{"EFFECT_MERGE", "mergepig"},
		{"EFFECT_POP", "poppig"},
		{"EFFECT_TAP", "poppig_pressplay"},
		{"EFFECT_PRIZE_ROLLS", "taptoplay2"},
		{"EFFECT_PRIZE_STOPS", "taptoplay3"},
		{"EFFECT_RUN", "runpig"},
	};

	return MachineSounds::FileIn(FILES, name);
}

REFLECT(PiggybankGameView, LineGameView) {}
}
