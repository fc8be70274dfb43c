#include "SeasonRanking.h"

#include "Competitionbi.h"
#include "Competitiondata.h"
#include "SeasonItems.h"
#include "client/View.h"
#include "client/core/ItemId.h"
#include "client/core/Raise.h"
#include "client/models/Bag.h"
#include "client/tables/Items.h"
#include "client/tables/Readable.h"
#include "client/ui/ActivityTips.h"
#include "client/ui/AmountText.h"
#include "client/ui/RankRow.h"
#include "client/ui/UI.h"

using namespace std;

namespace Rivu {
namespace {
	// Wings are lent for hours.
	Text FormatCount(int32_t itemId, int64_t count)
	{
		return ItemId::IsWing(itemId) ? Readable::RentalTime(count) : Readable::FormatNumber(count);
	}

	// A count, or the least and the most that there can be.
	Text DescribeCount(const SeasonReward &reward, int32_t itemId)
	{
		if(reward.count)
			return FormatCount(itemId, reward.count);
		if(reward.range.size() != 2)
			return "";
		return FormatCount(itemId, reward.range[0]) + "-" + FormatCount(itemId, reward.range[1]);
	}
}

void Competitionsetreward::setReward(const SeasonReward &reward, int32_t rank)
{
	if(reward.IsChest())
		ShowChest(rank);
	else
		ShowItem(reward);
	if(Ref<competitionCustomReward> chest = node->Get<competitionCustomReward>()) {
		chest->SetEnabled(reward.IsChest());
		chest->Id = rank;
		chest->content = reward.content;
	}
}

Text Competitionsetreward::PictureFor(const Text &name)
{
	switch(Config::GetMoneyId(name)) {
		case CurrencyId::COINS: return "coin";
		case CurrencyId::DIAMONDS: return "diamond";
		default: return Asset::LoadSprite("atlas_icon", Config::GetItemIcon(name));
	}
}

void Competitionsetreward::Fill(Ref<Node> row, const SeasonRewards &rewards, int32_t rank, const Text &itemTemplate)
{
	DestroyChildren(row);
	for(const Obj<SeasonReward> &reward : rewards) {
		const Text templateName = itemTemplate + (reward->IsChest() ? "_custom" : "");
		if(auto cell = Asset::LoadPrefab<Competitionsetreward>(row, Competitiondata::GetPrefabBundleType(), templateName))
			cell->setReward(*reward, rank);
	}
}

void Competitionsetreward::ShowChest(int32_t rank)
{
	icon->sprite = "season-chest-" + to_string(Competitiondata::GetBoxId(rank));
	count->text = "";
	DescribeItem(0);
}

void Competitionsetreward::ShowItem(const SeasonReward &reward)
{
	const int32_t itemId = Config::GetItemId(reward.name);
	icon->sprite = PictureFor(reward.name);
	if(reward.count && !ItemId::IsWing(itemId))
		ShowAmount(count, reward.count);
	else
		count->text = DescribeCount(reward, itemId);
	DescribeItem(itemId);
}

void Competitionsetreward::DescribeItem(int32_t itemId)
{
	if(Ref<ActivityTipsPointer> tips = node->Get<ActivityTipsPointer>())
		tips->DescribeItem(itemId);
}

void competitionCustomReward::OnPointerDown(const Pointer &)
{
	Raise(ChestPressed{.position = node->WorldPos(), .rank = Id, .content = content});
}

void Competitoncustomrewarditem::OnBtn() { Competitionbi::previewBoxRewardBI(); }

void Competitoncustomrewardinfo::onShow(const ChestPressed &chest)
{
	Competitionsetreward::Fill(rewards, chest.content, chest.rank);
	node->SetWorldPos({chest.position.x, chest.position.y, node->WorldPos().z});
	MoveInward();
	node->ToLast();
	// The box appears in the next frame. From then on, a press beside it closes it.
	autoHide = false;
	bg->SetActive(false);
}

// The box stays between the window's title and its foot; its tip still points at the chest.
void Competitoncustomrewardinfo::MoveInward()
{
	constexpr float DISTANCE_FROM_MIDDLE = 40;
	const float inward = node->WorldPos().y > UI::canvas->WorldPos().y ? -DISTANCE_FROM_MIDDLE : DISTANCE_FROM_MIDDLE;
	bg->localPos.y = inward;
	if(Ref<Node> tip = bg->Find("tip"))
		tip->localPos.y = -inward;
}

void Competitionrankanim::Show(int32_t from, int32_t to)
{
	node->SetActive(from != to);
	upgradeArrow->SetActive(to < from);
	downArrow->SetActive(to > from);
	places->text = to_string(abs(to - from));
	Cancel(&Competitionrankanim::remover);
	if(shownSeconds > 0)
		CallIn(&Competitionrankanim::remover, shownSeconds);
}

void Competitionfillranklist::refreshRankItem(const SeasonRank &entry, Competitiondata::PropType type, bool isMe)
{
	RankedPlayer player;
	player.isMe = isMe;
	player.rank = entry.rank;
	player.name = entry.name;
	player.value = entry.propCnt;

	Ref<RankRow> row = node->Get<RankRow>();
	row->icon->sprite = SeasonItems::Icon(type);
	row->Show(player);

	for(int i = 0; i < rewards.Size(); ++i) {
		rewards.At(i)->node->SetActive(i < entry.rewards.Size());
		if(i < entry.rewards.Size())
			rewards.At(i)->setReward(*entry.rewards.At(i), entry.rank);
	}
}

void Competitionranklist::reset(const vector<SeasonRank> &newRanking, OwnRank ownRank, Competitiondata::PropType propType)
{
	type = propType;
	selfRank = ownRank;
	ranking = newRanking;
	rows->Fill(int(ranking.size()), {this, &Competitionranklist::ShowRow});
}

bool Competitionranklist::IsScrolled() const
{
	constexpr float TOLERANCE = 20;
	return rows->node->localPos.y > TOLERANCE;
}

bool Competitionranklist::IsOwnRowVisible() const
{
	const auto ownPlace = ranges::find(ranking, selfRank.now, &SeasonRank::rank);
	return ownPlace != ranking.end() && IsVisible(rows->RowOf(int(ownPlace - ranking.begin())));
}

void Competitionranklist::ShowRow(int i, Ref<Node> row)
{
	const SeasonRank &player = ranking[i];
	const bool isOwn = player.rank == selfRank.now;
	row->Get<Competitionfillranklist>()->refreshRankItem(player, type, isOwn);
	// The same rank twice shows no arrow.
	const int32_t previousRank = isOwn && selfRank.before ? selfRank.before : selfRank.now;
	if(Ref<Competitionrankanim> animation = row->FindFirst<Competitionrankanim>(WITH_HIDDEN))
		animation->Show(previousRank, selfRank.now);
}

bool Competitionranklist::IsVisible(Ref<Node> row) const
{
	constexpr float TOLERANCE = 10;
	if(!row)
		return false;
	const Rect visible = node->Get<ScrollView>()->VisiblePart();
	const float half = row->Size().y / 2;
	const float middle = -row->localPos.y + half * (2 * row->pivot.y - 1);
	return middle - half > visible.top - TOLERANCE && middle + half < visible.bottom + TOLERANCE;
}

REFLECT(Competitionsetreward, Component) { FIELDS(icon, count); }
REFLECT(competitionCustomReward, Component) { FIELDS(Id); }
REFLECT(Competitoncustomrewarditem, Component) { METHODS(OnBtn); }

REFLECT(Competitoncustomrewardinfo, customeRewardInfoTip)
{
	FIELDS(rewards);
	HEARS(ChestPressed, onShow);
}

REFLECT(Competitionrankanim, Component) { FIELDS(upgradeArrow, downArrow, places, shownSeconds); }
REFLECT(Competitionfillranklist, Component) { FIELDS(rewards); }
REFLECT(Competitionranklist, Component) { FIELDS(rows); }
}
