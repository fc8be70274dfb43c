#pragma once

#include "GameEffectDragonPlate.h"
#include "WeaponShow.h"

namespace Rivu {
// The dragon plate flies to the cannon that has caught it, and opens there as a roulette.
class GameEffectFishDragonPlate : public WeaponShow {
public:
	using Scores = GameEffectDragonPlate::Scores;

	// `wonField` is an index of the scores.
	void Init(const WeaponFish &caught, const Scores &scores, int wonField, const HeldWin &win);
	void OnDisable() override;
	// The show runs to its end.
	void OnPlayerLeave(const PlayerLeft &) override {}

private:
	Routine Play(Vec2 fishPos, Scores scores, int wonField);
	// Brings the fish's token to the seat.
	Ref<Node> ShowToken(Vec2 fishPos, const Scores &scores);
	void SendToSeat(Ref<Node> token, Vec2 seatPos);
	Vec2 ReservePlace();
	void InitPlateUI(Vec2 seatPos);
	void LetCannonFire();

	Ref<GameEffectDragonPlate> plateUI;
	// Lies behind the player's coin and plate.
	Ref<Node> hall;
	// The name, until the plate opens.
	Ref<Node> title;
};
}
