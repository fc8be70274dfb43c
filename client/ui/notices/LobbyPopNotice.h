#pragma once

#include "PopUpQueue.h"

namespace Rivu {
struct GameData;

// The windows that open one after the other when the player enters the lobby. Other parts of the game listen to "evt_lobby_arrival" and add
// their own, each at its place in the order.
struct LobbyPopNotice : Shared {
	enum Window { PURCHASE, PINBALL, FESTIVAL, NOTICE, THREE_DAY_GIFT, SIGN, MEMBER, DOLE, BOARD, FIRST_ACTIVATE };
	static_assert(int(NoticeQueue::ARRIVAL) + FIRST_ACTIVATE < int(NoticeQueue::OFFER));
	static NoticeQueue::Rank RankOf(Window window) { return NoticeQueue::Rank(int(NoticeQueue::ARRIVAL) + window); }

	// Checked again when the window's turn comes: the player may have claimed its reward by then.
	using Due = bool (*)();
	static bool Always() { return true; }

	static void Init();
	static void Apply(const GameData &msg);
	// Does nothing when the template does not exist.
	static void Show(Window window, const Text &bundleName, const Text &templateName, Due isDue = &Always);

	static void AddRequest(Window window, std::function<void()> sendRequest)
	{
		PopUpQueue::AddRequest(RankOf(window), std::move(sendRequest));
	}

	// Opens the next window, when an answer had nothing to show.
	static void ShowNotice() { PopUpQueue::ContinuePopTask(); }

	// For windows that open once a day and after each login: true on the first call.
	static bool TakeTodaysTurn(Window window);
	static bool WasShown(Window window);

	// Counts only when the window's turn comes: a player who leaves before that sees it next time.
	static void AddOnce(Window window, std::function<void()> open, Due isDue = &Always)
	{
		PopUpQueue::Add(RankOf(window), [=] {
			if(isDue() && TakeTodaysTurn(window))
				open();
		});
	}

	// Whether the player has ever fired or spun. New players get no offers and notices yet.
	static bool HasPlayed();
	// The VIP bonus of a purchase, shown once in the next lobby.
	static void AnnounceVipBonus(const Text &message);
	// Forgets what holds only until a logout.
	static void Release();
};
}
