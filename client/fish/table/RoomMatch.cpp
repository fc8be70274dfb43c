#include "RoomMatch.h"

#include "Texts.h"
#include "View.h"

using namespace std;

namespace Rivu {
void RoomMatch::ReleaseRoomMatch()
{
	isInRoomMatch = false;
	matchConfigId = 0;
	matchState = NO_MATCH;
	matchId.clear();
}

Text RoomMatch::FormatTime(int leftTime) { return Texts::Format("{0:D2}:{1:D2}", {leftTime / 60, leftTime % 60}); }

void RoomMatchCount::ShowCountDown(int seconds)
{
	left = seconds;
	CountDown();
	CallEvery(&RoomMatchCount::CountDown, 1);
}

void RoomMatchCount::CountDown()
{
	if(!left)
		return Destroy(node);
	text->text = to_string(left);
	--left;
	animator->Play("beat");
	Audio::PlayEffect("handle_press");
}

REFLECT(RoomMatchCount, Component) { FIELDS(animator, text); }
}
