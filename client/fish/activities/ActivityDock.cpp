/*
 * Runs the activities button and places it as a dock in the lobby. Sync downloads the window's
 * assets, and OnFinish opens the window for a remembered press, then either starts on the rooms or
 * plans another attempt. The rooms follow one by one, each started by the success of the one
 * before.
 */
#include "ActivityDock.h"

#include "client/View.h"
#include "client/downloads/Res.h"
#include "client/fish/table/Game.h"
#include "client/models/Activity.h"
#include "client/names/Activities.h"
#include "client/net/CommonSender.h"
#include "client/platform/BI.h"
#include "client/player/Where.h"
#include "client/tables/Weapons.h"
#include "client/ui/docks/ActivityUtils.h"
#include "client/ui/docks/Dock.h"

namespace Rivu {
void ActivityDock::OnBtnClick()
{
	// `syncing` separates the two cases: during a download the press is stored and the circle
	// appears, otherwise the window opens now.
	intent = syncing ? Intent::Begin() : Intent();
	circle->SetActive(syncing);
	if(!syncing)
		Open();
}

void ActivityDock::OnProgress(float fraction) { loading->fillAmount = fraction; }

void ActivityDock::OnFinish(bool success)
{
	// A tap between two attempts starts a visible download.
	syncing = false;
	circle->SetActive(false);
	if(std::exchange(intent, {}).IsCurrent())
		Open();
	// The rooms can start without the window's assets if the backoff allows it. Otherwise Sync
	// runs again after the delay.
	if(success || backoff.CanGoOnWithout({"activity"}))
		FetchNextRoom();
	else
		CallIn(&ActivityDock::Sync, backoff.DelayAfterFailure());
}

void ActivityDock::Sync()
{
	syncing = true;
	Res::SyncGroups({this, &ActivityDock::OnProgress}, {this, &ActivityDock::OnFinish}, {"activity"});
}

void ActivityDock::FetchNextRoom()
{
	constexpr const char *ROOM_GROUPS[] = {"lobby", "game2", "game3", "game4"};
	if(nextRoomGroup >= std::size(ROOM_GROUPS))
		return;
	// The next lobby's cards wait for the room, too.
	auto onFetched = [dock = Obj<ActivityDock>(this)](bool success) { dock->OnRoomFetched(success); };
	// The callback holds the dock itself, so it can still report the room after the button has
	// left the scene.
	Res::SyncGroups(nullptr, onFetched, {ROOM_GROUPS[nextRoomGroup++]});
}

void ActivityDock::OnRoomFetched(bool success)
{
	EventCenter::Trigger("evt_room_fetched");
	// A failed room ends the chain, and the rooms after it are not requested.
	if(success && !isDestroyed())
		FetchNextRoom();
}

void ActivityDock::Open()
{
	constexpr int GREAT_MULTIPLE = 300;
	// Null away from a table, which leads to the window without a chosen page.
	const PlayerInfo *me = Where::IsAtTable() ? Game::players.Me() : nullptr;
	if(!me)
		ActivityUtils::PopActivity("");
	else if(Config::weapons.Get(me->maxWeapon().weaponId, &Config::Weapon::multiple) < GREAT_MULTIPLE)
		ActivityUtils::PopActivity(ActivityName::DAILY_TASKS);
	else
		ActivityUtils::PopActivity(ActivityName::FREE_COINS);
	NetSender::UpdateNotify();
	BI::Report(CLICK_LOBBY_UI_ACTIVITY);
}

// Daily tasks, free coins, and all other activities.
class DockActivities : public Dock {
public:
	DockActivities() : Dock("ui_lobby", "btnActivity", Left, 1, SHOWN) {}
};

REFLECT(ActivityDock, Component)
{
	FIELDS(circle, loading);
	METHODS(OnBtnClick);
}

DOCK(DockActivities, "lobby") {}
}
