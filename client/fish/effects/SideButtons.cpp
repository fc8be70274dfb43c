/*
 * Fades what stands beside the table out and in again. Each frame OnFrame asks the virtual
 * ShouldHide, feeds the answer to the fade, and turns its depth into the alpha and touch blocking
 * of the node's CanvasGroup. The subclasses change the condition and, for what hides with the sea,
 * the shortest free time.
 */
#include "SideButtons.h"

#include "TableDimmer.h"
#include "client/View.h"
#include "client/fish/places/FocusAreas.h"
#include "client/fish/places/TableStage.h"
#include "client/fish/seats/Player.h"
#include "client/fish/table/Game.h"
#include "client/fish/table/SeaDusk.h"

using namespace std;

namespace Rivu {
void HidesDuringShow::OnFrame()
{
	// An entrance comes at one stroke, and what appears during a show is never seen.
	const float seconds = exchange(isNew, false) || TableStage::IsSceneShown() ? Time::StepTime() : 0.25f;
	if(!absence.Step(ShouldHide(),
		   {.comingSeconds = HidesAtOnce() ? Time::StepTime() : seconds, .restSeconds = MinFreeSeconds(), .goingSeconds = seconds}))
		return;
	Ref<CanvasGroup> group = node->GetOrAdd<CanvasGroup>();
	group->alpha = 1 - absence.Depth();
	// Takes touches only when fully back: at a depth of 0.1 the node is nearly opaque but not yet
	// touchable.
	group->blocksTouches = absence.Depth() == 0;
}

bool HidesDuringShow::ShouldHide() { return IsTableTaken(); }
bool HidesDuringShow::IsTableTaken() { return TableStage::IsTaken() || TableBlackout::IsShown(); }

void HidesWithSea::AddToOthers(Ref<Node> part, int seatId)
{
	if(Game::IsOthersSeat(seatId))
		part->GetOrAdd<HidesWithSea>();
}

bool HidesWithSea::ShouldHide()
{
	// A part without a Player above it counts as another seat's, and hides.
	const Ref<Player> player = node->FindAbove<Player>();
	return IsSeaHidden() && !(player && Game::IsOwnSeat(player->seatId));
}

bool HidesWithSea::IsSeaHidden() { return TableStage::IsSceneShown() || TableBlackout::IsShown(); }

bool CannonHider::ShouldHide() { return HidesWithSea::ShouldHide() || SeaDusk::IsCovered(); }
bool ButtonColumnHider::ShouldHide() { return IsTableTaken() || FocusAreas::IsBossFought(); }

REFLECT(HidesDuringShow, Component) {}
REFLECT(HidesWithSea, HidesDuringShow) {}
REFLECT(CannonHider, HidesWithSea) {}
REFLECT(ButtonColumnHider, HidesDuringShow) {}
}
