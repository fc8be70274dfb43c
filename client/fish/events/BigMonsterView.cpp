/*
 * Stages the hunt of the big monster at the table: a title with a countdown, a life bar in three
 * colours, ribbons with news, and the result with its reward window. Server news reaches
 * BigMonsterView as events, while NianMonster holds the state they share, such as seconds left,
 * life and whether the prize is claimed. SetUp restores the running phase from that state once per
 * table, until OnTableInfo clears the way for another time. At the end, OnTips waits for the
 * beast's show, QueueRibbon queues the ribbon, and "big_monster_score" queues the reward window.
 */
#include "BigMonsterView.h"

#include "BossBanner.h"
#include "FishKind.h"
#include "GameConfig.h"
#include "GameEffect.h"
#include "GameTaskConst.h"
#include "Listen.h"
#include "Me.h"
#include "NianMonster.h"
#include "NoticeQueue.h"
#include "Numbers.h"
#include "PopUpQueue.h"
#include "Popup.h"
#include "RollingNumber.h"
#include "RoomMatch.h"
#include "SeaBeastWindows.h"
#include "TableEvents.h"
#include "UI.h"
#include "Utils.h"
#include "View.h"
#include "Where.h"
#include "WinPanelPlaces.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr const char *UI_BIG_MONSTER = "ui_big_monster", *READY = "big_nian_ready";
}

void BigMonsterTitle::UpdateTitle(const Text &action, int seconds)
{
	_action = action;
	// Keeps the end and not a counter, so a late tick does not make the countdown drift.
	endTick = Time::RealTime() + seconds;
	isCounted = false;
	_labText->text = Config::Str(action == READY ? "string_kaishidaojishi" : "string_shengyushijian");
	// Registered before the direct call, because UpdateLabel cancels the timer when no seconds are
	// left. The other way round, the timer would start after its own cancellation.
	CallEvery(&BigMonsterTitle::UpdateLabel, 1, 1);
	UpdateLabel();
}

void BigMonsterTitle::UpdateLabel()
{
	constexpr int FIRST = 13, LATEST = 10, LAST = 5;
	constexpr double HAIR = 0.01;
	constexpr Vec2 DIGIT{180, 180};
	// The extra hundredth makes up for a tick that comes a little early: 9.995 seconds left would
	// be cut to 9, but 10.005 gives 10.
	_leftSeconds = max(int(endTick - Time::RealTime() + HAIR), 0);
	// Passes the remaining time on to SetUp and ShowTitle, which read it to decide on and start a
	// title.
	NianMonster::bigNianLeftTs = _leftSeconds;
	_leftTime->text = RoomMatch::FormatTime(_leftSeconds);
	if(!_leftSeconds)
		return Cancel(&BigMonsterTitle::UpdateLabel);
	bool isReady = _action == READY;
	// The range of 13 to 10 leaves room for a skipped tick, and the flag keeps the film from
	// playing again in it. The flag is tested last, so it is set only when the film is due. A
	// title that starts with 9 seconds left plays none.
	if(isReady && _leftSeconds <= FIRST && _leftSeconds >= LATEST && !exchange(playMotion, true))
		PlayMotion();
	// Ticks can show the same second twice, so isCounted lets the five-second mark act once per
	// UpdateTitle.
	if(_leftSeconds != LAST || exchange(isCounted, true))
		return;
	if(isReady)
		EventCenter::Trigger("big_monster_tips", {BigMonsterTip::COMING});
	// The count-down stands in the middle of the table, or beside the beast.
	else if(Ref<RoomMatchCount> count = GameEffect::inst
			? Asset::LoadPrefab<RoomMatchCount>(GameEffect::inst->node, "ui_room_match", "count_down")
			: nullptr) {
		count->node->localPos = WinPanelPlaces::Reserve(count->node, DIGIT, {Vec2{}, Vec2{-310, 0}, Vec2{310, 0}});
		count->ShowCountDown(LAST);
	}
}

