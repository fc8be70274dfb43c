/*
 * Shows the menu board that fits the place, at a machine or in the hall, and hides it after three
 * seconds or on the back key. The pending HideBoard call doubles as the open state, so no flag has
 * to be kept in step.
 */
#include "SlotsHallMore.h"

#include "client/View.h"
#include "client/player/Where.h"
#include "client/ui/windows/BackKey.h"
#include "client/ui/windows/Popup.h"

namespace NS_SLOTS {
void SlotsHallMore::OnStart()
{
	const bool isGame = Where::IsAtMachine();
	boardGame->SetActive(isGame);
	boardHall->SetActive(!isGame);
	anim = (isGame ? boardGame : boardHall)->Get<Animator>();
}

void SlotsHallMore::OnBtnMore()
{
	constexpr float BOARD_SECONDS = 3;
	if(isShowBorad())
		return;
	anim->Play("more_board_show");
	BackKey::RegisterBackKey({this, &SlotsHallMore::HideBoard});
	CallIn(&SlotsHallMore::HideBoard, BOARD_SECONDS);
}

void SlotsHallMore::Open(const Text &bundle, const Text &window)
{
	if(isShowBorad())
		Popup::Show(bundle, window);
}

void SlotsHallMore::HideBoard()
{
	// When the back key closes the board early, a timer left running would hide it a second time.
	Cancel(&SlotsHallMore::HideBoard);
	BackKey::DelBackKey({this, &SlotsHallMore::HideBoard});
	anim->Play("more_board_hide");
}

REFLECT(SlotsHallMore, Component)
{
	FIELDS(boardGame, boardHall, anim);
	METHODS(OnBtnMore, OnBtnSettings, OnBtnRule);
}
}
