#include "GameEffectBossBase.h"

#include "GameEffectBossPanelRoundGain.h"
#include "client/View.h"
#include "client/core/ItemId.h"
#include "client/fish/effects/GameEffect.h"
#include "client/fish/effects/ScoreEffects.h"
#include "client/fish/places/TableFaces.h"
#include "client/fish/table/Game.h"
#include "client/fish/water/GameView.h"
#include "client/ui/NoticeQueue.h"

using namespace std;

namespace Rivu {
void GameEffectBossBase::SetFish(const FishBorn &fish)
{
	fishId = fish.fishId;
	isLastWave = fish.isLastWave;
}

void GameEffectBossBase::OnDisable()
{
	// Posted, not triggered: when the scene is closing, the event reaches the next scene.
	if(EndOnce())
		EventCenter::Post(BossShowOver::EVENT, ToArgs(EndEvent()));
	music.End();
	TableShow::OnDisable();
}

void GameEffectBossBase::OnEventFishDie(const FishGone &fish)
{
	if(fish.fishId == fishId && !IsCaught())
		EndWithoutShow();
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
	ShowRound(answer, isAwake() ? AWAKE_COUNT_SECONDS : COUNT_SECONDS);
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
	if(IsCaught() && player.seatId == seatId)
		FadeAndRemove(node, {.seconds = 0.5f});
}

bool GameEffectBossBase::IsShowRunning()
{
	if(!GameEffect::inst)
		return false;
	return GameEffect::inst->node->FindAll<GameEffectBossBase>().HasAny([](Ref<GameEffectBossBase> boss) {
		return boss->phase == Phase::SHOWS;
	});
}

void GameEffectBossBase::Init()
{
	fishView = GameView::GetFishByFishId(fishId);
	if(!fishView)
		return Log::Warning("fishNode == null:" + to_string(fishId));

	fishResId = fishView->fishResId;
	bossPicture = fishView->sprite;
	bgMusic = Config::fishes.Get(fishResId, &Config::Fish::music);

	if(Obj<Config::ConfigBossEffect> row = Config::GetConfigBossEffect(fishResId))
		config = row;
	else
		Log::Warning("config == null :" + to_string(fishId) + "  fishResId:" + to_string(fishResId));
}

bool GameEffectBossBase::AcceptCatch(const BossCaught &caught)
{
	if(caught.fishId != fishId || IsCaught())
		return false;

	if(caught.reason != DieReason::CATCH) {
		Destroy(node);
		return false;
	}

	phase = Phase::SHOWS;
	seatId = caught.seatId;
	return true;
}

bool GameEffectBossBase::BeginIfCaught(const BossCaught &caught)
{
	if(!AcceptCatch(caught))
		return false;

	catchWeaponId = caught.weaponId;
	round = caught.rounds + 1;
	gain = caught.gain;
	isCarrierBall = caught.isCarrierBall && !caught.rounds;
	awakeRound = caught.awakeRound;
	maxRound = caught.maxRounds + 1;

	vector<int> evtIds;
	for(const Obj<MsgCommonItem> &item : caught.items) {
		if(ShowsItem(item->itemId))
			evtIds.push_back(item->evtId);
	}
	TakeOverHolds(evtIds);

	BeginShow();
	return true;
}

void GameEffectBossBase::PlayLastHit()
{
	BossShake();
	if(fishView)
		GameEffect::GoldBigExplode(fishView, {.delay = 1, .scale = ScaleForSeat(), .seatId = seatId});
	PlayBossSound("_shout");
}

void GameEffectBossBase::BossShake()
{
	constexpr float FRAME_SECONDS = 1.f / 30;
	constexpr int BEAT_COUNT = 20;
	Shake({.seconds = 1.5f, .strength = 0.05f});
	if(caughtFish) {
		Obj<GAction> beat = Sequence({ScaleTo(FRAME_SECONDS, 1.1f, 1.1f, 1.1f), ScaleTo(FRAME_SECONDS, 1)});
		auto removeFish = [this] { Destroy(caughtFish->node); };
		RunAction(caughtFish->view->node, Sequence({GAction::Repeat(beat, BEAT_COUNT), CallFunc(this, removeFish)}));
	}
	PlaySound("explode");
}

void GameEffectBossBase::_DieEventRound()
{
	constexpr float CARRIER_AT_SECONDS = 1.5f, FIRST_ROUND_AT_SECONDS = 4.5f;
	After(CARRIER_AT_SECONDS, [this] {
		_CarrierEffect(BOSS_PLACE);
		_CarrierBallPanel();
	});
	After(FIRST_ROUND_AT_SECONDS, [this] { _ModelEffect(); });
	CountFirstCoins();
}

void GameEffectBossBase::_CarrierEffect(Vec2 at)
{
	carrierGo = LoadPart(config->carrierPrefab, at);
	if(!carrierGo)
		return Log::Warning("carrierGo == null :" + to_string(fishId));

	FitToStage(carrierGo);
	carrierAni = carrierGo->FindFirst<Animator>();
	ShowRays(at);
	carrierGo->localScale = {0, 0, 1};

	RunAction(carrierGo,
		Sequence({
			DelayTime(CARRIER_DELAY_SECONDS),
			ScaleTo(0.2f, 1),
			DelayTime(CARRIER_REST_SECONDS),
			CallFunc(this, &GameEffectBossBase::OnCarrierShown),
			MoveTo(1, Vec3{})->Ease(EaseType::CubicOut),
		}));
	PlayBossSound("_carrier");
}

void GameEffectBossBase::PlayCarrier(const char *clip)
{
	if(carrierAni)
		carrierAni->Play(clip);
}

void GameEffectBossBase::OnCarrierShown()
{
	_CounterEffect();
	music.SwitchTo(fightMusic);
}

// The round counter rises on the right end of the score.
void GameEffectBossBase::_CounterEffect()
{
	if(IsInBubble())
		return;

	counterGo = Asset::LoadPrefab<GameEffectCounter>(carrierBallPanel ? carrierBallPanel : node, "effect", "round_badge");
	if(!counterGo)
		return;

	if(carrierBallPanel)
		counterGo->node->localPos = {214, -70};
	counterGo->caption = Config::Str("string_boss_round");
	counterGo->AppareEffect();
	RunAction(counterGo->node, MoveBy(0.5f, {0, 70})->Ease(EaseType::CubicOut));
}

void GameEffectBossBase::_ModelEffect()
{
	PlayRound(config->effectPrefab, config->explodeTime, config->explodeTime + config->explodeFishDieDelayTime);
	OnModelEffectFinish();
	PlayBossSound("_bonus");
}

void GameEffectBossBase::OnModelEffectFinish()
{
	if(roundCounter < round)
		After(RoundLength(roundCounter), [this] { _ModelEffect(); });
	else
		EndWithGold(config->explodeTime, RoundLength(roundCounter));
	AwakenForNextRound(config->roundTime);
}

void GameEffectBossBase::_ExplodeEffect()
{
	if(Burst(config->explodePrefab))
		CameraEffect();
	if(carrierGo) {
		carrierGo->localScale = {1.5f, 1.5f, 1};
		RunAction(carrierGo, ScaleTo(1, 1));
	}
	PlayCarrier("explodeClip");
	if(counterGo)
		counterGo->NumberAdd();
}

void GameEffectBossBase::_CaleExplodeFish()
{
	BringPanelBack();
	if(ReportsHits())
		NetSender::BossExplode(fishId, FishesIn({.radius = 10, .interval = 2}), config->roundTime, seatId);
}

void GameEffectBossBase::PlayEndEffect() { EndShow(USUAL_END); }

void GameEffectBossBase::EndTableMusic() { EventCenter::Trigger("special_game_music_end", {bgMusic}); }

void GameEffectBossBase::EndWithoutShow(float afterSeconds)
{
	if(isLastWave && !bgMusic.empty())
		EndTableMusic();
	Destroy(node, afterSeconds);
}

Ref<Node> GameEffectBossBase::PlayRound(const Text &modelName, float burstDelay, float requestDelay, float overlap)
{
	++roundCounter;
	Ref<Node> model = PutOnStage(LoadStagePart(modelName), overlap);
	After(burstDelay, [this] { _ExplodeEffect(); });
	After(requestDelay, [this] { _CaleExplodeFish(); });
	return model;
}

void GameEffectBossBase::AwakenForNextRound(float seconds)
{
	if(awakeRound == roundCounter + 1 && round >= awakeRound)
		After(seconds, [this] { PlayAwakeEffect(); });
}

void GameEffectBossBase::PlayAwakeEffect()
{
	EventCenter::Trigger("boss_awake", {fishId});
	awakeMaskGo = Darken("boss_mask");
	After(AWAKE_MUSIC_AT_SECONDS, [this] { music.SwitchTo(fightMusicAwake); });
	After(AWAKE_EDGE_AT_SECONDS, [this] { PlayScreenEffect(); });
}

void GameEffectBossBase::DisPlayAwakeEffect()
{
	FadeMask(awakeMaskGo, "boss_awake_mask_disappare");
	DisPlayScreenEffect();
}

void GameEffectBossBase::EndLastRoundIn(float seconds)
{
	ExpectBigWinIn(seconds + USUAL_END.secondsToBigWin);
	After(seconds, [this] { PlayEndEffect(); });
}

void GameEffectBossBase::EndWithGold(float lastBlowAt, float endAt)
{
	constexpr float PAUSE_SECONDS = 0.8f, INTERVAL_SECONDS = 1.1f;
	EndLastRoundIn(endAt);
	auto throwGold = [this] {
		if(Ref<Node> gold = LoadBurst("boss_gives", 3); gold && partOnStage && gold->Parent() == partOnStage->Parent())
			gold->SetSiblingIndex(partOnStage->SiblingIndex());
	};
	for(float moment = lastBlowAt + PAUSE_SECONDS; !IsInBubble() && moment < endAt; moment += INTERVAL_SECONDS)
		After(moment, throwGold);
}

void GameEffectBossBase::EndShow(EndTimes times)
{
	constexpr float PULSE_SECONDS = 1;
	DismissCounter();
	BGMusicEnd();
	_PanelRecovery();

	// Shows the full gain even when a response was lost.
	if(roundGain != gain)
		CountTo(gain, 1);
	Cheer();

	After(times.secondsToEnd, [this] { AnnounceEnd(); });
	After(times.secondsToBigWin - PULSE_SECONDS, [this] {
		if(roundRollingNumberGo)
			roundRollingNumberGo->_NumberTextRollingEnd();
	});
	After(times.secondsToBigWin, [this] {
		BigWin(carrierBallPanel);
		DisPlayAwakeEffect();
	});
	After(times.secondsToDestruction, [this] {
		if(Game::IsOwnSeat(seatId))
			EventCenter::Trigger("great_moment");
		Destroy(node);
	});
}

void GameEffectBossBase::EndShowIn(float seconds, EndTimes times)
{
	ExpectBigWinIn(seconds + times.secondsToBigWin);
	After(seconds, [this, times] { EndShow(times); });
}

void GameEffectBossBase::Cheer()
{
	constexpr float DELAY_SECONDS = 0.5f;
	constexpr float INTERVAL_SECONDS = 2.4f;
	constexpr float GROWTH_SECONDS = 0.3f;
	constexpr float GROWN_SCALE = 1.09f;
	const bool isCheered = IsCheered();
	PutOnStage(ShowCheering(bossPicture, fishResId), 0.3f);
	KeepPanelInFront();
	if(isCheered || IsInBubble())
		return;

	HideCounter();
	auto give = [this] {
		ThrowGifts();
		if(!partOnStage)
			return;
		if(Ref<Node> boss = partOnStage->Find("him"))
			RunAction(boss, ScaleBy(GROWTH_SECONDS, GROWN_SCALE)->Ease(EaseType::BackOut));
	};
	for(float moment = DELAY_SECONDS; moment < SecondsToFullSum(); moment += INTERVAL_SECONDS)
		After(moment, give);
}

void GameEffectBossBase::AnnounceEnd()
{
	if(EndOnce())
		Raise(EndEvent());
}

bool GameEffectBossBase::ShowsItem(int itemId) const { return itemId == ItemId::COIN; }

bool GameEffectBossBase::EndOnce()
{
	if(phase != Phase::SHOWS)
		return false;
	phase = Phase::OVER;
	return true;
}

BossShowOver GameEffectBossBase::EndEvent() const { return {.fishId = fishId, .fishResId = fishResId}; }

void GameEffectBossBase::BeginShow()
{
	// The fight music starts now at the latest; most shows start it earlier.
	constexpr float FIGHT_MUSIC_AT_SECONDS = 4;
	if(Ref<FishNode> fish = GameView::GetFish(fishId))
		TableFaces::ReleaseBossPlace(fish->node);

	EnterStageOrBubble();
	fishPos = FromScreen(GameView::GetFishPosUI(fishId).value_or(Vec2()));
	if(Game::IsOwnSeat(seatId))
		ownBoss = this;

	if(!IsInBubble()) {
		NoticeQueue::BlockWhileShown(node);
		// The news ticker would run over the boss's face.
		if(Ref<NoticePlace> ticker = NoticePlace::ByName(NoticePlace::TICKER); ticker && ticker->notice)
			FadeAndRemove(ticker->notice, {.wait = 3, .seconds = 0.5f});
	}

	music.GoOnWith(bgMusic);
	After(FIGHT_MUSIC_AT_SECONDS, [this] {
		if(music.Plays(bgMusic))
			music.SwitchTo(fightMusic);
	});

	TakeOverFish(fishId);
	if(caughtFish)
		partOnStage = caughtFish->node;
}

void GameEffectBossBase::DismissCounter()
{
	if(carrierGo)
		FadeAndRemove(carrierGo, {.wait = 1, .seconds = 1});
	if(counterGo)
		counterGo->DisappareEffect(1);
}

// The cheering figures need the counter's place: it goes back behind the score.
void GameEffectBossBase::HideCounter()
{
	constexpr float SHRINK_SECONDS = 0.2f;
	constexpr float HIDDEN_SCALE = 0.5f;
	if(!counterGo || !carrierBallPanel)
		return;
	counterGo->node->ToFirst();
	RunAction(counterGo->node, Spawn({MoveTo(SHRINK_SECONDS, Vec2{}), ScaleTo(SHRINK_SECONDS, HIDDEN_SCALE)}));
}

REFLECT(GameEffectBossBase, TableShow)
{
	HEARS(FishGone, OnEventFishDie);
	HEARS(BossCaught, OnEventCatchBoss);
	HEARS(BossRound, OnEventBossRound);
	HEARS(BossSlowMotion, PassOnSlowMotion);
	HEARS(BossMoment, PassOnMoment);
	HEARS(PlayerLeft, OnPlayerLeave);
}

REFLECT(GameEffectFish1502, GameEffectBossBase) {}
REFLECT(GameEffectFish1507, GameEffectBossBase) {}
}
