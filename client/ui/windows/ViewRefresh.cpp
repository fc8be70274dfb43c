/*
 * Records the repeatable requests sent since the component was created, and sends them again on
 * each of three events.
 */
#include "ViewRefresh.h"

#include "client/View.h"
#include "client/net/MessageNames.h"
#include "client/net/NetCenter.h"

using namespace std;

namespace Rivu {
void ViewRefresh::RequestAgain()
{
	for(const auto &request : requests)
		NetCenter::Send(request.jobj, request.kind);
}

Routine ViewRefresh::RecordRequests()
{
	// Waits a frame, so that requests sent by other components as they start are included.
	co_await Frame();
	requests = NetSender::RepeatableRequestsSince(openFrame);
	erase_if(requests, [this](const auto &request) { return MessageNames::Short(MessageNames::Of(request.jobj)) == opener; });
}

REFLECT(ViewRefresh, Component)
{
	ON_EVENT("NEXT_DAY_TRIGGER", RequestAgain);
	ON_EVENT("evt_answer_missed", RequestAgain);
	ON_EVENT("evt_delivered", RequestAgain);
}
}
