/*
 * Writes the player's gold and diamonds into two labels when enabled; either of the two change
 * events refreshes both.
 */
#include "GameUITestChip.h"

#include "client/View.h"
#include "client/core/Numbers.h"
#include "client/player/Me.h"

namespace Rivu {
void GameUITestChip::Show()
{
	textChip->text = "金币:" + Numbers::Format(Me::gold());
	textDiamond->text = "钻石:" + Numbers::Format(Me::diamond());
}

REFLECT(GameUITestChip, Component)
{
	FIELDS(textChip, textDiamond);
	ON_EVENT("text_gold_info_chg", Show);
	ON_EVENT("text_diamond_info_chg", Show);
}
}
