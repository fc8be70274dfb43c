#pragma once

#include "engine/scene/Component.h"

namespace Rivu {
// Gifts behind red dots that need no choice by the player. Each feature registers how its gift is claimed:
//
//     GIFT("checkin") { NetSender::Sign(); }
struct Gifts {
	using Claim = void (*)();
	using IsDue = bool (*)();
	// Without `isDue`, the gift is due while the dot shows; the dot must then stand for nothing else.
	static bool Register(const Text &dot, Claim claim, IsDue isDue = nullptr);
	static bool AreDue();
	static void ClaimAll();

	// For gifts whose state must be requested before they can be claimed. The answer's handler claims them:
	//
	//     GIFT("dbs_charge") { Gifts::ClaimAfter("dbs_charge", &NetSender::RequestTorpedoGift); }
	//
	//     HANDLE("game_dbs_get_info_by_charge", const MsgHuntSharkChargeInfo &msg)
	//     {
	//         if(Gifts::TakeClaim("dbs_charge") && msg.can_receive_nums > 0)
	//             NetSender::ClaimTorpedoGift();
	//     }
	static void ClaimAfter(const Text &dot, void (*request)());
	// Whether this answer is the one that ClaimAfter waits for. Asked once, it is forgotten.
	static bool TakeClaim(const Text &dot);

	// Call this when dots may have changed: one that disappears and returns stands for a new gift.
	static void ForgetFinished();
};
}

#define GIFT(dot) GIFT_AS(dot, __COUNTER__)
#define GIFT_AS(dot, N) GIFT_NAMED(dot, N)
#define GIFT_NAMED(dot, N) \
	static void ClaimGift##N(); \
	[[maybe_unused]] static const bool isGiftKnown##N = ::Rivu::Gifts::Register(dot, &ClaimGift##N); \
	static void ClaimGift##N()
