// The windows about the Sea Beast: its next visit, past hunts, and the result of the last hunt.
#pragma once

#include "client/messages/SeaBeastMessages.h"
#include "client/net/PendingRequest.h"
#include "client/ui/windows/WindowBase.h"

namespace Rivu {
// The bundle with all that the screen shows of the beast.
inline constexpr const char *UI_BEAST = "ui_big_monster";

// Requests the season's dates; the response opens a window.
class BigMonsterButton : public Component {
public:
	void OnBtnClick();
};

// The row of a hunter, with the rewards for the rank.
class BigMonsterRewardCell : public Component {
public:
	void SetCellData(int rank, const BeastRanking::RankData &hunter);

	Ref<LabelBase> _labVip, _labName, _labDamage, _labRank;
	Ref<Image> _spNum;
	// Marks the player's own row.
	Ref<Node> own;
	SharedList<Ref<Image>> rewardIcons;
	SharedList<Ref<LabelBase>> rewardNames;

private:
	// The first three ranks have medals.
	void SetTopThree(int rank);
};

// The base of both windows with a ranking: the hunters, and who has killed the beast.
class BeastWindow : public WindowBase {
public:
	Ref<ScrollView> _list;
	Ref<Node> _bigPrize;
	Ref<LabelBase> _bigName, _bigVip;
	SharedList<Ref<Image>> killerRewardIcons;
	SharedList<Ref<LabelBase>> bigRewards;

protected:
	void ShowRanking(const BeastRanking &ranking);
	void ClearList();

	// The rows that can be seen whole.
	int rowsInView = 0;
};

// The dates of the season, and the time of the next visit.
class BigMonsterIntro : public WindowBase {
public:
	void InitView(const Text &startDate, const Text &endDate);
	void OnBtnRecents();

	Ref<LabelBase> textTime, nextTime;
	// Stands around `nextTime`, and is hidden while the next visit is unknown.
	Ref<Node> next;
};

// The hunts of the season, by hunt and by day.
class BigMonsterRecents : public BeastWindow {
public:
	void OnStart() override;
	void OnBtnPre() { ShowEarlierHunt(); }
	void OnBtnNext() { ShowLaterHunt(); }
	// The hunts of another day have arrived: shows the first or the last of them.
	void UpdateHistoryRank();

	Ref<LabelBase> textTime, _labTime;
	// The text for a day without hunts.
	Ref<Node> noHuntsText;
	// The buttons to other hunts.
	Ref<Node> btnPre, btnNext;

private:
	void ShowEarlierHunt();
	void ShowLaterHunt();
	void ShowHunt();
	void RequestDay(int day);
	// How many hunts the shown day had.
	static int HuntCount();
	bool IsFirstHunt() const { return curVersionIndex < 1 && _dayIndex < 1; }
	bool IsLastHunt() const;

	PendingRequest dayRequest;
	// Whether the player leafs to later hunts: then a day begins with its first one.
	bool isForward = false;
	// The shown hunt of the day.
	int curVersionIndex = 0;
	// The last day of the season so far, the shown one, and the one that was requested last. None outside of the season.
	std::optional<int> _maxIndex, _dayIndex, requestedDay;
};

// The result of a hunt at this table.
class BigMonsterReward : public BeastWindow {
public:
	void InitView(const Obj<BeastRanking> &ranking, int64_t ownDamage);
	void OnBtnReceive() { CloseWindow(); }

	Ref<LabelBase> _labTime, _labMyRank, _myDamage, _myCoins, _nextTime, btnText;
	Ref<Image> userHead;
	Ref<Node> nextImg;

protected:
	void OnHide() override;

private:
	bool IsRanked() const { return _myRank.has_value(); }
	void ShowOwnRow();
	void CloseByItself();

	// The player's rank, if there is one.
	std::optional<int> _myRank;
};
}
