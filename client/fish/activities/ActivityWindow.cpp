/*
 * Keeps an activity window in step with the list of running activities and decides which page is
 * open. New lists and jumps both end in Select, which marks the tabs, loads a page when the
 * selection changes, and hands the activity's data to that page. While the settling time runs, a
 * new list may still move the selection; after it, or after a requested page was found, the open
 * page keeps its place.
 */
#include "ActivityWindow.h"

#include "ActivityBase.h"
#include "ActivityFreeCoin.h"
#include "client/View.h"
#include "client/core/PerPlayer.h"
#include "client/models/GameNotify.h"
#include "client/names/Activities.h"
#include "client/script/LuaComponent.h"
#include "client/ui/tips/MessageTip.h"
#include "client/ui/widgets/SideTab.h"
#include "client/ui/windows/ViewRefresh.h"

using namespace std;

namespace Rivu {
namespace {
	// Opened activities are no longer new.
	PerPlayer<set<Text>> visited;
}

void ActivityWindow::OnStart()
{
	constexpr float RETRY_SECONDS = 1;
	constexpr double SETTLE_SECONDS = 0.4;
	settling.Begin(SETTLE_SECONDS);
	SendRequest();
	// The window is empty until the answer comes, so this request does not wait as long as others for its repetition.
	CallIn(&ActivityWindow::SendRequest, RETRY_SECONDS);
	missing->node->SetActive(false);
	lockMask->SetActive(false);
	// Draws from the activities known so far; OnUpdate draws again when a new list arrives.
	ShowActivities();
}

void ActivityWindow::OnUpdate()
{
	// The list has come, so the repetition planned in OnStart is dropped.
	Cancel(&ActivityWindow::SendRequest);
	ShowActivities();
	// The wanted activity has ended.
	if(!Activity::showTab().empty() && !Activity::IndexOf(activities, Activity::showTab()))
		MessageTip::ShowText("string_huodongyiguoqi");
	// Must come last, because ShowActivities and the check above still read the wanted page. Once
	// forgotten, it cannot pull the player back with the next list.
	Activity::ForgetPage();
}

void ActivityWindow::OpenTab(int index)
{
	// From here on a new list keeps this page, as long as its activity is still in the list.
	settling.End();
	Select(index);
	ScrollToTab(index);
}

void ActivityWindow::OnJump(const Text &activity)
{
	const optional<int> index = Activity::IndexOf(activities, activity);
	if(!index)
		return MessageTip::ShowText("string_huodongyiguoqi");
	OpenTab(*index);
}

void ActivityWindow::OnLockMask() { MessageTip::ShowText("string_huodongjinxingzhong"); }

void ActivityWindow::OnTimeOver()
{
	Activity::DropEnded();
	SendRequest();
}

void ActivityWindow::Select(int index)
{
	// An index past the end, such as 0 in an empty list, gives no info. The index must not be
	// negative.
	Info info = index < activities.Size() ? activities.At(index) : nullptr;
	Text before = exchange(selectedId, info ? info->id : "");
	visited.insert(selectedId);
	// Runs after selectedId has changed, since ShowTab compares each id with it to mark the tab.
	ShowTabs();
	// With the same id the page stays and only gets the fresh data below. Without an activity
	// LoadPage still runs, to put up its text.
	if(selectedId != before || !info) {
		LoadPage(info);
		if(info)
			ReportOpened(index);
	}
	if(!page)
		return;

	if(Ref<ActivityBase> activity = page->Get<ActivityBase>())
		activity->Init(info->data);
	if(Ref<LuaComponent> script = page->Get<LuaComponent>())
		script->Init(info->data);
}

void ActivityWindow::ShowTab(Ref<SideTab> tab, int index)
{
	const Info &info = activities.At(index);
	tab->SetData({.id = index, .name = info->Name(), .isSelected = info->id == selectedId, .hasRedDot = IsDue(info)});
}

bool ActivityWindow::IsDue(const Info &info)
{
	// Some activities have their red dot under another name.
	static const map<Text, Text> DOT_NAMES{
		{ActivityId::LUCKY_STRIKE, "hydt_charge"},
		{ActivityId::SHARK_HUNT, "shark_hunt"},
		{"slots_seven_days_gift", "slots_sdg"},
		{ActivityId::FEAST_TASKS, "caiquan_slots_theme_task"},
		{ActivityId::JOURNEY, "journey"},
	};
	auto dot = DOT_NAMES.find(info->id);
	const bool areCoinsDue = info->id == ActivityId::FREE_COINS && ActivityFreeCoin::AreCoinsDue();
	return info->isDue || areCoinsDue || GameNotify::GetNotify(dot == DOT_NAMES.end() ? info->id : dot->second);
}

bool ActivityWindow::IsNew(const Info &info) { return info->isNew && !visited.contains(info->id); }

// Walks once around the list and looks at `index` itself last. With 5 activities and index 3 the
// order is 4, 0, 1, 2, 3. An empty list skips the loop, so there is no division by zero.
optional<int> ActivityWindow::DueAfter(optional<int> index) const
{
	const int first = index ? *index + 1 : 0;
	for(int i = 0; i < activities.Size(); ++i) {
		if(int next = (first + i) % activities.Size(); IsDue(activities.At(next)))
			return next;
	}
	return nullopt;
}

// Selects the requested page, else the open one, else the first with something to claim.
void ActivityWindow::ShowActivities()
{
	activities = RunningActivities();
	const optional<int> requestedIndex = Activity::IndexOf(activities, Activity::showTab());
	const optional<int> openIndex = settling.IsRunning() ? nullopt : Activity::IndexOf(activities, selectedId);

	int index = DueAfter(nullopt).value_or(0);
	if(requestedIndex)
		index = *requestedIndex;
	else if(openIndex)
		index = *openIndex;

	Select(index);
	if(requestedIndex)
		settling.End();
	// An empty openIndex differs from every index, so the tabs also scroll while settling or when
	// the open activity is gone.
	if(index != openIndex)
		ScrollToTab(index);
}

void ActivityWindow::LoadPage(const Info &info)
{
	Destroy(page);
	page = info && Asset::FindTemplate(info->bundle, info->prefab) ? Asset::LoadPrefab(contentRoot, info->bundle, info->prefab) : nullptr;
	if(page)
		page->Add<ViewRefresh>();
	// A text stands in place of a page that does not exist.
	missing->node->SetActive(!page);
	missing->text = Config::Str(info ? "string_coming_soon" : "string_activity_none");
	// The page that locked the window may just have been destroyed, and could no longer unlock it.
	lockMask->SetActive(false);
}

REFLECT(ActivityBase, Component) {}

REFLECT(ActivityWindow, WindowBase)
{
	FIELDS(contentRoot, lockMask, missing);
	METHODS(OnLockMask);
	ON_EVENT("evt_update_activity", OnUpdate);
	ON_EVENT("game_notify", ShowTabs);
	ON_EVENT("free_coin_info", ShowTabs);
	ON_EVENT("evt_activity_jump", OnJump);
	ON_EVENT("evt_close_activity", CloseWindow);
	ON_EVENT("evt_activity_lock", OnLock);
	ON_EVENT("evt_activity_unlock", OnUnlock);
}
}
