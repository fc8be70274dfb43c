// Damaged content of every kind, as a host may send it: the game goes on and shows everything else.
#include "client/downloads/Manifest.h"
#include "client/session/ContentLoader.h"
#include "engine/core/Random.h"
#include "engine/system/Files.h"
#include "tests/trials/HostileRelease.h"

using namespace std;
using namespace Rivu;

namespace {
const char *AnyOf(initializer_list<const char *> choice) { return Random::Pick(choice); }

Text WrongNumber()
{
	// Zero, negatives, the limits of 32 and 64 bits, and reals that are no number or endless: each
	// is well-formed, so it gets past the parser to the code that uses it.
	return AnyOf({"0", "-1", "1", "7", "0.0001", "-0.5", "5000", "2147483647", "-2147483648", "1000000000000000", "-1000000000000000",
		"9223372036854775807", "1e30", "-1e30", ".nan", ".inf"});
}

// Writes values for fields of any kind, as a hostile template would.
class FieldWriter {
public:
	// Returns the YAML text of a random value. Objects and lists come from Fields and List, which
	// call back here one level deeper.
	Text Value(const ValueKind &kind, int depth = 0) const
	{
		switch(kind.tag) {
			case ValueKind::BOOL: return AnyOf({"true", "false"});
			case ValueKind::INTEGER:
			case ValueKind::REAL: return WrongNumber();
			case ValueKind::TEXT:
				// Range excludes its upper end, so one text in nine is the long one.
				return Random::Range(0, 9)
					? AnyOf({"''", "gold", "'9999999999'", "'{0,2000000000}'", "'%n%s'", "../../../player", "/dev/zero",
						  "http://127.0.0.1:9/", "'-1'", "'1,2;3'", "'<size=1e30>x</size>'"})
					: Text(5000, 'W');
			case ValueKind::VEC2: return "[" + WrongNumber() + ", " + WrongNumber() + "]";
			case ValueKind::VEC3: return "[" + WrongNumber() + ", " + WrongNumber() + ", " + WrongNumber() + "]";
			case ValueKind::COLOR: return AnyOf({"white", "'#00000000'", "'#1'", "'#ffffffffffff'"});
			case ValueKind::REFERENCE: return AnyOf({".", "inner", "text", "nowhere"});
			// Classes may hold each other, so objects end at the third level; otherwise the text
			// might never end.
			case ValueKind::OBJECT: return depth > 1 ? "{}" : Fields(kind.target(), depth + 1);
			case ValueKind::LIST: return List(*kind.item, depth);
			default: return "{}";
		}
	}

