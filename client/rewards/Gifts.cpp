#include "Gifts.h"

#include "GameNotify.h"
#include "GameReward.h"
#include "Listen.h"
#include "PerPlayer.h"
#include "RequestTracker.h"
#include "View.h"

using namespace std;

namespace Rivu {
namespace {
	struct Gift {
		Gifts::Claim claim;
		Gifts::IsDue isDue;
	};

	map<Text, Gift> &Known()
	{
		static map<Text, Gift> known;
		return known;
	}

	// Gifts that were requested: not offered again until their dot has disappeared.
	PerPlayer<set<Text>> taken;

	vector<Text> Due()
	{
		vector<Text> due;
		for(const auto &[dot, gift] : Known())
			if(!(gift.isDue ? gift.isDue() : GameNotify::GetNotify(dot)))
				taken.erase(dot);
			else if(!taken.contains(dot))
				due.push_back(dot);
		return due;
	}
}

bool Gifts::Register(const Text &dot, Claim take, IsDue isDue) { return Known().emplace(dot, Gift{take, isDue}).second; }
int Gifts::Waiting() { return int(Due().size()); }

// Keeps `taken` up to date while no window is open: a dot that disappears and returns stands for a new gift.
LISTEN("game_notify", Args) { Due(); }

void Gifts::ClaimAll()
{
	for(const Text &dot : Due()) {
		taken.insert(dot);
		Known().at(dot).claim();
	}
}

void CollectGifts::OnBtnCollect()
{
	GameReward::gathering = gathering = NewNode("gathering", node);
	since = Time::GameTime();
	Gifts::ClaimAll();
	Show({});
}

// Some gifts need a first request for their state, and one gift may unlock another.
void CollectGifts::OnFrame()
{
	constexpr double ANSWER_SECONDS = 0.7;
	if(!gathering || Time::GameTime() - since < ANSWER_SECONDS || RequestTracker::IsAnyPending())
		return;
	since = Time::GameTime();
	if(Gifts::Waiting())
		Gifts::ClaimAll();
	else
		Destroy(exchange(gathering, nullptr));
}

void CollectGifts::Show(Args) { button->SetActive(!gathering && Gifts::Waiting()); }

REFLECT(CollectGifts, Component)
{
	FIELDS(button);
	METHODS(OnBtnCollect);
	ON_EVENT("game_notify", Show);
	ON_EVENT("free_coin_info", Show);
}
}
