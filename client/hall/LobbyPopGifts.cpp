/*
 * Holds the page that the store is to open with: a page is queued first, then the shop window
 * opens and is told its tab, so with an empty queue nothing opens.
 */
#include "LobbyPopGifts.h"

#include "EventCenter.h"
#include "Popup.h"
#include "Utils.h"

namespace NS_SLOTS {
void LobbyPopGifts::InitPopsStore(ShopType type)
{
	// Indexed by ShopType, so both must keep the same order: GIFT is 3 and gives "gift".
	static constexpr const char *PAGES[] = {"chip", "diamond", "conch", "gift", "gift_scroll"};
	pops = {PAGES[int(type)]};
}

bool LobbyPopGifts::IsDealOn() { return Rivu::Utils::GetTimeStamp() < dealEnd; }

void LobbyPopGifts::PopStoreWindow()
{
	if(pops.empty())
		return;
	Text page = pops.front();
	pops.pop_front();
	if(Rivu::Popup::Show("ui_shop", "shop"))
		Rivu::EventCenter::Trigger("shop_change_tab", {page});
}
}
