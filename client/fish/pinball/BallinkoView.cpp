/*
 * Turns events into pinball windows or into requests for the Pro game. Both show handlers end in
 * Open, while a purchase only sends the request.
 */
#include "BallinkoView.h"

#include "Ballinko.h"
#include "client/View.h"
#include "client/net/CommonSender.h"
#include "client/ui/docks/ActivityUtils.h"
#include "client/ui/windows/Popup.h"

namespace Rivu {
void BallinkoView::OnShow(const Text &board) { Open(board == Ballinko::PRO_BOARD ? "ballinko_heat_pro" : "ballinko_heat"); }

void BallinkoView::OnShowPro()
{
	if(Ballinko::ballinkoType() == Ballinko::Pro)
		Open("ballinko_heat_pro");
	else
		NetSender::RequestProPinball();
}

void BallinkoView::OnBought() { NetSender::RequestProPinball(); }

void BallinkoView::Resume()
{
	// Read when the delay has passed, not at the moment of connecting.
	if(Ballinko::isSocketReconnect())
		NetSender::SendBallInkoHeatProInfo(true);
}

void BallinkoView::Open(const char *windowTemplate)
{
	// Only the pointer is captured, so the name must outlive this call, as string literals do.
	ActivityUtils::OpenAfterDownload({this, [windowTemplate] { Popup::Show(Ballinko::BUNDLE, windowTemplate); }});
}

REFLECT(BallinkoView, Component)
{
	ON_EVENT("evt_ballinko_show", OnShow);
	ON_EVENT("evt_ballinko_show_pro", OnShowPro);
	ON_EVENT("evt_ballinko_buy_result", OnBought);
	ON_EVENT("socket_connect_success", OnConnected);
}
}
