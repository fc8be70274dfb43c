/*
 * Queues Moon Rabbit's own events around those of the ways game and names the window for each
 * change of games. The queued events reach the bowl, the reels and the model, which do the work.
 */
#include "ZavovizivavGameView.h"

#include "client/slots/ways/FortuneGame.h"

using namespace std;

namespace NS_SLOTS {
// The coins fly while the win is counted.
void ZavovizivavGameView::QueueWin()
{
	// Without a wild on the reels the event is left out, so neither the bowl nor the wild count
	// hears of the spin.
	if(Model().CountSymbols(ZavovizivavDefine::SYMBOL_WILD))
		Queue(ZAVOVIZIVAV_EVENT_TYPE::EVT_FORTUNE_FLY_COIN);
	WaysGameView::QueueWin();
}

void ZavovizivavGameView::QueueScatters()
{
	if(ZavovizivavModel::Inst().WinsChoice())
		Queue(ZAVOVIZIVAV_EVENT_TYPE::EVT_GET_FREE_GAME_EFFECT);
}

Text ZavovizivavGameView::WindowFor(SLOTS_SWITCH_GAME_TYPE effect) const
{
	switch(effect) {
		case NORMAL_TO_FREE: return "TransToFreehide";
		case FREE_TO_NORMAL: return "FreeGameWin";
		case FREE_TO_FREE: return "FreeGameAdd";
		case NORMAL_TO_FORTUNE:
		case FREE_TO_FORTUNE: return "fufuhide_guochang";
		case FORTUNE_TO_NORMAL:
		case FORTUNE_TO_FREE: {
			const optional<Jackpot> won = FortuneSymbol::JackpotOf(SlotsModel::Inst().GetFortuneGame().fortuneItem);
			// A fortune item that is no jackpot falls back to the window of the mini one.
			return Jackpots::WindowFor("FortuneGameWin", won.value_or(Jackpot::MINI));
		}
		default: return WaysGameView::WindowFor(effect);
	}
}

REFLECT(ZavovizivavGameView, WaysGameView) {}
}
