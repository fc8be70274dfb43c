/*
 * Loads a panel into the current layer, unless one of that name is there.
 */
#include "Middle.h"

#include "View.h"

namespace Rivu {
Ref<Node> Middle::Show(const Text &bundleName, const Text &templateName)
{
	return !inst || hasChild(templateName) ? nullptr : Asset::LoadPrefab(inst->node, bundleName, templateName);
}

REFLECT(Middle, Component) {}
}
