/*
 * Writes both jackpot amounts and switches off the parent of a label whose win is zero or less,
 * with everything else under that parent.
 */
#include "SlotsJackpotRoll.h"

#include "client/View.h"
#include "client/core/Numbers.h"

using namespace std;

namespace NS_SLOTS {
void SlotsJackpotRoll::Show(int64_t grandWin, int64_t majorWin)
{
	for(auto [text, win] : {pair(grand, grandWin), pair(major, majorWin)}) {
		text->text = Numbers::Format(win);
		text->node->Parent()->SetActive(win > 0);
	}
}

REFLECT(SlotsJackpotRoll, Component) { FIELDS(grand, major); }
}
