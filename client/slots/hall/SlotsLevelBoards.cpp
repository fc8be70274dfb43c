/*
 * Fills the two level boards from SlotsLevelModel as they start, and takes a board away when the
 * player dismisses it. The values are read once, so an open board does not follow later changes of
 * the model.
 */
#include "SlotsLevelBoards.h"

#include "Numbers.h"
#include "SlotsLevelModel.h"
#include "View.h"

namespace NS_SLOTS {
using namespace Rivu;

void SlotsLevelDetail::OnStart()
{
	needExp->text = Numbers::Grouped(SlotsLevelModel::Inst().user_level_exp);
	nextLevelReward->text = Numbers::Grouped(SlotsLevelModel::Inst().next_level_gain_coin);
}

void SlotsLevelDetail::OnBtnHideBoard()
{
	anim->Play("LevelDetailBoard_hide");
	// Removing the node at once would cut off the hide clip.
	CallIn(&SlotsLevelDetail::Remove, 0.5f);
}

void SlotsLevelMax::OnStart() { maxLevelExp->text = Numbers::Grouped(SlotsLevelModel::Inst().total_exp); }

void SlotsLevelMax::OnBtnHideBoard()
{
	anim->Play("LevelDetailBoard_hide");
	CallIn(&SlotsLevelMax::Remove, 0.5f);
}

REFLECT(SlotsLevelDetail, Component)
{
	FIELDS(needExp, nextLevelReward, anim);
	METHODS(OnBtnHideBoard);
}
REFLECT(SlotsLevelMax, Component)
{
	FIELDS(maxLevelExp, anim);
	METHODS(OnBtnHideBoard);
}
}
