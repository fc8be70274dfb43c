/*
 * Requests the notice board and keeps its state, raising an event only for the first answer after
 * a request.
 */
#include "NoticeFlapData.h"

#include "client/core/EventCenter.h"
#include "client/net/CommonSender.h"
#include "client/net/NetCenter.h"
#include "engine/reflect/Reflect.h"

using namespace std;

namespace Rivu {
void NoticeFlapData::SendRequest()
{
	// Set before sending, so that the answer finds it.
	isInitFlap = true;
	NetSender::RequestNoticeBoard();
}

void NoticeFlapData::Apply(const Json &result)
{
	bool opensByItself = false;
	vector<Json> notices;
	ReadRequiredMember(result, "state", opensByItself);
	ReadRequiredMember(result, "notice_list", notices);
	board = NoticeBoardState{.needFlapFace = opensByItself, .noticeCount = int(notices.size())};
	// Reads and clears the flag in one step; later answers only update the board, which is already
	// stored when the event is raised.
	if(exchange(isInitFlap.Mutable(), false))
		EventCenter::Trigger("evt_notice_init");
}

HANDLE("game_flap_your_face", const Json &msg) { NoticeFlapData::Apply(msg.At("result")); }

REFLECT(NoticeFlapData, Shared)
{
	STATICS(isInitFlap);
	STATICS_OF(board, needFlapFace, noticeCount);
}
}
