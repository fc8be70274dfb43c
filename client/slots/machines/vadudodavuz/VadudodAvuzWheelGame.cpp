/*
 * Starts the wheel, then gives it the angle of a segment that bears the won jackpot.
 */
#include "VadudodAvuzWheelGame.h"

#include "Random.h"
#include "VadudodAvuzModel.h"
#include "View.h"

using namespace std;

namespace NS_FORTUNE_DRUM {
void VadudodAvuzWheelGame::Spin()
{
	WheelGame::Spin();
	vector<float> angles;
	for(Ref<Node> segment : segments) {
		// Several segments may bear that name. One at 40 degrees needs the wheel at -40.
		if(Jackpots::Find(segment->name) == VadudodAvuzModel::Inst().wonJackpot.wheelJackpotType)
			angles.push_back(-segment->localEuler.z);
	}
	rotateController->SetResultAngle(Random::Pick(angles, 0));
}

REFLECT(VadudodAvuzWheelGame, WheelGame) { FIELDS(segments); }
}
