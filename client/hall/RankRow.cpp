/*
 * Fills one row of a ranking from a Ranked, and skips the optional parts that the row's template
 * does not have; rank, name and value must be there.
 */
#include "RankRow.h"

#include "Numbers.h"
#include "View.h"
#include "WebPictures.h"

using namespace std;

namespace Rivu {
void RankRow::Show(const Ranked &who)
{
	static constexpr const char *MEDALS[] = {"medal-1", "medal-2", "medal-3"};
	// Also guards the index below: rank 2 takes MEDALS[1], while 0 and 4 hide the medal.
	bool isFirst = who.rank >= 1 && who.rank <= 3;
	if(medal) {
		medal->node->SetActive(isFirst);
		if(isFirst)
			medal->sprite = MEDALS[who.rank - 1];
	}
	if(crown)
		crown->SetActive(who.rank == 1);
	rank->text = who.rank > 0 ? to_string(who.rank) : "-";
	name->ShowPlain(who.name.empty() ? "***" : who.name);
	value->text = Numbers::Grouped(who.value);
	if(level) {
		level->node->SetActive(who.level > 0);
		level->text = "Lv." + to_string(who.level);
	}
	if(vip) {
		vip->SetActive(who.vip > 0);
		vip->Find("text")->Get<Label>()->text = "VIP " + to_string(who.vip);
	}
	if(own)
		own->SetActive(who.isMe);
	if(photo) {
		// Set before the head picture is asked for, so a row that is filled again does not keep
		// the face of the one before.
		photo->sprite = "fox";
		WebPictures::SetHeadSprite(who.headUrl, photo);
	}
}

REFLECT(RankRow, Component) { FIELDS(medal, photo, icon, crown, vip, own, rank, name, level, value); }
}
