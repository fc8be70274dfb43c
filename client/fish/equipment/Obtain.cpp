/*
 * Maps the key of a text to the window where an item can be had, opens it, and shows the text
 * itself as a message. The item is noted first, for the window to take.
 */
#include "Obtain.h"

#include "Activity.h"
#include "ActivityUtils.h"
#include "GiftAction.h"
#include "MessageTip.h"
#include "NetSender.h"
#include "Popup.h"
#include "StoreWindow.h"

namespace Rivu {
namespace {
	void OpenEvent(const char *id)
	{
		if(Activity::IsOn(id))
			ActivityUtils::PopActivity(id);
	}

	struct Way {
		const char *text;
		void (*open)();
	};
	constexpr Way WAYS[]{
		{"string_paotaihuoqu3", [] { NS_SLOTS::SlotsStore::ShowShelf("gift"); }},
		{"string_paotaihuoqu100", [] { NS_SLOTS::GiftActionFirstCharge().ShowWindow(nullptr); }},
		{"string_chibanghuoqu1", [] { NetSender::SendFishMsg("month_checkin_fish", "update_new"); }},
		{"string_chibanghuoqu2", [] { Popup::Show("ui_huanqu_shop", "huanqu_shop"); }},
		{"string_chibanghuoqu3", [] { OpenEvent("theme_exchange"); }},
		{"string_chibanghuoqu4", [] { OpenEvent("chinese_new_year"); }},
	};
}

void Obtain(const Text &textKey, int itemId)
{
	// Noted for each key, even one without a window, and kept until Take resets it to 0.
	Sought::itemId = itemId;
	auto way = std::ranges::find(WAYS, textKey, &Way::text);
	if(way != std::end(WAYS))
		way->open();
	// VIP levels have one text each.
	else if(textKey.find("vip") != Text::npos)
		Popup::Show("ui_lobby", "vip");
	// Also shown after a window has opened. If an event is off, this message is the only answer.
	MessageTip::ShowText(textKey);
}
}
