#include "ViewRefresh.h"

#include "NetCenter.h"
#include "NetSender.h"
#include "View.h"

namespace Rivu {
Routine ViewRefresh::NoteRequests()
{
	co_await Frame();
	questions = NetSender::AskedSince(opened);
}

void ViewRefresh::AskAgain(Args)
{
	for(const Json &question : questions)
		NetCenter::Send(question);
}

REFLECT(ViewRefresh, Component)
{
	HEARS("NEXT_DAY_TRIGGER", AskAgain);
	HEARS("evt_answer_missed", AskAgain);
	HEARS("evt_delivered", AskAgain);
}
}
