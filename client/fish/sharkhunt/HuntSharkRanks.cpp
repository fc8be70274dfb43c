/*
 * Draws the hunt's two ranking tabs and the window with yesterday's hunters. A tab requests its
 * ranking when it starts and draws it once the matching event says that ActivityHuntShark holds
 * the answer. The lists then ask for their rows by index, and each row reads its entry from that
 * shared state. Yesterday's window sends no request: it shows what the last answer about the
 * hardest hits has brought.
 */
#include "HuntSharkRanks.h"

#include "HuntSharkSender.h"
#include "client/View.h"
#include "client/core/ItemId.h"
#include "client/core/Numbers.h"
#include "client/player/Me.h"
#include "client/tables/ItemPicture.h"
#include "client/tables/Items.h"
#include "client/ui/windows/Popup.h"

using namespace std;

namespace Rivu {
void HuntSharkRankHero::OnStart() { NetSender::RequestSharkDamageRanking(); }

void HuntSharkRankHero::OnList()
{
	date->text = ActivityHuntShark::date();
	rows->Fill(ActivityHuntShark::DamageRankingSize(), {this, &HuntSharkRankHero::ShowRow});

	// The player's own row takes name, picture and VIP level from Me, so it can be shown for
	// somebody who is not in the list.
	own->Show({
		.rank = ActivityHuntShark::damageRanking().myRank,
		.name = Me::name(),
		.headUrl = Me::headUrl(),
		.vip = Me::vip().level,
		.value = ActivityHuntShark::damageRanking().myScore,
		.isMe = true,
	});

	PlaceOwnRow();
	ShowRewards();
}

Text HuntSharkRankHero::GetItemCount(const Text &itemName, int64_t itemCount)
{
	// Valuable items show a name in place of a number.
	static const map<Text, const char *> NAMES{
		{ITEM_NAME<ItemId::MONTH_CARD>, "string_yuekaXtian"},
		{ITEM_NAME<ItemId::SHOP_RESET_CARD>, "string_shouchongchongzhika"},
		{ITEM_NAME<ItemId::ARTIFACT_3>, "string_yuwangding"},
		{ITEM_NAME<ItemId::ARTIFACT_1>, "string_lianjinlu"},
	};
	auto name = NAMES.find(itemName);
	// The count goes into the named texts as well, as the argument of their format.
	return name == NAMES.end() ? "x" + Numbers::Format(itemCount) : Texts::Format(Config::Str(name->second), {itemCount});
}

void HuntSharkRankHero::ShowRow(int i, Ref<Node> row)
{
	const auto &hero = ActivityHuntShark::damageRanking().heros.at(i);
	row->Get<RankRow>()->Show({
		.rank = hero.rank,
		.name = hero.detail.name,
		.headUrl = hero.detail.headUrl,
		.vip = hero.detail.vip,
		.value = hero.detail.rankValue,
		.isMe = hero.userId == Me::userId(),
	});
}

// Among the first, the player is in view already, and the list takes the room of the row below it, down to the window's frame.
void HuntSharkRankHero::PlaceOwnRow()
{
	constexpr int ROWS_IN_VIEW = 3;
	constexpr float ROW_GAP = 9, FRAME_GAP = 11;
	const int ownRank = ActivityHuntShark::damageRanking().myRank;
	// Rank 0 or less does not count as listed, so the separate row stays visible then.
	const bool isListed = ownRank > 0 && ownRank <= ROWS_IN_VIEW;
	own->node->SetActive(!isListed);

	const Ref<Node> list = rows->node->Parent();
	const float halfRow = own->node->size.y / 2;
	// Positions are centres, so half the height leads to an edge. The top edge is kept, which lets
	// this run again after each answer without the list drifting.
	const float top = list->localPos.y + list->size.y / 2;
	// Take a list with its top at 200 and an own row 80 high at -250. If the row is shown, the
	// bottom is -250 + 40 + 9 = -201 and the height 401. If it is hidden, the bottom is -250 - 40
	// - 11 = -301 and the height 501.
	const float bottom = own->node->localPos.y + (isListed ? -halfRow - FRAME_GAP : halfRow + ROW_GAP);
	list->size.y = top - bottom;
	list->localPos.y = (top + bottom) / 2;
}

void HuntSharkRankHero::ShowRewards()
{
	// The three lists run in parallel, so `icons` and `descs` need an entry for each pointer that
	// gets a reward. With 3 pointers and 2 rewards, the third pointer is hidden and its reward is
	// not looked up.
	for(int i = 0; i < pointers.Size(); ++i) {
		pointers.At(i)->node->SetActive(i < ActivityHuntShark::DamageRewardCount());
		if(i >= ActivityHuntShark::DamageRewardCount())
			continue;
		const auto &reward = ActivityHuntShark::damageRanking().heroItems[i];
		pointers.At(i)->DescribeItem(Config::GetItemId(reward.name));
		icons.At(i)->sprite = ItemPicture::Of(Config::GetItemId(reward.name));
		descs.At(i)->text = GetItemCount(reward.name, reward.count);
	}
}

void HuntSharkRankHurtItem::Init(const HurtItem &item)
{
	Show({.rank = item.rank, .name = item.userName, .headUrl = "", .value = item.score, .isMe = item.isMe});
	// One entry can stand for a span of ranks: 4 with a last rank of 10 reads "4-10". This comes
	// after `Show`, which is given the first rank only.
	if(item.lastRank > item.rank)
		rank->text = to_string(item.rank) + "-" + to_string(item.lastRank);
	reward->sprite = item.itemIcon;
	count->text = "x" + Numbers::Format(item.itemCount);
}

void HuntSharkRankHurt::OnStart() { NetSender::RequestSharkHitRanking(); }

void HuntSharkRankHurt::OnList()
{
	const SharkHitRanking &ranking = ActivityHuntShark::hitRanking();
	month->text = to_string(ranking.month);
	day->text = to_string(ranking.day);
	maxHurt->text = Numbers::Format(ranking.maxHurt);
	// A rank of 0 means no place yet: 7 reads "#7", 0 reads "-".
	rank->text = ranking.rank > 0 ? "#" + to_string(ranking.rank) : "-";
	rows->Fill(ActivityHuntShark::HitRankingSize(), {this, &HuntSharkRankHurt::ShowRow});
}

void HuntSharkRankHurt::OnBtnYesterday() { Popup::Show("ui_activity_hunt_shark", "yesterday"); }

void HuntSharkRankHurt::ShowRow(int i, Ref<Node> row)
{
	row->Get<HuntSharkRankHurtItem>()->Init(ActivityHuntShark::hitRanking().hurtItems.at(i));
}

void HuntSharkYesterday::OnStart()
{
	// An empty list is a normal case, and shows `nobody` over no rows.
	const vector<HurtItem> &ranks = ActivityHuntShark::hitRanking().yesterday;
	nobody->SetActive(ranks.empty());
	rows->Fill(int(ranks.size()), {this, &HuntSharkYesterday::ShowRow});
}

void HuntSharkYesterday::ShowRow(int i, Ref<Node> row)
{
	row->Get<HuntSharkYesterdayItem>()->Init(ActivityHuntShark::hitRanking().yesterday.at(i));
}

REFLECT(HuntSharkRankHeroItem, RankRow) {}

REFLECT(HuntSharkRankHero, Component)
{
	FIELDS(date, rows, own, pointers, icons, descs);
	ON_EVENT("update_ranking_data", OnList);
}

REFLECT(HuntSharkRankHurtItem, RankRow) { FIELDS(reward, count); }
REFLECT(HuntSharkYesterdayItem, HuntSharkRankHurtItem) {}

REFLECT(HuntSharkRankHurt, Component)
{
	FIELDS(rows, month, day, maxHurt, rank);
	METHODS(OnBtnYesterday);
	ON_EVENT("activity_cnysingdamagerank", OnList);
}

REFLECT(HuntSharkYesterday, WindowBase) { FIELDS(rows, nobody); }
}
