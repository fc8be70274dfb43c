#include "GameEffectBossBase.h"

#include "FishTables.h"
#include "Game.h"
#include "GameEffect.h"
#include "GameEffectBossPanelRoundGain.h"
#include "GameEffectFakeCoin.h"
#include "GameView.h"
#include "ItemId.h"
#include "NoticeQueue.h"
#include "OthersWins.h"
#include "Position.h"
#include "ScoreEffects.h"
#include "TableEvents.h"
#include "TableShake.h"
#include "View.h"
#include "WinPanelPlaces.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr float CARRIED = 1.1333333f, LANDED = 0.6666667f;

	bool IsBelow(Ref<Node> part, Ref<Node> top)
	{
		while(part && part != top)
			part = part->Parent();
		return bool(part);
	}
}

void GameEffectBossBase::Init()
{
	fishView = GameView::inst ? GameView::inst->GetFishByFishId(fishId) : nullptr;
	if(!fishView)
		return Log::Warning("fishNode == null:" + to_string(fishId));
	fishResId = fishView->fishResId;
	picture = fishView->sprite;
	bgMusic = Config::fishes.Get(fishResId, &Config::Fish::music);
	Obj<Config::ConfigBossEffect> row = Config::GetConfigBossEffect(fishResId);
	if(!row)
		return Log::Warning("config == null :" + to_string(fishId) + "  fishResId:" + to_string(fishResId));
	roundTime = row->roundTime;
	extendRoundTime = row->extendRoundTime;
	explodeTime = row->explodeTime;
	extendExplodeTime = row->extendExplodeTime;
	explodeFishDieDelayTime = row->explodeFishDieDelayTime;
	extendExplodeFishDieDelayTime = row->extendExplodeFishDieDelayTime;
	effectPrefab = row->effectPrefab;
	explodePrefab = row->explodePrefab;
	carrierPrefab = row->carrierPrefab;
	carrierBallPrefab = row->carrierBallPrefab;
	extendEffectPrefab = row->extendEffectPrefab;
	screenEdgeEffect = row->screenEdgeEffect;
}

void GameEffectBossBase::OnDisable()
{
	if(isCaught) {
		// The scene may be closing, too: a posted event reaches the next one.
		if(!exchange(isOver, true)) {
			--running;
			EventCenter::Post("boss_end", {fishId, fishResId});
		}
		EndMusic();
	}
	TableShow::OnDisable();
}

bool GameEffectBossBase::ShowsItem(int itemId) const { return itemId == ItemId::COIN; }

bool GameEffectBossBase::ReadCatch(Args args)
{
	auto caught = ReadArgs<BossCaught>(args);
	if(caught.fishId != fishId || isCaught)
		return false;
	if(caught.reason != DieReason::CATCH) {
		Destroy(node);
		return false;
	}
	SetSeat(caught.seatId);
	catchWeaponId = caught.weaponId;
	round = caught.rounds + 1;
	gain = caught.gain;
	isCarrierBall = caught.isCarrierBall;
	awakeRound = caught.awakeRound;
	maxRound = caught.maxRounds + 1;
	vector<int> brought;
	for(const Obj<MsgCommonItem> &item : caught.items)
		if(ShowsItem(item->itemId))
			brought.push_back(item->evtId);
	HoldRewards(brought);
	if(Ref<FishNode> fish = GameView::inst ? GameView::inst->GetFish(fishId) : nullptr)
		WinPanelPlaces::FreeBossPlace(fish->node);
	ReserveStage();
	fishPos = FromScreen(GameView::inst ? GameView::inst->GetFishPosUI(fishId).value_or(Vec2()) : Vec2());
	isCaught = true;
	if(seatId == Game::seatId)
		ownBoss = node;
	if(!IsInBubble()) {
		NoticeQueue::WaitFor(node);
		// The news ticker would run over the boss's face.
		if(Ref<NoticePlace> ticker = NoticePlace::ByName("ticker"); ticker && ticker->notice)
			Fade(ticker->notice, 3, 0.5f);
	}
	music = bgMusic;
	// Most shows start their fight music earlier.
	constexpr float FIGHT_MUSIC_SECONDS = 4;
	After(FIGHT_MUSIC_SECONDS, [this] {
		if(music == bgMusic)
			SwitchMusic(fightMusic);
	});
	++running;
	TakeFish(fishId);
	if(caughtFish)
		onStage = caughtFish->node;
	return true;
}

