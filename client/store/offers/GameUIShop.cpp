/*
 * Leads from a table to the gift page of the store, and checks the red dot again after
 * evt_store_gold_gift_get.
 */
#include "GameUIShop.h"

#include "LobbyPopGifts.h"
#include "client/View.h"
#include "client/platform/BI.h"
#include "client/store/Store.h"

namespace Rivu {
void GameUIShop::OnBtnShop()
{
	LobbyPopGifts::OpenStore(ShopType::GIFT);
	BI::Report(POP_SHOP_GAME);
}

void GameUIShop::ShowDot() { noticeShop->SetActive(Store::HasFreeCoins()); }

REFLECT(GameUIShop, Component)
{
	FIELDS(noticeShop);
	METHODS(OnBtnShop);
	ON_EVENT("evt_store_gold_gift_get", ShowDot);
}
}
