/*
 * Searches the program's own sources as plain text and answers with places written as file and
 * line. The .cpp and .h files under client and sandbox are read once, at the first question, and
 * shared by the searches through EachLineWith; scripts and answer files are looked up on disk at
 * each call. Nothing is parsed: the patterns rely on the exact spelling of macros and declarations
 * and on where a line begins, so a renamed macro needs its pattern changed here, too. A search
 * without a result gives an empty text or list.
 */
#include "SourceSearch.h"

#include "engine/system/Paths.h"

#include <regex>

using namespace std;
namespace fs = std::filesystem;

namespace Rivu {
namespace {
	struct Source {
		// "client/store/Gift.cpp"
		Text file;
		vector<Text> lines;

		// The index counts from 0 and lines from 1: index 11 of client/store/Gift.cpp is
		// "client/store/Gift.cpp:12".
		Text PlaceOf(size_t i) const { return file + ":" + to_string(i + 1); }
	};

	vector<Text> LinesOf(const fs::path &file)
	{
		ifstream in(file);
		vector<Text> lines;
		for(Text line; getline(in, line);)
			lines.push_back(line);
		return lines;
	}

	vector<Source> ReadSources()
	{
		vector<Source> all;
		for(const char *folder : {"client", "sandbox"}) {
			for(const auto &entry : fs::recursive_directory_iterator(Paths::Root() + folder)) {
				const fs::path &file = entry.path();
				if(file.extension() == ".cpp" || file.extension() == ".h")
					all.push_back({file.string().substr(Paths::Root().size()), LinesOf(file)});
			}
		}
		return all;
	}

	const vector<Source> &Sources()
	{
		// Read at first use and kept until the program ends, so edits made on disk meanwhile are
		// not seen.
		static const vector<Source> all = ReadSources();
		return all;
	}

	// Calls `read(source, i)` for each line with that text.
	template <class F> void EachLineWith(const Text &text, F read)
	{
		for(const Source &source : Sources()) {
			for(size_t i = 0; i < source.lines.size(); ++i) {
				if(Texts::Contains(source.lines[i], text))
					read(source, i);
			}
		}
	}

	// The constant with the event's name: "CHRISTMAS_EVENT_TYPE::EVT_SACK", or "GiftGiven::EVENT" for the struct that carries the event.
	Text ConstantOf(const Text &event)
	{
		// CONSTANT also takes a line of a longer list that begins with the star, as in *EVT_SACK =
		// "..", because the words before it are optional.
		static const regex STRUCT("\\s*struct (\\w+).*"), CONSTANT("\\s*(?:static constexpr const char )?\\*(\\w+) = .*");
		Text name;
		// Both quotes belong to the search, so "evt_gift" does not find "evt_gift_big".
		EachLineWith(" = \"" + event + "\"", [&](const Source &source, size_t i) {
			smatch constant, owner;
			// A comment shows how to write one.
			if(!regex_match(source.lines[i], constant, CONSTANT))
				return;
			// Climbs to the nearest struct above. Without one, `owner` stays without groups and
			// the name is left as it was.
			while(i > 0 && !regex_match(source.lines[i], owner, STRUCT))
				--i;
			if(owner.size() > 1)
				name = owner.str(1) + "::" + constant.str(1);
		});
		return name;
	}

	// The struct that carries the event: struct GiftGiven { static constexpr const char *EVENT = "evt_gift"; .. }
	Text StructOf(const Text &event)
	{
		const Text constant = ConstantOf(event);
		// "GiftGiven::EVENT" gives "GiftGiven", while "CHRISTMAS_EVENT_TYPE::EVT_SACK" gives
		// nothing: a constant with another name sits in a mere list of events.
		return constant.ends_with("::EVENT") ? constant.substr(0, constant.find(':')) : "";
	}

