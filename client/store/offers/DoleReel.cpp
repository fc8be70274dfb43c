/*
 * Picks the wheel's picture by its highest multiplier, words a bonus as a percentage and turns the
 * wheel to a segment.
 */
#include "DoleReel.h"

#include "client/View.h"

using namespace std;

namespace Rivu {
void DoleReel::ShowDesign(Ref<Node> root, const DoleUpdate::GiftInfo &pack)
{
	const Text face = "reel_" + to_string(pack.maxMultiple);
	// The loaded picture gets the name that is searched for here, so a second call adds no second
	// one.
	if(!root->Find(face) && Asset::FindTemplate("ui_dole", face))
		Asset::LoadPrefab(root, "ui_dole", face)->name = face;
}

Text DoleReel::BonusText(float multiple) { return "+" + to_string(lround(multiple * 100)) + "%"; }

void DoleReel::Reel(int index)
{
	constexpr float SEGMENT_DEGREES = 30;
	PlayRotate();
	// Segment 4 gives 120 degrees.
	SetResultAngle(float(index) * SEGMENT_DEGREES);
}

REFLECT(DoleReel, NS_SLOTS::SlotsRotateController) {}
}
