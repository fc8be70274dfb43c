#pragma once

#include "AnimationEvents.h"
#include "BossMusic.h"
#include "BossPresentation.h"
#include "client/fish/effects/FishShow.h"
#include "client/fish/table/TableEvents.h"

namespace Rivu {
// The capture of a boss. Each boss at the table has one from its arrival on; the show begins with the catch, and plays the boss's
// rounds. In each round something bursts, and the client that plays the catcher asks the server for the gain. All money is paid with
// the catch: rounds only show how the sum comes together, and the wallet shows it with the big win.
//
// A boss without surprises needs no class: its row in ct_boss_base_effect names its pictures. Others are called
// GameEffectFish and their number, and override the steps in which they differ:
//     1501 phoenix   1505 angler          1509 golden pig, in tasks/   1525 bull      1528 prince      1801 chest
//     1503 hound     1506 dragon turtle   1510 fire dragon             1526 fox       1529 monkey king
//     1504 shark     1508 storm dragon    1512 god of wealth           1527 marshal   1601 sea beast, in seabeast/
class GameEffectBossBase : public BossPresentation, public FishShow {
public:
	void Begin(const FishBorn &fish) override;
	void OnDisable() override;

	virtual void OnEventFishDie(const FishGone &fish);
	// Begins the show of this boss when its turn has come.
	void OnBossCaught(const BossCaught &caught);
	virtual void OnEventCatchBoss(const BossCaught &caught);
	virtual void OnEventBossRound(const BossRound &answer);
	// Moments in the animation clips of this show's models, and of no other show.
	virtual void OnEventBulletTime(const Text &, Ref<Animator>) {}
	virtual void OnEventBOSSEvent(const Text &, Ref<Node>) {}
	void PassOnSlowMotion(const BossSlowMotion &slow);
	void PassOnMoment(const BossMoment &event);
	void OnPlayerLeave(const PlayerLeft &player);
	// The table has come anew, with all its fish: a boss that still swims gets another show.
	void OnTableInfo();

	// Whether any caught boss has its show, up to the event that announces the end.
	static bool IsShowRunning();

protected:
	// A round: its picture, and when it bursts and the server is asked for the gain.
	struct Round {
		Text picture;
		float burstAtSeconds, requestAtSeconds;
	};

	// From the start of the end effect.
	struct EndTimes {
		float secondsToAnnouncement, secondsToBigWin, secondsToDestruction;
	};

	// Constants that end in _AT_SECONDS are moments since the catch, or since the current step of the show began.

	// When most shows bring the panel with the boss's name: together with his land.
	static constexpr float PANEL_AT_SECONDS = 0.5f;
	// Seconds between the last round and the big win.
	static constexpr float BIG_WIN_AFTER_SECONDS = 2.5f;
	// Seconds by which the big win comes later in most shows.
	static constexpr float bigWinDelayTime = 1;
	static constexpr EndTimes USUAL_END{
		.secondsToAnnouncement = 1.5f,
		.secondsToBigWin = BIG_WIN_AFTER_SECONDS + bigWinDelayTime,
		.secondsToDestruction = 8.5f + bigWinDelayTime,
	};

	// The steps of the show, in their order. Bosses override those in which they differ.

	// Reads what the tables say of the boss.
	virtual void Init() { ReadLook(); }
	// Notes who has caught this boss. False if the message tells of another one, or that this one has left: then it goes without a show.
	bool MarkCaught(const BossCaught &caught);
	// Begins the show if this boss was caught. False as MarkCaught.
	bool BeginIfCaught(const BossCaught &caught);
	// The last hit: the boss shakes, bursts into coins, and cries out. On the stage he comes to the middle, and what bursts lights him up
	// from behind.
	void PlayLastHit();
	void BossShake();
	// How long the boss reels after the last hit, until he bursts.
	virtual float SecondsToReel() const { return 0; }
	// Plays the show of a boss with rounds, after the last hit.
	virtual void _DieEventRound();
	// A light in the boss's colour rises where it was caught, and carries the counter of rounds to the middle.
	virtual void _CarrierEffect(Vec2 at) { RaiseCarrier(at); }
	// Begins the fight, with its counter and its music.
	void OnCarrierShown() override;
	// Plays a round.
	virtual void _ModelEffect();
	// A round has begun: plans what follows it, the next one or the end.
	virtual void OnModelEffectFinish();
	// The burst of a round, which the counter counts.
	virtual void _ExplodeEffect();
	// Finds the fish that burst in this round, and asks the server what they bring.
	virtual void _CaleExplodeFish();
	// Plays the last part of the show, with the big win, and removes the show.
	virtual void PlayEndEffect(EndTimes times);

	// How rounds run.

