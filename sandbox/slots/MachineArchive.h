#pragma once

#include "engine/core/JsonFields.h"

namespace Rivu {
// Saves the state that must outlive the server, or loads it.
struct MachineArchive {
	Json values = Json::Object();
	bool isReading = false;

	template <class T> MachineArchive &operator()(const char *name, T &value)
	{
		if(isReading)
			ReadMember(values, name, value);
		else
			values.Set(name, Json(value));
		return *this;
	}

	// Saves 0 for none.
	template <class T> MachineArchive &operator()(const char *name, std::optional<T> &number)
	{
		T value = number.value_or(T());
		(*this)(name, value);
		number = value == T() ? std::nullopt : std::optional(value);
		return *this;
	}
};
}
