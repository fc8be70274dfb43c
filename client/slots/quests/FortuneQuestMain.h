#pragma once

#include "SlotFortuneQuestModel.h"
#include "client/slots/tasks/FortuneQuestTips.h"
#include "client/ui/windows/SpinLockingWindow.h"

namespace NS_SLOTS {
// How a machine or a chest of the map looks.
enum class QuestLook { LOCKED, OPEN, DONE };

// A machine on the map: it has a lock, then a button and a hand that points at it, then a tick.
class QuestMapMachine : public Component {
public:
	void Show(QuestLook look);

	Ref<Animator> lock;
	Ref<Node> hand, btn, done;
};

// The chest of a machine.
class QuestMapChest : public Component {
public:
	void Show(QuestLook look);

	Ref<Label> coins;
	Ref<Node> btn, collected;
	Ref<Animator> anim;
};

// The map of the quest: three machines, a chest for each, and the way between them.
class FortuneQuestMain : public SpinLockingWindow {
public:
	static void Open();
	void OnStart() override;
	void ShowStages();
	void OnStagePaid(const Rewards &rewards);
	void OnRewardSeen() { UpdateGameItem = true; }
	void OnRefused() { UpdateGameItem = true; }
	void SpinButtonClick(int index);
	void CollectButtonClick(int index);
	void RuleButtonClick();
	// Explains why the machine is closed.
	void GameTipsButtonClick(int index);
	// Shows the contents of a chest.
	void BoxButtonClick(int index);

	Ref<Image> m_Progress;
	Ref<LabelBase> m_CoinCount, m_TimeCount;
	SharedList<Ref<QuestMapMachine>> m_GameItems;
	SharedList<Ref<QuestMapChest>> m_RewardItems;
	Ref<FortuneQuestTips> tips;

protected:
	void OnHide() override;

private:
	void Tick();
	static QuestLook LookOfMachine(FQTaskListModel::State state);
	static QuestLook LookOfChest(FQTaskListModel::State state);
	void SetGameState(int index);
	void SetRewardState(int index);
	// Fills the way up to this fraction.
	void MoveProgress(float fraction);
	// Played once, when the machine or the chest has just opened.
	Routine PlayGameItemUnlockAni(int index);
	Routine PlayCollectRewards(int index);

	// False while the last reward is still shown.
	bool UpdateGameItem = true;
	// The machines and the chests that are just being opened. Until then an update leaves them alone.
	std::set<int> openingMachines, openingChests;
};
}
