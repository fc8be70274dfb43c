/*
 * Looks up sentences whose values are already filled in: each key becomes a pattern, and what its
 * places capture goes into the looked-up text of that key. The first match wins.
 */
#include "Sentences.h"

#include "Box.h"
#include "Config.h"
#include "Readable.h"

#include <regex>

using namespace std;

namespace Rivu {
struct Sentences::Known {
	regex pattern;
	Text key;
};

Sentences::Sentences(initializer_list<const char *> keys, bool hasNumbers) : hasNumbers(hasNumbers)
{
	static const regex place("\\{[0-9]\\}");
	for(const char *key : keys)
		known.push_back({regex("^" + regex_replace(Text(key), place, hasNumbers ? "([0-9]+)" : "(.*?)")), key});
}

// Has to stand where Known is complete, as it destroys them.
Sentences::~Sentences() = default;

Text Sentences::Translate(const Text &told) const
{
	smatch part;
	for(const Known &sentence : known)
		if(regex_search(told, part, sentence.pattern)) {
			// Part 0 is the whole match, so the captures begin at 1.
			Args parts;
			for(size_t i = 1; i < part.size(); ++i)
				parts.Add(hasNumbers ? Readable::GetStringFormat(part[i]) : Config::Str(part[i]));
			// A translation may have a place more.
			parts.Add("");
			return Texts::Format(Config::Str(sentence.key), parts);
		}
	return Config::Str(told);
}
}
