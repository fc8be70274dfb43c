#include "BigMonsterView.h"

#include "NianMonster.h"
#include "SeaBeastWindows.h"
#include "client/View.h"
#include "client/core/FishKind.h"
#include "client/core/Listen.h"
#include "client/core/Numbers.h"
#include "client/fish/bosses/BossBanner.h"
#include "client/fish/effects/GameEffect.h"
#include "client/fish/panels/RoomMatchCount.h"
#include "client/fish/places/TableStage.h"
#include "client/fish/places/WinPanelPlaces.h"
#include "client/fish/table/RoomMatch.h"
#include "client/models/GameConfig.h"
#include "client/player/Me.h"
#include "client/player/Where.h"
#include "client/ui/notices/NoticeQueue.h"
#include "client/ui/notices/PopUpQueue.h"
#include "client/ui/widgets/RollingNumber.h"
#include "client/ui/windows/Popup.h"
#include "client/ui/windows/UI.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr const char *UI_BIG_MONSTER = "ui_big_monster";
}

void BigMonsterTitle::UpdateTitle(BigMonsterHunt::Phase phase)
{
	_action = phase;
	isCountdownStarted = false;
	_labText->text = Config::Str(phase == BigMonsterHunt::READY ? "string_kaishidaojishi" : "string_shengyushijian");
	CallEvery(&BigMonsterTitle::UpdateLabel, 1);
	UpdateLabel();
}

void BigMonsterTitle::UpdateLabel()
{
	const int secondsLeft = int(NianMonster::hunt().bigNianLeftTs);
	_leftTime->text = RoomMatch::FormatTime(secondsLeft);
	if(!secondsLeft)
		return Cancel(&BigMonsterTitle::UpdateLabel);
	StartFilmWhenDue(secondsLeft);
	AnnounceLastSeconds(secondsLeft);
}

void BigMonsterTitle::StartFilmWhenDue(int secondsLeft)
{
	// Seconds before the hunt. A film that begins later would not end in time.
	constexpr int FILM_FROM_SECONDS = 13, FILM_UNTIL_SECONDS = 10;
	const bool isDue = _action == BigMonsterHunt::READY && secondsLeft <= FILM_FROM_SECONDS && secondsLeft >= FILM_UNTIL_SECONDS;
	if(isDue && !playMotion) {
		playMotion = true;
		PlayMotion();
	}
}

void BigMonsterTitle::AnnounceLastSeconds(int secondsLeft)
{
	constexpr int COUNT_DOWN_SECONDS = 5;
	if(secondsLeft > COUNT_DOWN_SECONDS || isCountdownStarted)
		return;
	isCountdownStarted = true;
	if(_action == BigMonsterHunt::READY)
		Raise(BigMonsterNews{.kind = BigMonsterNews::COMING});
	else
		CountDown(secondsLeft);
}

void BigMonsterTitle::PlayMotion()
{
	constexpr double LATEST_AFTER_SECONDS = 6;
	if(!GameEffect::inst)
		return;
	Ref<GameEffectEnter1601> film = GameEffect::inst->AddEffect<GameEffectEnter1601>("1601_effect");
	film->fishResId = FishKind::SEA_BEAST;
	film->latestStartTime = Time::GameTime() + LATEST_AFTER_SECONDS;
}

// The digits stand in the middle of the table, or beside the beast.
void BigMonsterTitle::CountDown(int seconds)
{
	constexpr Vec2 DIGIT_SIZE{180, 180}, MIDDLE{}, LEFT{-310, 0}, RIGHT{310, 0};
	if(Ref<RoomMatchCount> count = GameEffect::LoadOnLayer<RoomMatchCount>("ui_room_match", "count_down")) {
		count->node->localPos = WinPanelPlaces::Reserve(count->node, DIGIT_SIZE, {MIDDLE, LEFT, RIGHT});
		count->ShowCountDown(seconds);
	}
}

void BigMonsterHp::OnEnable() { ShowHpAnimation(0, NianMonster::hunt().bigNianHp); }

// Damage by other players shows with the next OnSyncHp.
void BigMonsterHp::OnUpdateHp(const BigMonsterHurt &hurt)
{
	if(hurt.userId == Me::userId)
		ShowLostLife();
}

void BigMonsterHp::ShowLostLife()
{
	if(const int64_t left = NianMonster::hunt().bigNianHp; left < _curHp)
		ShowHpAnimation(_curHp - left, left);
}

