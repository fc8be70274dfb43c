#pragma once

#include "MessageBox.h"

namespace Rivu {
class GoodsArt;

// Shows the bought or given goods above the message about them.
class BoughtGoods : public Component {
public:
	// `picture` is the name of one in GoodsArt. Without a count, only the picture is shown.
	static void Show(const Text &text, const Text &picture, int64_t count = 0, const MessageBox::MessageCallback &onClosed = nullptr,
		const MessageBox::MessageCallback &onOk = nullptr);
	static void ShowPack() { Show(Config::Str("string_libaogoumaichenggong"), "store_pack_1"); }

	Ref<GoodsArt> art;
	Ref<LabelBase> amount;
	// Shown only for coins.
	Ref<Node> hill;

private:
	void RestyleBox(Ref<MessageBox> box) const;
};
}
