#pragma once

#include "Json.h"

namespace Rivu {
// Most messages carry their members under "result".
template <class M> struct Result : M {
	void Read(const Json &msg)
	{
		M &result = *this;
		DEMAND(msg, result);
	}
};
}
