#include "PiggyBank.h"

#include "ReadNote.h"

namespace Rivu {
void PiggyBank::Save(Books &books, int64_t stake) { books.notes.Set(STAKED, ReadNote<int64_t>(books, STAKED) + stake); }
}
