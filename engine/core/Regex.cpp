// Compiles a pattern with PCRE2 and finds its first match. Pattern and text are converted to
// UTF-16 for the library, which makes its positions UTF-16 units, and the groups are converted
// back. The width has to be defined before the header, which chooses its function names by it.
#define PCRE2_CODE_UNIT_WIDTH 16
#include <pcre2.h>

#include "Regex.h"

using namespace std;

namespace Engine {
Regex::Regex(const Text &pattern)
{
	constexpr uint32_t OPTIONS = PCRE2_UTF | PCRE2_UCP;
	const u16string units = Texts::ToUtf16(pattern);
	int error;
	size_t at;
	pcre2_code *compiled = pcre2_compile(reinterpret_cast<PCRE2_SPTR>(units.data()), units.size(), OPTIONS, &error, &at, nullptr);
	code = {compiled, [](void *c) { pcre2_code_free(static_cast<pcre2_code *>(c)); }};
	if(!code)
		throw ParseError("\"" + pattern + "\" is wrong at " + to_string(at));
}

optional<Regex::Match> Regex::First(const Text &text) const
{
	// Made once and shared by all searches. A search beyond the limit returns a negative count,
	// like one without a match.
	static pcre2_match_context *const limits = [] {
		auto *made = pcre2_match_context_create(nullptr);
		pcre2_set_match_limit(made, 1'000'000);
		return made;
	}();

	auto *pattern = static_cast<pcre2_code *>(code.get());
	u16string units = Texts::ToUtf16(text);
	unique_ptr<pcre2_match_data, void (*)(pcre2_match_data *)> found(pcre2_match_data_create_from_pattern(pattern, nullptr),
		pcre2_match_data_free);
	const int count = pcre2_match(pattern, reinterpret_cast<PCRE2_SPTR>(units.data()), units.size(), 0, 0, found.get(), limits);
	if(count <= 0)
		return {};

	const size_t *places = pcre2_get_ovector_pointer(found.get());
	Match match{.from = int(places[0]), .groups = {}};
	// Goes by the pattern's groups, not by `count`, which stops at the last group that took part:
	// "(a)|(b)" on "a" gives "a", "a" and "".
	for(uint32_t i = 0; i < pcre2_get_ovector_count(found.get()); ++i) {
		const size_t from = places[2 * i];
		const size_t end = places[2 * i + 1];
		const bool tookPart = from != PCRE2_UNSET;
		match.groups.Add(tookPart ? Texts::FromUtf16(u16string_view(units).substr(from, end - from)) : "");
	}
	return match;
}
}
