#pragma once

#include "Component.h"

namespace Rivu {
// Gifts behind red dots that need no choice by the player. Each feature registers how its gift is taken:
//
//     GIFT("checkin") { NetSender::Sign(); }
struct Gifts {
	using Claim = void (*)();
	using IsDue = bool (*)();
	// Without `isDue`, the gift is due while the dot shows; the dot must then stand for nothing else.
	static bool Register(const Text &dot, Claim take, IsDue isDue = nullptr);
	static bool AreDue();
	static void ClaimAll();
	// Call this when dots may have changed: one that disappears and returns stands for a new gift.
	static void ForgetFinished();
};

// A button that collects all gifts with one tap and shows them in one window. Visible while a gift is due.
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
	[[maybe_unused]] static const bool isGiftKnown##N = ::Rivu::Gifts::Register(dot, &TakeGift##N); \
	static void TakeGift##N()