void BigMonsterHp::ShowHpAnimation(int64_t loseHp, int64_t leftHp)
{
	_curHp = leftHp;
	CheckHpStage(loseHp + leftHp, leftHp);
}

void BigMonsterHp::CheckHpStage(int64_t lastHp, int64_t leftHp)
{
	// The bar is empty only when the beast is beaten.
	constexpr float MIN_FILL = 0.04f;
	constexpr int LIVES = BigMonsterHunt::LIVES;
	constexpr const char *LIVES_LEFT[LIVES] = {"x3", "x2", ""};
	const Ref<Image> bars[LIVES] = {_barGreen, _barYellow, _barRed};
	const Ref<Image> whites[LIVES] = {_barWhiteGreen, _barWhiteYellow, _barWhiteRed};

	const List<int64_t> &pools = NianMonster::hunt().stageHpInfo;
	const bool isKnown = pools.Size() >= LIVES;
	_mainView->SetActive(isKnown);
	if(!isKnown)
		return;

	// The life in all bars after the current one.
	int64_t below = NianMonster::hunt().TotalHp() - pools.At(0);
	int stage = 0;
	while(stage < LIVES - 1 && leftHp <= below)
		below -= pools.At(++stage);

	auto partOfBar = [whole = max<int64_t>(pools.At(stage), 1)](int64_t life) { return float(double(life) / double(whole)); };
	_fntHpStage->text = LIVES_LEFT[stage];

	for(int i = 0; i < LIVES; ++i) {
		bars[i]->node->SetActive(i >= stage);
		bars[i]->fillAmount = i > stage ? 1 : 0;
		whites[i]->node->SetActive(i == stage);
	}
	if(leftHp)
		bars[stage]->fillAmount = max(partOfBar(leftHp - below), MIN_FILL);

	whites[stage]->fillAmount = partOfBar(lastHp - below);
	StopAll();
	Run(&BigMonsterHp::RepeatForWhiteBar, whites[stage], partOfBar(lastHp - below), partOfBar(lastHp - leftHp));
}

Routine BigMonsterHp::RepeatForWhiteBar(Ref<Image> white, float from, float lost)
{
	constexpr float STEP_SECONDS = 0.1f;
	for(int step = 1; step <= _interval; ++step) {
		co_await Seconds(STEP_SECONDS);
		white->fillAmount = from - lost * float(step) / float(_interval);
	}
}

void BigMonsterTip::ShowBigMonsterTips(const BigMonsterNews &news)
{
	constexpr float SHOWN_SECONDS = 6;
	ani->SetInt("state", news.kind);
	if(news.IsOver())
		ShowResult(*news.ranking, news.ownDamage);
	else if(news.kind == BigMonsterNews::NEAR_END) {
		// The beast is still at the table: the ribbon covers neither its head nor its life.
		constexpr Vec2 RIBBON_SIZE{440, 66}, BELOW_LIFE_BAR{0, 120}, BELOW_HEAD{0, -205};
		const Vec2 at = WinPanelPlaces::Reserve(node, RIBBON_SIZE, {BELOW_LIFE_BAR, BELOW_HEAD});
		node->localPos = node->Parent()->ToLocal(UI::canvas()->ToWorld({at.x, at.y, 0}));
	}
	Destroy(node, SHOWN_SECONDS);
}

void BigMonsterTip::ShowResult(const BigMonsterRanking &ranking, int64_t ownDamage)
{
	MakeRoom();
	labTime->text = BigMonsterWindow::ClockTime(NianMonster::nextTime());
	missed->SetActive(!ownDamage);
	damageText->text = Numbers::Format(ownDamage);
	const optional<int> rank = ranking.RankOf(Me::userId);
	mine->SetActive(rank.has_value());
	if(rank)
		ShowOwnResult(*rank, ranking, ownDamage);
}

// Removes earlier catches and goals, which use the same place.
void BigMonsterTip::MakeRoom()
{
	constexpr Vec2 PANEL_SIZE{560, 560};
	WinPanelPlaces::ClearAway();
	WinPanelPlaces::Reserve(node, PANEL_SIZE, {Vec2{}});
	if(Ref<NoticePlace> goal = NoticePlace::ByName(NoticePlace::GOAL))
		goal->Clear();
}

