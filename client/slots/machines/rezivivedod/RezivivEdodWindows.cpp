/*
 * Writes the model's free_wild_cnt into the window's text when it starts; the other windows here
 * only register their classes.
 */
#include "RezivivEdodWindows.h"

#include "RezivivEdodModel.h"
#include "View.h"

namespace NS_FORTUNE_WILD {
void RezivivEdodTransToFreeGame::OnStart()
{
	SlotsActionWindow::OnStart();
	wild_count->text = Texts::Format(Config::Str("string_rezivivedod_with_frames"), {RezivivEdodModel::Inst().free_wild_cnt});
}

REFLECT(RezivivEdodTransToFreeGame, SlotsActionWindow) { FIELDS(wild_count); }
REFLECT(RezivivEdodSpineTrans, SlotsActionWindow) {}
REFLECT(RezivivEdodFreeGameAdd, SlotsActionWindow) {}
REFLECT(RezivivEdodFreeGameWin, SlotsActionWindow) {}
REFLECT(RezivivEdodRule, GameRule) {}
}
