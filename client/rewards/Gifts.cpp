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
		Gifts::Take take;
		Gifts::IsDue isDue;
	};
	map<Text, Gift> &Known()
	{
		static map<Text, Gift> known;
		return known;
	}

	// Until its answer has come, and when that brings nothing, it is offered no more.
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

bool Gifts::Know(const Text &dot, Take take, IsDue isDue) { return Known().emplace(dot, Gift{take, isDue}).second; }
int Gifts::Waiting() { return int(Due().size()); }

// A dot that has gone and come again is for something new, also when no window was open meanwhile.
LISTEN("game_notify", Args) { Due(); }

void Gifts::TakeAll()
{
	for(const Text &dot : Due()) {
		taken.insert(dot);
		Known().at(dot).take();
	}
}

void CollectGifts::OnBtnCollect()
{
	GameReward::gathering = gathering = NewNode("gathering", node);
	since = Time::GameTime();
	Gifts::TakeAll();
	Show({});
}

// Some are asked for first what there is, and what one brings may open another.
void CollectGifts::OnFrame()
{
	constexpr double A_MOMENT = 0.7;
	if(!gathering || Time::GameTime() - since < A_MOMENT || RequestTracker::IsAnyPending())
		return;
	since = Time::GameTime();
	if(Gifts::Waiting())
		Gifts::TakeAll();
	else
		Destroy(exchange(gathering, nullptr));
}

void CollectGifts::Show(Args) { button->SetActive(!gathering && Gifts::Waiting()); }

REFLECT(CollectGifts, Component)
{
	FIELDS(button);
	METHODS(OnBtnCollect);
	HEARS("game_notify", Show);
	HEARS("free_coin_info", Show);
}
}
