#pragma once

#include "client/ui/MessageBox.h"

namespace Rivu {
class GoodsArt;

// A message box with the bought or given goods below the message about them.
class BoughtGoods : public Component {
public:
	// `picture` is the name of one in GoodsArt. Without a count, only the picture is shown. Null when no box can open.
	static Ref<BoughtGoods> Show(const Text &text, const Text &picture, int64_t count = 0,
		const MessageBox::MessageCallback &onClosed = nullptr, const MessageBox::MessageCallback &onOk = nullptr);
	static void ShowPack() { Show(Config::Str("string_libaogoumaichenggong"), "store_pack_1"); }

	// Thanks for a purchase, unless somebody sets another one.
	Ref<LabelBase> title;
	Ref<GoodsArt> art;
	// Shown only for coins.
	Ref<LabelBase> amount;
	// Shown for whatever else is counted, with its amount.
	Ref<Node> card;
	Ref<LabelBase> cardAmount;

private:
	void ShowAmount(int64_t count, bool areCoins) const;
};
}
