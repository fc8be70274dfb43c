#pragma once

#include "Books.h"

namespace Rivu {
// A note in the books: a number, or something that can Read itself. `otherwise` when there is none.
template <class T> T ReadNote(const Books &books, const Text &name, T otherwise = {})
{
	ReadMember(books.notes, name, otherwise);
	return otherwise;
}
}
