#pragma once

#include "AnimationEvents.h"
#include "BossMusic.h"
#include "client/core/Owned.h"
#include "client/fish/effects/FishShow.h"
#include "client/fish/effects/TableShow.h"
#include "client/fish/table/TableEvents.h"
#include "client/tables/FishTables.h"
#include "engine/core/Range.h"

namespace Rivu {
class GameEffectCounter;
class GameEffectBossPanelRoundGain;

// The capture of a boss. Each boss at the table has one from its arrival on; the show begins with the catch, and plays the boss's
// rounds. In each round something bursts, and the client that plays the catcher asks the server for the gain. All money is paid with
// the catch: rounds only show how the sum comes together, and the wallet shows it with the big win. BossGain.cpp has what shows the gain,
// BossStage.cpp the pictures, movements and sounds.
//
// A boss without surprises needs no class: its row in ct_boss_base_effect names its pictures. Others are called
// GameEffectFish and their number, and override the steps in which they differ:
//     1501 phoenix   1505 angler          1509 golden pig, in events/GoldenPigSlot   1525 bull      1528 prince      1801 chest
//     1503 hound     1506 dragon turtle   1510 fire dragon                           1526 fox       1529 monkey king
//     1504 shark     1508 storm dragon    1512 god of wealth                         1527 marshal   1601 sea beast, in seabeast/
class GameEffectBossBase : public TableShow, public FishShow {
public:
	void SetFish(const FishBorn &fish) override;
	void OnStart() override { Init(); }
	void OnDisable() override;

	virtual void OnEventFishDie(const FishGone &fish);
	virtual void OnEventCatchBoss(const BossCaught &caught);
	virtual void OnEventBossRound(const BossRound &answer);
	// Moments in the animation clips of this show's models, and of no other show.
	virtual void OnEventBulletTime(const Text &, Ref<Animator>) {}
	virtual void OnEventBOSSEvent(const Text &, Ref<Node>) {}
	void PassOnSlowMotion(const BossSlowMotion &slow);
	void PassOnMoment(const BossMoment &event);
	void OnPlayerLeave(const PlayerLeft &player);

	// Whether any caught boss has its show, up to the event that announces the end.
	static bool IsShowRunning();

	// Whether the table shows the boss, or what stands for it.
	bool HasPartOnStage() const { return bool(partOnStage); }

protected:
	// The seconds until the last moments of the show.
	struct EndTimes {
		float secondsToEnd, secondsToBigWin, secondsToDestruction;
	};

	struct EarlyCount {
		// When the early count begins and ends, in seconds of the show.
		Range seconds;
		// The part of the whole gain that is counted early.
		float fraction;
	};

	// Constants that end in _AT_SECONDS are moments since the catch, or since the current step of the show began.

	// When most shows bring the panel with the boss's name.
	static constexpr float PANEL_AT_SECONDS = 1.8f;
	// When the music of a boss that awakens begins.
	static constexpr float AWAKE_MUSIC_AT_SECONDS = 0.5f;
	// When the edge of the screen glows for a boss that awakens.
	static constexpr float AWAKE_EDGE_AT_SECONDS = 0.7f;
	// Seconds between the last round and the big win.
	static constexpr float BIG_WIN_AFTER_SECONDS = 2.5f;
	// Seconds by which the big win comes later in most shows.
	static constexpr float bigWinDelayTime = 1;
	static constexpr EndTimes USUAL_END{
		.secondsToEnd = 1.5f,
		.secondsToBigWin = BIG_WIN_AFTER_SECONDS + bigWinDelayTime,
		.secondsToDestruction = 8.5f + bigWinDelayTime,
	};

	// The steps of the show, in their order. Bosses override those in which they differ.

	// Reads what the tables say of the boss.
	virtual void Init();
	// Whether the message tells that this boss was caught just now. A boss that has left goes without a show.
	bool AcceptCatch(const BossCaught &caught);
	// Begins the show if AcceptCatch does, and returns whether it has.
	bool BeginIfCaught(const BossCaught &caught);
	// The last hit: the boss shakes, bursts into coins, and cries out.
	void PlayLastHit();
	void BossShake();
	// Plays the show of a boss with rounds, after the last hit.
	virtual void _DieEventRound();
	// A token of the boss rises where it was caught, and carries the counter of rounds to the middle.
	virtual void _CarrierEffect(Vec2 at);
	// Plays a clip of that token.
	void PlayCarrier(const char *clip);
	// Begins the fight, with its counter and its music.
	void OnCarrierShown();
	// Shows the panel with the boss's name, which counts the gain later.
	virtual void _CarrierBallPanel();
	// Shows the counter of rounds.
	virtual void _CounterEffect();
	// The counter of rounds goes, and the token with it.
	void DismissCounter();
	// Plays a round.
	virtual void _ModelEffect();
	// A round has begun: plans what follows it, the next one or the end.
	virtual void OnModelEffectFinish();
	// The burst of a round, which the counter counts.
	virtual void _ExplodeEffect();
	// Finds the fish that burst in this round, and asks the server what they bring.
	virtual void _CaleExplodeFish();
	virtual void PlayEndEffect();

