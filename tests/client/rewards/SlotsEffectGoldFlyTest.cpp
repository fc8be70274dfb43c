#include "tests/stage/StageFixture.h"

#include "client/rewards/SlotsEffectGoldFly.h"
#include "client/ui/windows/UI.h"

using namespace std;
using namespace Rivu;
using NS_SLOTS::SlotsEffectGoldFly;

using GoldFlyTest = StageFixture;

// From any start, the coins hide the panel beside the balance only for a moment.
TEST_F(GoldFlyTest, FlyingCoinsLeaveTheBarAboveReadable)
{
	constexpr float BAR_Y = 280;
	constexpr float HALF_BAR_HEIGHT = 36;
	constexpr float BALANCE_X = -400;
	// Coins may hide the bar near both ends of their flight.
	constexpr float END_LENGTH = 90;

	Ref<Node> layer = Show("  /layer: { size: 0 }\n")->Find("layer");
	for(Vec3 from : {Vec3{400, BAR_Y, 0}, Vec3{130, BAR_Y, 0}, Vec3{80, -270, 0}, Vec3{}}) {
		constexpr float FLIGHT_SECONDS = 0.6f;
		Ref<SlotsEffectGoldFly> coins = SlotsEffectGoldFly::Fly(layer, layer->ToWorld(from), layer->ToWorld({BALANCE_X, BAR_Y, 0}),
			FLIGHT_SECONDS, SlotsEffectGoldFly::SHORT_TRAIL);
		int flying = 0, hiding = 0;
		for(int frame = 0; frame < 120 && coins; ++frame) {
			App::RunFrame(1.f / 60);
			// Coins from this place carry no number.
			EXPECT_FALSE(coins && coins->sumLabel->node->IsActive());
			for(int i = 1; coins && i < coins->node->ChildCount(); ++i) {
				Ref<Node> coin = coins->node->Child(i);
				flying += coin->IsActive();
				hiding += coin->IsActive() && abs(coin->localPos.y - BAR_Y) < HALF_BAR_HEIGHT &&
					coin->localPos.x > BALANCE_X + END_LENGTH && abs(coin->localPos.x - from.x) > END_LENGTH;
			}
		}

		EXPECT_FALSE(coins);
		EXPECT_GT(flying, 200);
		EXPECT_LT(hiding, flying / 20) << from.x << " " << from.y;
	}
}
