// The Sea Beast's visit as the table sees it: the time until it comes, the hunt, and how it has ended.
#pragma once

#include "NianMonster.h"
#include "engine/scene/Component.h"

namespace Rivu {
class RollingNumber;

// The title at the top of the table: the time until the beast comes, then until it leaves.
class BigMonsterTitle : public Component {
public:
	// READY counts the seconds to the hunt, HUNTED those to its end.
	void UpdateTitle(BigMonsterHunt::Phase phase);

	Ref<Node> _mainView;
	Ref<LabelBase> _leftTime, _labText;

private:
	void UpdateLabel();
	void StartFilmWhenDue(int secondsLeft);
	void AnnounceLastSeconds(int secondsLeft);
	void PlayMotion();
	void CountDown(int seconds);

	// The title counts down to the end of this phase.
	BigMonsterHunt::Phase _action = BigMonsterHunt::READY;
	// Whether the film of the beast's entrance has been started.
	bool playMotion = false;
	// Whether the count of the last seconds has been started.
	bool isCountdownStarted = false;
};

// The beast's three lives, below the title. Lost life stays white for a moment.
class BigMonsterHp : public Component {
public:
	void OnEnable() override;
	void OnSyncHp(Args) { ShowLostLife(); }
	void OnUpdateHp(const BigMonsterHurt &hurt);
	void ShowHpAnimation(int64_t loseHp, int64_t leftHp);

	Ref<Node> _mainView;
	Ref<LabelBase> _fntHpStage;
	Ref<Image> _barGreen, _barYellow, _barRed, _barWhiteGreen, _barWhiteYellow, _barWhiteRed;
	// Steps in which the white part shrinks.
	int _interval = 10;

private:
	// Shows how much is left of the current life, and the loss since `lastHp`.
	void CheckHpStage(int64_t lastHp, int64_t leftHp);
	// Shrinks the white part step by step. `from` and `lost` are fractions of its bar.
	Routine RepeatForWhiteBar(Ref<Image> white, float from, float lost);
	// Lets the bar fall to the beast's life.
	void ShowLostLife();

	// The life that the bar shows.
	int64_t _curHp = 0;
};

// The ribbon across the table: the beast comes, is about to go, has got away, or is dead.
class BigMonsterTip : public Component {
public:
	void ShowBigMonsterTips(const BigMonsterNews &news);

	// The ribbons for news and the result. Only the template uses them: `ani` shows the right ones.
	Ref<Node> tip1, tip2, oneMinute, bossComing, bossDead;
	// The time of the next visit.
	Ref<LabelBase> labTime;
	// The player's rank and rewards.
	Ref<Node> mine;
	// The mark for the last blow.
	Ref<Node> lastBlow;
	// The text for a player who has not hit the beast.
	Ref<Node> missed;
	Ref<LabelBase> rankText, damageText;
	// The coins among the rewards.
	Ref<RollingNumber> sum;
	List<Ref<Image>> rewardIcons;
	List<Ref<LabelBase>> rewardNames;
	Ref<Animator> ani;

private:
	void ShowResult(const BigMonsterRanking &ranking, int64_t ownDamage);
	void MakeRoom();
	void ShowOwnResult(int rank, const BigMonsterRanking &ranking, int64_t damage);
	void ClaimWhileFiring();
	void ShowBigWin();
};

// Shows title, life and ribbon when the hunt's events ask for them.
class BigMonsterView : public Component {
public:
	void OnStart() override { SetUp(); }
	void OnTableInfo(Args);
	void OnInfoReady(Args) { SetUp(); }
	void OnReady(Args) { ShowTitle(BigMonsterHunt::READY); }
	void OnHunt(Args) { ShowTitle(BigMonsterHunt::HUNTED); }
	void OnHp(Args) { ShowHp(); }
	void OnDelTitle(Args) { RemoveTitle(); }
	void OnDelHp(Args) { RemoveHp(); }
	void OnNearEnd(Args);
	void OnTips(const BigMonsterNews &news);
	void OnResult(const BigMonsterResult &result);

private:
	void SetUp();
	void ShowTitle(BigMonsterHunt::Phase phase);
	void RemoveTitle();
	void ShowHp();
	void RemoveHp();
	Routine AnnounceInTime(BigMonsterNews news);
	void QueueRibbon(const BigMonsterNews &news);

	Ref<BigMonsterTitle> title;
	Ref<BigMonsterHp> hp;
	// Whether the visit that was under way at the player's arrival is shown.
	bool isInit = false;
};
}
