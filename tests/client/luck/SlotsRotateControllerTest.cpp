/*
 * Spins a wheel node to a given angle and checks where it stops, and that its night child shows
 * only between spins.
 */
#include "client/luck/SlotsRotateController.h"

#include "engine/scene/App.h"

using namespace std;
using namespace NS_SLOTS;

TEST(SlotsRotateController, StandsOnItsResultHoweverFarItSlowsDown)
{
	for(float decelerateAngle : {0.f, 90.f, 360.f, 500.f}) {
		for(float result : {0.f, 45.f, 300.f, -30.f}) {
			Ref<Node> wheel = NewNode("wheel");
			Ref<SlotsRotateController> controller = wheel->Add<SlotsRotateController>();
			controller->RotateTemplate = wheel;
			controller->DecelerateAngle = decelerateAngle;

			controller->PlayRotate();
			controller->SetResultAngle(result);
			App::Run(12, 0.05f);
			// Compares angles by full turns: 330 stands for -30, and 359.995 is off from 0 by just
			// 0.005.
			EXPECT_NEAR(remainder(wheel->localEuler.z - result, 360.f), 0, 0.01f) << decelerateAngle << " to " << result;
			DestroyNow(wheel);
		}
	}
}

TEST(SlotsRotateController, LetsNightFallOverAllButTheFieldOnTop)
{
	Ref<Node> wheel = NewNode("wheel"), night = NewNode("night", wheel);
	night->SetActive(false);
	Ref<SlotsRotateController> controller = wheel->Add<SlotsRotateController>();
	controller->RotateTemplate = wheel;

	controller->PlayRotate();
	controller->SetResultAngle(45);
	App::Run(12, 0.05f);
	EXPECT_TRUE(night->IsActive());
	// The night is a child of the wheel, which stands at 45, so it has to be turned back to end
	// upright.
	EXPECT_NEAR(remainder(night->WorldEuler().z, 360.f), 0, 0.01f);

	controller->PlayRotate();
	EXPECT_FALSE(night->IsActive());
	DestroyNow(wheel);
}
