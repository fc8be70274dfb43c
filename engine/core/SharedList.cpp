/*
 * Builds the error for an index outside a list.
 */
#include "SharedList.h"

#include "Error.h"

void Engine::ThrowOutside(int index, int size)
{
	throw RangeError("index " + std::to_string(index) + " in a list of " + std::to_string(size));
}
