// The buttons of the pearl activity, and its offer to players without coins.
#include "PearlSender.h"
#include "client/fish/table/Game.h"
#include "client/models/Benefit.h"
#include "client/models/Hall.h"
#include "client/models/PearlGiftData.h"
#include "client/models/SlotsLevelModel.h"
#include "client/net/CommonSender.h"
#include "client/store/offers/GiftAction.h"
#include "client/ui/docks/Dock.h"
#include "client/ui/notices/PopUpQueue.h"
#include "client/ui/windows/Popup.h"

using namespace std;

namespace Rivu {
// The pearls' button in the lobby. At a table, the pearls use the slot that all activities share.
class DockPearlGift : public Dock {
public:
	DockPearlGift() : Dock("ui_lobby", "btnPearlGift", Left, 11) {}
	void OnStart() override { ShowWhileOpen(); }
	void OnActivities(Args) { ShowWhileOpen(); }
	void OnLobbyTime(Args) { StartCountdowns(); }
	int64_t SecondsLeft() const override { return PearlGiftData::lobbyCountDown(); }

	void OnTimeOver() override
	{
		Hide();
		NetSender::RequestNextActivities();
	}

private:
	void ShowWhileOpen()
	{
		SetVisible(Hall::IsOpen("peal_present_gift"));
		if(visible)
			NetSender::RequestPearlLobbyTime();
	}
};

// An offer for players who run out of coins during the pearl activity. Its window opens without a tap once, unless the pack has
// been bought.
class DockPearlBankrupt : public Dock {
public:
	DockPearlBankrupt() : Dock("ui_lobby", "btnPearlBankrupt", LeftNext, 11) {}

	void OnStart() override
	{
		if(Game::playing)
			NetSender::RequestFirstPearlBankruptGift();
	}

	void OnGiftInfo(Args)
	{
		SetVisible(PearlGiftData::HasBankruptGift());
		const bool hadRunOut = exchange(hasJustRunOut, false);
		if(!hadRunOut || !HasUnboughtPack() || PearlGiftData::isOpenBankruptGift)
			return;
		PearlGiftData::MarkOfferOpened();
		PopUpQueue::Add(PopUpQueue::OFFER, [] {
			if(HasUnboughtPack() && Benefit::isBankrupt())
				NS_SLOTS::GiftAction::OpenByItself([] { Popup::Show("ui_activity_pearlgift", "activity_pearlgift_bankrupt"); });
		});
	}

	void OnBankrupt(Args args)
	{
		if(!PearlGiftData::IsRunning() || args.At(0).As<int64_t>() != Game::seatId)
			return;
		hasJustRunOut = true;
		// The table may be gone after a lost connection.
		if(Game::playing)
			NetSender::RequestPearlBankruptGift();
	}

	void OnShowRoleMain(Args)
	{
		// A second offer, which opens after this one.
		PopUpQueue::Add(PopUpQueue::OFFER, [] {
			if(Benefit::isBankrupt())
				NS_SLOTS::GiftAction::OpenByItself(&NS_SLOTS::GiftActionDeal::Open);
		});
	}

	void OnOver(Args) { Hide(); }
	int64_t SecondsLeft() const override { return PearlGiftData::msgPearBankruptGift().countdown; }
	void OnTimeOver() override { Hide(); }

private:
	static bool HasUnboughtPack() { return PearlGiftData::PaidPack() && !PearlGiftData::PaidPack()->buy_count; }

	// The player has run out of coins, and the server tells next what it offers.
	bool hasJustRunOut = false;
};

DOCK(DockPearlGift, "lobby")
{
	ON_EVENT("evt_new_activity_update", OnActivities);
	ON_EVENT("ZHENZHU_LOBBY_TIME", OnLobbyTime);
}

DOCK(DockPearlBankrupt, "game")
{
	ON_EVENT("ZHENZHU_BANKRUPT_GIFTINFO", OnGiftInfo);
	ON_EVENT("ZHENZHU_BANKRUPT_FINISH_GIFT", OnOver);
	ON_EVENT("bankrupt", OnBankrupt);
	ON_EVENT("ZHENZHU_SHOW_ROLEMAIN", OnShowRoleMain);
	ON_EVENT("ZHENZHU_ACTIVITY_OVER", OnOver);
}
}

namespace NS_SLOTS {
// At a machine, spins drop the pearls; in the hall, the button only opens the activity's window.
class DockSlotsPearlGift : public Dock {
public:
	DockSlotsPearlGift() : Dock("slots_pearl", "slots_pearl_game_enter", Left, 10) {}

	void OnStart() override
	{
		ShowWhileRunning();
		NetSender::RequestPearlTask();
	}

	void SendRequest(Args) { NetSender::RequestPearlTask(); }
	void ShowPearlActivity(Args) { ShowWhileRunning(); }

	// The next day may have a new pearl activity.
	void HidePearlActivity(Args)
	{
		Hide();
		NetSender::RequestPearlTask();
	}

	int64_t SecondsLeft() const override { return PearlGiftData::TaskTimeLeft(); }

private:
	void ShowWhileRunning()
	{
		if(PearlGiftData::IsOpenAt(SlotsLevelModel::Level()))
			Show();
	}
};

DOCK(DockSlotsPearlGift, "slots_game", "slots_hall")
{
	ON_EVENT("evt_pearl_show", ShowPearlActivity);
	ON_EVENT("ZHENZHU_UPDATE_TASK", ShowPearlActivity);
	ON_EVENT("evt_pearl_hide", HidePearlActivity);
	ON_EVENT("NEXT_DAY_TRIGGER", SendRequest);
}
}
