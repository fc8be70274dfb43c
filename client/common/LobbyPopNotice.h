#pragma once

#include "PerPlayer.h"
#include "PopUpQueue.h"

namespace Rivu {
// What the lobby has to say when the player comes, one window after the other. Whoever has something for him hears
// "evt_lobby_arrival" and adds it, at its place in the order.
struct LobbyPopNotice : Shared {
	enum Place { PURCHASE, PINBALL, FESTIVAL, NOTICE, THREE_DAY_GIFT, SIGN, MEMBER, DOLE, BOARD, FIRST_ACTIVATE };

	// Whoever waits for his turn is asked again then: the player may have taken it meanwhile.
	using Due = bool (*)();
	static bool Always() { return true; }

	static void Init();
	// Nothing, where nobody has drawn that window.
	static void Show(Place place, const Text &bundleName, const Text &templateName, Due isDue = &Always);
	static void Ask(Place place, std::function<void()> ask) { PopUpQueue::Ask(int(PopUpQueue::ARRIVAL) + place, std::move(ask)); }
	// An answer had nothing to show: the next one.
	static void ShowNotice() { PopUpQueue::ContinuePopTask(); }

	// Some come once a day, and again after a new login: true for the first time.
	static bool IsFirst(Place place);
	static bool HasCome(Place place) { return shown.contains(place); }
	// Such a one, when its turn has come: who has left before sees it next time.
	static void Once(Place place, std::function<void()> tell, Due isDue = &Always)
	{
		PopUpQueue::Add(int(PopUpQueue::ARRIVAL) + place, [=] {
			if(isDue() && IsFirst(place))
				tell();
		});
	}
	// He has fired or spun before. Who has not is not asked for anything yet.
	static bool HasPlayed();
	static void Release();

	// How much a purchase has brought with its VIP level; the next lobby shows it once.
	static inline PerPlayer<Text> isShowVipAddStr;
	static inline PerPlayer<bool> isFirstFish = false, autoHallNotice = false;
	// The board of notices has not been shown since he came.
	static inline PerPlayer<bool> isFirstFlap = true;

private:
	static void CheckDay();

	static inline PerPlayer<std::set<int>> shown;
	static inline PerPlayer<int64_t> day = 0;
};
}
