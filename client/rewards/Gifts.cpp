#include "Gifts.h"

#include "GameReward.h"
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

// Some gifts need a first request for their state, and one gift may unlock another.
void CollectGifts::OnFrame()
{
	constexpr double ANSWER_SECONDS = 0.7;
	if(!IsCollecting() || Time::GameTime() - claimTime < ANSWER_SECONDS || RequestTracker::AwaitsOnceOnly())
		return;
	claimTime = Time::GameTime();
	Gifts::ForgetFinished();
	if(Gifts::AreDue())
		Gifts::ClaimAll();
	else
		Destroy(exchange(gathering, nullptr));
}

void CollectGifts::OnBtnCollect()
{
	gathering = GameReward::BeginGathering(node);
	claimTime = Time::GameTime();
	Gifts::ClaimAll();
	ShowButton();
}

void CollectGifts::ShowButton()
{
	Gifts::ForgetFinished();
	button->SetActive(!IsCollecting() && Gifts::AreDue());
}

LISTEN("game_notify", Args) { Gifts::ForgetFinished(); }

REFLECT(CollectGifts, Component)
{
	FIELDS(button);
	METHODS(OnBtnCollect);
	ON_EVENT("game_notify", OnChange);
	ON_EVENT("free_coin_info", OnChange);
}
}
