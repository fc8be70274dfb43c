/*
 * Steers the wheel to a segment of the jackpot that the model already holds as won, then lifts
 * that segment out when the wheel stands still. Spin leaves its pick in won, and OnRotateFinish
 * reads it.
 */
#include "VadudodAvuzWheelGame.h"

#include "VadudodAvuzModel.h"
#include "client/View.h"
#include "engine/anim/Tween.h"
#include "engine/core/Random.h"

using namespace std;

namespace NS_FORTUNE_DRUM {
void VadudodAvuzWheelGame::Spin()
{
	WheelGame::Spin();
	vector<Ref<Node>> possible;
	const optional<WonJackpot> &paid = VadudodAvuzModel::Inst().wonJackpot();
	for(Ref<Node> segment : segments) {
		// Segments are matched by node name, so a renamed segment drops out of the draw.
		if(paid && Jackpots::Find(segment->name) == paid->wheelJackpotType)
			possible.push_back(segment);
	}
	won = Random::Pick(possible, nullptr);
	// The result angle undoes the segment's own: one at 90 gives -90. Without a match it is 0.
	rotateController->SetResultAngle(won ? -won->localEuler.z : 0);
}

// The jackpot leaps out of the wheel, and the drums roll.
void VadudodAvuzWheelGame::OnRotateFinish()
{
	constexpr float LEAP = 1.14f, LEAP_SECONDS = 0.35f;
	WheelGame::OnRotateFinish();
	for(Ref<Animator> drum : drums)
		drum->Play("roll");
	if(!won)
		return;
	won->ToLast();
	won->Find("wedge")->SetActive(true);
	Tween::Scale(won, LEAP, LEAP_SECONDS)->Ease(EaseType::BackOut);
}

REFLECT(VadudodAvuzWheelGame, WheelGame) { FIELDS(segments, drums); }
}
