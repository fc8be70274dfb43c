#pragma once

#include "Component.h"

namespace Rivu {
class GoodsArt;
class MessageBox;

// The goods of a purchase, above the message that tells what has been bought.
class BoughtGoods : public Component {
public:
	// `picture` is the name of one in GoodsArt. Without a count, only the picture is shown.
	static void ShowIn(Ref<MessageBox> box, const Text &picture, int64_t count);

	Ref<GoodsArt> art;
	Ref<LabelBase> amount;
	// For coins.
	Ref<Node> hill;
};
}
