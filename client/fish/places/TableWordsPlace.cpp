#include "TablePrompt.h"
#include "client/View.h"
#include "client/ui/tips/NoticePlace.h"

namespace Rivu {
// The place for a few words at the table. They wait until the panel that slides out there is back.
class TableWordsPlace : public NoticePlace {
public:
	bool IsFree() const override { return NoticePlace::IsFree() && !TablePrompt::IsAnyAt(*node); }
};

REFLECT(TableWordsPlace, NoticePlace) {}
}