	Text Fields(const Class &c, int depth = 0) const
	{
		Text fields;
		for(const Field *field : c.Fields()) {
			// About a third of the fields is left out, so that wrong values also meet defaults.
			if(field->kind->tag != ValueKind::EVENT && Random::Range(0, 3))
				fields += (fields.empty() ? "" : ", ") + field->name + ": " + Value(*field->kind, depth);
		}
		return "{ " + fields + " }";
	}

private:
	Text List(const ValueKind &item, int depth) const
	{
		// One outer list in nine has 500 items. Inner lists have three at most, since the lengths
		// multiply.
		const int count = depth || Random::Range(0, 9) ? Random::Range(0, 4) : 500;
		Text items;
		for(int i = 0; i < count; ++i)
			items += (i ? ", " : "") + Value(item, depth + 1);
		return "[" + items + "]";
	}
};

// Every class that a template can name, with any values in all of its fields.
void WriteEveryField()
{
	constexpr size_t TEMPLATES = 4, CLASSES = 12;
	AttackTester tester;
	tester.stage.PaintFrames();
	ContentLoader::LoadLua();
	const FieldWriter writer;

	vector<const Class *> classes;
	// Each class is listed four times and gets new values each time.
	for(size_t i = 0; i < TEMPLATES; ++i)
		ranges::copy_if(Class::All(), back_inserter(classes), [](const Class *c) { return c->IsA(ClassOf<Component>()); });

	// Twelve classes share a template; the last group may be smaller.
	for(size_t from = 0; from < classes.size(); from += CLASSES) {
		Text text, names;
		for(const Class *c : span(classes).subspan(from, min(CLASSES, classes.size() - from))) {
			// For a name without a dot rfind gives npos, and npos + 1 is 0, so the name stays
			// whole.
			const Text name = c->Name().substr(c->Name().rfind('.') + 1);
			names += name + " ";
			const Text size = Random::Range(0, 3) ? "[200, 100]" : "[" + WrongNumber() + ", " + WrongNumber() + "]";
			const Text scale = Random::Range(0, 4) ? "1" : WrongNumber();
			// The two children are what the references `inner` and `text` can find; `nowhere`
			// finds nothing.
			text += "  /" + name + ":\n    size: " + size + "\n    scale: " + scale + "\n    " + name + ": " + writer.Fields(*c) +
				"\n    /inner: { size: 50, Image: gold }\n    /text: { Label: words }\n";
		}

		auto show = [&] {
			Ref<Node> shown = tester.Show(text);
			tester.PlayFrame();
			tester.PlayFrame();
			// The template may have been refused, and then there is no node to destroy.
			if(shown)
				Destroy(shown);
		};
		tester.Try(names, show, [&] { return text; });
		Log::TakeLines();
	}

	tester.End(200);
}

// A file as it may come from a broken or hostile host.
Text Damaged(Text bytes)
{
	// A zero byte marks a binary file. Those are cut or get wrong bits, but their digits are left
	// alone.
	const bool isText = bytes.find('\0') == Text::npos;
	if(bytes.empty())
		return "x";

	// A binary file has even chances of both kinds of damage. For a text, four numbers in six lead
	// to the replacement below.
	switch(Random::Range(0, isText ? 6 : 2)) {
		case 0: return bytes.substr(0, size_t(Random::Range(0, int(bytes.size()))));
		case 1:
			// One bit, and one more for each full 2000 bytes: a file of 10'000 bytes gets six.
			for(size_t i = 0; i < 1 + bytes.size() / 2000; ++i)
				bytes[Random::Range(0, int(bytes.size()))] ^= char(1 << Random::Range(0, 8));
			return bytes;
		default: break;
	}

	// Replaces some of the file's numbers by wrong ones.
	Text wrong;
	const int oneIn = Random::Range(0, 2) ? 5 : 100;
	for(size_t i = 0; i < bytes.size(); ++i) {
		// A number begins at a digit that follows no letter or digit, so names such as `c12` stay
		// whole. In 1.5 both parts count as numbers.
		if(isdigit(bytes[i]) && !(i && isalnum(bytes[i - 1])) && !Random::Range(0, oneIn)) {
			wrong += WrongNumber();
			// Skips the old number's other digits: with -1 in place of 120, the text would
			// otherwise read -120.
			while(i + 1 < bytes.size() && isdigit(bytes[i + 1]))
				++i;
		}
		else
			wrong += bytes[i];
	}

	return wrong;
}

// A copy of the packed bundle in which any of its files may be damaged, and sometimes the bundle itself.
void WriteDamaged(const Text &packed, const Text &file)
{
	unique_ptr<BundleFiles> good = BundleFiles::Open(packed);
	// What can't be opened as a bundle is damaged as plain bytes.
	if(!good)
		return Files::WriteBytes(file, Damaged(Files::ReadBytes(packed)));
	vector<BundleFiles::Packed> files;
	for(size_t i = 0; i < good->names.size(); ++i)
		files.push_back({good->names[i], Random::Range(0, 3) ? Damaged(good->Read(i)) : good->Read(i)});
	// Packing comes after the damage, so the archive itself is in order and the readers of the
	// single files meet the wrong bytes.
	BundleFiles::Pack(file, files);
	if(!Random::Range(0, 9))
		Files::WriteBytes(file, Damaged(Files::ReadBytes(file)));
}

void DamageEveryBundle()
{
	AttackTester tester;
	tester.stage.PaintFrames();
	ContentLoader::LoadLua();
	HostileRelease release(tester);
	for(auto [name, row] : Manifest(Files::ReadText(Paths::Root() + "build/content/manifest.txt")).rows) {
		// The configuration gets thirty tries and other bundles two, each with new random damage.
		for(int times = name == "config" ? 30 : 2; times > 0; --times) {
			WriteDamaged(Paths::Root() + "build/content/" + name, release.PathOf(name));
			release.Try(name);
		}
	}
	tester.End(400);
}
}

TEST(BadContent, InAnyFieldOfATemplateHarmsNobody) { EXPECT_EXIT(WriteEveryField(), testing::ExitedWithCode(0), ""); }
// The trial runs in a child process, so a crash fails this test without ending the others.
TEST(BadContent, InAnyFileOfAReleaseHarmsNobody) { EXPECT_EXIT(DamageEveryBundle(), testing::ExitedWithCode(0), ""); }