	// How many rounds this catch brings: one for the catch itself, and those that the server has added.
	int round() const { return catchReport.rounds + 1; }
	// How many rounds a catch of this boss can bring.
	int maxRound() const { return catchReport.maxRounds + 1; }
	// Plays the next round as the boss's row in the table says.
	Ref<Node> BeginTableRound();
	// Plays the next round in another way. A missing picture doesn't stop the round.
	Ref<Node> BeginRound(const Round &next);
	// Counts the coins that burst out when the boss falls, until the first round: a third of what that will bring, which is the smallest.
	void CountFirstCoins(float seconds = 5.5f) { CountAhead({.seconds = seconds, .fraction = 0.6f / float(round() * (round() + 1))}); }
	// Counts up to the response's total within these seconds.
	void CountRoundGain(const BossRound &answer, float seconds);
	// The length of the current round while the boss is not awake.
	virtual float PlainRoundSeconds() const { return config().roundTime; }
	float RoundSeconds() const { return PlainRoundSeconds() + (isAwake() ? awakeRaiseTime : 0); }
	bool isAwake() const { return roundCounter >= catchReport.awakeRound; }
	// Plays the awakening after these seconds, if the boss wakes in the next round.
	void AwakenForNextRound(float seconds);
	// The music and the edge of the screen change, and the table becomes dark.
	virtual void PlayAwakeEffect();
	// Plays the awakening on a table that is dark already.
	void Awaken();

	// How the show ends.

	// The boss has left, or was killed without a show. The last one takes its music along.
	void EndWithoutShow(float afterSeconds = 0);
	// Plays PlayEndEffect after these seconds. Until then, the panel counts to the whole gain.
	void PlayEndEffectIn(float seconds, EndTimes times = USUAL_END);
	// Triggers boss_end, although the show may still play.
	void AnnounceEnd();

	// Shakes the table at a burst.
	virtual void CameraEffect();
	// Plays the music that follows the fight.
	void BGMusicEnd();

	// The boss was caught, and its show has begun.
	bool IsCaught() const { return phase != Phase::SWIMS; }
	// The cannon that has caught the boss.
	int catchWeaponId() const { return catchReport.weaponId; }
	// Whether the boss plays his show on the stage: the others burst where they were caught.
	bool ComesToStage() const { return NeedsStage() && !IsInBubble() && !ComesInBall(); }
	// The server wants a ball only for the gain of a single round.
	bool ComesInBall() const override { return catchReport.isCarrierBall && !catchReport.rounds; }
	// Whether the show takes the stage. Such shows of the player's come one after another.
	virtual bool NeedsStage() const { return true; }
	// Whether the show presents the item; others fall out of the boss.
	virtual bool ShowsItem(int itemId) const;

	BossMusic music;
	// By how many seconds each round lasts longer once the boss is awake.
	static constexpr float awakeRaiseTime = 2;

	// How many of the rounds have begun.
	Owned<int, GameEffectBossBase> roundCounter = 0;
	// The boss's place on the screen when it was caught.
	Owned<Vec2, GameEffectBossBase> fishPos;

private:
	enum class Phase {
		SWIMS,
		// The player's last show is not over yet.
		WAITS,
		SHOWS,
		// The end was announced, although the show may still play.
		OVER,
	};

	Routine BeginInTurn(BossCaught caught);
	// Takes over what the catch has brought.
	void TakeOverCatch(const BossCaught &caught);
	// Takes the boss, the stage and the music over from the table.
	void BeginShow();
	// What a neighbour has caught bursts where it was. Then its coins fly to his cannon, where the sum stands: no plate covers a boss.
	void TellAtSeat();
	// Once the boss is awake, coins from all over the table bring the part of the round's gain that its fish have not brought.
	void _AwakeExplodeEffect();
	// Ends what PlayAwakeEffect has begun.
	void DisPlayAwakeEffect();
	// Plays a ball in place of a show.
	void _DieEventNormal();

	Phase phase = Phase::SWIMS;
	// No other boss of the kind follows, so that music ends with this one.
	bool isLastWave = false;
	// What the server has told of the catch.
	BossCaught catchReport;
	// Darkens the table once the boss has awoken.
	Ref<Node> awakeMaskGo;
};

// The mermaid has the plain show.
class GameEffectFish1502 : public GameEffectBossBase {
protected:
	// Among coins her notes would be lost.
	void GiveCoins() override
	{
		if(!roundCounter())
			GameEffectBossBase::GiveCoins();
	}
};

// The crocodile has the plain show, too.
class GameEffectFish1507 : public GameEffectBossBase {
protected:
	CoinWay WayOfCoins() const override { return CoinWay::RAIN; }
};
}
