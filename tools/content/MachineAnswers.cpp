#include "MachineAnswers.h"

#include "ProjectFiles.h"
#include "WordSearch.h"
#include "engine/system/Files.h"
#include "engine/system/Paths.h"

using namespace std;
namespace fs = std::filesystem;

namespace Rivu {
using namespace ProjectFiles;

namespace {
	// The folder of client/slots/machines with the machine's model; empty for a machine without classes.
	fs::path FolderOf(const Text &machine)
	{
		fs::path folder;
		EachFile(Paths::Root() + "client/slots/machines", {".h"}, [&](const fs::path &file) {
			if(Texts::Lower(file.stem()) == machine + "model")
				folder = file.parent_path();
		});
		return folder;
	}

	// An object whose name is not clear.
	const Text ANY = "*";

	// giftSack and gift_sack have the same ones.
	Text LettersOf(const Text &name)
	{
		Text letters = Texts::Lower(name);
		erase(letters, '_');
		return letters;
	}

	// Some code that reads a member of an object: Int(*sack, "gifts")
	struct MemberRead {
		size_t position;
		Text owner, member;
	};

	vector<MemberRead> ReadsIn(const Text &code)
	{
		static const regex
			MEMBER(R"-(\b(?:Int|Long|String|JsonObj|JArrayObj|Get(?:Required)?(?:<[^;()]*>)?|Read(?:Required)?Member)\(\*?(\w+), "(\w+)")-"
				   R"-(|\b(\w+)(?:\.|->)(?:At|Has|Find)\("(\w+)"\))-");
		// const Json *sack = JsonObj(result, "gift_sack"), or a parameter: const Json &result)
		static const regex OBJECT(R"-(\bJson [*&]?(\w+)(?:[,)]| [=:] [^;"]*"(\w+)"\)))-");
		// The last one first.
		deque<smatch> objects;
		EachMatch(code, OBJECT, [&](const smatch &object) { objects.push_front(object); });

		vector<MemberRead> reads;
		EachMatch(code, MEMBER, [&](const smatch &read) {
			const int value = read[1].matched ? 1 : 3;
			const auto object = ranges::find_if(objects,
				[&](const smatch &other) { return other.position() < read.position() && other[1] == read[value]; });
			if(object == objects.end())
				return;
			const Text unnamed = read[value] == "result" ? "" : ANY;
			reads.push_back({size_t(read.position()), (*object)[2].matched ? object->str(2) : unnamed, read[value + 1]});
		});
		return reads;
	}
}

void MachineAnswers::Add(const Json &value, const Text &owner)
{
	for(const Json &item : Items(value))
		Add(item, owner);
	for(const auto &[name, inner] : Members(value)) {
		members[owner].insert(name);
		Add(inner, name);
	}
}

bool MachineAnswers::Has(const Text &owner, const Text &name) const
{
	return ranges::any_of(members,
		[&](const auto &object) { return (owner == ANY || object.first == owner) && object.second.contains(name); });
}

void MachineAnswers::CheckReads(const ProjectNames &names, Mistakes &mistakes, const Text &machine, const Text &logicFile) const
{
	const fs::path folder = FolderOf(machine), logic = Paths::Root() + logicFile;
	if(folder.empty())
		return;
	EachFile(folder, {".cpp", ".h"}, [&](const fs::path &file) {
		const Text code = Files::ReadBytes(file);
		for(const auto &[position, owner, member] : ReadsIn(code)) {
			if(Has(owner, member) || (owner != ANY && !members.contains(owner)))
				continue;
			// What is sent and not read is probably what was meant, and the newer one of both places is wrong.
			const Text meant = FindMeant(names, owner, member);
			const Text place = owner == ANY || owner.empty() ? "" : " in " + owner;
			if(!meant.empty() && Texts::Contains(Read(logicFile), Quoted(meant)) && fs::last_write_time(logic) > fs::last_write_time(file))
				mistakes.Report(logicFile, Quoted(meant), "the client reads " + member + place + ", and not " + meant);
			else
				mistakes.Report(file, code, position, "the machine sends no " + member + place + (meant.empty() ? "" : ", but " + meant));
		}
	});
}

Text MachineAnswers::FindMeant(const ProjectNames &names, const Text &owner, const Text &word) const
{
	const auto isRead = [&](const Text &name) {
		const auto places = names.code.mentions.find(name);
		return places != names.code.mentions.end() && ranges::any_of(places->second, [](const CodeNames::Mention &place) {
			return place.file.string().starts_with(Paths::Root() + "client/");
		});
	};
	vector<Text> unread;
	for(const auto &[object, own] : members) {
		for(const Text &name : owner == ANY || object == owner ? own : set<Text>()) {
			if(LettersOf(name) == LettersOf(word) || IsNearly(name, word))
				return name;
			if(!isRead(name))
				unread.push_back(name);
		}
	}
	return unread.size() == 1 ? unread[0] : "";
}
}
