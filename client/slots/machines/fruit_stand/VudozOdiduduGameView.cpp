/*
 * Adds the steps of this game to the queue that the base class runs. The queued events are played
 * by the reel window, which starts the next action when each is done, so their order here is the
 * order on the screen. It also maps sound names to this machine's files.
 */
#include "VudozOdiduduGameView.h"

#include "client/core/EventCenter.h"

using namespace std;

namespace NS_SLOTS {
void VudozOdiduduGameView::ProcessFreeGame()
{
	// Starts the multiplier's board, which also gives the reels their speed after OnStartSpin has
	// held them at 0.
	EventCenter::Trigger(FRUIT_MACHINE_EVENT_TYPE::EVT_FREE_GAME_COUNT);
	WaysGameView::ProcessFreeGame();
}

void VudozOdiduduGameView::QueueScatters()
{
	if(VudozOdiduduModel::Inst().CheckFreeGame())
		Queue(FRUIT_MACHINE_EVENT_TYPE::EVT_GET_FREE_GAME_EFFECT);
}

void VudozOdiduduGameView::QueueSwitch(SLOTS_SWITCH_GAME_TYPE effect, SLOTS_GAME_TYPES type)
{
	// The last win is seen before the window covers it.
	constexpr float LAST_WIN_PAUSE_SECONDS = 0.5f;
	// The awning is up again before the next spin.
	constexpr float AWNING_PAUSE_SECONDS = 0.7f;
	if(effect == FREE_TO_NORMAL)
		Queue(FRUIT_MACHINE_EVENT_TYPE::EVT_FREE_GAME_DELAY, LAST_WIN_PAUSE_SECONDS);
	Queue("evt_special_game_effect", effect);
	// The awning comes before the switch, so that the reels and the board change behind it.
	// Leaving the free games thus takes five steps: 0.5 seconds of pause, the window, the awning,
	// the switch and 0.7 seconds of pause.
	Queue(FRUIT_MACHINE_EVENT_TYPE::EVT_GET_FREE_GAME_TRANSITION);
	Queue("evt_switch_game_type", type);
	Queue(FRUIT_MACHINE_EVENT_TYPE::EVT_FREE_GAME_DELAY, AWNING_PAUSE_SECONDS);
}

Text VudozOdiduduGameView::GetAudioFile(const Text &name)
{
	static const map<Text, Text> FILES{
		{"MUSIC_NORMAL_BGM", "bgm_back"},
		{"MUSIC_FRONT_BGM", "bgm_front"},
		{"MUSIC_FREE_BGM", "bgm_free"},
		{"EFFECT_NORMAL_STOP", "ed_normal_stop"},
		{"EFFECT_SCATTER_STAY", "ed_symbol_coin_stay_"},
		{"EFFECT_NEAR_WIN", "nearwin"},
		{"EFFECT_SCATTER_REWARD", "ed_trigger_alarm"},
		{"EFFECT_MULTIPLY", "freegame_add"},
	};
	return MachineSounds::FileIn(FILES, name);
}

REFLECT(VudozOdiduduGameView, WaysGameView) {}
}
