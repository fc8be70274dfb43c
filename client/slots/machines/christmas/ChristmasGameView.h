#pragma once

#include "ChristmasModel.h"
#include "LineGameView.h"

namespace NS_SLOTS {
// The plainest machine of the family.
class ChristmasGameView : public LineGameView {
public:
	LineModel &Model() override { return ChristmasModel::Inst(); }
};
}
