#pragma once

#include "engine/core/Texts.h"

namespace Rivu {
// Heaps of coins or diamonds, as their pictures are numbered.
enum class Heap { NONE, SMALL = 2, MEDIUM, LARGE, GREAT, GREATEST };

// The picture of an item, by the name under which images know it. Empty for an unknown item.
class ItemPicture {
public:
	// `heap` is what coins and diamonds lie in; other items have none.
	static Text Of(int itemId, Heap heap = Heap::NONE);
	// Packs list crystals of one colour, which stand for all four.
	static Text InPack(int itemId, Heap heap = Heap::NONE);
	// As the player owns it: fury with the level that he has reached.
	static Text Owned(int itemId);
};
}