void GameEffectBossBase::OnEventCatchBoss(Args args)
{
	if(!ReadCatch(args))
		return;
	PlayLastHit();
	if(isCarrierBall && round == 1)
		_DieEventNormal();
	else
		_DieEventRound();
}

void GameEffectBossBase::PlayLastHit()
{
	BossShake();
	if(fishView && GameEffect::inst)
		GameEffect::inst->GoldBigExplode(fishView, 1, ScaleForSeat());
	PlayBossSound("_shout");
}

void GameEffectBossBase::BossShake()
{
	constexpr float STEP = 1.f / 30;
	Shake(1.5f, 0.05f);
	if(caughtFish)
		RunAction(caughtFish->view->node,
			Sequence({GAction::Repeat(Sequence({ScaleTo(STEP, 1.1f, 1.1f, 1.1f), ScaleTo(STEP, 1, 1, 1)}), 20),
				CallFunc(this, [this] { Destroy(caughtFish->node); })}));
	PlaySound("explode");
}

// The boss has left, or was killed without a show.
void GameEffectBossBase::OnEventFishDie(Args args)
{
	if(args.At(0).As<int>() != fishId || isCaught)
		return;
	if(isLastWave)
		EventCenter::Trigger("special_game_music_end", {bgMusic});
	Destroy(node);
}

void GameEffectBossBase::_DieEventRound()
{
	After(1.5f, [this] {
		_CarrierEffect(BOSS_PLACE);
		_CarrierBallPanel();
	});
	After(4.5f, [this] { _ModelEffect(); });
	CountFirstCoins();
}

void GameEffectBossBase::_CarrierEffect(Vec2 at)
{
	carrierGo = LoadPart(carrierPrefab, "carrierGo", at);
	if(!carrierGo)
		return;
	FitToStage(carrierGo);
	carrierAni = carrierGo->FindFirst<Animator>();
	ShowRays(at);
	carrierGo->localScale = {0, 0, 1};
	RunAction(carrierGo,
		Sequence({DelayTime(CARRIED), ScaleTo(0.2f, 1, 1, 1), DelayTime(LANDED),
			CallFunc(this,
				[this] {
					_CounterEffect();
					SwitchMusic(fightMusic);
				}),
			MoveTo(1, Vec3{})->Ease(EaseType::CubicOut)}));
	PlayBossSound("_carrier");
}

// Rays of light for the carrier. The boss is loaded later, in front of them.
void GameEffectBossBase::ShowRays(Vec2 at)
{
	if(Ref<Node> ray = LoadPart("drop_ray", "drop_ray", at, 3))
		FitToStage(ray);
}

// The round counter rises beside the score, where it covers nothing.
void GameEffectBossBase::_CounterEffect()
{
	if(IsInBubble())
		return;
	counterGo = Asset::LoadPrefab<GameEffectCounter>(carrierBallPanel ? carrierBallPanel : node, "effect", "effect_counter");
	if(!counterGo)
		return;
	if(carrierBallPanel)
		counterGo->node->localPos = {262, -70};
	// The template was made for fish, whose units are 100 times as large.
	counterGo->text->node->localScale = {1, 1, 1};
	counterGo->text->node->localPos = {};
	counterGo->counts = Config::Str("string_boss_round");
	counterGo->AppareEffect();
	RunAction(counterGo->node, GAction::MoveBy(0.5f, {0, 70})->Ease(EaseType::CubicOut));
}

bool GameEffectBossBase::Panel()
{
	if(!carrierBallPanel)
		carrierBallPanel = Load("panel_" + to_string(fishResId));
	return bool(carrierBallPanel);
}

