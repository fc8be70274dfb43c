#include "RoomMatch.h"

#include "client/View.h"
#include "engine/core/Texts.h"

using namespace std;

namespace Rivu {
Text RoomMatch::FormatTime(int secondsLeft) { return Texts::Format("{0:D2}:{1:D2}", {secondsLeft / 60, secondsLeft % 60}); }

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
