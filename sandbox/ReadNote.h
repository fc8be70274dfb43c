#pragma once

#include "Books.h"

namespace Rivu {
// What is noted about the player under that name: a number, or something that can Read itself. `otherwise` where nothing is.
template <class T> T ReadNote(const Books &books, const Text &name, T otherwise = {})
{
	ReadMember(books.notes, name, otherwise);
	return otherwise;
}
}
