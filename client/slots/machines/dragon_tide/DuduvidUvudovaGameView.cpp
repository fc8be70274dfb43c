/*
 * Queues Dragon Tide's own steps after a spin, and names its result window and sound files. The
 * events queued here are handled by the reel window and the hold game window, which do the actual
 * showing.
 */
#include "DuduvidUvudovaGameView.h"

using namespace std;

namespace NS_SLOTS {
void DuduvidUvudovaGameView::QueueScatters()
{
	if(Model().HasEnoughScatters())
		Queue(EASTERN_FORTUNE_EVENT_TYPE::EVT_GET_FREE_GAME_EFFECT);
}

void DuduvidUvudovaGameView::QueueBonusPayOut()
{
	// The order matters: the frame event creates the bolts that the lightning event fires. When
	// all cells are held, the grand effect plays between the two.
	Queue(EASTERN_FORTUNE_EVENT_TYPE::EVT_BONUS_FRAME_EFFECT);
	if(DuduvidUvudovaModel::Inst().AreAllCellsHeld())
		Queue("evt_bonus_grand_effect");
	Queue(EASTERN_FORTUNE_EVENT_TYPE::EVT_BONUS_LIGHTNING_EFFECT);
}

Text DuduvidUvudovaGameView::WindowFor(SLOTS_SWITCH_GAME_TYPE effect) const
{
	// The hold game can end in normal or in free games, and both ways lead through the same result
	// window. Other changes keep the window of the base class.
	return effect == BONUS_TO_NORMAL || effect == BONUS_TO_FREE ? "BounsResultWindow" : WaysGameView::WindowFor(effect);
}

Text DuduvidUvudovaGameView::GetAudioFile(const Text &name)
{
	// The table is built once, on the first call. The coin sound's file name ends in an
	// underscore, and its callers pass a number along with the sound.
	static const map<Text, Text> FILES{
		{"MUSIC_NORMAL_BGM", "eastern_bg_normal"},
		{"MUSIC_FREE_BGM", "eastern_bg_free"},
		{"MUSIC_BONUS_BGM", "eastern_bg_bonus"},
		{"EFFECT_NORMAL_STOP", "ed_normal_stop"},
		{"EFFECT_NEAR_WIN", "nearwin"},
		{"EFFECT_SCATTER_DOOR1", "scatter_pearl_1"},
		{"EFFECT_SCATTER_DOOR2", "scatter_pearl_2"},
		{"EFFECT_SCATTER_DOOR3", "scatter_pearl_3"},
		{"EFFECT_SCATTER_REWARD", "ed_trigger_alarm"},
		{"EFFECT_COIN_STAY", "ed_symbol_coin_stay_"},
		{"EFFECT_BOSS_COMES", "boss_shout2"},
		{"EFFECT_BOSS_FIRE", "boss_shout"},
		{"EFFECT_CHOICE_FIRE", "ed_freegame_fire"},
		{"EFFECT_CHOICE_MELT", "ed_freegame_melt"},
		{"EFFECT_CHOICE_ROTATE", "freespin_rotate"},
		{"EFFECT_BONUS_SPINS_INCREASE", "ed_bonus_spin_reset"},
		{"EFFECT_LIGHTNING_FRAME", "ed_lightning_frame"},
		{"EFFECT_LIGHTNING_FLY", "ed_lightning_fly"},
	};

	return MachineSounds::FileIn(FILES, name);
}

REFLECT(DuduvidUvudovaGameView, WaysGameView) {}
}
