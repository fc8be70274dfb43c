#include "NoticeFlapData.h"

#include "CommonSender.h"
#include "EventCenter.h"
#include "NetCenter.h"
#include "Reflect.h"

using namespace std;

namespace Rivu {
void NoticeFlapData::SendRequest()
{
	isInitFlap = true;
	NetSender::RequestNoticeBoard();
}

void NoticeFlapData::Apply(const Json &result)
{
	bool opensByItself = false;
	vector<Json> notices;
	ReadRequiredMember(result, "state", opensByItself);
	ReadRequiredMember(result, "notice_list", notices);
	needFlapFace = opensByItself;
	noticeCount = int32_t(notices.size());
	if(exchange(isInitFlap.Mutable(), false))
		EventCenter::Trigger("evt_notice_init");
}

HANDLE("game_flap_your_face", const Json &msg) { NoticeFlapData::Apply(msg.At("result")); }

REFLECT(NoticeFlapData, Shared) { STATICS(isInitFlap, needFlapFace, noticeCount); }
}
