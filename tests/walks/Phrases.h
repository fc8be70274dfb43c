#pragma once

namespace Rivu {
// Walks are written in English. In another language this class finds the texts on the screen by their meaning.
class Phrases {
public:
	// EN, CN or TW, as in the settings.
	explicit Phrases(Text shownLanguage);

	// All English texts that these words on the screen can mean, after the words themselves.
	const std::vector<Text> &Meanings(const Text &shown);
	bool Means(const Text &shown, const Text &words);
	bool Mentions(const Text &shown, const Text &words);

	const Text language;

private:
	struct Phrase {
		Text shown, meant;
	};
	std::vector<Phrase> phrases;
	std::unordered_map<Text, std::vector<Text>> knownMeanings;
};
}
