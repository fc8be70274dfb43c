/*
 * Reads cannons and skills for scripts, taking apart cells that hold lists: commas part the
 * numbers and names, semicolons the groups in "effect" and the steps in "upgrade".
 */
#include "ScriptWeapons.h"

using namespace std;

namespace Rivu::Config {
namespace {
	// A part that is not a number counts as 0.
	SharedList<int> ReadNumbers(string_view text)
	{
		SharedList<int> numbers;
		for(string_view piece : Split(text, ',')) {
			int number = 0;
			// A rejected piece is still added, so later numbers keep their places: "12,x,5" gives
			// 12, 0, 5.
			if(piece.find_first_not_of("0123456789+- ") == piece.npos && !piece.empty())
				ReadCell(piece, number);
			numbers.Add(number);
		}
		return numbers;
	}

	SharedList<Text> ReadNames(string_view text)
	{
		SharedList<Text> names;
		for(string_view piece : Split(text, ','))
			names.Add(Text(piece));
		return names;
	}
}

void Cannon::Read(const RowReader &in)
{
	in.ReadKey(cannonId);
	in.Read("level", maxLevel);
	COLUMNS(in, series, series_icon, name);
	// The lists stay null, not empty, for such a cannon, so maxLevel has to be read before them.
	if(maxLevel < 2)
		return;

	style = ReadNumbers(in.ReadCellAt("style"));
	fire = ReadNumbers(in.ReadCellAt("fire"));
	fury = ReadNumbers(in.ReadCellAt("fury"));
	fireAudio = ReadNames(in.ReadCellAt("audio"));
	furyAudio = ReadNames(in.ReadCellAt("audio"));
	effect = {};
	for(string_view part : Split(in.ReadCellAt("effect"), ';'))
		effect.Add(ReadNumbers(part));

	// "3111:2,3112:1;3113:5" has two steps.
	levels = {};
	for(string_view step : Split(in.ReadCellAt("upgrade"), ';')) {
		Level level;
		for(string_view entry : Split(step, ',')) {
			// Without a colon this is the entry's length, so the whole entry is the id and the
			// count's text is empty. For "3112:1" it is 4, which gives "3112" and "1".
			size_t colon = min(entry.find(':'), entry.size());
			Level::Item item;
			ReadCell(entry.substr(0, colon), item.itemId);
			ReadCell(entry.substr(min(colon + 1, entry.size())), item.count);
			level.items.push_back(item);
		}
		levels.Add(level);
	}
}

SharedList<Obj<Cannon>> GetCannons()
{
	SharedList<Obj<Cannon>> series;
	for(int id : cannons.rows.Keys())
		series.Add(cannons.Get(id));
	return series;
}

void Skill::Read(const RowReader &in)
{
	in.ReadKey(skillId);
	in.Read("duration", duration);
	in.Read("cool_down", cooldown);
	in.Read("cost", cost);
	in.Read("used_weapon", weaponId);
}
}
