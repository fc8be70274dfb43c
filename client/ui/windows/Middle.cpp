/*
 * Loads a panel onto the layer unless one of that name is there, and lets ViewRefresh repeat its
 * requests.
 */
#include "Middle.h"

#include "ViewRefresh.h"
#include "client/View.h"

namespace Rivu {
Ref<Node> Middle::Show(const Text &bundleName, const Text &templateName)
{
	if(!inst || hasChild(templateName))
		return nullptr;
	Ref<Node> panel = Asset::LoadPrefab(inst->node, bundleName, templateName);
	if(panel)
		panel->Add<ViewRefresh>();
	return panel;
}

REFLECT(Middle, Component) {}
}
