/*
 * Decides which effects Fortune Bowl adds to the common course of a game, which window stands
 * between two games, and which file belongs to a sound. The overrides for wins and free games do
 * their own part first and then call WaysGameView. The bowl's effects are queued in the normal
 * game only.
 */
#include "ViroGameView.h"

using namespace std;

namespace NS_SLOTS {
// The ingots fly while the win is counted.
void ViroGameView::QueueWin()
{
	// The ingots need at least one wild in the result, and they are queued before the common win
	// effects.
	if(SlotsModel::Inst().GetGameType() == NORMAL_GAME && Model().CountSymbols(ViroDefine::SYMBOL_WILD))
		Queue(VIRO_EVENT_TYPE::EVT_FLY_YUANBAO);
	WaysGameView::QueueWin();
}

void ViroGameView::ProcessFreeGame()
{
	// Once the free games are over, the purses are added to the total win before the base class
	// goes on with the result.
	if(!SlotsModel::Inst().IsFreeGame())
		ViroModel::Inst().AddPursesToTotalWin();
	WaysGameView::ProcessFreeGame();
}

void ViroGameView::QueueScatters()
{
	// The purses are highlighted only if they win the choice, not whenever some of them are on the
	// reels.
	if(Model().WinsChoice())
		Queue(VIRO_EVENT_TYPE::EVT_SCATTER_WIN_EFFECT);
}

// The bowl bursts first; free games have no bowl.
void ViroGameView::QueueFortuneSymbols()
{
	if(SlotsModel::Inst().GetGameType() == NORMAL_GAME)
		Queue(VIRO_EVENT_TYPE::EVT_TRIGGER_FORTUNE_GAME);
}

Text ViroGameView::WindowFor(SLOTS_SWITCH_GAME_TYPE effect) const
{
	switch(effect) {
		case FREE_TO_NORMAL: return "FreeGameWin";
		case BONUS_TO_NORMAL: return "BonusGameWin";
		case FORTUNE_TO_NORMAL:
		case FORTUNE_TO_FREE: return "FortuneGameWin";
		// The curtain serves every change not named above, and so also the way from the bonus game
		// back to free games.
		default: return "MuBuTrans";
	}
}

// Being static, it can be handed out by SoundFinder without an object.
Text ViroGameView::GetAudioFile(const Text &name)
{
	// Several names may share a file: the three door sounds do, and so do both coin turns. The map
	// is built once, on the first call.
	static const map<Text, Text> FILES{
		{"MUSIC_NORMAL_BGM", "82_mg_bgm"},
		{"MUSIC_FREE_BGM", "82_fg_bgm"},
		{"MUSIC_BONUS_BGM", "82_pupu_bgm"},
		{"MUSIC_FORTUNE_BGM", "82_jpgame_bgm"},
		{"EFFECT_NORMAL_STOP", "normal_stop"},
		{"EFFECT_SCATTER_DOOR1", "82_sc_stop"},
		{"EFFECT_SCATTER_DOOR2", "82_sc_stop"},
		{"EFFECT_SCATTER_DOOR3", "82_sc_stop"},
		{"EFFECT_SCATTER_REWARD", "82_fg_trigger"},
		{"EFFECT_YUANBAO_FLY", "82_wild_fly"},
		{"EFFECT_YUANBAO_LANDS", "82_wild_fly_end"},
		{"EFFECT_BOWL_BURSTS", "82_bowl_bursts"},
		{"EFFECT_CHOICE", "82_select_game"},
		{"EFFECT_CHOICE_GOES", "82_select_disapear"},
		{"EFFECT_CURTAIN_OPENS", "82_mubu_open"},
		{"EFFECT_NUMBER_FLY", "82_fg_increase_coins"},
		{"EFFECT_NUMBER_LANDS", "82_fg_increase_coins_2"},
		{"EFFECT_BONUS_SPINS_INCREASE", "82_fg_increase_spin"},
		{"EFFECT_SCATTER_GIVES", "82_scatter_show"},
		{"EFFECT_SCATTER_TAKES", "82_scatter_hit"},
		{"EFFECT_SCORE_FLY", "82_value_fly"},
		{"EFFECT_COIN_TURN", "82_jp_flip"},
		{"EFFECT_COIN_TURN_FINAL", "82_jp_flip"},
	};

	return MachineSounds::FileIn(FILES, name);
}

REFLECT(ViroGameView, WaysGameView) {}
}
