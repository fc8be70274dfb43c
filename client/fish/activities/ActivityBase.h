#pragma once

#include "Component.h"

namespace Rivu {
// The page of an activity. It hears what the server tells of it when it opens, and again with every new list.
class ActivityBase : public Component {
public:
	virtual void Init(const Json &) {}
};
}
