/*
 * Marks the seats of players who can't pay for the cheapest shot. OnStart places the marks and
 * catches players who are already out of coins; after that, events show and hide them. Marks
 * belong to places on the screen, so MarkOf first turns a seat into its relative seat.
 */
#include "Bankrupt.h"

#include "client/View.h"
#include "client/fish/table/Game.h"
#include "client/fish/table/Position.h"
#include "client/fish/table/TableEvents.h"
#include "client/models/Benefit.h"

namespace Rivu {
namespace {
	bool IsOutOfCoins(const PlayerInfo &player) { return Benefit::IsBelowCheapestShot(player.CurrentCoins()); }
}

void Bankrupt::OnStart()
{
	for(int seatId = 1; seatId <= GameRules::SEATS; ++seatId) {
		MarkOf(seatId)->localPos = Position::GetBatteryPositionUI(Position::GetRelativeSeat(seatId));
		if(const PlayerInfo *player = Game::players.Get(seatId); player && IsOutOfCoins(*player))
			ShowMark(seatId);
	}
}

void Bankrupt::OnBankrupt(int seatId)
{
	if(Game::players.Get(seatId))
		ShowMark(seatId);
}

void Bankrupt::OnPlayerEnter(int seatId)
{
	if(const PlayerInfo *player = Game::players.Get(seatId))
		MarkOf(player->seatId)->SetActive(IsOutOfCoins(*player));
}

void Bankrupt::OnPlayerLeave(const PlayerLeft &player) { MarkOf(player.seatId)->SetActive(false); }

// More coins only take the mark away. A fall in coins does not show it: that is left to the
// "bankrupt" event.
void Bankrupt::OnCoinsChanged(const CoinsChanged &changed)
{
	const PlayerInfo *player = Game::players.Find(changed.userId);
	if(player && !IsOutOfCoins(*player))
		MarkOf(player->seatId)->SetActive(false);
}

Ref<Node> Bankrupt::MarkOf(int seatId) const { return bps.At(Position::IndexOf(Position::GetRelativeSeat(seatId))); }

void Bankrupt::ShowMark(int seatId)
{
	constexpr float FRAME_SECONDS = 1.f / 15;
	Ref<Node> mark = MarkOf(seatId);
	mark->SetActive(true);
	mark->localScale = {3, 3, 1};
	// A pop still running from an earlier call would fight the new one over the scale. The new one
	// lasts ten frames, about 0.67 seconds.
	StopAllActions(mark);
	RunAction(mark,
		Sequence({ScaleTo(5 * FRAME_SECONDS, 1), ScaleTo(FRAME_SECONDS, 1.2f), ScaleTo(FRAME_SECONDS, 1), ScaleTo(FRAME_SECONDS, 1.1f),
			ScaleTo(2 * FRAME_SECONDS, 1)}));
}

REFLECT(Bankrupt, Component)
{
	FIELDS(bps);
	ON_EVENT("bankrupt", OnBankrupt);
	ON_EVENT("player_enter", OnPlayerEnter);
	HEARS(PlayerLeft, OnPlayerLeave);
	HEARS(CoinsChanged, OnCoinsChanged);
}
}
