#pragma once

#include "engine/core/Json.h"

namespace Rivu {
// The names that saved values had in earlier versions. Players' accounts are renamed once, when their file is read.
struct FormerNames {
	// Returns the saved values of a file of that form, with their present names.
	static Json Replace(const Json &savedValues, int form);
};
}
