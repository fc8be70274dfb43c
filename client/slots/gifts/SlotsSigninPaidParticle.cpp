/*
 * Sends sparks from one source to the rows of a list, each row lighting up as its spark lands.
 */
#include "SlotsSigninPaidParticle.h"

#include "client/View.h"

using namespace std;

namespace NS_SLOTS {
void SlotsSigninPaidParticle::OnStart()
{
	// Sparks without a row, and rows without a spark, are left alone.
	for(int i = 0; i < min(source_particle.Size(), dest_pos.Size()); ++i) {
		Ref<Node> spark = source_particle.At(i);
		Ref<Node> row = dest_pos.At(i);
		const float wait = delayTime * float(i);
		spark->SetActive(false);
		row->SetActive(false);
		spark->localPos = source->localPos;
		auto flight = MoveTo(flyTime, spark->Parent()->ToLocal(row->WorldPos()))->Ease(EaseType::QuadIn);
		RunAction(spark, Sequence({DelayTime(wait), GAction::Show(), flight, GAction::Hide()}));
		// With the default times, the third row (i = 2) lights up after 0.9 seconds and goes dark
		// at 1.2.
		RunAction(row, Sequence({DelayTime(wait + flyTime), GAction::Show(), DelayTime(disappearTime), GAction::Hide()}));
	}
}

REFLECT(SlotsSigninPaidParticle, Component) { FIELDS(source, source_particle, dest_pos, delayTime, flyTime, disappearTime); }
}
