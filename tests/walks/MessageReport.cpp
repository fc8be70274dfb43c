/*
 * Samples at intervals which texts or buttons lie under a message tip and adds up how long each
 * pair of message and covered node stays together. A pair that lasts too long becomes a fault,
 * kept by the covered node's path until `TakeFaults` hands it over.
 */
#include "MessageReport.h"

#include "TemplatePart.h"
#include "client/ui/tips/MessageTip.h"
#include "client/ui/windows/UI.h"
#include "engine/ui/Label.h"

using namespace std;

namespace Rivu {
void MessageReport::Inspect()
{
	constexpr float LOOK_SECONDS = 0.25f, MOMENT_SECONDS = 0.75f;
	secondsToNextLook -= Time::WholeFrameTime();
	if(secondsToNextLook > 0 || !UI::canvas())
		return;

	secondsToNextLook = LOOK_SECONDS;
	// Only pairs seen again now are carried over, so an interruption starts at zero. The sums run
	// 0.25, 0.5, 0.75, 1.0: the fourth look in a row reports.
	auto before = exchange(coveredSeconds, {});
	for(Ref<MessageTip> tip : UI::canvas()->FindAll<MessageTip>()) {
		const Ref<Node> message = tip->node;
		for(const Ref<Node> &covered : FreePlace(*message).CoveredBy(*tip->bg->node)) {
			const float seconds = before[message][covered] + LOOK_SECONDS;
			coveredSeconds[message][covered] = seconds;
			if(seconds > MOMENT_SECONDS && !faults.contains(covered->Path())) {
				const Text words = message->FindFirst<LabelBase>()->text;
				faults[covered->Path()] = TemplatePart::Describe(*covered, "a message lies over it: " + words);
			}
		}
	}
}

Text MessageReport::TakeFaults()
{
	Text report;
	for(const auto &[path, fault] : exchange(faults, {}))
		report += fault + "\n";
	return report;
}
}
