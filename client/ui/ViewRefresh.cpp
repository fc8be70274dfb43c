/*
 * Notes what a view requests while it opens, and sends the same again when one of three events
 * comes.
 */
#include "ViewRefresh.h"

#include "NetCenter.h"
#include "View.h"

namespace Rivu {
Routine ViewRefresh::NoteRequests()
{
	// Waits a frame so that the requests of the opening frame are included; until then AskAgain
	// has nothing to send.
	co_await Frame();
	requests = NetSender::AskedSince(opened);
	std::erase_if(requests,
		[this](const auto &request) { return !opener.empty() && RequestTracker::NameOf(request.jobj).ends_with(opener); });
}

void ViewRefresh::AskAgain(Args)
{
	for(const auto &request : requests)
		NetCenter::Send(request.jobj, request.kind);
}

REFLECT(ViewRefresh, Component)
{
	HEARS("NEXT_DAY_TRIGGER", AskAgain);
	HEARS("evt_answer_missed", AskAgain);
	HEARS("evt_delivered", AskAgain);
}
}
