/*
 * Hides the parts of a node behind a waiting sign until its message has come, then restores them
 * from what OnStart has saved.
 */
#include "MessagePlaceholder.h"

#include "RequestTracker.h"
#include "View.h"

namespace Rivu {
void MessagePlaceholder::OnStart()
{
	if(RequestTracker::HasCome(message))
		return;
	for(int i = 0; i < node->ChildCount(); ++i)
		if(Ref<Node> part = node->Child(i); part->name != "bg") {
			Ref<CanvasGroup> group = part->GetOrAdd<CanvasGroup>();
			hidden.emplace_back(group, std::exchange(group->alpha, 0.f));
			group->blocksTouches = false;
		}
	word = Asset::LoadPrefab(node, "ui_base", "waiting");
}

void MessagePlaceholder::OnFrame()
{
	if(!word || !RequestTracker::HasCome(message))
		return;
	Destroy(word);
	word = nullptr;
	// A part may have been destroyed during the wait, so each is checked.
	for(auto [group, alpha] : std::exchange(hidden, {}))
		if(group) {
			group->alpha = alpha;
			group->blocksTouches = true;
		}
}

REFLECT(MessagePlaceholder, Component) { FIELDS(message); }
}
