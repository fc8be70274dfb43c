/*
 * Sends the day's requests at the start and again after midnight, and then opens the notice
 * windows. The event for the notices, the end of the film and a five-second timer can each lead to
 * OpenWindows, where isGreeted lets only the first through until Begin resets it.
 */
#include "LobbyGreeting.h"

#include "LobbyFilm.h"
#include "client/View.h"
#include "client/models/NoticeFlapData.h"
#include "client/net/CommonSender.h"
#include "client/ui/notices/LobbyPopNotice.h"

using namespace std;

namespace Rivu {
void LobbyGreeting::OnStart()
{
	// Comes before the requests of Begin, because OnReciveNoticeInit chooses its way by this
	// field.
	movie = LobbyFilm::Prepare();
	Begin();
}

void LobbyGreeting::OnReciveNoticeInit()
{
	if(movie)
		movie->Show({this, &LobbyGreeting::OpenWindows});
	else
		OpenWindows();
}

void LobbyGreeting::OnNextDay()
{
	NetSender::RequestGameData();
	Begin();
}

void LobbyGreeting::Begin()
{
	constexpr float MAX_WAIT_SECONDS = 5;
	isGreeted = false;
	NetSender::SendLoginBenefit();
	NoticeFlapData::SendRequest();
	NetSender::UpdateNotify();
	// Greets the player even if the answer does not arrive.
	CallIn(&LobbyGreeting::OpenWindows, MAX_WAIT_SECONDS);
}

void LobbyGreeting::OpenWindows()
{
	if(!exchange(isGreeted, true))
		LobbyPopNotice::Init();
}

REFLECT(LobbyGreeting, Component)
{
	ON_EVENT("evt_notice_init", OnReciveNoticeInit);
	ON_EVENT("NEXT_DAY_TRIGGER", OnNextDay);
}
}
