#include "ZivezaRevodGameView.h"

#include "SlotsWinActionsHandler.h"
#include "View.h"

namespace NS_SLOTS {
void ZivezaRevodGameView::OnCreate()
{
	Model().ParseTableCall(SlotsModel::Inst().tableInfo);
	LineGameView::OnCreate();
}

// The player may have left between two firecrackers.
void ZivezaRevodGameView::OnStart()
{
	if(!ZivezaRevodModel::Inst().CheckBonusToEnd()) {
		SlotsModel::Inst().SetGameType(BONUS_GAME);
		ShowBonusGame();
	}
	LineGameView::OnStart();
}

void ZivezaRevodGameView::ShowBonusGame()
{
	game->node->SetActive(false);
	bonusGame = Asset::LoadPrefab(node, Slots::Bundle("prefab"), "BonusGame");
}

// The firecrackers hear the rest themselves.
void ZivezaRevodGameView::OnEventGameStatusChanged(Args args)
{
	const SlotsModel &model = SlotsModel::Inst();
	if(model.GetGameType() != BONUS_GAME)
		return LineGameView::OnEventGameStatusChanged(args);
	if(model.GetGameStatus() != BACK_CORRECT)
		return;
	ProcessBonusGame();
	EventCenter::Trigger("evt_slots_result_queued");
}

void ZivezaRevodGameView::ProcessNormalGame()
{
	LineGameView::ProcessNormalGame();
	if(SlotsModel::Inst().IsFreeGame() || !ZivezaRevodModel::Inst().CheckTransToBonus())
		return;
	Queue("evt_get_bonus_game_effect");
	QueueSwitch(NORMAL_TO_BONUS, BONUS_GAME);
}

// More free games, or their end, wait until the firecrackers are over.
void ZivezaRevodGameView::ProcessFreeGame()
{
	if(!ZivezaRevodModel::Inst().CheckTransToBonus())
		return LineGameView::ProcessFreeGame();
	Queue("evt_get_bonus_game_effect");
	QueueSwitch(FREE_TO_BONUS, BONUS_GAME);
}

void ZivezaRevodGameView::ProcessBonusGame()
{
	const ZivezaRevodModel &model = ZivezaRevodModel::Inst();
	if(!model.CheckBonusToEnd())
		return;
	if(model.specialIsGotGrand)
		Queue("evt_bonus_get_grand_effect");
	Queue("evt_bonus_reward_result_effect");
	QueueSwitch(model.specialPrevGameType == FREE_GAME ? BONUS_TO_FREE : BONUS_TO_NORMAL, model.specialPrevGameType);
	SlotsWinActionsHandler::AddWinActions(SlotsModel::Inst().once_win_chip);
}

void ZivezaRevodGameView::SwitchToGame(SLOTS_GAME_TYPES type)
{
	if(bonusGame)
		DestroyNow(bonusGame);
	if(type != BONUS_GAME) {
		game->node->SetActive(true);
		LineGameView::SwitchToGame(type);
		// The last free game may have been the one that brought the firecrackers.
		if(type == FREE_GAME && !SlotsModel::Inst().IsFreeGame())
			QueueSwitch(FREE_TO_NORMAL, NORMAL_GAME);
		return;
	}
	SlotsModel::Inst().SetGameStatus(ENTER);
	SlotsModel::Inst().SetGameType(type);
	ShowBonusGame();
	CallIn(&ZivezaRevodGameView::RefreshAction, AFTER_ENTRY);
}

Text ZivezaRevodGameView::WindowFor(SLOTS_SWITCH_GAME_TYPE effect) const
{
	switch(effect) {
		case NORMAL_TO_BONUS:
		case FREE_TO_BONUS: return "zhuanchang_lihua";
		case BONUS_TO_NORMAL:
		case BONUS_TO_FREE: return "BonusGameWin";
		default: return LineGameView::WindowFor(effect);
	}
}

REFLECT(ZivezaRevodGameView, LineGameView) {}
}
