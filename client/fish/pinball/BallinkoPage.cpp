/*
 * Both buttons mark a game as expected before they request it, so that the answer opens a board or
 * tells the player why not. The "pinball" notification decides whether the play button or its
 * replacement shows.
 */
#include "BallinkoPage.h"

#include "Ballinko.h"
#include "BallinkoSender.h"
#include "client/View.h"
#include "client/models/GameNotify.h"
#include "client/net/CommonSender.h"

namespace Rivu {
void BallinkoPage::OnBtnPlay()
{
	Ballinko::ExpectGame();
	NetSender::SendBallInkoHeatInfo();
}

void BallinkoPage::OnBtnGolden()
{
	Ballinko::ExpectGame();
	NetSender::RequestProPinball();
}

void BallinkoPage::ShowButtons()
{
	const bool hasBalls = GameNotify::GetNotify("pinball");
	btnPlay->SetActive(hasBalls);
	played->SetActive(!hasBalls);
}

REFLECT(BallinkoPage, Component)
{
	FIELDS(btnPlay, played);
	METHODS(OnBtnPlay, OnBtnGolden);
	// Today's free balls may all have been played.
	ON_EVENT("game_notify", ShowButtons);
}
}
