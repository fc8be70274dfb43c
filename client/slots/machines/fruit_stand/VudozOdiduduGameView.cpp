#include "VudozOdiduduGameView.h"

#include "client/core/EventCenter.h"

namespace NS_SLOTS {
namespace {
	// The last win is seen before the window covers it.
	constexpr float LAST_WIN_PAUSE_SECONDS = 0.5f;
	// The awning is up again before the next spin.
	constexpr float AWNING_PAUSE_SECONDS = 0.7f;
}

void VudozOdiduduGameView::ProcessFreeGame()
{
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
	if(effect == FREE_TO_NORMAL)
		Queue(FRUIT_MACHINE_EVENT_TYPE::EVT_FREE_GAME_DELAY, LAST_WIN_PAUSE_SECONDS);
	Queue("evt_special_game_effect", effect);
	Queue(FRUIT_MACHINE_EVENT_TYPE::EVT_GET_FREE_GAME_TRANSITION);
	Queue("evt_switch_game_type", type);
	Queue(FRUIT_MACHINE_EVENT_TYPE::EVT_FREE_GAME_DELAY, AWNING_PAUSE_SECONDS);
}

REFLECT(VudozOdiduduGameView, WaysGameView) {}
}
