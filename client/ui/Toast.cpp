/*
 * Shows a message until its seconds are over or its condition, if it has one, fails.
 */
#include "Toast.h"

#include "client/View.h"

namespace Rivu {
void Toast::ShowText(const Text &message)
{
	text->text = message;
	Destroy(node, seconds);
}

void Toast::OnFrame()
{
	if(isStillTrue && !isStillTrue())
		Destroy(node);
}

REFLECT(Toast, Component) { FIELDS(text, seconds); }
}
