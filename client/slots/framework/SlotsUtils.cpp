/*
 * Stateless helpers that shorten amounts for labels, page through a list of nodes and search a
 * tree by name.
 */
#include "SlotsUtils.h"

#include "client/core/Language.h"
#include "client/tables/Readable.h"
#include "engine/scene/Component.h"

using namespace std;

namespace NS_SLOTS {
Text SlotsUtils::FormatNum(int64_t amount)
{
	if(!Rivu::Language::IsEnglish())
		return Rivu::Readable::FormatNumber(amount);
	if(amount < 1000)
		return to_string(amount);

	const bool isBelowMillion = amount < 1'000'000;
	const int64_t unit = isBelowMillion ? 1000 : 1'000'000;
	// A decimal appears only when the amount is no whole multiple of the unit: 2000 gives "2K",
	// while 1260000 is rounded to "1.3M".
	const int decimals = amount % unit ? 1 : 0;
	char text[32];
	snprintf(text, sizeof text, "%.*f%c", decimals, double(amount) / double(unit), isBelowMillion ? 'K' : 'M');
	return text;
}

void SlotsUtils::ClearChildren(Ref<Node> node) { DestroyChildren(node); }

int SlotsUtils::ShowPage(const SharedList<Ref<Node>> &pages, int index)
{
	// At least 1, so that an empty list does not divide by zero; the result is then 0.
	const int count = max(pages.Size(), 1);
	// A negative index leaves a negative remainder, which adding count corrects: -1 of 4 pages
	// gives (-1 + 4) % 4 = 3.
	const int shown = (index % count + count) % count;
	for(int i = 0; i < pages.Size(); ++i)
		pages.At(i)->SetActive(i == shown);
	return shown;
}

Ref<Node> SlotsUtils::GetTransform(Ref<Node> root, const Text &name)
{
	if(!root || root->name == name)
		return root;
	for(Ref<Node> descendant : root->Descendants(SHOWN_ONLY)) {
		if(descendant->name == name)
			return descendant;
	}
	return nullptr;
}

REFLECT(SlotsUtils, Shared) { STATICS(FormatNum, ClearChildren, GetTransform); }
}
