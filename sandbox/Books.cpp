/*
 * Holds counts of things, totals of what was won and free notes in memory, and keeps them as one
 * JSON text in a file. Read lays a text over what is there, so a saved file comes on top of the
 * newcomer's set that Begin has loaded. Counts change through Set, which Add and Pay use, and
 * reach the disk when Save finds the text different from the last one written.
 */
#include "Books.h"

#include "Files.h"

using namespace std;

namespace Rivu {
Books::Books(Text file) : file(std::move(file))
{
	ReadFile("player.json");
	if(this->file.empty())
		return;
	// Thrown from a constructor, so no destructor runs and Save cannot overwrite the newer file.
	if(AreNewer(this->file))
		throw Error("a newer version has written " + this->file);
	Begin();
	Files::ReadWithBackup(this->file, [this](const Text &text) { Read(text); });
}

bool Books::AreNewer(const Text &file)
{
	// Stays at FORM when the file is missing, cannot be read or has no "form"; such a file is not
	// newer.
	int32_t form = FORM;
	if(Files::Exists(file))
		Guarded("books", [&] { ReadMember(Json::ParseObject(Files::ReadBytes(file)), "form", form); });
	return form > FORM;
}

bool Books::AreGood(const Text &file)
{
	// The trial object has no file, so its destructor writes nothing.
	return Files::Exists(file) && Guarded("books", [&] { Books().Read(Files::ReadBytes(file)); });
}

void Books::Begin()
{
	things.clear();
	won.clear();
	notes = Json::Object();
	ReadFile("newcomer.json");
}

void Books::ReadFile(const Text &name)
{
	Guarded("books", [&] { Read(Files::ReadBytes(Paths::Root() + "sandbox/" + name)); });
}

// Reads the whole text or changes nothing.
void Books::Read(const Text &text)
{
	Json kept = Json::Parse(text);
	// Counts go into copies first, so an exception among them leaves the old ones whole. Names
	// that the text lacks keep their count.
	map<Text, int64_t> counts = things, given = won;
	for(const auto &[thing, count] : kept.At("things").Members())
		counts[thing] = count.As<int64_t>();
	if(Json all = kept.At("won"))
		for(const auto &[thing, count] : all.Members())
			given[thing] = count.As<int64_t>();
	// A note {"x": 5} read over {"x": 1, "y": 2} becomes {"x": 5, "y": 2}.
	for(auto [name, note] : kept.At("notes").Members()) {
		// Adds members that newcomer.json has and an older version did not write.
		if(const Json *now = notes.Find(name); now && now->IsObject() && note.IsObject())
			for(const auto &[part, value] : now->Members())
				if(!note.Has(part))
					note.Set(part, value);
		notes.Set(name, note);
	}
	things = std::move(counts);
	won = std::move(given);
}

int64_t Books::Count(const Text &thing) const
{
	auto it = things.find(thing);
	return it == things.end() ? 0 : it->second;
}

void Books::Set(const Text &thing, int64_t count) { things[thing] = max<int64_t>(count, 0); }

void Books::NoteWin(const Text &thing, int64_t count)
{
	won[thing] += count;
	if(onWon)
		onWon(thing, count);
}

void Books::Add(const Text &thing, int64_t count)
{
	Set(thing, Count(thing) + count);
	if(count > 0)
		NoteWin(thing, count);
}

bool Books::Pay(const Text &thing, int64_t count)
{
	// A negative count would add instead of take.
	if(count < 0 || Count(thing) < count)
		return false;
	// The negative count keeps this out of `won`.
	Add(thing, -count);
	return true;
}

void Books::Earn(const Json &rewards)
{
	for(const Json &reward : rewards.Items())
		Add(reward.At("name").ToText(), reward.At("count").As<int64_t>());
}

Json Books::Listed(const map<Text, int64_t> &counts)
{
	Json listed = Json::Object();
	for(const auto &[thing, count] : counts)
		listed.Set(thing, count);
	return listed;
}

Text Books::Written() const
{
	return Json{{"form", FORM}, {"things", Listed(things)}, {"won", Listed(won)}, {"notes", notes}}.DumpIndented();
}

bool Books::Save()
{
	if(file.empty())
		return true;
	Text text = Written();
	// Equal texts mean that nothing is new, which is true; different ones here mean that writing
	// failed, which is false.
	if(text == saved || !Guarded("books", [&] { Files::WriteWithBackup(file, text); }))
		return text == saved;
	saved = std::move(text);
	return true;
}
}
