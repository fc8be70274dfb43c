// What there is to read about the Sea Beast: when it comes, who has hunted it before, and how the last hunt has ended.
#pragma once

#include "PendingRequest.h"
#include "SeaBeastMessages.h"
#include "WindowBase.h"

namespace Rivu {
// Asks for the season, which opens its window.
class BigMonsterButton : public Component {
public:
	void OnBtnClick();
};

// One of the hunters, with what his place is worth.
class BigMonsterRewardCell : public Component {
public:
	void SetCellData(int index, const BigMonsterRanking::RankData &hunter);
	// The first three have medals.
	void SetTopThree(int rank);

	Ref<Lettering> _labVip, _labName, _labDamage, _labRank;
	Ref<Image> _spNum;
	Ref<Node> own;
	List<Ref<Image>> rewardIcons;
	List<Ref<Lettering>> rewardNames;
};

// What both windows with a ranking have: the hunters, and who has killed it.
class BigMonsterWindow : public WindowBase {
public:
	// 18:30, out of seconds since 1970.
	static Text ClockTime(const Text &seconds);
	// Asks for what the player's place gives, once.
	static void Claim(Ref<Node> teller = nullptr);
	// Of a hunt, or what its place always gives; those of 0 are for whoever kills it.
	static void ShowRewards(int rank, List<NianReward> rewards, const List<Ref<Image>> &icons, const List<Ref<Lettering>> &names);

	Ref<ScrollView> _list;
	Ref<Node> _bigPrize;
	Ref<Lettering> _bigName, _bigVip;
	List<Ref<Image>> killerRewardIcons;
	List<Ref<Lettering>> bigRewards;

protected:
	void ShowRanking(const BigMonsterRanking &ranking);
	void ClearList();
};

class BigMonsterIntro : public WindowBase {
public:
	void InitView(const Text &start, const Text &end);
	void OnBtnRecents();

	Ref<Lettering> textTime, nextTime;
	Ref<Node> next;
};

// Hunt by hunt and day by day through the season.
class BigMonsterRecents : public BigMonsterWindow {
public:
	void OnStart() override;
	void OnBtnPre();
	void OnBtnNext();
	// Another day has been told.
	void UpdateHistoryRank(bool isNewDay);

	Ref<Lettering> textTime, _labTime;
	// Where there is another one.
	Ref<Node> none, btnPre, btnNext;

private:
	void AskForDay(int day);
	bool IsFirst() const { return curVersionIndex < 1 && _dayIndex < 1; }
	bool IsLast() const;

	PendingRequest answer;
	bool isForward = false;
	// The day that is shown, the one that was asked for, and the last one.
	int curVersionIndex = 0, _dayIndex = -1, askedDay = -1, _maxIndex = -1;
};

// The end of a hunt at this table.
class BigMonsterReward : public BigMonsterWindow {
public:
	void InitView(const Obj<BigMonsterRanking> &ranking, int64_t ownDamage);
	void OnBtnReceive() { CloseWindow(); }

	Ref<Lettering> _labTime, _labMyRank, _myDamage, _myCoins, _nextTime, btnText;
	Ref<Node> nextImg;

protected:
	void OnHide() override;

private:
	void ShowOwnRow();
	void GoByItself();

	int _myRank = -1;
};
}
