/*
 * Runs a board of hidden cells from its restored state to the revealed win. Pick sends a cell's
 * place as a spin; when the status reports the reply, ShowPicked turns the cell over and either
 * marks the pairs or reveals the whole board. The contents come from SlotsModel, while each cell's
 * symbolId records what is already on show, and comparing the two tells which cells still have to
 * turn. Spinning stays locked from OnStart to OnDestroy.
 */
#include "FortuneGame.h"

#include "client/View.h"
#include "client/core/MachineRules.h"
#include "client/slots/framework/MachineSounds.h"
#include "client/slots/framework/SlotsActionMgr.h"
#include "client/slots/framework/SlotsMsgCenter.h"

using namespace std;

namespace NS_SLOTS {
namespace {
	// The light behind a cell that has won has the colour of its jackpot.
	const char *LightOf(Jackpot jackpot)
	{
		// A jackpot without a case of its own gets the red light.
		switch(jackpot) {
			case Jackpot::MINI: return "Fortune_xuanzhong_green";
			case Jackpot::MINOR: return "Fortune_xuanzhong_blue";
			case Jackpot::MAJOR: return "Fortune_xuanzhong_purple";
			default: return "Fortune_xuanzhong_red";
		}
	}
}

optional<Jackpot> FortuneSymbol::JackpotOf(int code)
{
	// The codes follow each other from MINI_CODE in the order of the enum's values: the jackpot
	// with value 2 has the code MINI_CODE + 2.
	for(Jackpot jackpot : Jackpots::ALL) {
		if(code == FortuneGameRules::MINI_CODE + int(jackpot))
			return jackpot;
	}
	return nullopt;
}

void FortuneSymbol::ShowItem(int item)
{
	symbolId = item;
	Reveal();
}

void FortuneSymbol::PlaySymbolRotateAnim(int item, Found found)
{
	// Must be set before the clip starts, because Reveal reads it half-way through. From here on
	// the cell also counts as open, so Pick ignores it.
	symbolId = item;
	rotate->Play(found == MISSED ? "lose" : "turn");
}

void FortuneSymbol::PlaySameSymbolEffect()
{
	// The ring is part of the current picture, so the cell must already show its item. A picture
	// without a ring stays as it is.
	if(Ref<Node> ring = Art()->Find("ring"))
		ring->SetActive(true);
}

void FortuneSymbol::PlayGameEndSymbolEffect(bool hasWon)
{
	rotate->Play(hasWon ? "win" : "dim");
	const optional<Jackpot> jackpot = JackpotOf(symbolId);
	if(!hasWon || !jackpot)
		return;
	// As the first child, the light is drawn before the picture and so lies behind it.
	if(Ref<Node> light = Asset::LoadPrefab(node, Slots::Bundle("effect"), LightOf(*jackpot)))
		light->ToFirst();
}

void FortuneGame::OnStart()
{
	EventCenter::Trigger("EVT_LOCK_SPIN");
	MachineSounds::StartMusic("MUSIC_FORTUNE_BGM");
	// The player may have left after some picks, which are shown at once.
	for(int i = 0; i < fortuneSymbols.Size(); ++i)
		fortuneSymbols.At(i)->ShowItem(ItemAt(i));
	ShowPairs();
}

void FortuneGame::OnDestroy() { EventCenter::Trigger("EVT_UNLOCK_SPIN"); }

void FortuneGame::Pick(int index)
{
	const SlotsModel &model = SlotsModel::Inst();
	// A pick counts only while no other one is under way, the fortune game is on and the cell is
	// face down. This also swallows a second tap on the board before the reply.
	if(model.GetGameStatus() != READY || !model.IsFortuneGame() || fortuneSymbols.At(index)->symbolId())
		return;
	fortuneSymbols.At(index)->rotate->Play("picked");
	SlotsMsgCenter::StartSpin(PlaceOf(index));
}

void FortuneGame::OnEventGameStatusChanged()
{
	SLOTS_GAME_STATUS status = SlotsModel::Inst().GetGameStatus();
	if(status == BACK_CORRECT)
		Run(&FortuneGame::ShowPicked);
	else if(status == BACK_ERROR) {
		// The cell that was picked still has the id 0, since ids are set only when a reply is
		// shown. It goes back to rest with the others and can be picked again.
		for(Ref<FortuneSymbol> symbol : fortuneSymbols) {
			if(!symbol->symbolId())
				symbol->rotate->Play("rest");
		}
		// The server may have accepted the pick although the reply was lost: the new state tells.
		SlotsModel::Inst().MarkStale();
	}
}

ReelCell FortuneGame::PlaceOf(int index)
{
	// Cells are numbered row by row: index 6 is column 2, row 1.
	constexpr int COLUMNS = 4;
	return {index % COLUMNS, index / COLUMNS};
}

int FortuneGame::ItemAt(int index)
{
	const Cells &cells = SlotsModel::Inst().GetFortuneGame().bg_matrix;
	const auto [column, row] = PlaceOf(index);
	// The matrix is stored by columns. A column or row that it lacks reads as 0, face down, so an
	// empty matrix gives a closed board.
	return column < ssize(cells) && row < ssize(cells[column]) ? cells[column][row] : 0;
}

void FortuneGame::ShowPairs()
{
	for(Ref<FortuneSymbol> symbol : fortuneSymbols) {
		// Marks the items that are one short of a win.
		if(symbol->symbolId() && SlotsModel::Inst().GetFortuneSymbolCount(symbol->symbolId()) == SlotsModel::ALIKE_TO_WIN - 1)
			symbol->PlaySameSymbolEffect();
	}
}

// The last reply contains all cells; only the winning one turns over here.
Routine FortuneGame::ShowPicked()
{
	SlotsModel &model = SlotsModel::Inst();
	const bool isWon = model.IsFortuneWon();
	const int picked = model.GetFortuneGame().fortuneItem;
	for(int i = 0; i < fortuneSymbols.Size(); ++i) {
		// A cell turns if the model knows its item and the board doesn't show it yet. After a win,
		// cells with other items are held back for RevealBoard, which recognises them by their id
		// of 0.
		if(int item = ItemAt(i); item && !fortuneSymbols.At(i)->symbolId() && (!isWon || item == picked))
			fortuneSymbols.At(i)->PlaySymbolRotateAnim(item, FortuneSymbol::PICKED);
	}

	MachineSounds::Play("EFFECT_COIN_TURN");
	// The clips run on their own; without this wait the pairs or the final reveal would start
	// while the cell is still turning.
	co_await Seconds(fortuneSymbols.At(0)->rotate->ClipLength("turn"));
	if(isWon)
		co_await RevealBoard();
	else
		ShowPairs();

	// Set only after the animations, and before the queue is refreshed, so that the waiting
	// actions find the reward state.
	model.SetGameStatus(SHOW_REWARD);
	SlotsActionMgr::Inst().refreshActionArray();
}

// The other cells show what the player has missed. The title has asked for three alike: now it names what they have won.
Routine FortuneGame::RevealBoard()
{
	constexpr float END_SECONDS = 2.2f;
	const int picked = SlotsModel::Inst().GetFortuneGame().fortuneItem;
	const optional<Jackpot> jackpot = FortuneSymbol::JackpotOf(picked);
	Ref<Node> title = node->Find("title");
	if(title && jackpot)
		title->Get<Label>()->text = Config::Str(Text("string_banner_") + Jackpots::NameOf(*jackpot));
	MachineSounds::Play("EFFECT_COIN_TURN_FINAL");
	for(int i = 0; i < fortuneSymbols.Size(); ++i) {
		// Open cells, including the one just turned, either win or grow dim. Closed cells get
		// their id only in the other branch, so they are never judged as part of the win.
		if(Ref<FortuneSymbol> symbol = fortuneSymbols.At(i); symbol->symbolId())
			symbol->PlayGameEndSymbolEffect(symbol->symbolId() == picked);
		else
			symbol->PlaySymbolRotateAnim(ItemAt(i), FortuneSymbol::MISSED);
	}
	// Holds back ShowPicked, and with it the reward, while the final clips play.
	co_await Seconds(END_SECONDS);
}

REFLECT(FortuneSymbol, ReelSymbol)
{
	FIELDS(rotate);
	METHODS(Reveal);
}

REFLECT(FortuneGame, Component)
{
	FIELDS(fortuneSymbols);
	METHODS(Pick);
	ON_EVENT("evt_status_changed", OnEventGameStatusChanged);
}
}
