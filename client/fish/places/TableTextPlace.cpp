#include "TablePrompt.h"
#include "client/View.h"
#include "client/ui/tips/NoticePlace.h"

namespace Rivu {
// The place for short texts at the table. They wait until the panel that slides out there is back.
class TableTextPlace : public NoticePlace {
public:
	bool IsFree() const override { return NoticePlace::IsFree() && !TablePrompt::IsAnyAt(*node); }
};

REFLECT(TableTextPlace, NoticePlace) {}
}
