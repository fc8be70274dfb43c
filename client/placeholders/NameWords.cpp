/*
 * Splits names into words to make captions for people, and joins captions into names again.
 */
#include "NameWords.h"

using namespace std;

namespace Rivu {
bool NameWords::ContainsAny(const Text &name, initializer_list<const char *> words)
{
	return ranges::any_of(words, [lower = Texts::Lower(name)](const char *word) { return Texts::Contains(lower, word); });
}

Text NameWords::ToCaption(const Text &name)
{
	constexpr string_view HANDLER_PREFIX = "onbtn";
	if(Texts::Lower(name).starts_with(HANDLER_PREFIX))
		return ToCaption(name.substr(HANDLER_PREFIX.size()));

	Text spaced;
	for(size_t i = 0; i < name.size(); ++i) {
		if(name[i] == '_' || name[i] == '/' || name[i] == '.')
			spaced += ' ';
		else {
			// A capital starts a new word only after a small letter, so "HPBar" stays one word and
			// becomes "Hpbar".
			if(i && isupper(name[i]) && islower(name[i - 1]))
				spaced += ' ';
			spaced += name[i];
		}
	}

	static const set<Text> meaningless{
		"on", "btn", "click", "m", "text", "txt", "img", "image", "go", "tmp", "fnt", "lab", "label", "button", "obj", "func"};
	istringstream in(spaced);
	Text caption;
	for(Text word; in >> word;) {
		if(Text lower = Texts::Lower(word); !meaningless.contains(lower))
			caption += (caption.empty() ? "" : " ") + lower;
	}

	// A name of filler words alone, such as "btnClick", leaves nothing and becomes "Ok". This also
	// guarantees a first letter for the next step.
	if(caption.empty())
		caption = "ok";
	caption[0] = char(toupper(caption[0]));
	return caption;
}

Text NameWords::ToPascalCase(const Text &caption)
{
	Text name;
	// Starts as true, so that the very first letter is raised, too.
	bool isFirst = true;
	for(char c : caption) {
		if(c == ' ')
			isFirst = true;
		else
			name += exchange(isFirst, false) ? char(toupper(c)) : c;
	}
	return name;
}
}
