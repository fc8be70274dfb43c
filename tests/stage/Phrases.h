#pragma once

namespace Rivu {
// Walks are written in English. In another language they find what stands on the screen by what it means.
class Phrases {
public:
	// EN, CN or TW, as the settings name it.
	explicit Phrases(Text language);

	// All that these words on the screen can mean; they themselves come first.
	const std::vector<Text> &Meanings(const Text &shown);
	bool Means(const Text &shown, const Text &words);
	bool Mentions(const Text &shown, const Text &words);

	const Text language;

private:
	struct Phrase { Text shown, meant; };
	std::vector<Phrase> phrases;
	std::unordered_map<Text, std::vector<Text>> known;
};
}
