/*
 * Flies coins to the purse from several starts, frame by frame, and counts how often a flying coin
 * covers the bar's panel.
 */
#include "Drawing.h"

#include "Asset.h"
#include "GoldFly.h"
#include "UI.h"

using namespace Rivu;

struct GoldFlights : Drawing {};

// From any start, the coins hide the panel beside the purse only for a moment.
TEST_F(GoldFlights, LeaveTheBarAboveReadable)
{
	constexpr float BAR = 280, HALF = 36, ENDS = 90, PURSE = -400;
	Ref<Node> layer = Show("  /layer: { size: 0 }\n")->Find("layer");
	for(Vec3 from : {Vec3{400, BAR, 0}, Vec3{130, BAR, 0}, Vec3{80, -270, 0}, Vec3{}}) {
		Ref<NS_SLOTS::SlotsEffectGoldFly> coins = Asset::LoadPrefab<NS_SLOTS::SlotsEffectGoldFly>(layer, "slots_effect",
			"Effect_jinbi_trail");
		coins->ptFrom = from;
		coins->ptTo = {PURSE, BAR, 0};
		coins->UseFewCoins();
		int flying = 0, hiding = 0;
		// The coins must be gone within 120 frames, which are two seconds.
		for(int frame = 0; frame < 120 && coins; ++frame) {
			App::Frame(1.f / 60);
			// These coins carry no number.
			EXPECT_FALSE(coins && coins->told->node->IsActive());
			for(int i = 1; coins && i < coins->node->ChildCount(); ++i) {
				Ref<Node> coin = coins->node->Child(i);
				flying += coin->IsActive();
				// Coins near either end don't count. From x = 130, a coin at the bar's height
				// hides it between -310 and 40, or beyond 220.
				hiding += coin->IsActive() && abs(coin->localPos.y - BAR) < HALF && coin->localPos.x > PURSE + ENDS &&
					abs(coin->localPos.x - from.x) > ENDS;
			}
		}
		EXPECT_FALSE(coins);
		// Without enough coins in flight, the limit below would prove nothing.
		EXPECT_GT(flying, 200);
		EXPECT_LT(hiding, flying / 20) << from.x << " " << from.y;
	}
}
