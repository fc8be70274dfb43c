#pragma once

#include "Component.h"

namespace Rivu {
// What waits behind a red dot and asks for no choice. Whoever gives it says how it is taken:
//
//     GIFT("checkin") { NetSender::Sign(); }
struct Gifts {
	using Take = void (*)();
	using IsDue = bool (*)();
	// Without a word of its own it is due while the dot is there, which has to stand for nothing else.
	static bool Know(const Text &dot, Take take, IsDue isDue = nullptr);
	static int Waiting();
	static void TakeAll();
};

// One tap for all of them, and one window that tells what they were. It is there while any waits.
class CollectGifts : public Component {
public:
	void OnStart() override { Show({}); }
	void OnFrame() override;
	void OnBtnCollect();
	void Show(Args);

	Ref<Node> button;

private:
	Ref<Node> gathering;
	double since = 0;
};
}

#define GIFT(dot) GIFT_AS(dot, __COUNTER__)
#define GIFT_AS(dot, N) GIFT_NAMED(dot, N)
#define GIFT_NAMED(dot, N) \
	static void TakeGift##N(); \
	[[maybe_unused]] static const bool isGiftKnown##N = ::Rivu::Gifts::Know(dot, &TakeGift##N); \
	static void TakeGift##N()
