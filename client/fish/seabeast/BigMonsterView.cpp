#include "BigMonsterView.h"

#include "BigMonsterTip.h"
#include "SeaBeastWindows.h"
#include "client/View.h"
#include "client/fish/places/TableStage.h"
#include "client/player/Where.h"
#include "client/ui/notices/NoticeQueue.h"
#include "client/ui/notices/PopUpQueue.h"
#include "client/ui/windows/Popup.h"

using namespace std;

namespace Rivu {
// Removes all of the hunt. The server sends it again after a change of tables or a reconnect.
void BigMonsterView::OnTableInfo()
{
	RemoveHp();
	if(title)
		RemoveTitle();
	isInit = false;
}

void BigMonsterView::OnNearEnd() { Raise(BeastNews{.kind = BeastNews::NEAR_END}); }

// Waits until the beast has fallen or dived, and until the player has read a great catch. Other notices wait, too.
void BigMonsterView::OnTips(const BeastNews &news) { Run(&BigMonsterView::AnnounceInTime, news); }

void BigMonsterView::OnResult(const BeastResult &result)
{
	// A player who has not hunted gets only the ribbon.
	if(result.ownDamage < 1)
		return;
	PopUpQueue::Add(PopUpQueue::RESULT, [result] {
		if(NianMonster::IsClaimed())
			return;
		if(Ref<BigMonsterReward> reward = Popup::Show<BigMonsterReward>(UI_BEAST, "big_monster_reward"))
			reward->InitView(result.ranking, result.ownDamage);
	});
}

void BigMonsterView::SetUp()
{
	const bool isHuntOpen = NianMonster::hunt().bigNianOpen >= 1 && NianMonster::hunt().bigNianLeftTs >= 1;
	if(isInit || !isHuntOpen || !Where::IsAtTable())
		return;
	isInit = true;
	if(NianMonster::IsComing())
		ShowTitle(BeastHunt::READY);
	else if(NianMonster::IsHunted()) {
		ShowTitle(BeastHunt::HUNTED);
		EventCenter::Trigger("big_monster_hp");
	}
}

void BigMonsterView::ShowTitle(BeastHunt::Phase phase)
{
	if(!title)
		title = Asset::LoadPrefab<BigMonsterTitle>(node, UI_BEAST, "big_monster_title");
	if(title)
		title->UpdateTitle(phase);
	EventCenter::Trigger("EVT_TASK_TITLE_ALL_HIDE");
}

void BigMonsterView::RemoveTitle()
{
	if(title)
		Destroy(exchange(title, nullptr)->node);
	EventCenter::Trigger("EVT_TASK_TITLE_ALL_RESET");
}

void BigMonsterView::ShowHp()
{
	if(!hp)
		hp = Asset::LoadPrefab<BigMonsterHp>(node, UI_BEAST, "monster_hp");
	if(!hp)
		return;
	hp->ShowHpAnimation(0, NianMonster::hunt().bigNianHp);
	TableStage::SetHunt(hp->_mainView);
}

void BigMonsterView::RemoveHp()
{
	// Gives the bar's place back, so that the beast's own show plays at full size.
	TableStage::SetHunt(nullptr);
	if(hp)
		Destroy(exchange(hp, nullptr)->node);
}

Routine BigMonsterView::AnnounceInTime(BeastNews news)
{
	constexpr float FALL_SECONDS = 3;
	constexpr float DIVE_SECONDS = 0.8f;
	constexpr float MARGIN_SECONDS = 0.3f;

	if(news.IsOver()) {
		const float leavingSeconds = news.kind == BeastNews::KILLED ? FALL_SECONDS : DIVE_SECONDS;
		NoticeQueue::WaitForWindow(leavingSeconds + MARGIN_SECONDS);
		co_await Seconds(leavingSeconds);
		const float readingSeconds = TableStage::SecondsToRead();
		NoticeQueue::WaitForWindow(readingSeconds + MARGIN_SECONDS);
		co_await Seconds(readingSeconds);
	}
	QueueRibbon(news);

	// The reward window opens after the ribbon, or without it.
	if(news.IsOver()) {
		Raise(BeastResult{
			.ranking = news.ranking,
			.ownDamage = news.ownDamage,
			.startDate = news.startDate,
			.endDate = news.endDate,
		});
	}
}

void BigMonsterView::QueueRibbon(const BeastNews &news)
{
	constexpr float NEWS_WITHIN_SECONDS = 6, RESULT_WITHIN_SECONDS = 20;
	// Who has seen his film knows that he comes.
	constexpr float COMING_WITHIN_SECONDS = 1;
	// A player who has hunted always gets the result, however late.
	const bool isOwnResult = news.IsOver() && news.ownDamage > 0;

	NoticeQueue::Rank rank = NoticeQueue::RESULT;
	float withinSeconds = news.IsOver() ? RESULT_WITHIN_SECONDS : NEWS_WITHIN_SECONDS;
	if(news.kind == BeastNews::COMING)
		withinSeconds = COMING_WITHIN_SECONDS;
	if(isOwnResult) {
		// On a free table, the result comes even before a new level.
		const bool isTableFree = TableStage::IsFree() && TableStage::IsMiddleEmpty();
		rank = isTableFree ? NoticeQueue::AT_ONCE : NoticeQueue::REWARD;
		withinSeconds = NoticeQueue::ALWAYS;
	}

	NoticeQueue::Add(NoticePlace::RIBBON, rank, withinSeconds, [=](Ref<Node> parent) -> Ref<Node> {
		if(isOwnResult && NianMonster::IsClaimed())
			return nullptr;
		Ref<BigMonsterTip> tip = Asset::LoadPrefab<BigMonsterTip>(parent, UI_BEAST, "monster_tip");
		if(!tip)
			return nullptr;
		tip->ShowBigMonsterTips(news);
		return tip->node;
	});
}

REFLECT(BigMonsterView, Component)
{
	ON_EVENT("table_info", OnTableInfo);
	ON_EVENT("big_monster_Info_ready", SetUp);
	ON_EVENT("big_monster_ready", OnReady);
	ON_EVENT("big_monster_start", OnHunt);
	ON_EVENT("big_monster_hp", ShowHp);
	ON_EVENT("big_monster_del_title", RemoveTitle);
	ON_EVENT("big_monster_del_hp", RemoveHp);
	ON_EVENT("big_monster_near_end", OnNearEnd);
	HEARS(BeastNews, OnTips);
	HEARS(BeastResult, OnResult);
}
}
