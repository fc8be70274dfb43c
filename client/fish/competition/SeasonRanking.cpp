/*
 * Fills a season's ranking from the server's Json, from the outside in. reset keeps the places and
 * fills the player's own row at once; the long list then asks ShowRow for a row by its index. A
 * row passes each of its prizes on to a reward slot, together with the rank, which picks the
 * chest.
 */
#include "SeasonRanking.h"

#include "Competitiondata.h"
#include "Items.h"
#include "Numbers.h"
#include "RankRow.h"
#include "View.h"

namespace Rivu {
void Competitionsetreward::setReward(const Json &reward, int32_t rank)
{
	Text name = reward.At("name").ToText();
	bool isChest = reward.Has("content");
	// A reward with content is drawn as a closed chest and without a count: rank 5 gives
	// "season-chest-2".
	icon->sprite = isChest ? "season-chest-" + std::to_string(Competitiondata::GetBoxId(rank)) : name == "user:chip" ? Text("coin")
		: name == "user:diamond" ? Text("diamond") : Asset::LoadSprite("atlas_icon", Config::GetItemIcon(name));
	count->text = isChest ? "" : Numbers::Short(reward.At("count").As<int64_t>());
}

void Competitionfillranklist::refreshRankItem(const Json &rankData, int32_t type, bool isMe)
{
	Ranked who;
	who.isMe = isMe;
	ReadMember(rankData, true, "rank", who.rank);
	ReadMember(rankData, false, "name", who.name);
	ReadMember(rankData, true, "propCnt", who.value);
	Ref<RankRow> place = node->Get<RankRow>();
	place->icon->sprite = Competitiondata::PropIcon(type);
	place->Show(who);
	Json prizes = rankData.At("rewards");
	for(int i = 0; i < rewards.Size(); ++i) {
		// With three slots and one prize the last two slots are hidden; prizes beyond the slots
		// are not shown.
		rewards.At(i)->node->SetActive(i < prizes.Size());
		if(i < prizes.Size())
			rewards.At(i)->setReward(prizes.At(i), who.rank);
	}
}

void Competitionranklist::reset(const Json &places, const Json &self, int32_t about)
{
	type = about;
	own->node->SetActive(bool(self));
	if(self) {
		// Must be known before the rows are filled, since ShowRow finds the player's row by
		// comparing ranks.
		ReadMember(self, true, "rank", selfRank);
		own->refreshRankItem(self, type, true);
	}
	rankData = places ? places.Items() : List<Json>();
	rows->Fill(rankData.Size(), {this, &Competitionranklist::ShowRow});
	rows->Refresh();
}

void Competitionranklist::ShowRow(int i, Ref<Node> row)
{
	const Json &place = rankData.At(i);
	row->Get<Competitionfillranklist>()->refreshRankItem(place, type, place.At("rank").As<int32_t>() == selfRank);
}

REFLECT(Competitionsetreward, Component) { FIELDS(icon, count); }
REFLECT(Competitionfillranklist, Component) { FIELDS(rewards); }
REFLECT(Competitionranklist, Component) { FIELDS(rows, own); }
}
