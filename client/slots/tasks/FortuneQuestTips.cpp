/*
 * Shows one explanation at a time beside the tapped node, and hides it after a second tap on that
 * node or after five seconds.
 */
#include "FortuneQuestTips.h"

#include "client/View.h"

namespace NS_SLOTS {
void FortuneQuestTips::ShowOrHideTips(Ref<Node> target, const Text &explanation)
{
	constexpr float TIP_SECONDS = 5;
	constexpr float MARGINS = 44;
	// Must be asked before Hide, which makes the node inactive and would turn each tap into a
	// first one.
	const bool isSecondTap = node->IsActive() && explained == target;
	Cancel(&FortuneQuestTips::Hide);
	Hide();
	if(isSecondTap)
		return;

	explained = target;
	text->text = explanation;
	node->size.x = text->PreferredWidth() + MARGINS;
	const Vec3 point = node->Parent()->ToLocal(target->WorldPos());
	node->SetPosFromPivot({point.x + offset.x, point.y + offset.y, 0});
	node->SetActive(true);
	CallIn(&FortuneQuestTips::Hide, TIP_SECONDS);
}

REFLECT(FortuneQuestTips, Component) { FIELDS(text, offset); }
}