void GameEffectBossBase::_CarrierBallPanel()
{
	if(!Panel())
		return;
	carrierBallPanel->localPos = isCarrierBall && round == 1 ? SeatPoint(180) : PanelPoint();
	FadeIn(carrierBallPanel);
	StylePanel(carrierBallPanel);
	if(!onStage && !(isCarrierBall && round == 1))
		ShowFallenBoss();
}

void GameEffectBossBase::ShowFallenBoss()
{
	if(Ref<Node> him = PutOnStage(LoadPart("boss_himself", "himself", BOSS_PLACE))) {
		SetBossPicture(him, picture, fishResId);
		FitToStage(him);
	}
}

Ref<Node> GameEffectBossBase::PutOnStage(Ref<Node> part, float stands)
{
	if(Ref<Node> before = exchange(onStage, part); before && before != part)
		Destroy(before, stands);
	return part;
}

Ref<Node> GameEffectBossBase::PlayRound(const Text &name, float explode, float ask, float stands)
{
	++roundCounter;
	Ref<Node> model = PutOnStage(LoadPart(name, "modelGo"), stands);
	After(explode, [this] { _ExplodeEffect(); });
	After(ask, [this] { _CaleExplodeFish(); });
	return model;
}

void GameEffectBossBase::_ModelEffect()
{
	PlayRound(effectPrefab, explodeTime, explodeTime + explodeFishDieDelayTime);
	OnModelEffectFinish();
	PlayBossSound("_bonus");
}

void GameEffectBossBase::OnModelEffectFinish()
{
	if(roundCounter < round)
		After(RoundLength(roundCounter), [this] { _ModelEffect(); });
	else
		EndWithGold(explodeTime, RoundLength(roundCounter));
	AwakeAfter(roundTime);
}

void GameEffectBossBase::AwakeAfter(float seconds)
{
	if(awakeRound != roundCounter + 1 || round < awakeRound)
		return;
	isAwake = true;
	After(seconds, [this] { PlayAwakeEffect(); });
}

void GameEffectBossBase::EndWithGold(float blow, float seconds)
{
	constexpr float PAUSE = 0.8f, OFTEN = 1.1f;
	EndLastRoundIn(seconds);
	for(float moment = blow + PAUSE; !IsInBubble() && moment < seconds; moment += OFTEN)
		After(moment, [this] {
			if(Ref<Node> gold = LoadBurst("boss_gives", 3); gold && onStage && gold->Parent() == onStage->Parent())
				gold->SetSiblingIndex(onStage->SiblingIndex());
		});
}

Ref<Node> GameEffectBossBase::Burst(const Text &name)
{
	constexpr float STAYS = 5;
	PlaySound("explode");
	return LoadBurst(name, STAYS);
}

Ref<Node> GameEffectBossBase::LoadBurst(const Text &name, float life)
{
	Ref<Node> burst = LoadPart(name, "explodeGo", {}, life);
	if(Ref<Node> behind = burst && onStage ? onStage->Find("bursts") : nullptr)
		burst->SetParent(behind, false);
	return burst;
}

void GameEffectBossBase::_ExplodeEffect()
{
	if(Burst(explodePrefab))
		CameraEffect();
	if(carrierGo) {
		carrierGo->localScale = {1.5f, 1.5f, 1};
		RunAction(carrierGo, ScaleTo(1, 1, 1, 1));
	}
	if(carrierAni)
		carrierAni->Play("explodeClip");
	if(counterGo)
		counterGo->NumberAdd();
}

void GameEffectBossBase::CameraEffect() { ShakeStrongly(); }

// The panel that the score has stepped aside for may have gone.
void GameEffectBossBase::BringPanelBack()
{
	if(IsInBubble() || !carrierBallPanel || (isCarrierBall && round == 1))
		return;
	RunAction(carrierBallPanel, MoveTo(0.4f, PanelPoint())->Ease(EaseType::CubicOut));
}

void GameEffectBossBase::_CaleExplodeFish()
{
	BringPanelBack();
	if(IsOwn())
		NetSender::BossExplode(fishId, FishesAround({}, 10, 2), roundTime, seatId);
}

