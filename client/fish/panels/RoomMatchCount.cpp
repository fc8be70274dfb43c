/*
 * Shows the given number at once, then one less each second with a beat and a sound, and destroys
 * its node at zero.
 */
#include "RoomMatchCount.h"

#include "client/View.h"

using namespace std;

namespace Rivu {
void RoomMatchCount::ShowCountDown(int seconds)
{
	secondsLeft = seconds;
	CountDown();
	CallEvery(&RoomMatchCount::CountDown, 1);
}

void RoomMatchCount::CountDown()
{
	if(!secondsLeft)
		return Destroy(node);
	text->text = to_string(secondsLeft);
	--secondsLeft;
	animator->Play("beat");
	Audio::PlayEffect("handle_press");
}

REFLECT(RoomMatchCount, Component) { FIELDS(animator, text); }
}
