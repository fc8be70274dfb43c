/*
 * Resets the shared match state, formats the time left, and shows a countdown that removes itself.
 */
#include "RoomMatch.h"

#include "Texts.h"
#include "View.h"

namespace Rivu {
void RoomMatch::ReleaseRoomMatch()
{
	isInRoomMatch = false;
	matchConfigId = 0;
	matchState = -2;
	matchId.clear();
}

// 125 seconds give "02:05"; minutes do not roll over into hours, so 3600 gives "60:00".
Text RoomMatch::FormatTime(int leftTime) { return Texts::Format("{0:D2}:{1:D2}", {leftTime / 60, leftTime % 60}); }

void RoomMatchCount::ShowCountDown(int t)
{
	for(Ref<Image> image : {image1, image2})
		image->sprite = "count_down_text_" + std::to_string(t);
	animator->SetInt("count", t);
	Destroy(node, float(t + 6));
}

REFLECT(RoomMatchCount, Component) { FIELDS(animator, image1, image2); }
}