	// The class whose REFLECT has this line.
	Text OwnerOf(const Source &source, size_t i)
	{
		// The whole line has to match, so an indented REFLECT does not count as a head.
		static const regex HEAD("(?:REFLECT|DOCK)\\((\\w+).*");
		smatch found;
		while(i > 0 && !regex_match(source.lines[i], found, HEAD))
			--i;
		return found.str(1);
	}
}

vector<SourceSearch::Listener> SourceSearch::ListenersOf(const Text &name)
{
	// METHOD catches the second argument: ON_EVENT("evt_gift", OnGift) gives OnGift.
	static const regex METHOD("\\b(?:ON_EVENT|HEARS)\\([^,]+, (\\w+)\\).*"), FUNCTION("\\b(?:HANDLE|LISTEN|LISTEN_TO|Listen)\\(.*");
	vector<Listener> all;
	auto read = [&](const Source &source, size_t i) {
		smatch found;
		if(regex_search(source.lines[i], found, METHOD)) {
			// The body of the method tells a reader more than the macro, whose line is given when
			// no body is found.
			const Text owner = OwnerOf(source, i), method = found.str(1), place = MethodOf(owner, method);
			all.push_back({.owner = owner, .method = method, .place = place.empty() ? source.PlaceOf(i) : place});
		}
		else if(regex_search(source.lines[i], FUNCTION))
			all.push_back({.place = source.PlaceOf(i)});
	};
	// An event may be written in three ways: as its text, as its constant, or as the struct that
	// carries it. The comma or space after a name keeps longer names out.
	EachLineWith("(\"" + name + "\"", read);
	if(const Text constant = ConstantOf(name); !constant.empty())
		EachLineWith("(" + constant + ",", read);
	if(const Text carrier = StructOf(name); !carrier.empty()) {
		EachLineWith("HEARS(" + carrier + ",", read);
		EachLineWith("LISTEN_TO(const " + carrier + " ", read);
	}
	return all;
}

Text SourceSearch::ScriptNaming(const Text &message)
{
	const fs::path root = Paths::Root();
	for(const auto &entry : fs::directory_iterator(root / "content/lua_app")) {
		const Source script{fs::relative(entry.path(), root), LinesOf(entry.path())};
		for(size_t i = 0; i < script.lines.size(); ++i) {
			if(Texts::Contains(script.lines[i], "\"" + message + "\""))
				return script.PlaceOf(i);
		}
	}
	return "";
}

vector<Text> SourceSearch::RaisersOf(const Text &event)
{
	vector<Text> places;
	auto read = [&](const Source &source, size_t i) { places.push_back(source.PlaceOf(i)); };
	EachLineWith("Trigger(\"" + event + "\"", read);
	EachLineWith("Post(\"" + event + "\"", read);
	if(const Text carrier = StructOf(event); !carrier.empty())
		EachLineWith("Raise(" + carrier, read);
	return places;
}

Text SourceSearch::MethodOf(const Text &owner, const Text &method)
{
	Text place;
	// The space before the owner stands after a return type, and a definition is not indented;
	// this leaves out indented calls.
	EachLineWith(" " + owner + "::" + method + "(", [&](const Source &source, size_t i) {
		if(place.empty() && source.lines[i].front() != '\t')
			place = source.PlaceOf(i);
	});
	if(!place.empty())
		return place;

	// A short one stands in the class itself.
	EachLineWith("void " + method + "(", [&](const Source &source, size_t i) {
		// The nearest line above with "class " decides whose method it is. The space after the
		// owner's name keeps "class GiftShop" from passing for "class Gift".
		while(i > 0 && !Texts::Contains(source.lines[i], "class "))
			--i;
		if(Texts::Contains(source.lines[i], "class " + owner + " "))
			place = source.PlaceOf(i);
	});
	return place;
}

Text SourceSearch::AnswerTo(const Text &request)
{
	Text place;
	EachLineWith("ANSWER(\"" + request + "\"", [&](const Source &source, size_t i) { place = source.PlaceOf(i); });
	const Text folder = Paths::Root() + "sandbox/answers";
	for(const auto &entry : fs::recursive_directory_iterator(folder)) {
		// An ANSWER in the code goes before a data file, whose place has no line number.
		if(place.empty() && entry.path().filename() == request + ".json")
			place = entry.path().string().substr(Paths::Root().size());
	}
	return place;
}

Text SourceSearch::PlacesOf(const Text &request)
{
	const Text answer = AnswerTo(request);
	const vector<Listener> listeners = ListenersOf(request);
	const Text listener = listeners.empty() ? "" : listeners.front().place;
	return answer.empty() && listener.empty() ? "" : ", see " + answer + (answer.empty() || listener.empty() ? "" : " and ") + listener;
}

vector<Text> SourceSearch::CallsBy(const Class &owner, const Text &call)
{
	// Without a dot, rfind gives npos, and npos + 1 is 0, so the whole name is kept.
	const Text name = owner.Name().substr(owner.Name().rfind('.') + 1);
	auto describesIt = [&](const Text &line) {
		return line.starts_with("REFLECT(" + name + ",") || line.starts_with("DOCK(" + name + ",");
	};
	vector<Text> places;
	EachLineWith(call, [&](const Source &source, size_t i) {
		// The file decides, not the class around the call: whatever stands in a file that
		// describes the class counts as its own.
		if(ranges::any_of(source.lines, describesIt))
			places.push_back(source.PlaceOf(i));
	});
	return places;
}

Text SourceSearch::SwitchOf(const Class &owner, const Text &part)
{
	const Text name = owner.Name().substr(owner.Name().rfind('.') + 1);
	Text place;
	EachLineWith(part + "->", [&](const Source &source, size_t i) {
		// Takes both icon->SetActive( and icon->node->SetVisible(. The word boundary keeps
		// "bigicon->" out when "icon" is asked for.
		const bool isSwitch = regex_search(source.lines[i], regex("\\b" + part + "->(node->)?(SetActive|SetVisible)\\("));
		const bool isOwn = ranges::any_of(source.lines, [&](const Text &line) { return line.starts_with("REFLECT(" + name + ","); });
		if(place.empty() && isSwitch && isOwn)
			place = source.PlaceOf(i);
	});
	return place;
}
}
