#include "TaskBanners.h"
#include "client/View.h"
#include "client/ui/notices/NoticeQueue.h"

namespace Rivu {
// A text that points at a skill button. It hides while anything else is shown at the table.
class SkillHint : public Component {
public:
	void OnFrame() override
	{
		Ref<NoticePlace> place = NoticePlace::ByName(over);
		const bool isPlaceFree = !place || (place->IsFree() && !GameTaskController::HasArrow());
		bubble->SetActive(NoticeQueue::IsQuiet() && isPlaceFree);
	}

	Ref<Node> bubble;
	// The notice place below the banner, if the text covers it. The arrow to the next task hangs there, too.
	Text over;
};

REFLECT(SkillHint, Component) { FIELDS(bubble, over); }
}