// Shows the part of the gain that the fish of the round have not brought.
void GameEffectBossBase::_AwakeExplodeEffect()
{
	int64_t rest = roundRollingNumberGo ? roundGain - roundRollingNumberGo->told : 0;
	if(rest <= 0)
		return;
	if(IsAwakeRound())
		GameEffectFakeCoin::PlayAveragePos(seatId, 3, 2, 100, false, true, {rest, fishId});
	else
		roundRollingNumberGo->ShowSum(rest);
}

void GameEffectBossBase::PlayAwakeEffect()
{
	EventCenter::Trigger("boss_awake", {fishId});
	awakeMaskGo = Darken("boss_mask");
	After(0.5f, [this] { SwitchMusic(fightMusicAwake); });
	After(0.7f, [this] { PlayScreenEffect(); });
}

void GameEffectBossBase::PlayScreenEffect()
{
	if(!screenEffect && !IsInBubble())
		screenEffect = screenEdgeEffect.empty() ? nullptr : Load(screenEdgeEffect);
}

void GameEffectBossBase::DisPlayScreenEffect()
{
	if(screenEffect)
		Fade(exchange(screenEffect, nullptr), 0, 0.5f);
}

void GameEffectBossBase::DisPlayAwakeEffect()
{
	FadeMask(awakeMaskGo, "boss_awake_mask_disappare");
	DisPlayScreenEffect();
}

void GameEffectBossBase::OnEventBossRound(Args args) { ShowRound(args, IsAwakeRound() ? 4 : 2); }

bool GameEffectBossBase::RoundNumber()
{
	if(!roundRollingNumberGo && Panel()) {
		roundRollingNumberGo = Asset::LoadPrefab<GameEffectBossPanelRoundGain>(carrierBallPanel, "effect", "panel_round_rolling_number");
		if(roundRollingNumberGo) {
			roundRollingNumberGo->bossId = fishId;
			OthersWins::MakeSilver(roundRollingNumberGo->node, seatId);
			if(IsInBubble()) {
				roundRollingNumberGo->node->localPos.x = 0;
				NarrowPanel(roundRollingNumberGo->node);
			}
		}
	}
	return bool(roundRollingNumberGo);
}

void GameEffectBossBase::ShowRound(Args args, float seconds)
{
	if(args.At(0).As<int>() != fishId || !isCaught)
		return;
	CountTo(max(args.At(2).As<int64_t>(), roundGain), seconds);
	// By then, the gain of each fish is known.
	After(0.05f, [this] { _AwakeExplodeEffect(); });
}

void GameEffectBossBase::CountAhead(float from, float until, float part)
{
	After(from, [this, part, seconds = until - from - GameEffectBossPanelRoundGain::ON_ITS_WAY] {
		CountTo(max(int64_t(double(gain) * double(part)), roundGain), seconds);
	});
}

void GameEffectBossBase::CountTo(int64_t sum, float seconds)
{
	roundGain = sum;
	if(RoundNumber())
		roundRollingNumberGo->StartRolling(sum,
			sum == gain ? max(seconds, SecondsToBigWin() - GameEffectBossPanelRoundGain::ON_ITS_WAY) : seconds);
}

float GameEffectBossBase::SecondsToBigWin() const
{
	constexpr double READ = 1;
	return float(winsAt - READ - Time::GameTime());
}

void GameEffectBossBase::EndLastRoundIn(float seconds)
{
	BigWinIn(seconds + BEFORE_BIG_WIN + bigWinDelayTime);
	After(seconds, [this] { PlayEndEffect(); });
}

void GameEffectBossBase::Cheer()
{
	constexpr float BEGINS = 0.5f, OFTEN = 2.4f, PROUDER = 1.09f, GROWS = 0.3f;
	PutOnStage(TableShow::Cheer(picture, fishResId), 0.3f);
	if(carrierBallPanel)
		carrierBallPanel->ToLast();
	if(exchange(isCheered, true) || IsInBubble())
		return;
	HideCounter();
	for(float moment = BEGINS; moment < SecondsToBigWin(); moment += OFTEN)
		After(moment, [this] {
			PlayGiving();
			if(Ref<Node> him = onStage ? onStage->Find("him") : nullptr)
				RunAction(him, GAction::ScaleBy(GROWS, PROUDER, PROUDER, 1)->Ease(EaseType::BackOut));
		});
}

