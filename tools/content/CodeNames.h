#pragma once

#include "SourceCode.h"

namespace Rivu {
// What the sources of the game and the sandbox name, in C++ and Lua.
struct CodeNames {
	CodeNames();

	struct Mention {
		std::filesystem::path file;
		size_t position;
		// Whether it names a member of a message, At("count"), or a request.
		bool isMember;
		// Whether it names a part of a template: Find("bg/title")
		bool isPart;
	};

	// The places of each literal in C++.
	std::map<Text, std::vector<Mention>> mentions;
	// All literals in C++ and those in scripts.
	std::set<Text> literals, scriptLiterals;
	// The words of C++ that are not in quotes.
	std::set<Text> identifiers;
	// The names that messages give to their members: {"taken", true}
	std::set<Text> dataMembers;
	// The names of nodes for which C++ looks: Find("bg/title")
	std::set<Text> soughtParts;
	// All words, in quotes or not.
	std::set<Text> words;
	// The literals in the source of each class.
	std::map<Text, std::set<Text>> wordsOfClasses;
	// The pictures that the source of each class fills in part: bar->fillAmount = 0.5f
	std::map<Text, std::set<Text>> filledByClasses;
	// The parts that the source of each class uses without a look whether they are there: title->text = ..
	std::map<Text, std::set<Text>> neededByClasses;
	// The methods that buy something: "BagBuyItem::OnBtnOK"
	std::set<Text> orders;
	// The names of fields that are numbers, and of those that are not. Several classes may have a field of one name.
	std::set<Text> numberFields, otherFields;

private:
	void Read(const SourceCode &code);
	void ReadFields(const SourceCode &code);
	void ReadOrders(const SourceCode &code);
	void AddMention(const SourceCode &code, size_t index);
};

// Whether the literal is an argument by itself, and not a part of a text that is put together.
bool IsWholeArgument(const SourceCode &code, size_t index);

// Calls `read` for each source of the game and the sandbox, and for each script.
void EachSource(const std::function<void(const SourceCode &code)> &read);
}
