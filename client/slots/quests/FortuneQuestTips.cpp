/*
 * Moves one shared bubble to whatever was tapped, and hides it on a second tap there or after five
 * seconds.
 */
#include "FortuneQuestTips.h"

#include "View.h"

namespace NS_SLOTS {
void FortuneQuestTips::ShowOrHideTips(Ref<Node> on, const Text &what)
{
	constexpr float TIP_SECONDS = 5, MARGINS = 44;
	// Read before Hide(), which makes the node inactive.
	bool isSecond = node->IsActive() && thing == on;
	Cancel(&FortuneQuestTips::Hide);
	Hide();
	if(isSecond)
		return;
	thing = on;
	text->text = what;
	node->size.x = text->PreferredWidth() + MARGINS;
	Vec3 at = node->Parent()->ToLocal(on->WorldPos());
	node->SetPosFromPivot({at.x + away.x, at.y + away.y, 0});
	node->SetActive(true);
	CallIn(&FortuneQuestTips::Hide, TIP_SECONDS);
}

REFLECT(FortuneQuestTips, Component) { FIELDS(text, away); }
}
