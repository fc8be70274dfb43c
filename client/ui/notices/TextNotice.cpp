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
	shownSeconds += Time::StepTime();
	if(shownSeconds >= seconds || (isStillTrue && !isStillTrue()))
		Destroy(node);
}

REFLECT(TextNotice, Component) { FIELDS(text, seconds); }
}