// The cheering figures need the counter's place: it goes back behind the score.
void GameEffectBossBase::HideCounter()
{
	constexpr float SECONDS = 0.2f, SMALL = 0.5f;
	if(!counterGo || !carrierBallPanel)
		return;
	counterGo->node->ToFirst();
	RunAction(counterGo->node, Spawn({MoveTo(SECONDS, Vec2{}), ScaleTo(SECONDS, SMALL, SMALL, 1)}));
}

void GameEffectBossBase::PlayEndEffect() { EndShow(1.5f, BEFORE_BIG_WIN + bigWinDelayTime, 8.5f + bigWinDelayTime); }

void GameEffectBossBase::EndShow(float end, float win, float gone)
{
	if(carrierGo)
		Fade(carrierGo, 1, 1);
	if(counterGo)
		counterGo->DisappareEffect(1);
	BGMusicEnd();
	_PanelRecovery();
	// Shows the full gain even when a response was lost.
	if(roundGain != gain)
		CountTo(gain, 1);
	Cheer();
	After(end, [this] { BossEnd(); });
	After(win - bigWinDelayTime, [this] {
		if(roundRollingNumberGo)
			roundRollingNumberGo->_NumberTextRollingEnd();
	});
	After(win, [this] {
		BigWin(carrierBallPanel);
		DisPlayScreenEffect();
		DisPlayAwakeEffect();
	});
	After(gone, [this] {
		if(seatId == Game::seatId)
			EventCenter::Trigger("great_moment");
		Destroy(node);
	});
}

void GameEffectBossBase::BossEnd()
{
	if(exchange(isOver, true))
		return;
	--running;
	EventCenter::Trigger("boss_end", {fishId, fishResId});
}

void GameEffectBossBase::BGMusicEnd()
{
	SwitchMusic(isAwake ? fightEndMusicAwake : fightEndMusic);
	After(2.3f, [this] { EndMusic(); });
}

void GameEffectBossBase::_PanelRecovery()
{
	if(carrierBallPanel)
		RunAction(carrierBallPanel,
			Sequence({DelayTime(1.5f), MoveTo(2, SeatPoint(180))->Ease(EaseType::CubicOut), DelayTime(2),
				GAction::CanvasGroupAlphaFadeTo(0.3f, 0), GAction::RemoveSelf()}));
}

void GameEffectBossBase::_DieEventNormal()
{
	After(1.5f, [this] {
		_CarrierBallEffect(fishPos);
		BossEnd();
		EndMusic();
	});
	After(16.5f, [this] { Destroy(node); });
}

void GameEffectBossBase::_CarrierBallEffect(Vec2 at)
{
	carrierBallGo = LoadPart(carrierBallPrefab, "carrierBallGo", at);
	if(!carrierBallGo)
		return;
	LoadPart("drop_ray", "drop_ray", at, 3);
	// Above the panel with the boss's name.
	Vec2 target = SeatPoint(285);
	float size = ScaleForSeat() / node->localScale.x;
	carrierBallGo->localScale = {0, 0, 1};
	RunAction(carrierBallGo,
		Sequence({DelayTime(CARRIED), ScaleTo(0.2f, size, size, 1), DelayTime(LANDED),
			CallFunc(this,
				[this] {
					_CarrierBallRollingNum();
					_CarrierBallPanel();
					carrierBallGo->ToLast();
				}),
			MoveTo(log10((target - at).Length() + 1), target)->Ease(EaseType::CubicOut)}));
	PlaySound("boss_carrier_drop");
}

void GameEffectBossBase::_CarrierBallRollingNum()
{
	Ref<GameEffectCarrierBallFloatNumber> number = Asset::LoadPrefab<GameEffectCarrierBallFloatNumber>(carrierBallGo, "effect",
		"rollingNumber");
	if(!number)
		return;
	number->gain = gain;
	number->evtId = exchange(evtId, 0);
	OthersWins::MakeSilver(number->node, seatId);
	number->node->localPos = number->node->localPos + Vec3{0, -15, 0};
	Destroy(node, 5);
}

