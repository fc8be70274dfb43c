/*
 * Turns each key into a regular expression once, then translates a sentence by the first that
 * matches, putting the captured parts into the key's translation.
 */
#include "SentencePatterns.h"

#include "Config.h"
#include "Readable.h"
#include "engine/core/Format.h"
#include "engine/core/Regex.h"

using namespace std;

namespace Rivu {
struct SentencePatterns::Pattern {
	Regex pattern;
	Text key;
};

SentencePatterns::SentencePatterns(initializer_list<const char *> keys, Parts parts) : parts(parts)
{
	for(const char *key : keys) {
		Text pattern = key;
		// Groups are numbered from left to right, so a key must have its placeholders in the order
		// {0}, {1} .. for the parts to land in theirs.
		for(char place = '0'; place <= '9'; ++place)
			pattern = Texts::Replace(pattern, Text("{") + place + "}", parts == NUMBERS ? "([0-9]+)" : "(.*?)");
		patterns.push_back({Regex("^" + pattern), key});
	}
}

SentencePatterns::~SentencePatterns() = default;

Text SentencePatterns::Translate(const Text &sentence) const
{
	for(const Pattern &candidate : patterns) {
		if(const optional<Regex::Match> match = candidate.pattern.First(sentence)) {
			Args translated;
			// Group 0 is the whole match. A captured 1234567 becomes 1,234,567.
			for(int i = 1; i < match->groups.Size(); ++i)
				translated.Add(parts == NUMBERS ? Readable::GetStringFormat(match->groups.At(i)) : Config::Str(match->groups.At(i)));
			// A translation may have one placeholder more.
			translated.Add("");
			return Texts::Format(Config::Str(candidate.key), translated);
		}
	}
	return Config::Str(sentence);
}
}
