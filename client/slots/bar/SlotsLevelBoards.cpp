/*
 * Fills the level boards with numbers from SlotsLevelModel or from a given LevelUp. The boards of
 * the standing go when a tap has played their closing clip, the reward board by itself after 4
 * seconds.
 */
#include "SlotsLevelBoards.h"

#include "client/View.h"
#include "client/core/ItemId.h"
#include "client/core/Numbers.h"

namespace NS_SLOTS {
using namespace Rivu;

void SlotsLevelBoard::OnBtnHideBoard()
{
	anim->Play("LevelDetailBoard_hide");
	Destroy(node, anim->ClipLength("LevelDetailBoard_hide"));
}

void SlotsLevelBoard::PlaceBelow(const Node &levelBar)
{
	Node &board = *anim->node;
	// Goes by way of the screen, since the bar and the board may have different parents. Only x is
	// used; the board keeps its height.
	const float middle = Touch::ToLocal(*board.Parent(), Touch::ToScreen(levelBar)).x;
	board.SetPosFromPivot({middle, board.PosFromPivot().y, 0});
}

void SlotsLevelDetail::OnStart()
{
	needExp->text = Numbers::Format(SlotsLevelModel::Inst().standing().user_level_exp);
	nextLevelReward->text = Numbers::Format(SlotsLevelModel::Inst().standing().next_level_gain_coin);
}

void SlotsLevelMax::OnStart() { maxLevelExp->text = Numbers::Format(SlotsLevelModel::Inst().standing().total_exp); }

void SlotsLevelUpReward::InitReward(const LevelUp &levelUp)
{
	constexpr float BOARD_SECONDS = 4;
	levelUpReward->text = Numbers::Format(levelUp.CountOf(CurrencyId::COINS));
	diamonds->text = Numbers::Format(levelUp.CountOf(CurrencyId::DIAMONDS));
	// Switches the parent, so that whatever stands beside the number disappears with it when there
	// are no diamonds.
	diamonds->node->Parent()->SetActive(levelUp.CountOf(CurrencyId::DIAMONDS) > 0);
	Destroy(node, BOARD_SECONDS);
}

REFLECT(SlotsLevelBoard, Component)
{
	FIELDS(anim);
	METHODS(OnBtnHideBoard);
}

REFLECT(SlotsLevelDetail, SlotsLevelBoard) { FIELDS(needExp, nextLevelReward); }
REFLECT(SlotsLevelMax, SlotsLevelBoard) { FIELDS(maxLevelExp); }

REFLECT(SlotsLevelUpReward, Component) { FIELDS(levelUpReward, diamonds, anim); }
}
