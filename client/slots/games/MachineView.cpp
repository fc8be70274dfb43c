/*
 * Turns each reply of the server into a queue of actions and swaps the games that those actions
 * ask for. A good result sets up the model, queues the win and what follows for the game in play,
 * and only then reaches the reels, which start the queue when they have stopped. Queued events
 * come back to OnSpecialGameEffect, which opens a window, and to SwitchToGame, which changes the
 * game. Each step has to start the next action itself or open something that does.
 */
#include "MachineView.h"

#include "client/View.h"
#include "client/core/EventCenter.h"
#include "client/slots/framework/SlotsActionMgr.h"
#include "client/slots/framework/SlotsActionWindow.h"
#include "client/slots/framework/SlotsWinActionsHandler.h"
#include "client/ui/windows/Popup.h"

namespace NS_SLOTS {
void MachineView::OnParseTableCall(const Json &reply) { Model().ReadReply(reply); }

void MachineView::OnEventGameStatusChanged()
{
	SlotsModel &model = SlotsModel::Inst();
	Ref<ReelGame> reels = Reels();
	// After an error nothing is queued; the reels only come to a stop. Without reels the next
	// check returns.
	if(model.GetGameStatus() == BACK_ERROR && reels)
		return reels->StopWithoutResult();
	if(model.GetGameStatus() != BACK_CORRECT)
		return;

	// Comes before the queueing, which asks the model for its wins and features.
	Model().SetupResultData();
	if(reels)
		QueueWin();

	// This is still the game in which the spin was played: a game that it has won is only queued
	// here, and SwitchToGame sets the new type later.
	switch(model.GetGameType()) {
		case FREE_GAME: ProcessFreeGame(); break;
		case BONUS_GAME: ProcessBonusGame(); break;
		case FORTUNE_GAME: ProcessFortuneGame(); break;
		default: ProcessNormalGame();
	}

	// Listeners add here what they want to show after the result.
	EventCenter::Trigger("evt_slots_result_queued");
	// Last, so that the queue is complete before the reels stop and start it.
	if(reels)
		reels->SetupResult();
}

void MachineView::OnSpecialGameEffect(SLOTS_SWITCH_GAME_TYPE effect)
{
	// While a choice is open the chooser takes the place of the usual window. An empty name from
	// WindowFor just moves the queue on.
	OpenWindow(effect == NORMAL_TO_FREE && SlotsModel::Inst().state().hasOpenChoice ? chooser : WindowFor(effect));
}

Text MachineView::WindowFor(SLOTS_SWITCH_GAME_TYPE effect) const
{
	switch(effect) {
		case NORMAL_TO_FREE: return "TransToFreeGame";
		case FREE_TO_NORMAL: return "FreeGameWin";
		case FREE_TO_FREE: return "FreeGameAdd";
		case FORTUNE_TO_NORMAL:
		case FORTUNE_TO_FREE: return "WinJackpotWindow";
		default: return "";
	}
}

void MachineView::OnCreate()
{
	// First of all, since components such as the jackpot plates reach the model through
	// MachineModel::Current.
	MachineModel::SetCurrent(&Model());
	MachineSounds::Open(AudioBundle(), SoundFinder());
	Model().ReadReply(SlotsModel::Inst().state().stateAnswer);
	// The reels are created after this and show the result.
	Model().SetupResultData();
	Model().GenerateNewSpinData();
}

// The player may have left before choosing free games, or before seeing how a feature begins or ends.
void MachineView::OnStart()
{
	// A reference to the one model, so the types set through Inst() below are seen by the checks
	// that follow.
	const SlotsModel &model = SlotsModel::Inst();
	if(model.GetSwitchGameTypeEffect() == NORMAL_TO_BONUS)
		QueueSwitch(NORMAL_TO_BONUS, BONUS_GAME);
	else if(Model().IsBonusGame())
		SlotsModel::Inst().SetGameType(BONUS_GAME);
	else if(model.IsFortuneGame())
		SlotsModel::Inst().SetGameType(FORTUNE_GAME);

	// A game that was already going on opens directly, without the window that leads into it.
	if(SLOTS_GAME_TYPES type = model.GetGameType(); type != NORMAL_GAME) {
		OpenGame(type);
		HoldEarlierWins(model.lastResult().win_chip);
	}

	// An open choice is asked again. If it has been made but the way into the free games is still
	// to be shown, the window and the switch are queued instead.
	if(model.state().hasOpenChoice && !chooser.empty())
		Queue("evt_special_game_effect", NORMAL_TO_FREE);
	else if(!model.state().hasOpenChoice && model.GetSwitchGameTypeEffect() == NORMAL_TO_FREE)
		QueueSwitch(NORMAL_TO_FREE, FREE_GAME);
	if(model.GetGameType() == FREE_GAME)
		QueueFreeEnd();

	SlotsModel::Inst().SetGameStatus(ENTER);
	CallIn(&MachineView::StartQueue, ENTRY_SECONDS);
}

// The winning cells show before a big win covers the reels; a smaller win counts beside them.
void MachineView::QueueWin()
{
	const int64_t win = SlotsModel::Inst().lastResult().once_win_chip;
	const bool isBig = SlotsModel::Inst().IsBigWin(win);
	const bool hasCells = !Model().wins().empty();
	if(hasCells && isBig)
		Queue("evt_line_effect");
	SlotsWinActionsHandler::AddWinActions(win);
	if(hasCells && !isBig)
		Queue("evt_line_effect");
}

// At most one feature is queued, in this order: choice, free games, bonus, fortune. With a choice
// no switch is queued, because the game type depends on the answer that FreeChooser gets.
void MachineView::ProcessNormalGame()
{
	if(!chooser.empty() && Model().WinsChoice()) {
		SlotsModel::Inst().OpenChoice();
		QueueScatters();
		Queue("evt_special_game_effect", NORMAL_TO_FREE);
	}
	else if(SlotsModel::Inst().IsFreeGame()) {
		QueueScatters();
		QueueSwitch(NORMAL_TO_FREE, FREE_GAME);
	}
	else if(Model().IsBonusGame())
		QueueBonus(NORMAL_TO_BONUS);
	else if(SlotsModel::Inst().IsFortuneGame())
		QueueFortune(NORMAL_TO_FORTUNE);
}

void MachineView::ProcessFreeGame()
{
	QueueScatters();
	// More free games need only their window; the game stays the same, so there is no switch.
	if(SlotsModel::Inst().GetFreeGame().addedFreeGames > 0)
		Queue("evt_special_game_effect", FREE_TO_FREE);
	// Free games end after the feature that they have won.
	if(Model().IsBonusGame())
		QueueBonus(FREE_TO_BONUS);
	else if(SlotsModel::Inst().IsFortuneGame())
		QueueFortune(FREE_TO_FORTUNE);
	else
		QueueFreeEnd();
}

void MachineView::QueueFreeEnd()
{
	// IsFreeGame is false once no free games are left, even though the game type is still
	// FREE_GAME until the queued switch runs.
	if(!SlotsModel::Inst().IsFreeGame())
		QueueSwitch(FREE_TO_NORMAL, NORMAL_GAME);
}

void MachineView::ProcessBonusGame()
{
	// The bonus game still has spins to come, so this reply ends nothing. Once it is over the
	// queue holds the payout, the switch back and then the win.
	if(Model().IsBonusGame())
		return;
	QueueBonusPayOut();
	if(Model().IsBonusFromFree())
		QueueSwitch(BONUS_TO_FREE, FREE_GAME);
	else
		QueueSwitch(BONUS_TO_NORMAL, NORMAL_GAME);
	// Queued after the switch, so the win is shown when the earlier game is back.
	SlotsWinActionsHandler::AddWinActions(SlotsModel::Inst().lastResult().once_win_chip);
}

void MachineView::ProcessFortuneGame()
{
	const SlotsModel &model = SlotsModel::Inst();
	// Picks before the deciding one queue nothing.
	if(!model.IsFortuneWon())
		return;
	if(model.GetFortuneGame().fortune_prev_game_type == SLOTS_PREV_GAME_TYPE::FREE_GAME)
		QueueSwitch(FORTUNE_TO_FREE, FREE_GAME);
	else
		QueueSwitch(FORTUNE_TO_NORMAL, NORMAL_GAME);
	SlotsWinActionsHandler::AddWinActions(model.lastResult().once_win_chip);
}

void MachineView::QueueScatters()
{
	if(Model().HasEnoughScatters())
		Queue("evt_get_free_game_effect");
}

void MachineView::SwitchToGame(SLOTS_GAME_TYPES type)
{
	const bool isForReels = type == NORMAL_GAME || type == FREE_GAME;
	SlotsModel::Inst().SetGameStatus(ENTER);
	// Set before the game opens, since SwitchGameType picks the background and music by this type.
	SlotsModel::Inst().SetGameType(type);
	if(isForReels)
		Model().GenerateNewSpinData();

	// A game with a template has its own music, even when it lies over the reels.
	game->Cancel(&ReelGame::PlayMusic);
	const bool isOpen = OpenGame(type);
	// Only when the reels stay in view: a window may lie over them, but a game in their place has
	// its own look.
	if(isForReels && !otherGame)
		game->SwitchGameType();

	// The bonus or fortune game may have been won with the last free game.
	if(type == FREE_GAME)
		QueueFreeEnd();

	// A window starts the next action itself when it closes.
	if(!isOpen || otherGame)
		CallIn(&MachineView::StartNextAction, ENTRY_SECONDS);
}

void MachineView::Queue(const char *event, Variant info) { SlotsActionMgr::Inst().addOneAction(event, std::move(info)); }

void MachineView::QueueSwitch(SLOTS_SWITCH_GAME_TYPE effect, SLOTS_GAME_TYPES type)
{
	Queue("evt_special_game_effect", effect);
	Queue("evt_switch_game_type", type);
}

void MachineView::StartNextAction() { SlotsActionMgr::Inst().refreshActionArray(); }

// The queue starts only when no window is open.
void MachineView::StartQueue()
{
	// Looks again every 0.3 seconds until the last window has closed.
	if(Popup::IsAnyOpen())
		CallIn(&MachineView::StartQueue, ENTRY_SECONDS);
	else
		StartNextAction();
}

void MachineView::QueueBonus(SLOTS_SWITCH_GAME_TYPE effect)
{
	QueueBonusSymbols();
	QueueSwitch(effect, BONUS_GAME);
}

void MachineView::QueueFortune(SLOTS_SWITCH_GAME_TYPE effect)
{
	QueueFortuneSymbols();
	QueueSwitch(effect, FORTUNE_GAME);
}

void MachineView::OpenWindow(const Text &window)
{
	// With no name, or when the window fails to open, nothing would close later and move the queue
	// on, so that happens here.
	if(window.empty() || !Popup::Show(Slots::Bundle("prefab"), window))
		StartNextAction();
}

Text MachineView::TemplateOf(SLOTS_GAME_TYPES type) const
{
	switch(type) {
		case FREE_GAME: return freeGame;
		case BONUS_GAME: return bonusGame;
		case FORTUNE_GAME: return fortuneGame;
		default: return "";
	}
}

bool MachineView::OpenGame(SLOTS_GAME_TYPES type)
{
	const bool wasReplaced = bool(otherGame);
	// The old game goes before the new one is loaded, so that two never stand under this node.
	if(otherGame)
		DestroyNow(otherGame);

	Text name = TemplateOf(type);
	Ref<Node> opened = name.empty() ? nullptr : Asset::LoadPrefab(node, Slots::Bundle("prefab"), name);
	// Only a template without a SlotsActionWindow replaces the reels. A missing template also
	// takes this branch and leaves `otherGame` empty, which brings the reels back.
	if(!opened || !opened->Get<SlotsActionWindow>())
		otherGame = opened;
	else if(Ref<Node> over = FindByTag("OverMachine"))
		opened->AttachTo(over);

	game->node->SetActive(!otherGame);
	// The reels were hidden while another game ran, so their symbols are brought up to date once
	// they are active again.
	if(wasReplaced && !otherGame)
		game->reels->RefreshSymbols();
	// True for a window over the reels as well; SwitchToGame checks `otherGame` to tell the two
	// apart.
	return bool(opened);
}

REFLECT(MachineView, Component)
{
	FIELDS(game, freeGame, bonusGame, fortuneGame, chooser);
	ON_EVENT("evt_table_call_special", OnParseTableCall);
	ON_EVENT("evt_status_changed", OnEventGameStatusChanged);
	ON_EVENT("evt_switch_game_type", SwitchToGame);
	ON_EVENT("evt_special_game_effect", OnSpecialGameEffect);
	ON_EVENT("evt_bonus_grand_effect", OnBonusGrandEffect);
}
}
