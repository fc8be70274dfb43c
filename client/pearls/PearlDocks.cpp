// The buttons of the pearl activity in both halls and at machines. At a table, the pearls use the slot that all activities share.
#include "PearlSender.h"
#include "client/models/Hall.h"
#include "client/models/PearlGiftData.h"
#include "client/models/SlotsLevelModel.h"
#include "client/net/CommonSender.h"
#include "client/ui/docks/Dock.h"

using namespace std;

namespace Rivu {
// In the lobby.
class DockPearlGift : public Dock {
public:
	DockPearlGift() : Dock("ui_lobby", "btnPearlGift", Left, 11) {}
	void OnStart() override { ShowWhileOpen(); }
	void OnActivities() { ShowWhileOpen(); }
	void OnLobbyTime() { StartCountdowns(); }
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

DOCK(DockPearlGift, "lobby")
{
	ON_EVENT("evt_new_activity_update", OnActivities);
	ON_EVENT("ZHENZHU_LOBBY_TIME", OnLobbyTime);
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

	void SendRequest() { NetSender::RequestPearlTask(); }
	void ShowPearlActivity() { ShowWhileRunning(); }

	// The next day may have a new pearl activity.
	void HidePearlActivity()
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