void BigMonsterTip::ShowOwnResult(int rank, const BigMonsterRanking &ranking, int64_t damage)
{
	constexpr float COUNTING_SECONDS = 4.5f;
	constexpr float CLAIM_AFTER_SECONDS = 5;
	constexpr float BIG_WIN_AFTER_SECONDS = 5.9f;

	const List<NianReward> &rewards = ranking.RewardsOf(rank);
	rankText->text = to_string(rank);
	lastBlow->SetActive(ranking.catchUserId == Me::userId);
	BigMonsterWindow::ShowRewards(rank, rewards, rewardIcons, rewardNames);

	// Coins stand above the panel: without other rewards, it would be empty.
	if(rewards.Size() == 1 && rewards.At(0).coins)
		mine->SetActive(false);

	for(int i = 0; i < min(rewards.Size(), rewardNames.Size()); ++i) {
		if(int64_t coins = rewards.At(i).coins) {
			sum->node->Parent()->SetActive(true);
			// Sized for the final sum, to stay centred.
			sum->text->text = Numbers::Format(coins);
			sum->node->SetWholeSize({min(sum->text->PreferredWidth(), sum->node->WholeSize().x), sum->node->WholeSize().y});
			sum->Roll(coins, COUNTING_SECONDS);
			rewardIcons.At(i)->node->SetActive(false);
			rewardNames.At(i)->node->SetActive(false);
			// Damage is the cost of the player's shots: a reward below it is no great win.
			if(coins > damage)
				CallIn(&BigMonsterTip::ShowBigWin, BIG_WIN_AFTER_SECONDS);
		}
	}

	CallIn(&BigMonsterTip::ClaimWhileFiring, CLAIM_AFTER_SECONDS);
}

// A player who fires on gets no reward window, so the ribbon claims the reward.
void BigMonsterTip::ClaimWhileFiring()
{
	if(NoticeQueue::IsBlocked(NoticeQueue::RESULT))
		BigMonsterWindow::Claim(node);
}

void BigMonsterTip::ShowBigWin() { GameEffect::BigWin(sum->Amount(), 0, SumStyle::WHOLE); }

// Removes all of the hunt. The server sends it again after a change of tables or a reconnect.
void BigMonsterView::OnTableInfo(Args)
{
	RemoveHp();
	if(title)
		RemoveTitle();
	isInit = false;
}

void BigMonsterView::OnNearEnd(Args) { Raise(BigMonsterNews{.kind = BigMonsterNews::NEAR_END}); }

// Waits until the beast has fallen or dived, and until the player has read a great catch. Other notices wait, too.
void BigMonsterView::OnTips(const BigMonsterNews &news) { Run(&BigMonsterView::AnnounceInTime, news); }

