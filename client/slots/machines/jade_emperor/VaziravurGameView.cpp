/*
 * Decides which effects, windows and sounds accompany the changes between the games. The bonus
 * payout is queued as events that the bonus game and its titles answer, and windows and sounds are
 * looked up by name.
 */
#include "VaziravurGameView.h"

using namespace std;

namespace NS_VAZIRAVUR {
void VaziravurGameView::QueueBonusPayOut()
{
	// The order matters: the frame effect resets the sum and lights the coins, the grand effect
	// comes next if it was won, and the lightning event starts the payout.
	Queue("evt_bonus_frame_effect");
	if(VaziravurModel::Inst().JudgeGrandEffect())
		Queue("evt_bonus_grand_effect");
	Queue("evt_bonus_lightning_effect");
}

Text VaziravurGameView::WindowFor(SLOTS_SWITCH_GAME_TYPE effect) const
{
	switch(effect) {
		case NORMAL_TO_FREE: return "TransToFree";
		case FREE_TO_FREE: return "ExtraFree";
		case FREE_TO_NORMAL: return "SettlementFree";
		case NORMAL_TO_BONUS:
		case FREE_TO_BONUS: return "TransToBonus";
		case BONUS_TO_NORMAL:
		case BONUS_TO_FREE: return "SettlementBonus";
		default: return "";
	}
}

// Gates make no sound on a reel whose coins ring.
Text VaziravurGameView::GetAudioFile(const Text &name)
{
	static const map<Text, Text> AUDIO_FILES{
		{"MUSIC_NORMAL_BGM", "bgm_normal_game"},
		{"MUSIC_FREE_BGM", "bgm_free_game"},
		{"MUSIC_BONUS_BGM", "bgm_bonus_game"},
		{"EFFECT_NORMAL_STOP", "se_symbol_roll"},
		{"EFFECT_NEAR_WIN", "nearwin"},
		{"EFFECT_SCATTER_DOOR1", "se_scatter_appear1"},
		{"EFFECT_SCATTER_DOOR2", "se_scatter_appear2"},
		{"EFFECT_SCATTER_DOOR3", "se_scatter_appear3"},
		{"EFFECT_SCATTER_REWARD", "se_three_scatter"},
		{"EFFECT_COIN_STAY", "se_symbol_coin_stay_"},
		{"EFFECT_BIG_SYMBOL", "se_bigblock_twinkle"},
		{"EFFECT_WILD_TWO", "se_animation_wild_2"},
		{"EFFECT_WILD_THREE", "se_animation_wild_3"},
		{"EFFECT_BONUS_SPINS_INCREASE", "se_bonus_spin_reset"},
		{"EFFECT_LIGHTNING_FRAME", "se_lightning_frame"},
		{"EFFECT_LIGHTNING_FLY", "se_lightning_fly"},
	};

	// CountCoins without an argument looks at the whole board, so a single coin on any reel
	// silences the gates on every reel.
	return name.starts_with("EFFECT_SCATTER_DOOR") && VaziravurModel::Inst().CountCoins() ? "" : MachineSounds::FileIn(AUDIO_FILES, name);
}

REFLECT(VaziravurGameView, LineGameView) {}
}
