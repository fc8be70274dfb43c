/*
 * Hides a node and puts a waiting prefab in its place until a message has come.
 */
#include "Awaits.h"

#include "Answers.h"
#include "View.h"

namespace Rivu {
void Awaits::OnEnable()
{
	if(Answers::HasCome(message))
		return;
	Show(false);
	// Goes into the parent, since the group's alpha would hide it within the node; so OnDisable
	// has to destroy it.
	if((word = Asset::LoadPrefab(node->Parent(), "ui_base", "waiting")))
		word->localPos = node->localPos;
}

void Awaits::OnFrame()
{
	if(word && Answers::HasCome(message)) {
		Show(true);
		Destroy(word);
		word = nullptr;
	}
}

void Awaits::OnDisable()
{
	if(word)
		Destroy(word);
	word = nullptr;
}

void Awaits::Show(bool isThere)
{
	Ref<CanvasGroup> group = node->GetOrAdd<CanvasGroup>();
	group->alpha = isThere ? 1 : 0;
	group->blocksTouches = isThere;
}

REFLECT(Awaits, Component) { FIELDS(message); }
}
