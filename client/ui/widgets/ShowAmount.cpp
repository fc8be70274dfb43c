/*
 * Writes the whole amount first, because the width can only be measured on the label's own text,
 * then replaces it if it is too wide.
 */
#include "ShowAmount.h"

#include "client/View.h"
#include "client/core/Numbers.h"
#include "client/tables/Readable.h"

void Rivu::ShowAmount(Ref<LabelBase> label, int64_t amount)
{
	// Smaller digits are hard to read.
	constexpr float MIN_FONT_SIZE = 17;
	// How far the label may shrink its text: with `smallest` 10 and font size 34, max(10, 17) / 34
	// = 0.5, so text of twice the width still fits. Without a `smallest` it may not shrink.
	const float scale = label->smallest > 0 ? std::min(std::max(label->smallest, MIN_FONT_SIZE) / label->fontSize, 1.f) : 1;
	label->text = Numbers::Format(amount);
	if(label->PreferredWidth() * scale > label->node->WholeSize().x)
		label->text = Readable::FormatCount(amount);
}
