/*
 * Reads the relic messages, turning the server's item names into ids by which the relics are
 * looked up.
 */
#include "RelicMessages.h"

#include "client/tables/Items.h"

using namespace std;

namespace Rivu {
void RelicTexts::Read(const Json &in)
{
	for(const auto &[name, texts] : RequiredMember(in, "conf").Members()) {
		SharedList<Text> levels;
		ReadValue(texts, levels);
		effects.Set(Config::GetItemId(name), levels);
	}
	for(const auto &[name, text] : RequiredMember(in, "tips").Members())
		descriptions.Set(Config::GetItemId(name), text.ToText());
}

void RelicList::Item::Read(const Json &in)
{
	READ(in, itemIcon, itemName, level, state, currCount, needCount, addition);
	// Read apart from the other fields because the message has a name where the field holds a
	// number.
	itemId = Config::GetItemId(in.At("itemId").ToText());
}
}
