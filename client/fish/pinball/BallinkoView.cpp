#include "BallinkoView.h"

#include "Ballinko.h"
#include "client/View.h"
#include "client/net/CommonSender.h"
#include "client/ui/docks/ActivityUtils.h"
#include "client/ui/windows/Popup.h"

namespace Rivu {
void BallinkoView::OnShow(Args args) { Open(args.At(0).ToText() == Ballinko::PRO_BOARD ? "ballinko_heat_pro" : "ballinko_heat"); }

void BallinkoView::OnShowPro(Args)
{
	if(Ballinko::ballinkoType == Ballinko::Pro)
		Open("ballinko_heat_pro");
	else
		NetSender::RequestProPinball();
}

void BallinkoView::OnBought(Args) { NetSender::RequestProPinball(); }

void BallinkoView::Resume()
{
	if(Ballinko::isSocketReconnect)
		NetSender::SendBallInkoHeatProInfo(true);
}

void BallinkoView::Open(const char *windowTemplate)
{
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