void BigMonsterTitle::PlayMotion()
{
	constexpr double PATIENCE = 6;
	if(!GameEffect::inst)
		return;
	Ref<GameEffectEnter1601> film = GameEffect::inst->AddEffect<GameEffectEnter1601>("1601_effect");
	film->fishResId = FishKind::SEA_BEAST;
	film->latest = Time::GameTime() + PATIENCE;
}

// A loss of 0 sets the bars without the white drain.
void BigMonsterHp::OnEnable() { ShowHpAnimation(0, NianMonster::bigNianHp); }

// Life only falls, even when messages arrive out of order.
void BigMonsterHp::OnSyncHp(Args args)
{
	// With _curHp at 5000, a message of 4200 shows a loss of 800; a late one of 4500 is then
	// ignored.
	if(int64_t left = args.At(0).As<int64_t>(); left < _curHp)
		ShowHpAnimation(_curHp - left, left);
}

// Damage by other players comes with the next OnSyncHp.
void BigMonsterHp::OnUpdateHp(Args args)
{
	if(auto hurt = ReadArgs<BigMonsterHurt>(args); hurt.left < _curHp && hurt.userId == Me::userId)
		ShowHpAnimation(hurt.lost, hurt.left);
}

void BigMonsterHp::ShowHpAnimation(int64_t loseHp, int64_t leftHp)
{
	_curHp = leftHp;
	_loseHp = loseHp;
	CheckHpStage(loseHp + leftHp, leftHp, loseHp);
}

// Spreads the total life over three bars, one per pool. With pools of 300, 200 and 100 and 250
// left, `below` starts at 300; as 250 is not above it, the stage becomes 1 and `below` 100. The
// yellow bar then shows (250 - 100) / 200, or 0.75, green is hidden and red is full. The sums hold
// if totalHp is the sum of the pools.
void BigMonsterHp::CheckHpStage(int64_t lastHp, int64_t leftHp, int64_t loseHp)
{
	// The bar is empty only when the beast is beaten.
	constexpr float LEAST = 0.04f;
	constexpr int LIVES = 3;
	constexpr const char *TIMES[LIVES] = {"x3", "x2", ""};
	const Ref<Image> bars[LIVES] = {_barGreen, _barYellow, _barRed}, whites[LIVES] = {_barWhiteGreen, _barWhiteYellow, _barWhiteRed};
	const List<int64_t> &pools = NianMonster::stageHpInfo;
	if(pools.Size() < LIVES)
		return _mainView->SetActive(false);
	// The life in all bars after the current one.
	int64_t below = NianMonster::totalHp - pools.At(0);
	int stage = 0;
	while(stage < LIVES - 1 && leftHp <= below)
		below -= pools.At(++stage);
	// At least 1, as it divides the fill of both bars below.
	_stageMaxHp = max<int64_t>(pools.At(stage), 1);
	_curStageHp = max<int64_t>(lastHp - below, 0);
	_barCurrent = whites[stage];
	_fntHpStage->text = TIMES[stage];
	for(int i = 0; i < LIVES; ++i) {
		bars[i]->node->SetActive(i >= stage);
		// Used bars are empty and later ones full. For the current one, 1 of 100 left would fill
		// 0.01, so it is raised to 0.04.
		bars[i]->fillAmount = i < stage || !leftHp ? 0 : i > stage ? 1 : max(float(double(leftHp - below) / double(_stageMaxHp)), LEAST);
		whites[i]->node->SetActive(i == stage);
	}
	// The white bar starts at the life before the hit, while the coloured one already shows the
	// life after it. RepeatForWhiteBar then closes the gap.
	_barCurrent->fillAmount = float(double(_curStageHp) / double(_stageMaxHp));
	if(loseHp)
		CallEvery(&BigMonsterHp::RepeatForWhiteBar, 0.1f, 0.1f);
}

void BigMonsterHp::RepeatForWhiteBar()
{
	// With an _interval of 10, a loss of 800 is taken off as 80 per call, ten calls a tenth of a
	// second apart. The eleventh call resets the counter and ends the timer.
	if(++aniIndex > _interval) {
		aniIndex = 0;
		return Cancel(&BigMonsterHp::RepeatForWhiteBar);
	}
	_curStageHp = max<int64_t>(_curStageHp - _loseHp / max(_interval, 1), 0);
	_barCurrent->fillAmount = float(double(_curStageHp) / double(_stageMaxHp));
}

