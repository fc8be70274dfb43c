#pragma once

#include "engine/scene/Component.h"

namespace Rivu {
// A page of the activities window. `Init` gets the server's data when the page opens, and again with every new list.
class ActivityBase : public Component {
public:
	virtual void Init(const Json &) {}
};
}
