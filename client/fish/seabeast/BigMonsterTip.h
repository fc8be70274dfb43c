#pragma once

#include "SeaBeastEvents.h"
#include "engine/scene/Component.h"

namespace Rivu {
class CountUpLabel;

// The ribbon across the table: the beast comes, is about to go, has got away, or is dead.
class BigMonsterTip : public Component {
public:
	void ShowBigMonsterTips(const BeastNews &news);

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
	Ref<CountUpLabel> sum;
	SharedList<Ref<Image>> rewardIcons;
	SharedList<Ref<LabelBase>> rewardNames;
	Ref<Animator> ani;

private:
	void ShowResult(const BeastRanking &ranking, int64_t ownDamage);
	void MakeRoom();
	void ShowOwnResult(int rank, const BeastRanking &ranking, int64_t damage);
	void ClaimWhileFiring();
	void ShowBigWin();
};
}