	// How rounds run.

	// Plays the next round: its picture, and the seconds until the burst and the request. A missing picture doesn't stop the round.
	Ref<Node> PlayRound(const Text &modelName, float burstDelay, float requestDelay, float overlap = 0);
	// Counts up to the response's total within these seconds.
	void ShowRound(const BossRound &answer, float seconds);
	float RoundLength(int number) const { return config->roundTime + (number >= awakeRound ? awakeRaiseTime : 0); }
	bool isAwake() const { return roundCounter >= awakeRound; }
	// Plays the awakening after these seconds, if the boss wakes in the next round.
	void AwakenForNextRound(float seconds);
	virtual void PlayAwakeEffect();

	// How the panel counts the gain, and where it stands.

	void CountTo(int64_t sum, float seconds);
	// Counts up to that part of the gain before the server's response, once the player has read the boss's name.
	void CountAhead(EarlyCount count);
	// Counts the coins that burst out when the boss falls, before the first round.
	void CountFirstCoins() { CountAhead({.seconds = {3.3f, 11}, .fraction = 0.03f}); }
	Vec2 ReserveBossPanelPlace();
	void KeepPanelInFront();
	// The panel had moved aside for another one with a score, which may have gone by now.
	void BringPanelBack();
	// Sends the panel to the seat, where it fades.
	void _PanelRecovery();

	// How the show ends.

	// Ends the piece that announces the boss.
	void EndTableMusic();
	// The boss has left, or was killed without a show. The last one takes its music along.
	void EndWithoutShow(float afterSeconds = 0);
	// Says when the show will play its big win: the panel has counted to the whole gain by then.
	void ExpectBigWinIn(float seconds) { bigWinTime = Time::GameTime() + double(seconds); }
	// The panel has counted to the whole gain a little before the big win, so that the player can read it.
	float SecondsToFullSum() const;
	// Ends the last round after these seconds.
	void EndLastRoundIn(float seconds);
	// The same as EndLastRoundIn, with gold that flies up behind the boss from the last blow on.
	void EndWithGold(float lastBlowAt, float endAt);
	// Plays the last part of the show after these seconds, with AnnounceEnd, the big win and the destruction at these moments.
	void EndShowIn(float seconds, EndTimes times);
	// While the sum grows, the boss throws up gold again and again, and swells with pride each time.
	void Cheer();
	virtual void ThrowGifts() { LoadBurst("boss_gives", 3); }
	// Triggers boss_end, although the show may still play.
	void AnnounceEnd();

	// The show's pictures, movements and sounds.

	// Loads a picture below the score, which only the ball may cover. Removes it after `seconds`; 0 leaves it to the end of the show.
	Ref<Node> LoadPart(const Text &name, Vec2 at, float seconds = 0);
	// Loads a picture as large as the stage, or as the bubble of a small show.
	Ref<Node> LoadStagePart(const Text &name, float seconds = 0);
	// Plays a burst with its sound, and leaves the camera still.
	Ref<Node> Burst(const Text &name);
	// Uses the place for bursts that the part on stage may have: the boss's face stays free.
	Ref<Node> LoadBurst(const Text &name, float seconds);
	// Shrinks a picture in a small show: a bubble has no room for spread wings or long leaps.
	Ref<Node> ShrinkInBubble(Ref<Node> part, float scale);
	// Replaces the part on stage, which stays for `overlap` more seconds: the boss is always in sight.
	Ref<Node> PutOnStage(Ref<Node> part, float overlap = 0);
	// The part on stage stays when the next one comes.
	void KeepPartOnStage() { partOnStage = nullptr; }
	// Shows the fallen boss until the first round begins.
	void ShowFallenBoss();
	// Rays of light for the carrier.
	void ShowRays(Vec2 at);
	void FadeIn(Ref<Node> part);
	void FadeMask(Ref<Node> &mask, const char *state);
	// Lets the edge of the screen glow.
	void PlayScreenEffect();
	// Ends that glow.
	void DisPlayScreenEffect();
	// Shakes the table at a burst.
	virtual void CameraEffect();
	// Plays "boss_1501_bonus" for the suffix "_bonus".
	void PlayBossSound(const char *suffix);
	// Plays the music that follows the fight.
	virtual void BGMusicEnd();

