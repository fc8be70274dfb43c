/*
 * Fills the cells that show a season's rewards, in rows built from prefabs. Fill picks a template
 * by the kind of reward and hands each loaded cell its reward and rank. The cell then shows either
 * a chest, whose picture depends on the rank, or an item with its picture and amount.
 */
#include "Competitionsetreward.h"

#include "SeasonChests.h"
#include "client/View.h"
#include "client/core/ItemId.h"
#include "client/drops/DropRing.h"
#include "client/tables/Items.h"
#include "client/tables/Readable.h"
#include "client/ui/tips/ActivityTips.h"
#include "client/ui/widgets/ShowAmount.h"

using namespace std;

namespace Rivu {
namespace {
	// Wings are lent for hours.
	Text FormatCount(int itemId, int64_t count)
	{
		return ItemId::IsWing(itemId) ? Readable::RentalTime(count) : Readable::FormatNumber(count);
	}

	// A count, or the least and the most that there can be.
	Text DescribeCount(const SeasonReward &reward, int itemId)
	{
		// A fixed count wins over a range. A range needs exactly two values, so 10 and 20 become
		// "10-20"; otherwise the text stays empty.
		if(reward.count)
			return FormatCount(itemId, reward.count);
		if(reward.range.size() != 2)
			return "";
		return FormatCount(itemId, reward.range[0]) + "-" + FormatCount(itemId, reward.range[1]);
	}
}

void Competitionsetreward::setReward(const SeasonReward &reward, int rank)
{
	if(reward.IsChest())
		ShowChest(rank);
	else
		ShowItem(reward);
	// The component is optional in the template. It gets the rank and the content for the box that
	// opens at a press, and is switched off for plain items.
	if(Ref<competitionCustomReward> chest = node->Get<competitionCustomReward>()) {
		chest->SetEnabled(reward.IsChest());
		chest->Id = rank;
		chest->content = reward.content;
	}
}

void Competitionsetreward::Fill(Ref<Node> row, const SeasonRewards &rewards, int rank, const Text &itemTemplate)
{
	// Old cells go first, or filling the row again would add to them.
	DestroyChildren(row);
	for(const Obj<SeasonReward> &reward : rewards) {
		const Text templateName = itemTemplate + (reward->IsChest() ? "_custom" : "");
		if(auto cell = Asset::LoadPrefab<Competitionsetreward>(row, Competitiondata::GetPrefabBundleType(), templateName))
			cell->setReward(*reward, rank);
	}
}

void Competitionsetreward::ShowChest(int rank)
{
	icon->sprite = "season-chest-" + to_string(Competitiondata::GetBoxId(rank));
	count->text = "";
	// A chest stands for no single item, so the tip gets 0 in place of an item's id.
	DescribeItem(0);
}

void Competitionsetreward::ShowItem(const SeasonReward &reward)
{
	const int itemId = Config::GetItemId(reward.name);
	icon->sprite = DropRing::RewardPicture(reward.name);
	// Wings need the rental format and ranges have no single count, so both are written as plain
	// text instead.
	if(reward.count && !ItemId::IsWing(itemId))
		ShowAmount(count, reward.count);
	else
		count->text = DescribeCount(reward, itemId);
	DescribeItem(itemId);
}

void Competitionsetreward::DescribeItem(int itemId)
{
	if(Ref<ActivityTipsPointer> tips = node->Get<ActivityTipsPointer>())
		tips->DescribeItem(itemId);
}

REFLECT(Competitionsetreward, Component) { FIELDS(icon, count); }
}
