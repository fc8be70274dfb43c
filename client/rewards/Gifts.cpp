/*
 * Keeps a table of claim functions by dot, filled by static initializers, and calls those that are
 * due. A claimed dot is left out until a "game_notify" event finds it gone. Gifts that need a
 * request first wait in a table per player, from which the answer's handler takes them once.
 */
#include "Gifts.h"

#include "client/View.h"
#include "client/core/Listen.h"
#include "client/core/PerPlayer.h"
#include "client/models/GameNotify.h"
#include "client/net/RequestTracker.h"

using namespace std;

namespace Rivu {
namespace {
	struct Gift {
		Gifts::Claim claim;
		Gifts::IsDue isDue;
	};
	using GiftsByDot = map<Text, Gift>;

	GiftsByDot &RegisteredGifts()
	{
		// Made on first use, because GIFT registers from static initializers, whose order across
		// source files is not fixed.
		static GiftsByDot gifts;
		return gifts;
	}

	// Dots of gifts that were requested: not offered again until the dot has disappeared.
	PerPlayer<set<Text>> claimedDots;
	// The requests after whose answers gifts are claimed, by their dots.
	PerPlayer<map<Text, RequestId>> awaitedAnswers;

	bool IsDotShown(const Text &dot, const Gift &gift) { return gift.isDue ? gift.isDue() : GameNotify::GetNotify(dot); }

	GiftsByDot DueGifts()
	{
		GiftsByDot due;
		for(const auto &[dot, gift] : RegisteredGifts()) {
			if(IsDotShown(dot, gift) && !claimedDots.contains(dot))
				due.emplace(dot, gift);
		}
		return due;
	}
}

bool Gifts::Register(const Text &dot, Claim claim, IsDue isDue) { return RegisteredGifts().emplace(dot, Gift{claim, isDue}).second; }
bool Gifts::AreDue() { return !DueGifts().empty(); }

void Gifts::ClaimAll()
{
	for(const auto &[dot, gift] : DueGifts()) {
		// Marked before the claim, so that AreDue already leaves it out while the claim runs.
		claimedDots.insert(dot);
		gift.claim();
	}
}

void Gifts::ClaimAfter(const Text &dot, void (*request)()) { awaitedAnswers[dot] = RequestTracker::Watch(request); }

bool Gifts::TakeClaim(const Text &dot)
{
	return erase_if(awaitedAnswers,
		[&](const auto &awaited) { return awaited.first == dot && RequestTracker::IsAnswerTo(awaited.second); });
}

void Gifts::ForgetFinished()
{
	for(const auto &[dot, gift] : RegisteredGifts()) {
		if(!IsDotShown(dot, gift))
			claimedDots.erase(dot);
	}
}

LISTEN("game_notify") { Gifts::ForgetFinished(); }
}
