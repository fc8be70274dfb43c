#include "Books.h"

using namespace std;

namespace Rivu {
Books::Books(Text file) : file(std::move(file))
{
	Read(CONTENT "../sandbox/player.json");
	if(this->file.empty())
		return;
	Begin();
	Read(this->file);
}

void Books::Begin()
{
	things.clear();
	notes = Json::Object();
	Read(CONTENT "../sandbox/newcomer.json");
}

void Books::Read(const Text &from)
{
	ifstream in(from);
	if(!in)
		return;
	Guarded("books", [&] {
		Json kept = Json::Parse(Text(istreambuf_iterator<char>(in), {}));
		for(const auto &[thing, count] : kept.At("things").Members())
			things[thing] = count.As<int64_t>();
		for(const auto &[name, note] : kept.At("notes").Members())
			notes.Set(name, note);
	});
}

int64_t Books::Count(const Text &thing) const
{
	auto it = things.find(thing);
	return it == things.end() ? 0 : it->second;
}

void Books::Set(const Text &thing, int64_t count) { things[thing] = max<int64_t>(count, 0); }

bool Books::Pay(const Text &thing, int64_t count)
{
	if(count < 0 || Count(thing) < count)
		return false;
	Add(thing, -count);
	return true;
}

void Books::Earn(const Json &rewards)
{
	for(const Json &reward : rewards.Items())
		Add(reward.At("name").ToText(), reward.At("count").As<int64_t>());
}

// A crash on the way leaves the old file.
void Books::Save()
{
	if(file.empty())
		return;
	Json counts = Json::Object();
	for(const auto &[thing, count] : things)
		counts.Set(thing, count);
	filesystem::path path(file);
	error_code error;
	if(path.has_parent_path())
		filesystem::create_directories(path.parent_path(), error);
	ofstream(file + ".new") << Json{{"things", counts}, {"notes", notes}}.DumpIndented();
	filesystem::rename(file + ".new", file, error);
}
}
