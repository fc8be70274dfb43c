#include "TextNotice.h"

#include "client/View.h"

namespace Rivu {
void TextNotice::ShowText(const Text &message)
{
	text->text = message;
	Destroy(node, seconds);
}

void TextNotice::OnFrame()
{
	if(isStillTrue && !isStillTrue())
		Destroy(node);
}

REFLECT(TextNotice, Component) { FIELDS(text, seconds); }
}
