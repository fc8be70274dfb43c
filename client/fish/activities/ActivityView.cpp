#include "ActivityView.h"

#include "ActivityBase.h"
#include "ActivityFreeCoin.h"
#include "ActivitySender.h"
#include "client/View.h"
#include "client/core/PerPlayer.h"
#include "client/models/GameNotify.h"
#include "client/models/NoticeFlapData.h"
#include "client/net/CommonSender.h"
#include "client/platform/BI.h"
#include "client/player/Me.h"
#include "client/player/Where.h"
#include "client/rewards/Gifts.h"
#include "client/script/LuaComponent.h"
#include "client/ui/docks/ActivityName.h"
#include "client/ui/tips/MessageTip.h"
#include "client/ui/widgets/Countdown.h"
#include "client/ui/widgets/SideTab.h"
#include "client/ui/windows/ViewRefresh.h"
#include "engine/anim/Tween.h"

using namespace std;

namespace Rivu {
namespace {
	// Opened activities are no longer new.
	PerPlayer<set<Text>> visited;
}

void ActivityWindow::OnStart()
{
	constexpr float RETRY_SECONDS = 1;
	SendRequest();
	// The window is empty until the answer comes, so this request does not wait as long as others for its repetition.
	CallIn(&ActivityWindow::SendRequest, RETRY_SECONDS);
	missing->node->SetActive(false);
	lockMask->SetActive(false);
	ShowActivities();
}

void ActivityWindow::OnUpdate(Args)
{
	Cancel(&ActivityWindow::SendRequest);
	ShowActivities();
	// The wanted activity has ended.
	if(!Activity::showTab().empty() && !Activity::IndexOf(activities, Activity::showTab()))
		MessageTip::ShowText("string_huodongyiguoqi");
	Activity::ForgetPage();
}

void ActivityWindow::OnSelect(Args args)
{
	const int index = ReadArgs<TabPressed>(args).id;
	isChosen = true;
	Select(index);
	ScrollToTab(index);
}

void ActivityWindow::OnJump(Args args)
{
	const optional<int> index = Activity::IndexOf(activities, args.At(0).ToText());
	if(!index)
		return MessageTip::ShowText("string_huodongyiguoqi");
	isChosen = true;
	Select(*index);
	ScrollToTab(*index);
}

void ActivityWindow::OnLockMask() { MessageTip::ShowText("string_huodongjinxingzhong"); }

void ActivityWindow::OnTimeOver()
{
	Activity::DropEnded();
	SendRequest();
}

void ActivityWindow::Select(int index)
{
	Info info = index < activities.Size() ? activities.At(index) : nullptr;
	Text before = exchange(shownId, info ? info->id : "");
	visited.insert(shownId);
	ShowTabs();
	if(shownId != before || !info) {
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
	tab->SetData({.id = index, .name = info->Name(), .isSelected = info->id == shownId, .isDue = IsDue(info)});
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

optional<int> ActivityWindow::DueAfter(optional<int> index) const
{
	const int first = index ? *index + 1 : 0;
	for(int i = 0; i < activities.Size(); ++i) {
		if(int next = (first + i) % activities.Size(); IsDue(activities.At(next)))
			return next;
	}
	return nullopt;
}

// Selects the requested page, else the open one, else the first with something to collect.
void ActivityWindow::ShowActivities()
{
	constexpr double SETTLE_SECONDS = 0.4;
	activities = RunningActivities();
	const bool isSettled = isChosen || Time::GameTime() - openTime > SETTLE_SECONDS;
	const optional<int> requestedIndex = Activity::IndexOf(activities, Activity::showTab());
	const optional<int> openIndex = isSettled ? Activity::IndexOf(activities, shownId) : nullopt;

	int index = DueAfter(nullopt).value_or(0);
	if(requestedIndex)
		index = *requestedIndex;
	else if(openIndex)
		index = *openIndex;

	Select(index);
	isChosen |= requestedIndex.has_value();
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
	lockMask->SetActive(false);
}

void ActivityView::OnStart()
{
	btnNotice->SetActive(NoticeFlapData::board().noticeCount > 0);
	ActivityWindow::OnStart();
}

void ActivityView::OnJump(Args args)
{
	const bool isThere = Activity::IndexOf(activities, args.At(0).ToText()).has_value();
	const bool staysOnNotices = !isThere && anchor_notice->IsActive();
	anchor_notice->SetActive(staysOnNotices);
	anchor->SetActive(!staysOnNotices);
	ActivityWindow::OnJump(args);
}

void ActivityView::OnBtnNotice()
{
	anchor->SetActive(false);
	anchor_notice->SetActive(true);
}

void ActivityView::OnBtnNext()
{
	if(const optional<int> next = DueAfter(Activity::IndexOf(activities, shownId)))
		EventCenter::Trigger("on_click_activity", ToArgs(TabPressed{.id = *next, .isOpening = true}));
}

void ActivityView::SendRequest()
{
	NetSender::RequestActivities();
	NetSender::FreeCoinInfo();
}

Activity::Infos ActivityView::RunningActivities() const
{
	Activity::Infos running;
	for(const Info &info : Activity::infos()) {
		// The slots hall has free coins of its own.
		if(!Where::IsAmongSlots() || info->id != ActivityId::FREE_COINS)
			running.Add(info);
	}
	return running;
}

void ActivityView::ShowTabs()
{
	const bool isShorter = ssize(tabs) > activities.Size();
	for(; ssize(tabs) > activities.Size(); tabs.pop_back())
		DestroyNow(tabs.back());
	for(int i = 0; i < activities.Size(); ++i) {
		// Existing tabs stay, since the player may be pressing one.
		if(i == ssize(tabs))
			tabs.push_back(Instantiate(tab, tab->Parent()));
		tabs[i]->SetActive(true);
		FillTab(tabs[i]->Get<SideTab>(), i);
	}

	// Keeps the remaining tabs in view when the list gets shorter.
	if(isShorter) {
		RebuildLayout(scrollView->content);
		scrollView->SetPosition({0, clamp(scrollView->Position().y, 0.f, 1.f)});
	}
	ShowNextButton();
}

void ActivityView::ScrollToTab(int index)
{
	constexpr float SCROLL_SECONDS = 0.2f;
	RebuildLayout(scrollView->content);
	if(const optional<Vec2> position = scrollView->PositionToShow(index, activities.Size()))
		Tween::ScrollTo(scrollView, *position, SCROLL_SECONDS);
}

void ActivityView::ReportOpened(int index) const
{
	if(int32_t bi = activities.At(index)->bi)
		BI::Report(bi);
}

// The tab with its remaining time and its mark "new".
void ActivityView::FillTab(Ref<SideTab> sideTab, int index)
{
	constexpr float NAME_Y = 1, NAME_ABOVE_TIME_Y = 10;
	const Info &info = activities.At(index);
	ShowTab(sideTab, index);
	sideTab->node->Find("new")->SetActive(info->isNew && !visited.contains(info->id) && !sideTab->dot->IsActive());
	sideTab->node->Get<Countdown>()->StartUntil(info->end, {this, &ActivityWindow::OnTimeOver});
	for(Ref<Label> name : {sideTab->nameOff, sideTab->nameOn})
		name->node->localPos.y = info->end ? NAME_ABOVE_TIME_Y : NAME_Y;
}

// When everything is collected, a button leads to the next activity that needs a game or a choice.
void ActivityView::ShowNextButton()
{
	const optional<int> open = Activity::IndexOf(activities, shownId);
	const optional<int> next = DueAfter(open);
	btnNext->SetActive(!Gifts::AreDue() && next && next != open);
	allDone->SetActive(!Gifts::AreDue() && !next && activities.Size());
}

REFLECT(ActivityBase, Component) {}

REFLECT(ActivityWindow, WindowBase)
{
	FIELDS(contentRoot, lockMask, missing);
	METHODS(OnLockMask);
	ON_EVENT("evt_update_activity", OnUpdate);
	ON_EVENT("game_notify", OnGameNotify);
	ON_EVENT("free_coin_info", OnGameNotify);
	ON_EVENT("evt_activity_jump", OnJump);
	ON_EVENT("evt_close_activity", OnCloseActivity);
	ON_EVENT("evt_activity_lock", OnLock);
	ON_EVENT("evt_activity_unlock", OnUnlock);
}

REFLECT(ActivityView, ActivityWindow)
{
	FIELDS(tab, btnNotice, btnNext, allDone, anchor_notice, scrollView);
	METHODS(OnBtnNotice, OnBtnNext);
	ON_EVENT("on_click_activity", OnSelect);
}
}