// The first argument is the kind. The ranking and the player's damage follow, and are read only
// for the two kinds that end the hunt.
void BigMonsterTip::ShowBigMonsterTips(Args args)
{
	constexpr float SHOWN = 6;
	constexpr Vec2 RIBBON{440, 66};
	int kind = args.At(0).As<int>();
	ani->SetInt("state", kind);
	if(kind == GOT_AWAY || kind == KILLED) {
		MakeRoom();
		labTime->text = BigMonsterWindow::ClockTime(NianMonster::nextTime);
		auto ranking = args.At(1).As<Obj<BigMonsterRanking>>();
		int place = ranking->PlaceOf(Me::userId);
		auto damage = args.At(2).As<int64_t>();
		mine->SetActive(place > 0);
		missed->SetActive(!damage);
		labDamage->text = Numbers::Format(damage);
		// ShowOwn reads ranks[place - 1], so it must not be called without a place.
		if(place > 0)
			ShowOwn(place, *ranking, damage);
	}
	// The beast is still there: below its life bar, or below its head.
	else if(kind == NEAR_END) {
		Vec2 at = WinPanelPlaces::Reserve(node, RIBBON, {Vec2{0, 120}, Vec2{0, -205}});
		// The reserved place is in the canvas's coordinates, so it goes through world space into
		// those of the ribbon's parent.
		node->localPos = node->Parent()->ToLocal(UI::canvas->ToWorld({at.x, at.y, 0}));
	}
	// The calls that ShowOwn plans at 5 and 5.9 seconds have to stay below this time, or the
	// ribbon would be gone before them.
	Destroy(node, SHOWN);
}

// Earlier catches and goals use the same place.
void BigMonsterTip::MakeRoom()
{
	constexpr Vec2 SIZE{560, 560};
	WinPanelPlaces::ClearAway();
	WinPanelPlaces::Reserve(node, SIZE, {Vec2{}});
	if(Ref<NoticePlace> goal = NoticePlace::ByName("goal"))
		goal->Clear();
}

void BigMonsterTip::ShowOwn(int place, const BigMonsterRanking &ranking, int64_t damage)
{
	constexpr float COUNTED = 4.5f, READ = 5, SUM = 5.9f, ONE_LINE = 52;
	const List<NianReward> &rewards = ranking.ranks[size_t(place - 1)].rewards;
	labPlace->text = to_string(place);
	lastBlow->SetActive(ranking.catchUserId == Me::userId);
	BigMonsterWindow::ShowRewards(place, rewards, prizeIcons, prizes);
	// Coins alone need only the line above.
	if(rewards.Size() == 1 && rewards.At(0).coins)
		mine->SetSize({mine->Size().x, ONE_LINE});
	for(int i = 0; i < min(rewards.Size(), prizes.Size()); ++i)
		if(int64_t coins = rewards.At(i).coins) {
			sum->node->Parent()->SetActive(true);
			// Sized for the final sum, to stay centred.
			sum->text->text = Numbers::Format(coins);
			sum->node->SetSize({min(sum->text->PreferredWidth(), sum->node->Size().x), sum->node->Size().y});
			sum->Roll(coins, COUNTED);
			// Coins have the rolling sum as their own line, so their entry in the prize list is
			// hidden.
			prizeIcons.At(i)->node->SetActive(false);
			prizes.At(i)->node->SetActive(false);
			// Damage is the cost of the player's shots: less is no great win.
			if(coins > damage)
				CallIn(&BigMonsterTip::ShowBigWin, SUM);
		}
	CallIn(&BigMonsterTip::PayWhoFiresOn, READ);
}

void BigMonsterTip::ShowBigWin()
{
	if(GameEffect::inst)
		GameEffect::inst->BigWin(sum->Amount(), 0, true);
}

