// Bundles that promise more than they hold, or hold more than they say.
#include "FileBytes.h"
#include "client/session/ContentLoader.h"
#include "engine/system/Files.h"
#include "tests/trials/HostileRelease.h"

using namespace std;
using namespace Rivu;

namespace {
Text Packed(const vector<BundleFiles::Packed> &files)
{
	const Text file = testing::TempDir() + "packed" + to_string(getpid());
	BundleFiles::Pack(file, files);
	const Text bytes = Files::ReadBytes(file);
	Files::Remove(file);
	return bytes;
}

// The records of a ZIP archive with empty files.
constexpr uint32_t JANUARY_1980 = 0x21 << 16;
Text Zeros(size_t count) { return Text(count, 0); }

Text FileRecord(const Text &name)
{
	const Text version("\x14\0", 2), flagsAndMethod = Zeros(4), checksumAndSizes = Zeros(12);
	return "PK\3\4" + version + flagsAndMethod + Little(JANUARY_1980) + checksumAndSizes + Little(uint32_t(name.size())) + name;
}

// The file's entry in the list at the archive's end.
Text ListEntry(const Text &name)
{
	const Text versions("\x14\0\x14\0", 4), flagsAndMethod = Zeros(4), checksumAndSizes = Zeros(12), attributesAndPlace = Zeros(14);
	return "PK\1\2" + versions + flagsAndMethod + Little(JANUARY_1980) + checksumAndSizes + Little(uint32_t(name.size())) +
		attributesAndPlace + name;
}

// The records after the list, in the form for many entries.
Text EndRecords(uint64_t entries, uint64_t listBegin, uint64_t listEnd)
{
	constexpr uint64_t REMAINING_BYTES = 44;
	const Text versions("\x2D\0\x2D\0", 4), disks = Zeros(8);
	const Text end = "PK\6\6" + Little(REMAINING_BYTES) + versions + disks + Little(entries) + Little(entries) +
		Little(listEnd - listBegin) + Little(listBegin);
	const Text placeOfEnd = "PK\6\7" + Zeros(4) + Little(listEnd) + Little(uint32_t(1));
	// The numbers here are too small for so many entries, and refer to the record above.
	const Text usualEnd = "PK\5\6" + Zeros(4) + Text(12, '\xFF') + Zeros(2);
	return end + placeOfEnd + usualEnd;
}

// A bundle of one file whose list names it `times` times.
Text NamedOften(uint64_t times)
{
	const Text file = FileRecord("a.txt");
	const Text entry = ListEntry("a.txt");
	Text bytes = file;
	bytes.reserve(file.size() + times * entry.size() + 200);
	for(uint64_t i = 0; i < times; ++i)
		bytes += entry;
	return bytes + EndRecords(times, file.size(), bytes.size());
}

// A bundle whose list promises `size` bytes of its only file.
Text Promising(uint32_t size)
{
	constexpr size_t SIZE_AT = 24;
	Text bytes = Packed({{"a.txt", "a"}});
	return bytes.replace(bytes.find("PK\1\2") + SIZE_AT, sizeof size, Little(size));
}

struct HostileBundle {
	const char *name;
	function<Text()> make;
};

const HostileBundle HOSTILE_BUNDLES[]{
	{"empty", [] { return Text(); }},
	{"cut", [] { return Packed({{"a.svg", Svg(SQUARE)}}).substr(0, 100); }},
	{"many", [] { return NamedOften(500'000); }},
	{"promising", [] { return Promising(0x7FFFFFFF); }},
	{"lying", [] { return Promising(200 << 20); }},
	{"itself-inside", [] { return Packed({{"a.svg", Svg(SQUARE)}, {"a.svg/a.svg", Svg(SQUARE)}}); }},
};

void ReadHostileBundles()
{
	AttackTester tester;
	tester.stage.PaintFrames();
	ContentLoader::LoadLua();
	HostileRelease release(tester);
	for(const auto &[name, make] : HOSTILE_BUNDLES) {
		Files::WriteBytes(release.PathOf(name), make());
		const Text logged = release.Try(name);
		tester.Expect(logged.find(name) != Text::npos, Text(name) + " is taken without a word");
	}
	tester.End(int(size(HOSTILE_BUNDLES)));
}
}

TEST(HostileBundles, AreRefusedByName) { EXPECT_EXIT(ReadHostileBundles(), testing::ExitedWithCode(0), ""); }
