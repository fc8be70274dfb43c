#include "AttentionCue.h"

#include "NoticeQueue.h"
#include "Popup.h"
#include "View.h"

namespace Rivu {
void AttentionCue::OnFrame()
{
	constexpr float FADES = 0.3f;
	bool isNow = isLookedAt || !NoticeQueue::IsShowOn();
	if(std::exchange(isSeen, isNow) == isNow)
		return;
	node->GetOrAdd<CanvasGroup>()->blocksTouches = isSeen;
	RunAction(node, GAction::CanvasGroupAlphaFadeTo(FADES, isSeen));
	// The next shot may be on its way already.
	if(isSeen)
		Popup::Rest(node);
}

REFLECT(AttentionCue, Component) {}
}
