#include "Files.h"

#include <gtest/gtest.h>

using namespace std;
using namespace Engine;
namespace fs = std::filesystem;

namespace {
// A project of links to the files of this one, in which some get a mistake.
class Mistakes : public testing::Test {
protected:
	const Text project = Paths::Root() + "build/mistaken" + to_string(getpid()) + "/";

	void SetUp() override
	{
		const auto links = fs::copy_options::recursive | fs::copy_options::create_hard_links;
		for(const char *folder : {"client", "content", "engine", "sandbox", "tools", "walks", "tests/client/messages"}) {
			fs::create_directories(project + folder);
			fs::copy(Paths::Root() + folder, project + folder, links);
		}
		fs::copy(Paths::Root() + "deployment.yaml", project + "deployment.yaml", links);
		fs::create_directories(project + "build/any");
		fs::copy(fs::read_symlink("/proc/self/exe").parent_path() / "content", project + "build/any/content", links);
	}

	void TearDown() override { fs::remove_all(project); }

	// Returns the place of the new text, "client/Game.cpp:7".
	Text Replace(const Text &file, const Text &right, const Text &wrong)
	{
		Text text = Files::ReadBytes(project + file);
		const size_t at = text.find(right);
		EXPECT_NE(at, Text::npos) << file << " has no " << right;
		if(at == Text::npos)
			return file;
		text.replace(at, right.size(), wrong);
		// The link goes, and the linked file stays.
		fs::remove(project + file);
		ofstream(project + file) << text;
		const size_t shown = at + min(wrong.find_first_not_of('\n'), wrong.size());
		return file + ":" + to_string(1 + count(text.begin(), text.begin() + ptrdiff_t(shown), '\n'));
	}

	Text Run(const Text &command)
	{
		Text output;
		FILE *out = popen(("cd " + project + " && " + command + " 2>&1").c_str(), "r");
		for(char piece[4096]; fgets(piece, sizeof piece, out);)
			output += piece;
		pclose(out);
		return output;
	}
};
}

TEST_F(Mistakes, InContentAreToldWithTheirLine)
{
	struct {
		const char *file, *right, *wrong, *message;
	} const mistakes[] = {
		{"client/account/MailView.cpp", "\"letter-open\"", "\"letter-opn\"", "there is no picture letter-opn"},
		{"client/assets/WebPictures.cpp", "\"fox\"", "\"fxo\"", "there is no picture fxo"},
		{"client/fish/events/TreasureTaskView.cpp", "\"common_select\"", "\"common_selct\"",
			"there is no picture atlas_common/common_selct"},
		{"content/slots_mail/mail.yaml", "/mailNum:", "/number:", "nobody uses number, and Rivu.MailView finds no part for its mailNum"},
		{"content/ui_activity_magic_box/activity_magicbox.yaml", "then: wait", "then: wiat", "flash leads to wiat, which flash has not"},
		{"content/config/ct_fish", "\n1107\t", "\n1107    ", "14 cells in place of 15; tabs separate them, and here are blanks"},
		{"content/config/ct_fish", "\n1120\t", "\n1121\tstring_yes\t1\t2\t1\t1\t2\t2\t1\t\t\t\t0\t0\t0\n1120\t",
			"there is no content/fish/1121.yaml"},
		{"sandbox/answers/user_info.json", "$user:chip", "$usr:chip", "nobody knows $usr:chip"},
		{"sandbox/messages/growth_gift_get.json", "\"item:13101\": 2", "\"item:13101\": 3",
			"it pays 3 of item:13101, and the message gives 2"},
	};
	vector<Text> expected;
	for(const auto &[file, right, wrong, message] : mistakes)
		expected.push_back(Replace(file, right, wrong) + ": " + message);
	Replace("deployment.yaml", "cdnUrl2:", "# cdnUrl2:");
	expected.push_back("deployment.yaml:1: there is no setting \"cdnUrl2\"");

	const Text output = Run("build/any/content");
	for(const Text &line : expected)
		EXPECT_NE(output.find(line), Text::npos) << line << "\nis not in\n" << output;
}

TEST_F(Mistakes, OfCodeAreToldWhereTheyBegan)
{
	ofstream(project + "log") << "client/models/Bag.cpp:2:10: fatal error: 'Mail.h' file not found\n";
	EXPECT_EQ(Run("tools/mistakes log"),
		"client/models/Bag.cpp:2: client/account has Mail.h, and client/models may not use it: CMakeLists.txt tells the order of "
		"modules\n");

	Replace("client/account/Mail.h", "\n};\n}\n", "\n};\n");
	const Text begin = Replace("client/account/Mail.h", "namespace Rivu {", "namespace Rivu {");
	ofstream(project + "log") << "client/account/Mail.cpp:22:1: error: cannot define or redeclare 'SetMailData' here\n";
	EXPECT_EQ(Run("tools/mistakes log"), begin + ": this { is not closed\n");
}
