#pragma once

#include "client/tables/Config.h"
#include "client/ui/questions/MessageBox.h"

namespace Rivu {
class GoodsArt;

// A message box with the bought or given goods below the message about them.
class BoughtGoods : public Component {
public:
	struct Goods {
		// The text over the goods. Thanks for a purchase stand there without one.
		Text title = {};
		// The name of a picture in GoodsArt. Without an amount, only the picture is shown.
		Text picture;
		int64_t coins = 0, coupons = 0;
	};

	static void Show(const Text &text, const Goods &goods, const MessageBox::MessageCallback &onClosed = nullptr,
		const MessageBox::MessageCallback &onOk = nullptr);
	static void ShowPack() { Show(Config::Str("string_libaogoumaichenggong"), {.picture = "store_pack_1"}); }

	Ref<LabelBase> title;
	Ref<GoodsArt> art;
	// The coins.
	Ref<LabelBase> amount;
	// Shown for coupons, with their amount.
	Ref<Node> card;
	Ref<LabelBase> cardAmount;

private:
	void ShowGoods(const Goods &goods) const;
};
}
