/*
 * Drives a boss's show by table events and delayed steps. A catch passes through MarkCaught,
 * TakeOverCatch and BeginShow, and then leads to a ball or to rounds. _ModelEffect and
 * OnModelEffectFinish plan each other until roundCounter reaches round(), and PlayEndEffect closes
 * the show. The phase decides which events still matter and keeps the end from being announced
 * twice. A catch whose turn has not come is held in WAITS and played later. catchReport has to be
 * filled before the rounds begin, since round() and isAwake() are derived from it.
 */
#include "GameEffectBossBase.h"

#include "GameEffectBossPanelRoundGain.h"
#include "NeighboursBoss.h"
#include "client/View.h"
#include "client/core/ItemId.h"
#include "client/fish/effects/GameEffect.h"
#include "client/fish/effects/GameEffectCounter.h"
#include "client/fish/effects/GameEffectFakeCoin.h"
#include "client/fish/fishes/GameView.h"
#include "client/fish/places/FocusAreas.h"
#include "client/fish/places/TableStage.h"
#include "client/fish/places/WinPanelPlaces.h"
#include "client/fish/table/Game.h"
#include "client/ui/notices/NoticeQueue.h"

using namespace std;

namespace Rivu {
namespace {
	// The last hit shakes the boss.
	constexpr float BEAT_SECONDS = 2.f / 30;
	constexpr int BEAT_COUNT = 20;
	// Twenty beats of 2/30 second make about 1.33 seconds. The neighbour's burst uses the same
	// length, so the sum at his seat appears when the shaking ends.
	constexpr float SHAKE_SECONDS = BEAT_SECONDS * BEAT_COUNT;
}

void GameEffectBossBase::Begin(const FishBorn &fish)
{
	SetFish(fish.fishId, fish.fishResId);
	isLastWave = fish.isLastWave;
	Init();
	music.SetAnnouncement(Config::fishes.Get(fishResId(), &Config::Fish::music));
}

void GameEffectBossBase::OnDisable()
{
	// Posted, not triggered: when the scene is closing, the event reaches the next scene.
	if(phase == Phase::WAITS || phase == Phase::SHOWS) {
		// Reached only while the end has not been announced. After AnnounceEnd the phase is OVER,
		// and the same end would be reported twice.
		phase = Phase::OVER;
		EventCenter::Post(BossShowOver::EVENT, ToArgs(BossShowOver{.fishId = fishId(), .fishResId = fishResId()}));
	}
	music.End();
	BossPresentation::OnDisable();
}

void GameEffectBossBase::OnEventFishDie(const FishGone &fish)
{
	// Once the boss is caught, its show owns the node, so the fish leaving the table must not
	// remove it.
	if(fish.fishId == fishId() && !IsCaught())
		EndWithoutShow();
}

void GameEffectBossBase::OnBossCaught(const BossCaught &caught)
{
	const bool isThisBoss = caught.fishId == fishId() && caught.reason == DieReason::CATCH && !IsCaught();
	if(isThisBoss)
		SetSeat(caught.seatId);
	if(!isThisBoss || !NeedsStage() || IsItsTurn())
		return OnEventCatchBoss(caught);
	// WAITS already counts as caught, so neither a leaving fish nor a new table removes this node
	// before its turn.
	phase = Phase::WAITS;
	TakeOverCatch(caught);
	Run(&GameEffectBossBase::BeginInTurn, caught);
}

// Takes the catch by value, because the routine goes on after the handler that started it has
// returned.
Routine GameEffectBossBase::BeginInTurn(BossCaught caught)
{
	co_await AwaitTurn(fishId());
	// All goes on as if the boss was caught now.
	phase = Phase::SWIMS;
	// MarkCaught refuses a boss that counts as caught, so without the step back to SWIMS this call
	// would do nothing.
	OnEventCatchBoss(caught);
}

void GameEffectBossBase::OnEventCatchBoss(const BossCaught &caught)
{
	if(!BeginIfCaught(caught))
		return;
	PlayLastHit();
	if(ComesInBall())
		_DieEventNormal();
	else
		_DieEventRound();
}

void GameEffectBossBase::OnEventBossRound(const BossRound &answer)
{
	constexpr float COUNT_SECONDS = 2, AWAKE_COUNT_SECONDS = 4;
	CountRoundGain(answer, isAwake() ? AWAKE_COUNT_SECONDS : COUNT_SECONDS);
}

void GameEffectBossBase::PassOnSlowMotion(const BossSlowMotion &slow)
{
	if(slow.animator && IsPartOf(slow.animator->node, node))
		OnEventBulletTime(slow.moment, slow.animator);
}

void GameEffectBossBase::PassOnMoment(const BossMoment &event)
{
	if(IsPartOf(event.model, node))
		OnEventBOSSEvent(event.moment, event.model);
}

// Without its player, the show ends.
void GameEffectBossBase::OnPlayerLeave(const PlayerLeft &player)
{
	if(IsCaught() && player.seatId == seatId())
		FadeAndRemove(node, {.seconds = 0.5f});
}

void GameEffectBossBase::OnTableInfo()
{
	if(!IsCaught())
		EndWithoutShow();
}

bool GameEffectBossBase::IsShowRunning()
{
	if(!GameEffect::inst)
		return false;
	return GameEffect::inst->node->FindAll<GameEffectBossBase>().HasAny([](Ref<GameEffectBossBase> boss) {
		return boss->phase == Phase::WAITS || boss->phase == Phase::SHOWS;
	});
}

bool GameEffectBossBase::MarkCaught(const BossCaught &caught)
{
	if(caught.fishId != fishId() || IsCaught())
		return false;

	if(caught.reason != DieReason::CATCH) {
		// The phase is still SWIMS, so OnDisable announces no end for a show that never began.
		Destroy(node);
		return false;
	}

	phase = Phase::SHOWS;
	SetSeat(caught.seatId);
	return true;
}

bool GameEffectBossBase::BeginIfCaught(const BossCaught &caught)
{
	if(!MarkCaught(caught))
		return false;
	// A boss that has waited brings what it took over then.
	if(!catchReport.fishId)
		TakeOverCatch(caught);
	// Asks ComesToStage, which depends on the rounds and the ball in catchReport, so the report
	// has to be taken over first.
	BeginShow();
	return true;
}

void GameEffectBossBase::TakeOverCatch(const BossCaught &caught)
{
	catchReport = caught;
	gain = caught.gain;

	vector<int> holdIds;
	for(const Obj<MsgCommonItem> &item : caught.items) {
		if(ShowsItem(item->itemId))
			holdIds.push_back(item->evtId);
	}
	TakeOverHolds(holdIds);
	if(IsOwn())
		BecomeOwnBoss();
}

void GameEffectBossBase::PlayLastHit()
{
	constexpr float BURST_AT_SECONDS = 1;
	BossShake();
	PlayBossSound("_shout");
	// A neighbour's boss only shakes and cries out here; TellAtSeat plays its burst.
	if(!caughtFish || Game::IsOthersSeat(seatId()))
		return;
	if(!ComesToStage()) {
		return GameEffect::GoldBigExplode(caughtFish->view,
			{.delay = BURST_AT_SECONDS + SecondsToReel(), .scale = ScaleForSeat(), .seatId = seatId()});
	}
	Dismount();
	RunAction(caughtFish->node, BringForward(WAY_SECONDS, BOSS_PLACE, ScaleToFill()));
	BurstInLand(SHAKE_SECONDS + SecondsToReel());
}

void GameEffectBossBase::BossShake()
{
	Shake({.seconds = 1.5f, .strength = 0.05f});
	if(caughtFish) {
		caughtFish->view->OnStruck(SHAKE_SECONDS + SecondsToReel());
		Obj<GAction> beat = Sequence({ScaleTo(BEAT_SECONDS / 2, 1.1f, 1.1f, 1.1f), ScaleTo(BEAT_SECONDS / 2, 1)});
		auto removeFish = [this] {
			// Has to be read before Destroy takes the node away.
			const bool isOnStage = partOnStage() == caughtFish->node;
			Destroy(caughtFish->node);
			if(isOnStage && !ComesInBall())
				ShowFallenBoss();
		};
		// The beat scales the view's node, while PlayLastHit moves and scales the fish's own node.
		// On one node the two would fight over the scale.
		RunAction(caughtFish->view->node,
			Sequence({GAction::Repeat(beat, BEAT_COUNT), DelayTime(SecondsToReel()), CallFunc(this, removeFish)}));
	}
	PlaySound("explode");
}

void GameEffectBossBase::_DieEventRound()
{
	constexpr float CARRIER_AT_SECONDS = 1.5f, FIRST_ROUND_AT_SECONDS = 4.5f;
	After(PANEL_AT_SECONDS, [this] { _CarrierBallPanel(); });
	After(CARRIER_AT_SECONDS, [this] { _CarrierEffect(BOSS_PLACE); });
	After(FIRST_ROUND_AT_SECONDS, [this] { _ModelEffect(); });
	// With three rounds the fraction is 0.6 / 12 = 0.05. The count lasts 5.5 seconds, and so ends
	// one second into the first round.
	CountFirstCoins();
}

void GameEffectBossBase::OnCarrierShown()
{
	BossPresentation::OnCarrierShown();
	music.BeginFight();
}

void GameEffectBossBase::_ModelEffect()
{
	BeginTableRound();
	OnModelEffectFinish();
	PlayBossSound("_bonus");
}

void GameEffectBossBase::OnModelEffectFinish()
{
	// BeginRound has raised roundCounter already. With round() at 3, rounds 1 and 2 plan another
	// one and round 3 plans the end. An override of _ModelEffect that begins no round but calls
	// this would never come to the end.
	if(roundCounter < round())
		After(RoundSeconds(), [this] { _ModelEffect(); });
	else
		PlayEndEffectIn(RoundSeconds());
	// In the round before the awakening isAwake() is still false, so RoundSeconds() lacks the
	// extra two seconds. Unless PlainRoundSeconds is overridden, the awakening therefore comes
	// just as the next round starts.
	AwakenForNextRound(config().roundTime);
}

void GameEffectBossBase::_ExplodeEffect()
{
	// Without a burst picture the table does not shake, but the round is still counted below.
	if(Burst(config().explodePrefab))
		CameraEffect();
	ShakeCarrier();
	if(counterGo)
		counterGo->NumberAdd();
}

void GameEffectBossBase::_CaleExplodeFish()
{
	BringPanelBack();
	// The answer comes back as a BossRound event, and CountRoundGain then moves the panel.
	if(ReportsHits())
		NetSender::BossExplode(fishId(), FishesIn({.radius = 10, .interval = 2}), PlainRoundSeconds(), seatId());
}

// All times run from this call. With USUAL_END the end is announced at 1.5 seconds, the rolling
// number ends at 2.5, the big win comes at 3.5 and the node goes at 9.5.
void GameEffectBossBase::PlayEndEffect(EndTimes times)
{
	constexpr float PULSE_SECONDS = 1;
	DismissCounter();
	LeaveLand(times.secondsToBigWin);
	BGMusicEnd();
	_PanelRecovery();

	// Shows the full gain even when a response was lost.
	if(roundGain() != gain)
		CountTo(gain, 1);
	Cheer();

	After(times.secondsToAnnouncement, [this] { AnnounceEnd(); });
	After(times.secondsToBigWin - PULSE_SECONDS, [this] {
		if(roundRollingNumberGo())
			roundRollingNumberGo()->_NumberTextRollingEnd();
	});
	After(times.secondsToBigWin, [this] {
		BigWin(carrierBallPanel);
		DisPlayAwakeEffect();
	});
	After(times.secondsToDestruction, [this] {
		if(IsOwn())
			EventCenter::Trigger("evt_great_moment");
		Destroy(node);
	});
}

Ref<Node> GameEffectBossBase::BeginTableRound()
{
	return BeginRound({
		.picture = config().effectPrefab,
		.burstAtSeconds = config().explodeTime,
		.requestAtSeconds = config().explodeTime + config().explodeFishDieDelayTime,
	});
}

Ref<Node> GameEffectBossBase::BeginRound(const Round &next)
{
	// Raised before anything is planned, because isAwake(), RoundSeconds() and the choice between
	// next round and end read it as the number of the current round.
	++roundCounter;
	Ref<Node> model = PutOnStage(GrowOnTablet(LoadStagePart(next.picture)));
	After(next.burstAtSeconds, [this] {
		_ExplodeEffect();
		ComeCloser();
	});
	After(next.requestAtSeconds, [this] { _CaleExplodeFish(); });
	return model;
}

void GameEffectBossBase::CountRoundGain(const BossRound &answer, float seconds)
{
	// The round's fish are counted this much later: until then, not all of their gains have arrived.
	constexpr float GAINS_KNOWN_AT_SECONDS = 0.05f;
	if(answer.fishId != fishId() || !IsCaught())
		return;
	// The sum does not fall: with roundGain() at 500, an answer of 300 still counts to 500.
	CountTo(max(answer.gain, roundGain()), seconds);
	After(GAINS_KNOWN_AT_SECONDS, [this] { _AwakeExplodeEffect(); });
}

void GameEffectBossBase::AwakenForNextRound(float seconds)
{
	// Equality lets just the round before the awakening plan it: awakeRound 3 is planned in round
	// 2. If the catch brings fewer rounds than that, nothing is planned.
	if(catchReport.awakeRound == roundCounter + 1 && round() >= catchReport.awakeRound)
		After(seconds, [this] { PlayAwakeEffect(); });
}

void GameEffectBossBase::PlayAwakeEffect()
{
	Awaken();
	awakeMaskGo = Darken("boss_mask");
}

void GameEffectBossBase::Awaken()
{
	constexpr float MUSIC_AT_SECONDS = 0.5f, EDGE_AT_SECONDS = 0.7f;
	EventCenter::Trigger("boss_awake", {fishId()});
	After(MUSIC_AT_SECONDS, [this] { music.BeginFightAwake(); });
	After(EDGE_AT_SECONDS, [this] { PlayScreenEffect(); });
}

void GameEffectBossBase::EndWithoutShow(float afterSeconds)
{
	if(isLastWave)
		music.EndAnnouncement();
	Destroy(node, afterSeconds);
}

void GameEffectBossBase::PlayEndEffectIn(float seconds, EndTimes times)
{
	// The expected moment includes the end effect's own delay: 21 seconds with USUAL_END give
	// 24.5.
	ExpectBigWinIn(seconds + times.secondsToBigWin);
	After(seconds, [this, times] { PlayEndEffect(times); });
}

void GameEffectBossBase::AnnounceEnd()
{
	// Further calls do nothing, so a show can announce its end early and still run PlayEndEffect,
	// which announces it too.
	if(phase != Phase::SHOWS)
		return;
	phase = Phase::OVER;
	Raise(BossShowOver{.fishId = fishId(), .fishResId = fishResId()});
}

void GameEffectBossBase::CameraEffect() { ShakeStrongly(); }

void GameEffectBossBase::BGMusicEnd()
{
	constexpr float END_MUSIC_SECONDS = 2.3f;
	music.EndFight(isAwake());
	After(END_MUSIC_SECONDS, [this] { music.End(); });
}

bool GameEffectBossBase::ShowsItem(int itemId) const { return itemId == CurrencyId::COINS; }

void GameEffectBossBase::BeginShow()
{
	// The fight music starts now at the latest; most shows start it earlier.
	constexpr float FIGHT_MUSIC_AT_SECONDS = 4;
	if(Ref<FishNode> fish = GameView::GetFish(fishId()))
		FocusAreas::ReleaseBossPlace(fish->node);

	EnterStageOrBubble();
	// Falls back from the caught fish to the table's fish, and to {0, 0} if neither is known.
	// _DieEventNormal later starts the ball from this place.
	const Vec2 caughtAt = caughtFish ? Position::GetNodePositionUI(*caughtFish->node) : GameView::GetFishPosUI(fishId()).value_or(Vec2{});
	fishPos = FromScreen(caughtAt);
	if(Game::IsOthersSeat(seatId()))
		TellAtSeat();

	if(!IsInBubble()) {
		KeepFallenBossPlace();
		NoticeQueue::BlockWhileShown(node);
		// The news ticker would run over the boss's face.
		if(Ref<NoticePlace> ticker = NoticePlace::ByName(NoticePlace::TICKER); ticker && ticker->notice)
			FadeAndRemove(ticker->notice, {.wait = 3, .seconds = 0.5f});
	}

	music.TakeOver();
	After(FIGHT_MUSIC_AT_SECONDS, [this] {
		// Keeps a fight that OnCarrierShown has begun from starting anew.
		if(music.IsAnnouncing())
			music.BeginFight();
	});

	TakeOverFish(fishId());
	if(!caughtFish)
		return;
	PutOnStage(caughtFish->node);
	// He leaps to where neighbours' cannons were.
	if(ComesToStage())
		TableStage::BeginScene(caughtFish->node);
}

// Of his rounds nothing is seen: they only burst the small fish around.
void GameEffectBossBase::TellAtSeat()
{
	WinPanelPlaces::Release(node);
	TableStage::BeginNeighboursBoss(SHAKE_SECONDS + NeighboursBoss::SHOWN_SECONDS);
	if(Ref<FishNode> fish = GameView::GetFish(fishId()))
		NeighboursBoss::Burst(seatId(), *fish, SHAKE_SECONDS);
	// Waits until the boss has burst, then hides the show and tells the sum at the seat.
	After(SHAKE_SECONDS, [this] {
		HideShow(0);
		NeighboursBoss::Tell(seatId(), fishResId(), gain);
	});
}

void GameEffectBossBase::_AwakeExplodeEffect()
{
	constexpr GameEffectFakeCoin::Grid COIN_GRID{.columns = 3, .rows = 2, .stray = 100};
	// With roundGain() at 500 and amounts of 320 on the rolling number, coins worth 180 fly.
	// Before the awakening, or without that number, the result is 0 and none do.
	const int64_t missing = isAwake() && roundRollingNumberGo() ? roundGain() - roundRollingNumberGo()->amountsSum() : 0;
	if(missing > 0)
		GameEffectFakeCoin::PlayAveragePos(seatId(), COIN_GRID, GameEffectFakeCoin::TO_COUNTER, {.coins = missing, .bossId = fishId()});
}

void GameEffectBossBase::DisPlayAwakeEffect()
{
	FadeMask(awakeMaskGo, "boss_awake_mask_disappare");
	DisPlayScreenEffect();
}

void GameEffectBossBase::_DieEventNormal()
{
	constexpr float BALL_AT_SECONDS = 1.5f, END_AT_SECONDS = 16.5f;
	// The end is announced as soon as the ball is out, but the node stays 15 seconds longer.
	After(BALL_AT_SECONDS, [this] {
		_CarrierBallEffect(fishPos);
		AnnounceEnd();
		music.End();
	});
	After(END_AT_SECONDS, [this] { Destroy(node); });
}

REFLECT(GameEffectBossBase, BossPresentation)
{
	HEARS(FishGone, OnEventFishDie);
	// Overrides of OnEventCatchBoss are not registered themselves. They are reached through
	// OnBossCaught, which first settles whether the boss has to wait.
	HEARS(BossCaught, OnBossCaught);
	HEARS(BossRound, OnEventBossRound);
	HEARS(BossSlowMotion, PassOnSlowMotion);
	HEARS(BossMoment, PassOnMoment);
	HEARS(PlayerLeft, OnPlayerLeave);
	ON_EVENT("table_info", OnTableInfo);
}

REFLECT(GameEffectFish1502, GameEffectBossBase) {}
REFLECT(GameEffectFish1507, GameEffectBossBase) {}
}
