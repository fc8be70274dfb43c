/*
 * Leads the player to the source of an item: the key of its text is looked up in a table of
 * windows, with VIP texts as a special case, and the text is then shown in any case. Only the
 * sign-in entry uses the item's id; the others ignore it.
 */
#include "WayToGet.h"

#include "client/models/Activity.h"
#include "client/names/Activities.h"
#include "client/net/CommonSender.h"
#include "client/store/SlotsStore.h"
#include "client/store/offers/GiftAction.h"
#include "client/ui/docks/ActivityUtils.h"
#include "client/ui/tips/MessageTip.h"
#include "client/ui/windows/Popup.h"

namespace Rivu {
namespace {
	void OpenEvent(const char *id)
	{
		if(Activity::IsOn(id))
			ActivityUtils::PopActivity(id);
	}

	// The window opens with the answer.
	void OpenSignIn(int itemId)
	{
		// Set before the request, so that the item is already there when the answer opens the
		// window.
		WantedItem::Set(itemId);
		NetSender::SignInInfo();
	}

	struct Way {
		const char *textKey;
		void (*open)(int itemId);
	};
	constexpr Way WAYS[]{
		{"string_paotaihuoqu3", [](int) { NS_SLOTS::SlotsStore::ShowShelf(NS_SLOTS::StoreType::Pack); }},
		{"string_paotaihuoqu100", [](int) { NS_SLOTS::GiftActionFirstCharge().ShowWindow(nullptr); }},
		{"string_chibanghuoqu1", &OpenSignIn},
		{"string_chibanghuoqu2", [](int) { Popup::Show("ui_huanqu_shop", "huanqu_shop"); }},
		{"string_chibanghuoqu3", [](int) { OpenEvent(ActivityId::FEAST_SHOP); }},
		{"string_chibanghuoqu4", [](int) { OpenEvent(ActivityId::SHARK_HUNT); }},
	};

	// VIP levels have one text each.
	bool IsVipText(const Text &textKey) { return textKey.find("vip") != Text::npos; }
}

void ShowWayToGet(const Text &textKey, int itemId)
{
	auto way = std::ranges::find(WAYS, textKey, &Way::textKey);
	// Exact keys come first; the search for "vip" is only for keys that the table lacks. An
	// unknown key opens nothing and just shows its text.
	if(way != std::end(WAYS))
		way->open(itemId);
	else if(IsVipText(textKey))
		Popup::Show("ui_lobby", "vip");
	MessageTip::ShowText(textKey);
}
}