// A player who fires on gets no reward window, so the ribbon claims the prize.
void BigMonsterTip::PayWhoFiresOn()
{
	if(NoticeQueue::IsPlaying(NoticeQueue::RESULT))
		BigMonsterWindow::Claim(node);
}

void BigMonsterView::SetUp()
{
	// Needs an open hunt with time left, at a table. isInit is set only past this check, so a call
	// that comes too early can be repeated.
	if(isInit || !Where::IsAtTable() || NianMonster::bigNianOpen < 1 || NianMonster::bigNianLeftTs < 1)
		return;
	isInit = true;
	// Calls the event handlers with empty arguments, as the state they need is already in
	// NianMonster.
	if(NianMonster::bigNianStat == NianMonster::READY)
		OnReady({});
	else if(NianMonster::bigNianStat == NianMonster::HUNTED) {
		OnHunt({});
		OnHp({});
	}
}

// Another table, or a reconnect: the server sends the hunt again.
void BigMonsterView::OnTableInfo(Args)
{
	OnDelHp({});
	// Checked here because OnDelTitle triggers the reset of the task titles even when there is no
	// title to remove.
	if(title)
		OnDelTitle({});
	isInit = false;
}

void BigMonsterView::ShowTitle(const Text &action)
{
	// Reuses a title that is already up, so going from the ready phase to the hunt changes its
	// text and time in place.
	if(!title)
		title = Asset::LoadPrefab<BigMonsterTitle>(node, UI_BIG_MONSTER, "big_monster_title");
	if(title)
		title->UpdateTitle(action, NianMonster::bigNianLeftTs);
	EventCenter::Trigger(GameTaskConst::EVT_TASK_TITLE_ALL_HIDE);
}

void BigMonsterView::OnHp(Args)
{
	if(!hp)
		hp = Asset::LoadPrefab<BigMonsterHp>(node, UI_BIG_MONSTER, "monster_hp");
	if(!hp)
		return;
	hp->ShowHpAnimation(0, NianMonster::bigNianHp);
	// Lasts as long as the bar: OnDelHp clears it before the bar is destroyed.
	WinPanelPlaces::hunt = hp->node;
}

void BigMonsterView::OnDelTitle(Args)
{
	// Empties the member as well, so that the next ShowTitle loads a new title.
	if(title)
		Destroy(exchange(title, nullptr)->node);
	EventCenter::Trigger(GameTaskConst::EVT_TASK_TITLE_ALL_RESET);
}

void BigMonsterView::OnDelHp(Args)
{
	// The beast's own show plays at full size.
	WinPanelPlaces::hunt = nullptr;
	if(hp)
		Destroy(exchange(hp, nullptr)->node);
}

// Waits until the beast has fallen or dived, and until the player has read a great catch. Other notices wait, too.
void BigMonsterView::OnTips(Args args)
{
	constexpr float FALLS = 1.3f, DIVES = 0.8f, MOMENT = 0.3f;
	const int kind = args.At(0).As<int>();
	if(kind == BigMonsterTip::KILLED || kind == BigMonsterTip::GOT_AWAY) {
		const float seen = kind == BigMonsterTip::KILLED ? FALLS : DIVES;
		NoticeQueue::WaitForAnswer(seen + MOMENT);
		// For a killed beast, notices are held for 1.6 seconds, and after 1.3 the reading time is
		// looked up, since a catch may be announced meanwhile. If 2 seconds of it remain, the hold
		// is renewed for 2.3 and the ribbon is queued after 2. The extra 0.3 keeps another notice
		// from slipping in between.
		RunAction(node, Sequence({DelayTime(seen), CallFunc(this, [=, this] {
									  const float read = max(float(WinPanelPlaces::catchReadUntil - Time::GameTime()), 0.f);
									  NoticeQueue::WaitForAnswer(read + MOMENT);
									  RunAction(node, Sequence({DelayTime(read), CallFunc(this, [=, this] { QueueRibbon(args); })}));
								  })}));
	}
	else
		QueueRibbon(args);
}

