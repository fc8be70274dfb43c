#include "FortuneQuestTips.h"

#include "View.h"

namespace NS_SLOTS {
void FortuneQuestTips::ShowOrHideTips(Ref<Node> on, const Text &what)
{
	constexpr float STAYS = 5, EDGES = 44;
	bool isSecond = node->IsActive() && thing == on;
	Cancel(&FortuneQuestTips::Hide);
	Hide();
	if(isSecond)
		return;
	thing = on;
	text->text = what;
	node->size.x = text->PreferredWidth() + EDGES;
	Vec3 at = node->Parent()->ToLocal(on->WorldPos());
	node->SetPosFromPivot({at.x + away.x, at.y + away.y, 0});
	node->SetActive(true);
	CallIn(&FortuneQuestTips::Hide, STAYS);
}

REFLECT(FortuneQuestTips, Component) { FIELDS(text, away); }
}
