#pragma once

#include "PerPlayer.h"
#include "TableShow.h"

namespace Rivu {
class GameEffectCounter;
class GameEffectBossPanelRoundGain;

// The capture of a boss. There is one for each boss at the table, from his coming on; it begins when he is caught, and plays
// his rounds. In each of them something bursts, and whoever plays the catcher asks the server what it has taken. All money
// is paid with the catch: rounds only tell how it comes together, and the wallet shows it with the big win.
//
// A boss without surprises needs no class: his row in ct_boss_base_effect names his pictures. Others are called
// GameEffectFish and their number, and override the steps in which they differ:
//     1501 GameEffectFish1501   1506 DragonTurtleShow     1510 FireDragonShow    1526 FoxShow       1529 SageShow
//     1503 HoundShow            1508 StormDragonShow      1512 GodOfWealthShow   1527 MarshalShow   1601 GameEffectFish1601
//     1504 SharkShow            1509 events/GoldenPigSlot 1525 BullShow          1528 PrinceShow    1801 ChestShow
//     1505 AnglerShow
class GameEffectBossBase : public TableShow {
public:
	void OnStart() override { Init(); }
	void OnDisable() override;

	virtual void OnEventFishDie(Args args);
	virtual void OnEventCatchBoss(Args args);
	virtual void OnEventBossRound(Args args);
	// What clips of his models tell; only those of the own ones get here.
	virtual void OnEventBulletTime(const Text &, Ref<Animator>) {}
	virtual void OnEventBOSSEvent(const Text &, Ref<Node>) {}
	void OnBulletTime(Args args);
	void OnBossEvent(Args args);
	void OnPlayerLeave(Args args);

	// How many bosses are in their shows.
	static inline PerPlayer<int> running = 0;

	// All rounds up to now.
	int64_t roundGain = 0;
	int catchWeaponId = 0;
	int round = 0, roundCounter = 0, maxRound = 0;
	float explodeTime = 2, extendExplodeTime = 2;
	float roundTime = 4, extendRoundTime = 4;
	float explodeFishDieDelayTime = 0, extendExplodeFishDieDelayTime = 0;
	Text effectPrefab, explodePrefab, carrierPrefab, carrierBallPrefab, extendEffectPrefab, screenEdgeEffect;
	// What was played when he came.
	Text bgMusic;
	Text fightMusic = "boss_event_start", fightEndMusic = "boss_event_end";
	Text fightMusicAwake = "boss_event_start_awake", fightEndMusicAwake = "boss_event_end_awake";

	Ref<FishView> fishView;
	Ref<GameEffectCounter> counterGo;
	Ref<GameEffectBossPanelRoundGain> roundRollingNumberGo;
	Ref<Node> carrierGo, carrierBallGo, carrierBallPanel, screenEffect, awakeMaskGo;
	Ref<Animator> carrierAni;
	Ref<Node> onStage;
	bool isLastWave = false;
	int awakeRound = 5;
	float awakeRaiseTime = 2;
	bool isAwake = false;
	// He has given no more than one round: it fits into a ball.
	bool isCarrierBall = false;
	float bigWinDelayTime = 1;

protected:
	virtual void Init();
	virtual void _CarrierBallPanel();
	virtual void _DieEventRound();
	virtual void _ModelEffect();
	virtual void OnModelEffectFinish();
	virtual void PlayEndEffect();
	virtual void _CarrierEffect(Vec2 fishPos);
	virtual void _CounterEffect();
	virtual void _ExplodeEffect();
	// Each has its bang, however the table moves.
	Ref<Node> Burst(const Text &name);
	// Where who is on stage has a place for it: his face is free.
	Ref<Node> LoadBurst(const Text &name, float life);
	virtual void PlayAwakeEffect();
	// When the next round is the one in which he wakes.
	void AwakeAfter(float seconds);
	void BringPanelBack();
	// His sum grows meanwhile: again and again he throws gold up behind him, and each time he is prouder of it.
	void Cheer();
	virtual void Give() { LoadBurst("boss_gives", 3); }
	// Finds the fish that burst in this round, and asks the server what they bring.
	virtual void _CaleExplodeFish();
	virtual void CameraEffect();
	virtual void BGMusicEnd();

	// Whether the show tells it; the rest falls out of him.
	virtual bool Brings(int itemId) const;
	// Takes over what the server tells of the catch. False when it is another's, or when nobody has caught him.
	bool Accept(Args args);
	// That he is hit for the last time: he shakes, bursts into coins, and cries out.
	void Fall();
	void BossShake();
	void _DieEventNormal();
	void _CarrierBallEffect(Vec2 fishPos);
	void _CarrierBallRollingNum();
	void _PanelRecovery();
	void _AwakeExplodeEffect();
	void PlayScreenEffect();
	// Ends the effect at the screen's edge.
	void DisPlayScreenEffect();
	// Ends what PlayAwakeEffect has begun.
	void DisPlayAwakeEffect();
	// From the end of his last round.
	static constexpr float TOLD = 2.5f;
	// When the own player sees what he has won. What it comes to is counted until then, and can be read for a moment.
	void WinIn(float seconds) { winsAt = Time::GameTime() + double(seconds); }
	float UntilFull() const;
	// His last round is over then.
	void EndIn(float seconds);
	// The same for the last round, which strikes then: gold flies up behind him while he has only his sum to wait for.
	void EndAfter(float blow, float seconds);
	// The way home: when others may go on, when the own player sees what he has won, and when all is over.
	void Close(float end, float win, float gone);
	// Others may go on, also when the rest of the picture does.
	void BossEnd();

	bool IsAwakeRound() const { return roundCounter >= awakeRound; }
	float RoundLength(int number) const { return roundTime + (number >= awakeRound ? awakeRaiseTime : 0); }
	// Who is on stage stays until the next part of the show stands there, and the last one until he is cheered: no moment is
	// without him.
	Ref<Node> Enter(Ref<Node> part, float stands = 0);
	// From where he has fallen, until his first part begins.
	void GetUp();
	// His name has been read by then: what he loses before the server tells of his blows is counted already, and goes on until then.
	void CountAhead(float from, float until, float part);
	// The same before the first round: what has burst out of him as he fell.
	void CountFall() { CountAhead(3.3f, 11, 0.03f); }
	// The next round: its picture, when it bursts, and when the server is asked. One without a picture passes all the same.
	Ref<Node> PlayRound(const Text &model, float explode, float ask, float stands = 0);
	// The server's answer shows its total in so many seconds.
	void ShowRound(Args args, float seconds);
	// Below the score, which nothing covers but the ball.
	Ref<Node> LoadPart(const Text &name, const char *what, Vec2 at = {}, float life = 0);
	// A bubble has no room for what spreads its wings or leaps over the whole stage.
	Ref<Node> SmallAside(Ref<Node> part, float size) const;
	void Sound(const char *what, bool isIts = true);
	void SwitchMusic(const Text &next);
	void EndMusic();
	void Lighten(Ref<Node> &mask, const char *state);
	void Appear(Ref<Node> part);
	void ShineBehind(Vec2 at);
	Vec2 SeatPoint(float inward) const;

	// Where he was caught, on the screen.
	Vec2 fishPos;
	bool isCaught = false;

	void CountTo(int64_t sum, float seconds);

private:
	bool Panel();
	bool RoundNumber();
	void HideCounter();

	Text picture;

	bool isOver = false, isCheered = false;
	double winsAt = 0;
	// What it has the table play.
	Text music;
};

// The plain show, for two of them.
class GameEffectFish1502 : public GameEffectBossBase {};
class GameEffectFish1507 : public GameEffectBossBase {};
}
