#pragma once

#include "Component.h"

namespace Rivu {
// The soft lower edge of a list, in the colour of its ground. It goes when the list has come to its end.
class ListEnd : public Component {
public:
	void OnFrame() override;
};
}
