#pragma once

#include "MessageBox.h"

namespace Rivu {
class GoodsArt;

// What has been bought or given, above the message that tells it.
class BoughtGoods : public Component {
public:
	// `picture` is the name of one in GoodsArt. Without a count, only the picture is shown.
	static void Tell(const Text &words, const Text &picture, int64_t count = 0, const MessageBox::MessageCallback &onClosed = nullptr,
		const MessageBox::MessageCallback &onOk = nullptr);
	static void TellPack() { Tell(Config::Str("string_libaogoumaichenggong"), "store_pack_1"); }

	Ref<GoodsArt> art;
	Ref<LabelBase> amount;
	// Shown only for coins.
	Ref<Node> hill;

private:
	void DressUp(Ref<MessageBox> box) const;
};
}
