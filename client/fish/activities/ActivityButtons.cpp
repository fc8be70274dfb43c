/*
 * Handles presses on the activity buttons, some of which need a download or a server answer before
 * a window can open. ActivityDock fetches the window's assets, remembers a press made meanwhile,
 * and then fetches the rooms in turn. The magic box button sends a request, and the event with the
 * rewards leads to its window. The festival and dole buttons open theirs directly.
 */
#include "ActivityButtons.h"

#include "Activity.h"
#include "ActivityName.h"
#include "ActivityUtils.h"
#include "AllMagicData.h"
#include "BI.h"
#include "CommonSender.h"
#include "Game.h"
#include "LobbyPopGifts.h"
#include "Popup.h"
#include "Res.h"
#include "View.h"
#include "Weapons.h"
#include "Where.h"

namespace Rivu {
namespace {
	// The festival's activity.
	constexpr const char *FESTIVAL_TASKS = "theme_task";

	// Festivals by a word in the title that servers give to their activity. The button keeps its picture on all others.
	constexpr struct {
		const char *word, *picture;
	} FESTIVAL_ICONS[] = {{"双旦", "snow-tree"}, {"小寒", "snowflake"}, {"大寒", "penguin"}};
}

void ActivityDock::OnBtnClick()
{
	// A press during the download is only remembered, and OnFinish acts on it. A press at any
	// other time drops an older intent and opens the window at once.
	intent = syncing ? Intent::Begin() : Intent();
	circle->SetActive(syncing);
	if(!syncing)
		Open();
}

void ActivityDock::OnProgress(float fraction)
{
	// The download may outlive the button, whose image must not be touched then.
	if(!isDestroyed())
		loading->fillAmount = fraction;
}

void ActivityDock::OnFinish(bool success)
{
	if(isDestroyed())
		return;

	// A tap between two attempts starts a visible download.
	syncing = false;
	circle->SetActive(false);
	// Taking the intent out makes one press open the window at most once, even if the download is
	// repeated.
	if(std::exchange(intent, {}).IsCurrent())
		Open();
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
	// The index moves on before the result is known. When it reaches 4, the list is done and no
	// further request is made.
	if(nextRoomGroup < std::size(ROOM_GROUPS))
		Res::SyncGroups(nullptr, {this, &ActivityDock::OnRoomFetched}, {ROOM_GROUPS[nextRoomGroup++]});
}

void ActivityDock::OnRoomFetched(bool success)
{
	// Sent after a failure, too, and even when the button is gone. Only the next download depends
	// on both.
	EventCenter::Trigger("evt_room_fetched");
	if(success && !isDestroyed())
		FetchNextRoom();
}

void ActivityDock::Open()
{
	constexpr int32_t GREAT_MULTIPLE = 300;
	const PlayerInfo *me = Where::IsAtTable() ? Game::players.Me() : nullptr;
	// Away from a table, or without a player there, no page is named. At a table, a multiple of
	// 299 leads to the daily tasks and one of 300 to the free coins.
	if(!me)
		ActivityUtils::PopActivity("");
	else if(Config::weapons.Get(me->maxWeapon().weaponId, &Config::Weapon::multiple) < GREAT_MULTIPLE)
		ActivityUtils::PopActivity(ActivityName::DAILY_TASKS);
	else
		ActivityUtils::PopActivity(ActivityName::FREE_COINS);
	NetSender::UpdateNotify();
	BI::Report(CLICK_LOBBY_UI_ACTIVITY);
}

void MagicBoxButton::Request()
{
	NetSender::RequestMagicInfo();
	EventCenter::Trigger("MAGIC_CLICK_OPEN");
}

void MagicBoxButton::OnRewardsList(Args) { ActivityUtils::OpenAfterDownload({this, &MagicBoxButton::Open}); }
void MagicBoxButton::OnRefresh(Args) { NetSender::RequestMagicInfo(); }

void MagicBoxWay::OnEnable()
{
	// This only hides the node. Whoever shows it again triggers a new test.
	if(!AllMagicData::IsOpen())
		node->SetActive(false);
}

void MagicBoxButton::Open() { Popup::Show("ui_activity_magic_box", "activity_magicbox"); }

void ThemeBtn::OnBtn() { ActivityUtils::PopActivity(FESTIVAL_TASKS); }

void ThemeBtn::ShowIcon()
{
	Obj<Activity::ActivityInfo> theme = Activity::config.Get(FESTIVAL_TASKS);
	// The first matching word wins. Without the activity or a match, the icon stays as it is.
	for(const auto &[word, picture] : FESTIVAL_ICONS) {
		if(theme && Texts::Contains(theme->name, word)) {
			icon->sprite = picture;
			break;
		}
	}
}

void DoleBtn::OnBtnDole()
{
	if(NetSender::store_deal_tag)
		LobbyPopGifts::OpenStore(ShopType::CONCH);
	else
		Popup::Show("ui_dole", "dole_main");
}

REFLECT(ActivityDock, Component)
{
	FIELDS(circle, loading);
	METHODS(OnBtnClick);
}

REFLECT(MagicBoxButton, Component)
{
	METHODS(OnBtnClick);
	ON_EVENT("MAGIC_REWARDS_LIST", OnRewardsList);
	ON_EVENT("MAGIC_UI_REFRESH", OnRefresh);
}

REFLECT(MagicBoxWay, Component) { METHODS(OnBtnClick); }

REFLECT(ThemeBtn, Component)
{
	FIELDS(icon);
	METHODS(OnBtn);
	ON_EVENT("evt_update_activity", OnUpdate);
}

REFLECT(DoleBtn, Component) { METHODS(OnBtnDole); }
}
