/*
 * Shows the life that a beast loses as one number that further hits can raise. Play places the
 * label and settles whose hits it counts, Add raises the goal and replays the clip, and OnFrame
 * writes the running count.
 */
#include "GameEffectBeastLoseHp.h"

#include "client/View.h"
#include "client/core/Numbers.h"

namespace Rivu {
void GameEffectBeastLoseHp::Play(Vec2 at, int64_t loseHp, bool isOwnHit)
{
	// Set before Add is called below, which refuses hits of the other kind.
	isOwn = isOwnHit;
	node->localPos = at;
	ownPlate->SetActive(isOwn);
	if(isOwn)
		hp->node->localPos = ownPlate->localPos + Vec3{hp->node->localPos.x, 0, 0};
	else
		hp->shades = {Color{1, 0.97f, 0.75f, 1}, Color{1, 0.87f, 0.42f, 1}};
	Add(loseHp, isOwn);
}

bool GameEffectBeastLoseHp::Add(int64_t loseHp, bool isOwnHit)
{
	constexpr float COUNT_SECONDS = 0.5f;
	if(isOwnHit != isOwn)
		return false;
	// Counting goes on from the number on display: if it shows 60 on the way to 100 and 50 more
	// are lost, it runs from 60 to 150.
	lostHp = {.from = lostHp.CurrentAmount(), .to = lostHp.to + loseHp, .seconds = COUNT_SECONDS};
	ani->Play("hit");
	CallOnceIn(&GameEffectBeastLoseHp::DestroySelf, ani->ClipLength("hit"));
	return true;
}

void GameEffectBeastLoseHp::OnFrame()
{
	lostHp.Advance();
	hp->text = "-" + Numbers::Format(lostHp.CurrentAmount());
}

REFLECT(GameEffectBeastLoseHp, Component)
{
	FIELDS(hp, ani, ownPlate);
	METHODS(DestroySelf);
}
}