void BigMonsterView::QueueRibbon(Args args)
{
	constexpr float MOMENT = 6, AFTER = 20;
	int kind = args.At(0).As<int>();
	bool isOver = kind == BigMonsterTip::GOT_AWAY || kind == BigMonsterTip::KILLED;
	// A player who has hunted always gets the result, however late.
	bool isHis = isOver && args.At(2).As<int64_t>() > 0;
	// Also before a new level.
	int rank = !isHis ? NoticeQueue::RESULT
		: WinPanelPlaces::IsStageFree() && WinPanelPlaces::IsMiddleFree()
		? NoticeQueue::AT_ONCE
		: NoticeQueue::REWARD;
	// A hunter's own result goes at once if stage and middle are free, else with the rank of a
	// reward, and does not lapse. Without damage, a result is worth showing for 20 seconds, and
	// other news for 6.
	NoticeQueue::Add("ribbon", rank,
		isHis        ? NoticeQueue::ALWAYS
			: isOver ? AFTER
					 : MOMENT,
		[=](Ref<Node> at) -> Ref<Node> {
			// Tested when the ribbon's turn comes, as the prize may be claimed while it waits.
			if(isHis && NianMonster::isClaimed)
				return nullptr;
			Ref<BigMonsterTip> tip = Asset::LoadPrefab<BigMonsterTip>(at, UI_BIG_MONSTER, "monster_tip");
			if(!tip)
				return nullptr;
			tip->ShowBigMonsterTips(args);
			return tip->node;
		});
	// The reward window opens after the ribbon, or without it.
	if(isOver)
		EventCenter::Trigger("big_monster_score", {args.At(1), args.At(2), args.At(3), args.At(4)});
}

// These two windows also open in the lobby.
LISTEN("big_monster_intro", Args args)
{
	if(Ref<BigMonsterIntro> intro = Popup::Show<BigMonsterIntro>(UI_BIG_MONSTER, "big_monster_intro"))
		intro->InitView(args.At(0).ToText(), args.At(1).ToText());
}

LISTEN("big_monster_history", Args)
{
	// A window that is already open is updated, so that a second one does not cover it.
	if(Ref<Node> open = Popup::Root()->Find("big_monster_recents"))
		open->Get<BigMonsterRecents>()->UpdateHistoryRank(true);
	else
		Popup::Show<BigMonsterRecents>(UI_BIG_MONSTER, "big_monster_recents");
}

// A player who has not hunted gets only the ribbon.
void BigMonsterView::OnScore(Args args)
{
	// QueueRibbon leaves out the kind when it passes the arguments on, so the damage is at 1 here
	// and not at 2.
	if(args.At(1).As<int64_t>() < 1)
		return;
	PopUpQueue::Add(PopUpQueue::RESULT, [args] {
		// The ribbon may have claimed the prize through PayWhoFiresOn while this window was
		// waiting.
		if(NianMonster::isClaimed)
			return;
		if(Ref<BigMonsterReward> reward = Popup::Show<BigMonsterReward>(UI_BIG_MONSTER, "big_monster_reward"))
			reward->InitView(args.At(0).As<Obj<BigMonsterRanking>>(), args.At(1).As<int64_t>());
	});
}

REFLECT(BigMonsterTitle, Component) { FIELDS(_mainView, _leftTime, _labText); }

REFLECT(BigMonsterHp, Component)
{
	FIELDS(_mainView, _fntHpStage, _barGreen, _barYellow, _barRed, _barWhiteGreen, _barWhiteYellow, _barWhiteRed, _interval);
	ON_EVENT("big_monster_sync_hp", OnSyncHp);
	ON_EVENT("big_monster_update_hp", OnUpdateHp);
}

REFLECT(BigMonsterTip, Component)
{
	FIELDS(tip1, tip2, oneMinute, bossComing, bossDead, labTime, mine, lastBlow, missed, labPlace, labDamage, sum, prizeIcons, prizes, ani);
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
	ON_EVENT("big_monster_tips", OnTips);
	ON_EVENT("big_monster_score", OnScore);
}
}