// Without its player, the show ends.
void GameEffectBossBase::OnPlayerLeave(Args args)
{
	if(isCaught && args.At(1).As<int>() == seatId)
		Fade(node, 0, 0.5f);
}

void GameEffectBossBase::OnBulletTime(Args args)
{
	if(Ref<Animator> animator = args.At(1).As<Ref<Animator>>(); animator && IsBelow(animator->node, node))
		OnEventBulletTime(args.At(0).ToText(), animator);
}

void GameEffectBossBase::OnBossEvent(Args args)
{
	if(Ref<Node> sender = args.At(1).As<Ref<Node>>(); IsBelow(sender, node))
		OnEventBOSSEvent(args.At(0).ToText(), sender);
}

Ref<Node> GameEffectBossBase::LoadPart(const Text &name, const char *what, Vec2 at, float life)
{
	Ref<Node> part = name.empty() ? nullptr : Load(name, at, life);
	if(!part)
		Log::Warning(Text(what) + " == null :" + to_string(fishId) + "    " + name);
	else if(at == Vec2())
		FitToStage(part);
	if(part && carrierBallPanel)
		carrierBallPanel->ToLast();
	return part;
}

Ref<Node> GameEffectBossBase::ShrinkInBubble(Ref<Node> part, float size) const
{
	if(part && IsInBubble())
		part->localScale = part->localScale * size;
	return part;
}

void GameEffectBossBase::PlayBossSound(const char *what, bool isIts)
{
	PlaySound(isIts ? "boss_" + to_string(fishResId) + what : Text(what));
}

void GameEffectBossBase::SwitchMusic(const Text &next)
{
	if(!music.empty())
		EventCenter::Trigger("special_game_music_end", {music, ""});
	music = next;
	EventCenter::Trigger("special_game_music_begin", {music});
}

void GameEffectBossBase::EndMusic()
{
	if(!music.empty())
		EventCenter::Trigger("special_game_music_end", {exchange(music, "")});
}

void GameEffectBossBase::FadeMask(Ref<Node> &mask, const char *state)
{
	if(!mask)
		return;
	if(Ref<Animator> animator = mask->FindFirst<Animator>())
		animator->Play(state);
	Destroy(exchange(mask, nullptr), 1);
}

void GameEffectBossBase::FadeIn(Ref<Node> part)
{
	part->GetOrAdd<CanvasGroup>()->alpha = 0;
	RunAction(part, GAction::CanvasGroupAlphaFadeTo(1, 1));
}

// The last place of the boss's panel, or further inward, of the ball above it.
Vec2 GameEffectBossBase::SeatPoint(float inward) const
{
	constexpr float BALL = 110, PANEL_AT = 180;
	if(IsInBubble())
		return inward > PANEL_AT ? Vec2{} : PanelPoint();
	// Below the boss.
	if(!isCarrierBall || round > 1)
		return WinPanelPlaces::Reserve(node, PANEL + PANEL_MARGIN,
			{Position::GetPositionOverSeatUI(relativeSeat, PANEL_AT, (PANEL + PANEL_MARGIN).x)});
	return WinPanelPlaces::ReserveOverSeat(node, PANEL + Vec2{0, BALL}, relativeSeat, PANEL_AT + BALL / 2) +
		Position::Inward(relativeSeat) * (inward - PANEL_AT - BALL / 2);
}

REFLECT(GameEffectBossBase, TableShow)
{
	FIELDS(fishId, isLastWave);
	ON_EVENT("fish_die", OnEventFishDie);
	ON_EVENT("catch_boss", OnEventCatchBoss);
	ON_EVENT("boss_catch_round", OnEventBossRound);
	ON_EVENT("boss_bullet_time", OnBulletTime);
	ON_EVENT("boss_event", OnBossEvent);
	ON_EVENT("player_leave", OnPlayerLeave);
}

REFLECT(GameEffectFish1502, GameEffectBossBase) {}
REFLECT(GameEffectFish1507, GameEffectBossBase) {}
}
