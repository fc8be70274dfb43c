// Numbers and other values as players read them.
#pragma once

#include "Variant.h"

namespace Engine::Texts {
// Fills the places of a pattern that is known only at run time: {0}, or {0,width:format}. "{{" is a brace.
[[nodiscard]] Text Format(const Text &pattern, std::initializer_list<Variant> values);
[[nodiscard]] Text Format(const Text &pattern, const Args &values);

template <class... A> requires(!std::same_as<A, Args> && ...) [[nodiscard]] Text Format(const Text &pattern, const A &...values)
{
	return Format(pattern, {Variant(values)...});
}

// Formats a number by a standard pattern ("D2", "F1", "N0", "P0") or a custom one such as "0.##"; halves round away from zero.
[[nodiscard]] Text Number(const Variant &value, const Text &pattern = "");
}