	// The boss was caught, and its show has begun.
	bool IsCaught() const { return phase != Phase::SWIMS; }
	// Whether the gain comes in a ball, without a show.
	virtual bool ComesInBall() const { return isCarrierBall; }
	// Whether the show presents the item; others fall out of the boss.
	virtual bool ShowsItem(int itemId) const;

	// The boss's row in ct_boss_base_effect. "extend" stands for the greater last round that some bosses have.
	Obj<Config::ConfigBossEffect> config = New<Config::ConfigBossEffect>();
	BossMusic music;
	Text fightMusic = "boss_event_start", fightEndMusic = "boss_event_end";
	Text fightMusicAwake = "boss_event_start_awake", fightEndMusicAwake = "boss_event_end_awake";
	// By how many seconds each round lasts longer once the boss is awake.
	static constexpr float awakeRaiseTime = 2;

	// The cannon that has caught the boss.
	Owned<int, GameEffectBossBase> catchWeaponId = 0;
	// The boss's place on the screen when it was caught.
	Owned<Vec2, GameEffectBossBase> fishPos;
	// How many rounds this catch brings: one for the catch itself, and those that the server has added.
	Owned<int, GameEffectBossBase> round = 0;
	// How many of them have begun.
	int roundCounter = 0;
	// How many rounds a catch of this boss can bring.
	Owned<int, GameEffectBossBase> maxRound = 0;
	// The gain of all rounds so far.
	Owned<int64_t, GameEffectBossBase> roundGain = 0;

	Owned<Ref<FishView>, GameEffectBossBase> fishView;
	// Counts the rounds.
	Ref<GameEffectCounter> counterGo;
	// The panel with the boss's name.
	Ref<Node> carrierBallPanel;
	// The node that carries the counter to the middle of the table.
	Ref<Node> carrierGo;
	// The part of the show that has the boss now.
	Owned<Ref<Node>, GameEffectBossBase> partOnStage;

private:
	enum class Phase {
		SWIMS,
		SHOWS,
		// The end was announced, although the show may still play.
		OVER,
	};

	enum PartOverSeat { PANEL, BALL };

	// Ends the running show. False if there is none, or if it has ended already.
	bool EndOnce();
	BossShowOver EndEvent() const;
	// Takes the boss, the stage and the music over from the table.
	void BeginShow();
	// Loads the panel with the boss's name. False if there is no template.
	bool EnsurePanel();
	bool EnsureRoundNumber();
	// Shows the part of the round's gain that its fish have not brought.
	void _AwakeExplodeEffect();
	// Ends what PlayAwakeEffect has begun.
	void DisPlayAwakeEffect();
	// Reserves the last place of the boss's panel, or of the ball above it.
	Vec2 ReservePlaceOverSeat(PartOverSeat part);
	// What EndShowIn does, at once.
	void EndShow(EndTimes times);
	void HideCounter();

	// The ball that may take the place of a show: it carries the gain from the boss's place to the seat, and counts it there.

	void _DieEventNormal();
	void _CarrierBallEffect(Vec2 at);
	void _CarrierBallRollingNum();

	// Until a carrier or a ball appears.
	static constexpr float CARRIER_DELAY_SECONDS = 1.1333333f;
	// Until it moves on.
	static constexpr float CARRIER_REST_SECONDS = 0.6666667f;

	Phase phase = Phase::SWIMS;
	// The piece that announces the boss.
	Text bgMusic;
	// No other boss of the kind follows, so that music ends with this one.
	bool isLastWave = false;
	// The animator of carrierGo.
	Ref<Animator> carrierAni;
	// The server wants a ball, which holds the gain of a single round.
	bool isCarrierBall = false;
	// From this round on the boss is awake.
	int awakeRound = 5;
	// The sum that takes the place of the boss's name.
	Ref<GameEffectBossPanelRoundGain> roundRollingNumberGo;
	// The ball with the gain of a single round.
	Ref<Node> carrierBallGo;
	// The glow at the screen's edge.
	Ref<Node> screenEffect;
	// Darkens the table once the boss has awoken.
	Ref<Node> awakeMaskGo;
	Text bossPicture;
	// Set by ExpectBigWinIn, in game time.
	double bigWinTime = 0;
};

// The mermaid has the plain show.
class GameEffectFish1502 : public GameEffectBossBase {};

// The crocodile has the plain show, too.
class GameEffectFish1507 : public GameEffectBossBase {};
}
