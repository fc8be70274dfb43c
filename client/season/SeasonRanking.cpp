/*
 * Draws a season's ranking as a list of rows. reset stores the ranking and fills the list through
 * ShowRow, which hands the entry to Competitionfillranklist and the change of rank to
 * Competitionrankanim. IsScrolled and IsOwnRowVisible tell how the list stands at the moment.
 */
#include "SeasonRanking.h"

#include "SeasonItemLook.h"
#include "client/View.h"
#include "client/ui/widgets/RankRow.h"

using namespace std;

namespace Rivu {
void Competitionrankanim::Show(int from, int to)
{
	node->SetActive(from != to);
	upgradeArrow->SetActive(to < from);
	downArrow->SetActive(to > from);
	places->text = to_string(abs(to - from));
	// Stops the timer of an earlier Show, which could otherwise end this one too soon. With
	// shownSeconds of 0 or less no new timer starts.
	Cancel(&Competitionrankanim::remover);
	if(shownSeconds > 0)
		CallIn(&Competitionrankanim::remover, shownSeconds);
}

void Competitionfillranklist::refreshRankItem(const SeasonRank &entry, SeasonItem type, bool isMe)
{
	Ref<RankRow> row = node->Get<RankRow>();
	row->icon->sprite = SeasonItemLook::Icon(type);
	row->Show({.rank = entry.rank, .name = entry.name, .headUrl = "", .value = entry.propCnt, .isMe = isMe});

	for(int i = 0; i < rewards.Size(); ++i) {
		rewards.At(i)->node->SetActive(i < entry.rewards.Size());
		if(i < entry.rewards.Size())
			rewards.At(i)->setReward(*entry.rewards.At(i), entry.rank);
	}
}

void Competitionranklist::reset(const vector<SeasonRank> &newRanking, OwnRank ownRank, SeasonItem propType)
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
	// The search goes by rank, not by index. A player outside the list has no row and counts as
	// not visible.
	const auto ownPlace = ranges::find(ranking, selfRank.now, &SeasonRank::rank);
	return ownPlace != ranking.end() && IsVisible(rows->RowOf(int(ownPlace - ranking.begin())));
}

void Competitionranklist::ShowRow(int i, Ref<Node> row)
{
	const SeasonRank &player = ranking[i];
	const bool isOwn = player.rank == selfRank.now;
	row->Get<Competitionfillranklist>()->refreshRankItem(player, type, isOwn);
	// The same rank twice shows no arrow.
	const int rankBefore = isOwn ? selfRank.before.value_or(selfRank.now) : selfRank.now;
	// Hidden ones are included because Show itself hides the node when the ranks are equal. Other
	// players' rows pass through it too, so a reused row loses its old arrow.
	if(Ref<Competitionrankanim> animation = row->FindFirst<Competitionrankanim>(WITH_HIDDEN))
		animation->Show(rankBefore, selfRank.now);
}

bool Competitionranklist::IsVisible(Ref<Node> row) const
{
	constexpr float TOLERANCE = 10;
	if(!row)
		return false;
	const Rect visible = node->Get<ScrollView>()->VisiblePart();
	const float half = row->WholeSize().y / 2;
	// Gets from the pivot to the row's middle, counted downwards: a row 100 high at y -200 with
	// its pivot at the top (1) has its middle at 250 and covers 200 to 300.
	const float middle = -row->localPos.y + half * (2 * row->pivot.y - 1);
	return middle - half > visible.top - TOLERANCE && middle + half < visible.bottom + TOLERANCE;
}

REFLECT(Competitionrankanim, Component) { FIELDS(upgradeArrow, downArrow, places, shownSeconds); }
REFLECT(Competitionfillranklist, Component) { FIELDS(rewards); }
REFLECT(Competitionranklist, Component) { FIELDS(rows); }
}
