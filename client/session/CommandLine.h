#pragma once

#include "engine/render/Window.h"

namespace Rivu {
// The command line of a program: `--size 1386x640 --notch 50 left`.
class CommandLine {
public:
	// The form of an option's value.
	struct Form {
		const char *pattern = ".*";
		// The end of the error message for other values.
		const char *complaint = "";
	};
	using Forms = std::map<Text, std::vector<Form>>;

	// Throws an error for wrong options. `forms` adds the program's own options to the common ones.
	CommandLine(int argc, char **argv, Forms forms = {});

	bool Has(const Text &name) const { return options.contains(name); }
	std::vector<Text> ValuesOf(const Text &name) const { return Has(name) ? options.at(name) : std::vector<Text>(); }
	Text ValueOf(const Text &name, size_t i = 0, const Text &defaultValue = "") const;
	// Applies the options for content, language, sound and the screen's notch.
	void Apply() const;
	// Opens the window in the size of --size, or else in this one.
	Window OpenWindow(int width, int height, const char *title = nullptr) const;

private:
	// Throws an error for values that have another form, and for settings that do not exist.
	void Validate(const Forms &forms) const;

	std::map<Text, std::vector<Text>> options;
};
}
