// The hunt's rankings: by total damage, and by the hardest hit of the day.
#pragma once

#include "ActivityHuntShark.h"
#include "client/ui/tips/ActivityTips.h"
#include "client/ui/widgets/RankRow.h"
#include "client/ui/windows/WindowBase.h"
#include "engine/ui/LongList.h"

namespace Rivu {
// A rank in the ranking by total damage.
class HuntSharkRankHeroItem : public RankRow {};

// The tab with the ranking by total damage.
class HuntSharkRankHero : public Component {
public:
	void OnStart() override;
	void OnList();

	Ref<Label> date;
	Ref<LongList> rows;
	Ref<RankRow> own;
	// Rewards of the top ranks.
	SharedList<Ref<ActivityTipsPointer>> pointers;
	SharedList<Ref<Image>> icons;
	SharedList<Ref<Label>> descs;

private:
	static Text GetItemCount(const Text &itemName, int64_t itemCount);
	void ShowRow(int i, Ref<Node> row);
	void PlaceOwnRow();
	void ShowRewards();
};

// A row with its reward.
class HuntSharkRankHurtItem : public RankRow {
public:
	void Init(const HurtItem &item);

	Ref<Image> reward;
	Ref<Label> count;
};

// A rank in yesterday's ranking.
class HuntSharkYesterdayItem : public HuntSharkRankHurtItem {};

// The tab with today's ranking by the hardest hit.
class HuntSharkRankHurt : public Component {
public:
	void OnStart() override;
	void OnList();
	void OnBtnYesterday();

	Ref<LongList> rows;
	Ref<Label> month, day, maxHurt, rank;

private:
	void ShowRow(int i, Ref<Node> row);
};

// The window with yesterday's ranking by the hardest hit.
class HuntSharkYesterday : public WindowBase {
public:
	void OnStart() override;

	Ref<LongList> rows;
	// Shown if the ranking is empty.
	Ref<Node> nobody;

private:
	void ShowRow(int i, Ref<Node> row);
};
}
