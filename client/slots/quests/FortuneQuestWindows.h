// What the quest tells on its way: how it begins, a machine's tasks, that they are done, the last reward, and where to go then.
#pragma once

#include "FortuneQuestTaskList.h"
#include "QuestWindow.h"

namespace NS_SLOTS {
// After the guide.
class FortuneQuestStart : public QuestWindow {
public:
	void OnStart() override;
	void GoFortuneQuestMain();
};

class FortuneQuestRule : public QuestWindow {
public:
	void CloseButtonClick() { CloseWindow(); }
};

// What there is to do at this machine.
class FortuneQuestTaskStart : public QuestWindow {
public:
	void OnStart() override;
	void StartButtonClick() { CloseWindow(); }

	Ref<Node> machine;
	List<Ref<FortuneQuestTaskRow>> taskObj;

protected:
	void OnHide() override;
};

// All of it is done: the map has the reward.
class FortuneQuestComplete : public QuestWindow {
public:
	void OnStart() override;
	// To the map, where his reward waits also for who closes the window.
	void KeepGoing();

	Ref<Node> machine;
};

// The last reward.
class FortuneQuestWin : public QuestWindow {
public:
	void OnStart() override;
	void CollectButtonClick();
	void OnRefused(Args) { CloseWindow(); }

	Ref<Lettering> m_CoinCount, m_BCount;
};

// The quest is over; the player chooses what comes next.
class FortuneQuestAllComplete : public QuestWindow {
public:
	void OnStart() override;
	void LetsGo() { Go(""); }
	void GoDailyMission() { Go("DailyMission"); }
	void GoLotteryTicket() { Go("LotteryTicket"); }
	void GoFish() { Go("Rivu"); }
	void GoPearlGift() { ToSlots("PearlGift"); }
	void GoCompetition() { ToSlots("Competition"); }

	Ref<Node> daily, duel, PearlGiftObj, CompetitionObj;

private:
	void Go(const Text &where);
	// What that is about is collected at a machine.
	void ToSlots(const Text &where);
};
}
