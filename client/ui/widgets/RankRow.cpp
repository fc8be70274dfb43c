/*
 * Fills a ranking row from one RankedPlayer, starting with the rank that RankRow inherits. Rows
 * are filled anew, so each optional node is switched both on and off. Templates must have `rank`,
 * `name` and `value`; the other fields used here may be null.
 */
#include "RankRow.h"

#include "client/View.h"
#include "client/assets/WebPictures.h"
#include "client/core/Numbers.h"
#include "client/tables/Readable.h"

using namespace std;

namespace Rivu {
void ActivityRank::SetRank(int position)
{
	static constexpr const char *MEDALS[] = {"medal-1", "medal-2", "medal-3"};
	// Keeps the index in range: position 3 takes MEDALS[2], while 0 and 4 take none. The number is
	// written beside a medal, too.
	const bool hasMedal = position >= 1 && position <= int(size(MEDALS));
	if(medal) {
		medal->node->SetActive(hasMedal);
		if(hasMedal)
			medal->sprite = MEDALS[position - 1];
	}

	const bool isRanked = position > 0;
	// A template with `outRank` shows that node for an unranked player, others a dash.
	const Text noRank = outRank ? "" : "-";
	rank->text = isRanked ? to_string(position) : noRank;
	if(outRank)
		outRank->SetActive(!isRanked);
}

void RankRow::Show(const RankedPlayer &player)
{
	SetRank(player.rank);
	if(crown)
		crown->SetActive(player.rank == 1);
	name->ShowPlain(player.name.empty() ? "***" : player.name);
	value->text = Numbers::Format(player.value);

	if(level) {
		level->node->SetActive(player.level > 0);
		level->text = Readable::Level(player.level);
	}
	if(vip) {
		// A player with a level shows the badge even at VIP 0; it goes only when neither is above
		// 0.
		vip->SetActive(player.vip > 0 || player.level > 0);
		vip->Find("text")->Get<Label>()->text = Readable::Vip(player.vip);
	}

	if(own)
		own->SetActive(player.isMe);
	if(photo)
		WebPictures::ShowPlayer(player.name, player.headUrl, player.isMe, photo);
}

REFLECT(ActivityRank, Component) { FIELDS(medal, rank, outRank); }
REFLECT(RankRow, ActivityRank) { FIELDS(photo, icon, crown, vip, own, name, level, value); }
}
