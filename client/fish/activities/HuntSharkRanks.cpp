/*
 * Fills the rankings of the shark hunt: the heroes with their prizes, the hardest single hits of
 * today, and those of yesterday in a window. The first two request their data at the start and are
 * filled when their event arrives, while yesterday's window reads what ActivityHuntShark already
 * holds. The rows of both hit lists share one way of showing a hit and one limit on their number.
 */
#include "HuntSharkRanks.h"

#include "ItemId.h"
#include "Items.h"
#include "Me.h"
#include "NetSender.h"
#include "Numbers.h"
#include "Popup.h"
#include "View.h"

using namespace std;

namespace Rivu {
using Hunt = ActivityHuntShark;

namespace {
	constexpr int MAX_ROWS = 6;
	// Used for today and yesterday alike: 10 hits give 6 rows, 4 give 4. The size also keeps the
	// row index within the list.
	int PlacesOf(const vector<Hunt::HurtItem> &items) { return min(int(items.size()), MAX_ROWS); }
}

void HuntSharkRankHero::OnStart() { NetSender::SendFishMsg("game", "getCNYRank"); }

void HuntSharkRankHero::OnList(Args)
{
	date->text = Hunt::date;
	rows->Fill(Hunt::Heroes(), {this, &HuntSharkRankHero::ShowRow});
	// Built from Me and the own rank, so the player gets this row without being among the heroes.
	own->Show({.rank = Hunt::myRank, .name = Me::name, .headUrl = Me::headUrl, .vip = Me::vipLevel, .value = Hunt::myScore, .isMe = true});
	ShowPrizes();
}

void HuntSharkRankHero::ShowRow(int i, Ref<Node> row)
{
	// `at` throws for an index past the end, so Heroes() must not exceed the size of this list.
	const auto &hero = Hunt::heros.at(size_t(i));
	row->Get<RankRow>()->Show({.rank = hero.rank,
		.name = hero.detail.name,
		.headUrl = hero.detail.headUrl,
		.vip = hero.detail.vip,
		.value = hero.detail.rankValue,
		.isMe = hero.userId == Me::userId});
}

void HuntSharkRankHero::ShowPrizes()
{
	// Pointers, icons and descriptions belong together by index, so the last two need an entry for
	// each prize that has a pointer. With 5 pointers and 3 prizes, the first 3 are filled and the
	// other 2 hidden.
	for(int i = 0; i < pointers.Size(); ++i) {
		pointers.At(i)->node->SetActive(i < Hunt::HeroPrizes());
		// Skips the rest, so that no prize past the last one is read.
		if(i >= Hunt::HeroPrizes())
			continue;
		const auto &prize = Hunt::heroItems[size_t(i)];
		// A prize is known by its item's name, from which id and picture are looked up.
		pointers.At(i)->DescribeItem(Config::GetItemId(prize.name));
		icons.At(i)->sprite = Asset::LoadSprite("atlas_icon", Config::GetItemIcon(prize.name));
		descs.At(i)->text = GetItemCount(prize.name, prize.count);
	}
}

// Valuable items show a name in place of a number.
Text HuntSharkRankHero::GetItemCount(const Text &itemName, int64_t itemCount)
{
	static const map<Text, const char *> NAMES{{ITEM_NAME<ItemId::MONTH_CARD>, "string_yuekaXtian"},
		{ITEM_NAME<ItemId::SHOP_RESET_CARD>, "string_shouchongchongzhika"}, {ITEM_NAME<ItemId::ARTIFACT_3>, "string_yuwangding"},
		{ITEM_NAME<ItemId::ARTIFACT_1>, "string_lianjinlu"}};
	auto name = NAMES.find(itemName);
	// A named item gets its count put into the configured text; all others show "x" and the
	// number.
	return name == NAMES.end() ? "x" + Numbers::Format(itemCount) : Texts::Format(Config::Str(name->second), {itemCount});
}

void HuntSharkRankHurtItem::Init(const Hunt::HurtItem &item)
{
	Show({.rank = item.rank, .name = item.userName, .headUrl = "", .value = item.score, .isMe = item.isMe});
	// The row of rank 6 stands for all the places from 6 to 10. This comes after Show, which is
	// given the plain 6.
	if(item.rank == MAX_ROWS)
		rank->text = "6-10";
	prize->sprite = Asset::LoadSprite("atlas_icon", item.itemIcon);
	count->text = "x" + Numbers::Format(item.itemCount);
}

void HuntSharkRankHurt::OnStart() { NetSender::SendFishMsg("game", "getCNYSingleDamageRank"); }

void HuntSharkRankHurt::OnList(Args)
{
	month->text = to_string(Hunt::month);
	day->text = to_string(Hunt::day);
	maxHurt->text = Numbers::Format(Hunt::maxHurt);
	// A rank of 0 or less means no place and shows a dash; 12 shows "#12".
	rank->text = Hunt::rank > 0 ? "#" + to_string(Hunt::rank) : "-";
	rows->Fill(PlacesOf(Hunt::hurtItems), {this, &HuntSharkRankHurt::ShowRow});
}

void HuntSharkRankHurt::OnBtnYesterday() { Popup::Show("ui_activity_hunt_shark", "yesterday"); }

void HuntSharkRankHurt::ShowRow(int i, Ref<Node> row)
{
	// A copy, so that the name set below does not get into the shared list.
	Hunt::HurtItem item = Hunt::hurtItems.at(size_t(i));
	// The last row covers several places, so it shows a common text and not one player's name.
	if(item.rank == MAX_ROWS)
		item.userName = Config::Str("string_qian10ming");
	row->Get<HuntSharkRankHurtItem>()->Init(item);
}

void HuntSharkYesterday::OnStart()
{
	// Takes the place of the rows when yesterday's list is empty.
	nobody->SetActive(Hunt::yesterday.empty());
	rows->Fill(PlacesOf(Hunt::yesterday), {this, &HuntSharkYesterday::ShowRow});
}

// Unlike today's rows, these keep the name that came with the hit, also at rank 6.
void HuntSharkYesterday::ShowRow(int i, Ref<Node> row) { row->Get<HuntSharkYesterdayItem>()->Init(Hunt::yesterday.at(size_t(i))); }

REFLECT(HuntSharkRankHeroItem, RankRow) {}

REFLECT(HuntSharkRankHero, Component)
{
	FIELDS(date, rows, own, pointers, icons, descs);
	ON_EVENT("update_ranking_data", OnList);
}

REFLECT(HuntSharkRankHurtItem, RankRow) { FIELDS(prize, count); }
// Adds no fields: the prize and its count come from the row of today's list.
REFLECT(HuntSharkYesterdayItem, HuntSharkRankHurtItem) {}

REFLECT(HuntSharkRankHurt, Component)
{
	FIELDS(rows, month, day, maxHurt, rank);
	METHODS(OnBtnYesterday);
	ON_EVENT("activity_cnysingdamagerank", OnList);
}

REFLECT(HuntSharkYesterday, WindowBase) { FIELDS(rows, nobody); }
}
