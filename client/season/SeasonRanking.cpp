#include "SeasonRanking.h"

#include "ActivityTips.h"
#include "Bag.h"
#include "Competitionbi.h"
#include "Competitiondata.h"
#include "ItemId.h"
#include "Items.h"
#include "RankRow.h"
#include "Readable.h"
#include "View.h"

namespace Rivu {
using Data = Competitiondata;

Text Competitionsetreward::Picture(const Text &name)
{
	return name == "user:chip" ? "coin" : name == "user:diamond" ? "diamond" : Asset::LoadSprite("atlas_icon", Config::GetItemIcon(name));
}

namespace {
	Text Amount(int32_t itemId, int64_t count)
	{
		constexpr int HOURS_PER_DAY = 24;
		return ItemId::IsWing(itemId) ? Texts::Format(Config::Str("string_Xtian"), count / HOURS_PER_DAY) : Readable::FormatNumber(count);
	}
}

void Competitionsetreward::setReward(const Json &reward, int32_t rank)
{
	Text name = reward.At("name").ToText();
	Json content = reward.At("content");
	int32_t itemId = content ? 0 : Config::GetItemId(name);
	icon->sprite = content ? "season-chest-" + std::to_string(Data::GetBoxId(rank)) : Picture(name);
	Json range = reward.At("range");
	count->text = content     ? ""
		: reward.Has("count") ? Amount(itemId, reward.At("count").As<int64_t>())
		: range && range.Size() == 2
		? Amount(itemId, range.At(0).As<int64_t>()) + "-" + Amount(itemId, range.At(1).As<int64_t>())
		: "";
	if(Ref<competitionCustomReward> chest = node->Get<competitionCustomReward>()) {
		chest->SetEnabled(bool(content));
		chest->Id = rank;
		chest->content = content;
	}
	if(Ref<ActivityTipsPointer> tips = node->Get<ActivityTipsPointer>())
		tips->DescribeItem(itemId);
}

void Competitionsetreward::Fill(Ref<Node> row, const Json &rewards, int32_t rank)
{
	DestroyChildren(row);
	if(rewards)
		for(const Json &reward : rewards.Items())
			if(auto cell = Asset::LoadPrefab<Competitionsetreward>(row, Data::GetPrefabBundleType(),
				   reward.Has("content") ? "reward_item_custom" : "reward_item"))
				cell->setReward(reward, rank);
}

void competitionCustomReward::OnPointerDown(const Pointer &)
{
	EventCenter::Trigger(Data::SHOW_CUSTOM_REWARD_INFO, {node->WorldPos(), Id, content});
}

void Competitoncustomrewarditem::OnBtn() { Competitionbi::previewBoxRewardBI(); }

void Competitoncustomrewardinfo::onShow(Args args)
{
	Competitionsetreward::Fill(rewards, args.At(2).As<Json>(), args.At(1).As<int32_t>());
	Vec3 at = args.At(0).As<Vec3>();
	at.z = node->WorldPos().z;
	node->SetWorldPos(at);
	node->ToLast();
	// The box appears in the next frame. From then on, a press beside it closes it.
	autoHide = false;
	bg->SetActive(false);
}

void Competitionrankanim::Show(int32_t from, int32_t to)
{
	node->SetActive(from != to);
	upgradeArrow->SetActive(to < from);
	downArrow->SetActive(to > from);
	places->text = std::to_string(std::abs(to - from));
	Cancel(&Competitionrankanim::remover);
	if(stays > 0)
		CallIn(&Competitionrankanim::remover, stays);
}

void Competitionfillranklist::refreshRankItem(const Json &rankData, int32_t type, bool isMe)
{
	Ranked who;
	who.isMe = isMe;
	ReadRequiredMember(rankData, "rank", who.rank);
	ReadMember(rankData, "name", who.name);
	ReadRequiredMember(rankData, "propCnt", who.value);
	Ref<RankRow> place = node->Get<RankRow>();
	place->icon->sprite = Data::PropIcon(type);
	place->Show(who);
	Json prizes = rankData.At("rewards");
	for(int i = 0; i < rewards.Size(); ++i) {
		rewards.At(i)->node->SetActive(i < prizes.Size());
		if(i < prizes.Size())
			rewards.At(i)->setReward(prizes.At(i), who.rank);
	}
}

void Competitionranklist::reset(const Json &places, int32_t own, int32_t about)
{
	type = about;
	selfRank = own;
	rankData = places ? places.Items() : List<Json>();
	rows->Fill(rankData.Size(), {this, &Competitionranklist::ShowRow});
}

void Competitionranklist::ShowRow(int i, Ref<Node> row)
{
	const Json &place = rankData.At(i);
	bool isOwn = place.At("rank").As<int32_t>() == selfRank;
	row->Get<Competitionfillranklist>()->refreshRankItem(place, type, isOwn);
	if(Ref<Competitionrankanim> climb = row->FindFirst<Competitionrankanim>(true))
		climb->Show(isOwn && cameFrom ? cameFrom : selfRank, selfRank);
}

bool Competitionranklist::ShowsOwn() const
{
	constexpr float TOLERANCE = 10;
	for(int i = 0; i < rankData.Size(); ++i)
		if(Ref<Node> row = rankData.At(i).At("rank").As<int32_t>() == selfRank ? rows->RowOf(i) : nullptr) {
			Rect shown = node->Get<ScrollView>()->VisiblePart();
			float half = row->Size().y / 2, middle = -row->localPos.y + half * (2 * row->pivot.y - 1);
			return middle - half > shown.top - TOLERANCE && middle + half < shown.bottom + TOLERANCE;
		}
	return false;
}

bool Competitionranklist::IsScrolled() const
{
	constexpr float TOLERANCE = 20;
	return rows->node->localPos.y > TOLERANCE;
}

REFLECT(Competitionsetreward, Component) { FIELDS(icon, count); }
REFLECT(competitionCustomReward, Component) { FIELDS(Id); }
REFLECT(Competitoncustomrewarditem, Component) { METHODS(OnBtn); }

REFLECT(Competitoncustomrewardinfo, customeRewardInfoTip)
{
	FIELDS(rewards);
	ON_EVENT("show_custom_reward_info", onShow);
}

REFLECT(Competitionrankanim, Component) { FIELDS(upgradeArrow, downArrow, places, stays); }
REFLECT(Competitionfillranklist, Component) { FIELDS(rewards); }
REFLECT(Competitionranklist, Component) { FIELDS(rows); }
}
