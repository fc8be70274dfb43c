#include "client/View.h"
#include "client/ui/notices/NoticeQueue.h"

namespace Rivu {
// A text that points at a skill button. It hides while anything else is shown at the table.
class SkillHint : public Component {
public:
	void OnFrame() override { bubble->SetActive(NoticeQueue::IsQuiet()); }

	Ref<Node> bubble;
};

REFLECT(SkillHint, Component) { FIELDS(bubble); }
}
