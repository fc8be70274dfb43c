#include "PlayerName.h"

using namespace std;

namespace Rivu {
namespace {
	// UTF-16 writes rare characters, such as pictures, as a pair of units.
	bool IsHalfOfPair(char16_t unit) { return unit >= 0xd800 && unit < 0xe000; }

	int WidthOf(char16_t unit)
	{
		constexpr char16_t FIRST_WIDE_CHARACTER = 0x3000;
		return unit >= FIRST_WIDE_CHARACTER && !IsHalfOfPair(unit) ? 2 : 1;
	}
}

int PlayerName::Width(const Text &name)
{
	int width = 0;
	for(char16_t unit : Texts::ToUtf16(name))
		width += WidthOf(unit);
	return width;
}

Text PlayerName::Cut(const Text &name, int maxWidth)
{
	u16string kept;
	int width = 0;
	for(char16_t unit : Texts::ToUtf16(name)) {
		width += WidthOf(unit);
		if(width > maxWidth)
			break;
		// Lists cannot show characters of two UTF-16 units.
		kept += IsHalfOfPair(unit) ? u'\ufffd' : unit;
	}
	return Texts::FromUtf16(kept);
}
}
