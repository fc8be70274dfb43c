/*
 * Shows a text until its condition turns false, or for as long as TimedNotice keeps it.
 */
#include "TextNotice.h"

#include "client/View.h"

namespace Rivu {
void TextNotice::Show(const Text &message, std::function<bool()> isMessageTrue)
{
	text->text = message;
	isStillTrue = std::move(isMessageTrue);
}

void TextNotice::OnFrame()
{
	// An empty function counts as still true.
	if(isStillTrue && !isStillTrue())
		Destroy(node);
	else
		TimedNotice::OnFrame();
}

REFLECT(TextNotice, TimedNotice) { FIELDS(text); }
}
