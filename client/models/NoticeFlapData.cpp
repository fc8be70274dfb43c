#include "NoticeFlapData.h"

#include "EventCenter.h"
#include "NetCenter.h"
#include "NetSender.h"
#include "Reflect.h"

namespace Rivu {
void NoticeFlapData::SendRequest()
{
	isInitFlap = true;
	NetSender::RequestNoticeBoard();
}

void NoticeFlapData::ReadFrom(const Json &result)
{
	bool state = false;
	std::vector<Json> notice_list;
	READ_REQUIRED(result, state, notice_list);
	needFlapFace = state;
	noticeCount = int32_t(notice_list.size());
	if(std::exchange(isInitFlap, false))
		EventCenter::Trigger("evt_notice_init");
}

HANDLE("game_flap_your_face", const Json &msg) { NoticeFlapData::ReadFrom(msg.At("result")); }

REFLECT(NoticeFlapData, Shared) { STATICS(isInitFlap, needFlapFace, noticeCount); }
}
