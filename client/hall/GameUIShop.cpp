/*
 * Opens the store at its gift page from a button inside a game, and shows the shop notice only
 * while there is a gold gift that the player does not have yet.
 */
#include "GameUIShop.h"

#include "BI.h"
#include "FishStore.h"
#include "LobbyPopGifts.h"
#include "View.h"

namespace Rivu {
void GameUIShop::OnGoldGift(Args) { noticeShop->SetActive(Store::goldGift && !Store::goldGift->isHave); }

void GameUIShop::OnBtnShop()
{
	NS_SLOTS::LobbyPopGifts::InitPopsStore(NS_SLOTS::ShopType::GIFT);
	NS_SLOTS::LobbyPopGifts::PopStoreWindow();
	BI::ReportBi(POP_SHOP_GAME);
}

REFLECT(GameUIShop, Component)
{
	FIELDS(noticeShop);
	METHODS(OnBtnShop);
	HEARS("evt_store_gold_gift_get", OnGoldGift);
}
}