void BigMonsterView::OnResult(const BigMonsterResult &result)
{
	// A player who has not hunted gets only the ribbon.
	if(result.ownDamage < 1)
		return;
	PopUpQueue::Add(PopUpQueue::RESULT, [result] {
		if(NianMonster::IsClaimed())
			return;
		if(Ref<BigMonsterReward> reward = Popup::Show<BigMonsterReward>(UI_BIG_MONSTER, "big_monster_reward"))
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
		ShowTitle(BigMonsterHunt::READY);
	else if(NianMonster::IsHunted()) {
		ShowTitle(BigMonsterHunt::HUNTED);
		ShowHp();
	}
}

void BigMonsterView::ShowTitle(BigMonsterHunt::Phase phase)
{
	if(!title)
		title = Asset::LoadPrefab<BigMonsterTitle>(node, UI_BIG_MONSTER, "big_monster_title");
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
		hp = Asset::LoadPrefab<BigMonsterHp>(node, UI_BIG_MONSTER, "monster_hp");
	if(!hp)
		return;
	hp->ShowHpAnimation(0, NianMonster::hunt().bigNianHp);
	TableStage::SetHunt(hp->node);
}

void BigMonsterView::RemoveHp()
{
	// Gives the bar's place back, so that the beast's own show plays at full size.
	TableStage::SetHunt(nullptr);
	if(hp)
		Destroy(exchange(hp, nullptr)->node);
}

Routine BigMonsterView::AnnounceInTime(BigMonsterNews news)
{
	constexpr float FALL_SECONDS = 1.3f;
	constexpr float DIVE_SECONDS = 0.8f;
	constexpr float MARGIN_SECONDS = 0.3f;

	if(news.IsOver()) {
		const float leavingSeconds = news.kind == BigMonsterNews::KILLED ? FALL_SECONDS : DIVE_SECONDS;
		NoticeQueue::BlockFor(leavingSeconds + MARGIN_SECONDS);
		co_await Seconds(leavingSeconds);
		const float readingSeconds = TableStage::SecondsToRead();
		NoticeQueue::BlockFor(readingSeconds + MARGIN_SECONDS);
		co_await Seconds(readingSeconds);
	}
	QueueRibbon(news);

	// The reward window opens after the ribbon, or without it.
	if(news.IsOver()) {
		Raise(BigMonsterResult{
			.ranking = news.ranking,
			.ownDamage = news.ownDamage,
			.startDate = news.startDate,
			.endDate = news.endDate,
		});
	}
}

void BigMonsterView::QueueRibbon(const BigMonsterNews &news)
{
	constexpr float NEWS_WITHIN_SECONDS = 6, RESULT_WITHIN_SECONDS = 20;
	// A player who has hunted always gets the result, however late.
	const bool isOwnResult = news.IsOver() && news.ownDamage > 0;

	NoticeQueue::Rank rank = NoticeQueue::RESULT;
	float withinSeconds = news.IsOver() ? RESULT_WITHIN_SECONDS : NEWS_WITHIN_SECONDS;
	if(isOwnResult) {
		// On a free table, the result comes even before a new level.
		const bool isTableFree = TableStage::IsFree() && TableStage::IsMiddleEmpty();
		rank = isTableFree ? NoticeQueue::AT_ONCE : NoticeQueue::REWARD;
		withinSeconds = NoticeQueue::ALWAYS;
	}

	NoticeQueue::Add(NoticePlace::RIBBON, rank, withinSeconds, [=](Ref<Node> parent) -> Ref<Node> {
		if(isOwnResult && NianMonster::IsClaimed())
			return nullptr;
		Ref<BigMonsterTip> tip = Asset::LoadPrefab<BigMonsterTip>(parent, UI_BIG_MONSTER, "monster_tip");
		if(!tip)
			return nullptr;
		tip->ShowBigMonsterTips(news);
		return tip->node;
	});
}

// These two windows also open in the lobby.
LISTEN_TO(const BigMonsterSeasonTold &season)
{
	if(Ref<BigMonsterIntro> intro = Popup::Show<BigMonsterIntro>(UI_BIG_MONSTER, "big_monster_intro"))
		intro->InitView(season.startDate, season.endDate);
}

LISTEN("big_monster_history", Args)
{
	if(Ref<Node> open = Popup::Root()->Find("big_monster_recents"))
		open->Get<BigMonsterRecents>()->UpdateHistoryRank();
	else
		Popup::Show<BigMonsterRecents>(UI_BIG_MONSTER, "big_monster_recents");
}

REFLECT(BigMonsterTitle, Component) { FIELDS(_mainView, _leftTime, _labText); }

REFLECT(BigMonsterHp, Component)
{
	FIELDS(_mainView, _fntHpStage, _barGreen, _barYellow, _barRed, _barWhiteGreen, _barWhiteYellow, _barWhiteRed, _interval);
	ON_EVENT("big_monster_sync_hp", OnSyncHp);
	HEARS(BigMonsterHurt, OnUpdateHp);
}

REFLECT(BigMonsterTip, Component)
{
	FIELDS(tip1, tip2, oneMinute, bossComing, bossDead, labTime, mine, lastBlow, missed, rankText, damageText, sum, rewardIcons,
		rewardNames, ani);
}

REFLECT(BigMonsterView, Component)
{
	ON_EVENT("table_info", OnTableInfo);
	ON_EVENT("big_monster_Info_ready", OnInfoReady);
	ON_EVENT("big_monster_ready", OnReady);
	ON_EVENT("big_monster_start", OnHunt);
	ON_EVENT("big_monster_hp", OnHp);
	ON_EVENT("big_monster_del_title", OnDelTitle);
	ON_EVENT("big_monster_del_hp", OnDelHp);
	ON_EVENT("big_monster_near_end", OnNearEnd);
	HEARS(BigMonsterNews, OnTips);
	HEARS(BigMonsterResult, OnResult);
}
}
