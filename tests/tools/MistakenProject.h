#pragma once

#include "engine/system/Files.h"
#include "engine/system/Paths.h"

#include <gtest/gtest.h>

// A project of links to the files of this one, in which tests make mistakes for its tools to find.
class MistakenProject : public testing::Test {
protected:
	const Text project = Paths::Root() + "build/mistaken" + std::to_string(getpid()) + "/";

	void SetUp() override
	{
		const auto links = std::filesystem::copy_options::recursive | std::filesystem::copy_options::create_hard_links;
		for(const char *folder : {"client", "content", "docs", "engine", "sandbox", "tools", "walks", "tests/client/messages"}) {
			std::filesystem::create_directories(project + folder);
			std::filesystem::copy(Paths::Root() + folder, project + folder, links);
		}
		for(const char *file : {"CMakeLists.txt", "deployment.yaml"})
			std::filesystem::copy(Paths::Root() + file, project + file, links);
		std::filesystem::create_directories(project + "build/any");
		std::filesystem::copy(Paths::Root() + "build/fast/content", project + "build/any/content", links);
	}

	void TearDown() override { std::filesystem::remove_all(project); }

	// The link goes, and the linked file stays: somebody may have written a Gift.cpp as well.
	std::ofstream NewFile(const Text &file)
	{
		std::filesystem::remove(project + file);
		return std::ofstream(project + file);
	}

	// Returns the place of the new text, "client/Game.cpp:7".
	Text Replace(const Text &file, const Text &right, const Text &wrong)
	{
		Text text = Files::ReadBytes(project + file);
		const size_t at = text.find(right);
		EXPECT_NE(at, Text::npos) << file << " has no " << right;
		if(at == Text::npos)
			return file;
		text.replace(at, right.size(), wrong);
		NewFile(file) << text;
		const size_t shown = at + std::min(wrong.find_first_not_of('\n'), wrong.size());
		return file + ":" + std::to_string(1 + std::count(text.begin(), text.begin() + std::ptrdiff_t(shown), '\n'));
	}

	Text Run(const Text &command)
	{
		Text output;
		FILE *out = popen(("cd '" + project + "' && " + command + " 2>&1").c_str(), "r");
		for(char piece[4096]; fgets(piece, sizeof piece, out);)
			output += piece;
		pclose(out);
		return output;
	}
};
