#include "ViewRefresh.h"

#include "NetCenter.h"
#include "NetSender.h"
#include "View.h"

namespace Rivu {
Routine ViewRefresh::NoteRequests()
{
	co_await Frame();
	requests = NetSender::AskedSince(opened);
	std::erase_if(requests, [this](const Json &request) { return !opener.empty() && RequestTracker::NameOf(request).ends_with(opener); });
}

void ViewRefresh::AskAgain(Args)
{
	for(const Json &request : requests)
		NetCenter::Send(request);
}

REFLECT(ViewRefresh, Component)
{
	HEARS("NEXT_DAY_TRIGGER", AskAgain);
	HEARS("evt_answer_missed", AskAgain);
	HEARS("evt_delivered", AskAgain);
}
}
