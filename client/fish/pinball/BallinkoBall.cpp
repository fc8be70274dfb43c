/*
 * Draws the progress of a prize as a fill, a row of lamps and a number. The subclasses only supply
 * the limit, which they read from the Pro game at each call, so that state must be set before
 * ShowPro runs.
 */
#include "BallinkoBall.h"

#include "Ballinko.h"
#include "client/View.h"
#include "engine/anim/Tween.h"

using namespace std;

namespace Rivu {
int BallinkoBall1::MaxHits() const { return Ballinko::pro().prizes[BallinkoProGame::PRIZE_A].maxHits; }
int BallinkoBall2::MaxHits() const { return Ballinko::pro().prizes[BallinkoProGame::PRIZE_B].maxHits; }
int BallinkoBall3::MaxHits() const { return Ballinko::pro().prizes[BallinkoProGame::PRIZE_C].maxHits; }

void BallinkoBall::ShowPro(int hits, float duration)
{
	Tween::Fill(fill->node, GetEndValue(hits), duration);
	for(int i = 0; i < proTips.Size(); ++i) {
		// With a limit of 3 and 2 hits, three lamps are visible and the first two are lit.
		proTips.At(i)->node->SetActive(i < MaxHits());
		proTips.At(i)->sprite = i < hits ? "pinball-lamp-on" : "pinball-lamp";
	}
	count->node->SetActive(MaxHits() > proTips.Size());
	count->text = to_string(max(min(hits, MaxHits()), 0)) + "/" + to_string(MaxHits());
	// Only a rising count flashes, so drawing the same state again or going back to 0 stays quiet.
	const bool isHit = hits > shownHits;
	shownHits = hits;
	if(isHit && eff)
		Restart(eff);
}

// 3 of 4 hits give 0.75. The divisor is at least 1, so a limit of 0 gives an empty ball.
float BallinkoBall::GetEndValue(int hits) const { return float(max(min(hits, MaxHits()), 0)) / float(max(MaxHits(), 1)); }

void BallinkoProCenter::PlayBallEffect(const Text &effectName, int layer)
{
	Audio::PlayEffect(layer < 2 ? "activity_ballinkoheat_item_synthesis" : "activity_ballinkoheat_bounce_middle_pop");
	animator->Play(effectName, layer);
}

REFLECT(BallinkoBall, Component)
{
	FIELDS(fill, proTips, count, eff);
	METHODS(ShowPro);
}

REFLECT(BallinkoBall1, BallinkoBall) {}
REFLECT(BallinkoBall2, BallinkoBall) {}
REFLECT(BallinkoBall3, BallinkoBall) {}
REFLECT(BallinkoBall1Unclock, BallinkoBall1) {}
REFLECT(BallinkoBall2Unclock, BallinkoBall2) {}
REFLECT(BallinkoBall3Unclock, BallinkoBall3) {}

REFLECT(BallinkoProCenter, Component)
{
	FIELDS(animator);
	METHODS(PlayBallEffect);
}
}
