/*
 * Connects the lobby's side buttons to the room entry, the help, the shop and the server's
 * requests. AchievementView does not react to a button but to two events, and keeps the node it
 * opened so that it can destroy it later.
 */
#include "LobbyButtons.h"

#include "LobbyMenu.h"
#include "LobbyPopGifts.h"
#include "Logic.h"
#include "NetSender.h"
#include "Popup.h"
#include "View.h"

namespace Rivu {
void RoomButton::OnClick() { Logic::EnterRoom(roomId, false); }
void BtnHelp::OnBtnHelp() { ShowHelp(); }

void BtnCharge::OnBtnCharge()
{
	// The store's windows are set up for gifts first, then shown.
	NS_SLOTS::LobbyPopGifts::InitPopsStore(NS_SLOTS::ShopType::GIFT);
	NS_SLOTS::LobbyPopGifts::PopStoreWindow();
}

void AchievementBtn::OnBtnAchievement() { NetSender::SendGetAchievementInfo(1, 0, 0); }

void AchievementView::OnShow(Args)
{
	// A repeated event while the window is open must not put a second one on top.
	if(!view)
		view = Popup::Show("ui_achievement", "achievement_main");
}

// The exchange empties view, without which the next OnShow would take the window for still open.
void AchievementView::OnHide(Args) { Destroy(std::exchange(view, nullptr)); }

void BenefitLobby::OnBtnGetBenefit() { NetSender::RequestSubsidyLobby(); }

REFLECT(RoomButton, Component) { FIELDS(roomId); METHODS(OnClick); }
REFLECT(BtnHelp, Component) { METHODS(OnBtnHelp); }
REFLECT(BtnCharge, Component) { METHODS(OnBtnCharge); }
REFLECT(AchievementBtn, Component) { METHODS(OnBtnAchievement); }
REFLECT(AchievementView, Component)
{
	HEARS("show_achievement_main", OnShow);
	HEARS("hide_achievement_main", OnHide);
}
REFLECT(BenefitLobby, Component) { METHODS(OnBtnGetBenefit); }
}
