// What a program of the game was told when it was started: `--size 1386x640 --notch 50 left`.
#pragma once

#include "Window.h"

namespace Rivu {
class Options {
public:
	// How a word behind an option has to look, and what is wrong with another one.
	struct Form { const char *pattern = ".*", *trouble = ""; };
	using Forms = std::map<Text, std::vector<Form>>;

	// Throws what is wrong with them. The program has these of its own, beside those that all of them have.
	Options(int count, char **words, Forms forms = {});

	bool Has(const Text &name) const { return options.contains(name); }
	// The words behind it.
	std::vector<Text> All(const Text &name) const { return Has(name) ? options.at(name) : std::vector<Text>(); }
	Text At(const Text &name, size_t i = 0, const Text &otherwise = "") const;
	// Opens the window in the size that they ask for, else in this one, and sets what they say of content, language and sound.
	Window &Open(int width, int height, const char *title = nullptr) const;

private:
	std::map<Text, std::vector<Text>> options;
};
}
