/*
 * Looks four times a second at the message tips on the canvas and adds up how long each has
 * covered the same node; what lasts too long is kept by the covered node's path until TakeFaults
 * empties the list.
 */
#include "MessageReport.h"

#include "Label.h"
#include "LegibilityReport.h"
#include "MessageTip.h"
#include "UI.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr float LOOK_SECONDS = 0.25f;
}

void MessageReport::Inspect()
{
	if((secondsToNextLook -= Time::FrameTime()) > 0 || !UI::canvas)
		return;
	secondsToNextLook = LOOK_SECONDS;
	for(Ref<MessageTip> tip : UI::canvas->FindAll<MessageTip>())
		Inspect(*tip->node, *tip->bg->node);
}

void MessageReport::Inspect(const Node &message, const Node &box)
{
	constexpr float MOMENT_SECONDS = 0.75f;
	for(const Ref<Node> &covered : FreePlace(message).CoveredBy(box)) {
		// Three looks make 0.75, which is not yet more than the limit, so the fourth reports.
		if((covering[{&message, covered.Get()}] += LOOK_SECONDS) > MOMENT_SECONDS)
			coveredTexts.try_emplace(LegibilityReport::PathOf(*covered), message.FindFirst<LabelBase>()->text);
	}
}

Text MessageReport::TakeFaults()
{
	Text faults;
	for(const auto &[path, words] : exchange(coveredTexts, {}))
		faults += "below a message " + path + ": " + words + "\n";
	return faults;
}
}
