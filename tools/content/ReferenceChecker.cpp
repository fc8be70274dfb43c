#include "ReferenceChecker.h"

#include "ProjectFiles.h"
#include "RowChecker.h"
#include "client/core/RoomKind.h"
#include "client/core/SkillId.h"
#include "client/placeholders/PlaceholderMaker.h"
#include "client/tables/FishTables.h"
#include "client/tables/Items.h"
#include "client/tables/Products.h"
#include "client/tables/ScriptWeapons.h"
#include "client/tables/Weapons.h"
#include "engine/render/Mesh.h"
#include "engine/system/Files.h"
#include "engine/system/Paths.h"

using namespace std;
namespace fs = std::filesystem;

namespace Rivu {
namespace {
	const Text DATA = "sandbox/", TABLES = "content/config/";

	// 0 for any other word.
	int32_t NumberOf(const Text &word) { return Texts::ParseInt32(word).value_or(0); }

	bool IsNumber(const Text &word) { return word.find_first_not_of("0123456789.:-% ") == Text::npos; }

	template <class T> auto HasRow(T &table)
	{
		return [&table](const Text &word) { return bool(table.Get(NumberOf(word))); };
	}

	bool IsItem(const Text &word) { return Config::GetItem(NumberOf(word)) || Config::GetItem(Config::GetItemId(word)); }
	bool IsProduct(const Text &word) { return bool(Config::GetProduct(word)); }
	bool IsRoom(const Text &word) { return NumberOf(word) >= RoomKind::SHALLOW_BAY && NumberOf(word) <= RoomKind::ABYSS; }

	// The card with letters that is made for an unknown name counts as missing.
	auto IsDrawnIn(const char *name)
	{
		return [bundle = Bundle::ByName(name), made = PlaceholderMaker::Files(name)](const Text &word) {
			return (bundle->Load<SpriteAsset>(word) || bundle->Load<Template>(word)) && ranges::find(made, word + ".svg") == made.end();
		};
	}
}

ReferenceChecker::ReferenceChecker(const ProjectNames &names, Mistakes &mistakes)
	: names(names), mistakes(mistakes), columns(ColumnRules(names)), members(MemberRules()), fields(FieldRules(names))
{}

vector<ReferenceChecker::Rule> ReferenceChecker::ColumnRules(const ProjectNames &names)
{
	auto isText = [&names](const Text &word) { return names.HasTextKey(word); };
	// Words of the code may have a number at the end in tables: the code adds it.
	auto isQuoted = [&names](const Text &word) { return names.IsQuotedInCode(word.substr(0, word.find_last_not_of("0123456789") + 1)); };
	// Tasks for new players have a picture for it.
	auto isFamily = [pictures = Files::ReadBytes(Paths::Root() + "content/atlas_newbie_task/newbie_task.atlas")](const Text &word) {
		return Texts::Contains(pictures, "newbie_task_" + word + "\t");
	};
	// "store_coin_3": a card has pictures for some sizes, and takes the next smaller one.
	auto isGoodsArt = [&names](const Text &word) { return names.IsInTemplates(word.substr(0, word.rfind('_') + 1)); };
	auto isAnything = [](const Text &) { return true; };
	auto isUpTo = [](int32_t last) { return [last](const Text &word) { return NumberOf(word) >= 1 && NumberOf(word) <= last; }; };

	return {
		// These columns hold names that only the table itself uses, or pictures that no screen shows: nothing can be checked.
		{regex(R"(ct_user_name.*|ct_slots_machines\..*|ct_store\.id|ct_store3\.(prodType|currency)|.*\.(series|BGM|spin))"), "",
			isAnything},
		{regex(R"(.*\.(series_icon|card_icon|expression_icon|name_picture|wing_spine))"), "", isAnything},
		{regex(R"(.*\.([a-z_]*name|displayName|FishFarm_Name|title|tips\d|obtain|weapon2?_key|expression_text|shangpin\w+))"),
			"there is no text ", isText},
		{regex("ct_slots_store\\.shop_type"), "there are the shelves 1 to 4, not ", isUpTo(4)},
		{regex("ct_newbie_task\\.target"), "there is no text ", isText},
		{regex(R"(.*(_describe|[dD]escription))"), "there is no text ", isText},
		{regex(R"(.*\.(\w*audio|music))"), "there is no sound ", [&names](const Text &word) { return names.IsSound(word); }},
		{regex(R"(ct_boss_base_effect\.(\w+Prefab|screenEdgeEffect))"), "there is no effect/", IsDrawnIn("effect")},
		{regex(R"(ct_paotai\.(fire|fury)_bullet(_node)?)"), "there is no ui_fire/", IsDrawnIn("ui_fire")},
		{regex(R"(ct_paotai\.weapon_icon)"), "there is no atlas_weapon/", IsDrawnIn("atlas_weapon")},
		{regex(R"(ct_paotai\.colour)"), "there is no picture cannon-base-",
			[](const Text &word) { return Sprites::Has("cannon-base-" + word); }},
		{regex(R"(ct_wing\.wing_picture)"), "there is no atlas_wing/", IsDrawnIn("atlas_wing")},
		{regex(R"(ct_competition\.\w+time)"), "a time is written as 09:30, not ",
			[](const Text &word) { return regex_match(word, regex("([01]\\d|2[0-3]):[0-5]\\d")); }},
		{regex(R"(ct_cannon\.upgrade)"), "content/config/ct_item has no row for ",
			[](const Text &word) { return IsItem(word.substr(0, word.find(':'))); }},
		{regex(R"(ct_slots_store\.goods_icon)"), "no card of the store has a picture ", isGoodsArt},
		{regex(R"(ct_store3\.id|ct_slots_store\.product)"), "content/config/ct_store has no ", IsProduct},
		{regex(R"(ct_fish\.family)"), "no task asks for the family ", isFamily},
		{regex(R"(ct_slots_exposure_gift\.actionType)"), "nothing happens at ",
			[&names](const Text &word) { return names.IsQuotedInCode(word) || word == "slotEnd"; }},
		{regex(R"(ct_daily_quest\.quest_icon)"), "there is no atlas_activity_daily_task/", IsDrawnIn("atlas_activity_daily_task")},
		{regex(R"(.*\.target\d(_icon)?|.*\.fish(_res)?_id)"), "content/config/ct_fish has no row for ", HasRow(Config::fishes)},
		{regex(R"(.*icon(_\d)?)"), "there is no atlas_icon/", IsDrawnIn("atlas_icon")},
		{regex(R"(.*\.(item_id(_\d)?|prize\d|wing_id|season_reward|\w*(reward|tableno1)(_?\d)?_type(_\d)?))"),
			"content/config/ct_item has no row for ", IsItem},
		{regex(R"(ct_(newbie|duanwu|egg)_task\.reward)"), "content/config/ct_item has no row for ", IsItem},
		{regex(R"(.*\.(weapon_id|current_weapon|weapon_unlock|used_weapon|task_weaponlvl|[uU]nlock_weapon))"),
			"content/config/ct_weapon has no row for ", HasRow(Config::weapons)},
		{regex(R"(ct_fish\.weapon)"), "no fish can bring the weapon ",
			[](const Text &word) { return NumberOf(word) >= SkillId::DRILL && NumberOf(word) <= SkillId::PALM; }},
		{regex(R"(.*\.skill_id)"), "content/config/ct_skill has no row for ", HasRow(Config::skills)},
		{regex(R"(.*\.(quest|task)_scene)"), "there is no room ", IsRoom},
		{regex(R"(ct_fish\.fish_type)"), "there are the types 1 to 5, not ", isUpTo(5)},
		{regex(R"(ct_fish\.announced)"), "a fish is announced (1) or not (0), not ", isUpTo(1)},
		{regex(R"(ct_fish\.show)"), "there are the shows 1 and 2, not ", isUpTo(2)},
		{regex(R"(ct_store\.prodType)"), "it is paid with money (1) or coupons (2), not ", isUpTo(2)},
		{regex(R"(ct_slots_store\.goods_type)"), "there are the types 1 to 4, not ", isUpTo(4)},
		{regex(R"(.*\.light_effect2?)"), "there are the lights 1 to 3, not ", isUpTo(3)},
		{.pattern = regex(R"(.*\.(actions|popular|xiangouleixing|delivery|pops|shopType))"),
			.lacking = "nobody knows ",
			.isThere = isQuoted,
			.namesColumn = true},
	};
}

vector<ReferenceChecker::Rule> ReferenceChecker::MemberRules()
{
	return {
		{regex("gLv|gunLevel|gunNow|minGunLevel|(best|last)Cannon"), "content/config/ct_weapon has no row for ", HasRow(Config::weapons)},
		{regex("gunCrgId|guns|crgIds?|skins?"), "content/config/ct_paotai has no row for ", HasRow(Config::paotais)},
		{regex("dressWing|wingId|wornWings"), "content/config/ct_wing has no row for ", HasRow(Config::configWingsDic)},
		{regex("fishResId"), "content/config/ct_fish has no row for ", HasRow(Config::fishes)},
		{regex("rid"), "there is no room ", IsRoom},
		{regex("itemId|item"), "content/config/ct_item has no row for ", IsItem},
	};
}

vector<ReferenceChecker::Rule> ReferenceChecker::FieldRules(const ProjectNames &names)
{
	auto isFont = [](const Text &word) { return ranges::count(array{"display", "text", "bold"}, word) || Sprites::Has(word + "_0"); };
	auto isQuotedAnywhere = [&names](const Text &word) { return names.IsQuotedAnywhere(word); };
	return {
		{regex(R"(.*\.(sound|SoundName|music|audioType))"), "there is no sound ",
			[&names](const Text &word) { return word == "none" || names.IsSound(word); }},
		{regex(R"(.*\.font|.*Fnt\.(normal|select))"), "there is no font ", isFont},
		{regex(R"(.*\.(simplified|traditional))"), "there is no picture ", [](const Text &word) { return Sprites::Has(word); }},
		{regex(R"(.*\.(key|title|desc|question|itemName))"), "there is no text ",
			[&names](const Text &word) { return names.HasTextKey(word); }},
		{regex(R"(.*\.prodId)"), "content/config/ct_store has no ", IsProduct},
		{regex(R"(.*\.(bundle|\w+AB))"), "there is no bundle ", [&names](const Text &word) { return names.bundles.contains(word); }},
		{regex(R"(.*\.mesh)"), "there is no mesh ", [](const Text &word) { return bool(Mesh::ByName(word)); }},
		{regex(R"(.*\.message)"), "nobody sends ", isQuotedAnywhere},
		{regex(R"(.*\.(EasingMode|btnName|event|over))"), "nobody knows ", isQuotedAnywhere},
		{regex(R"(.*\.videoName)"), "there is no film content/",
			[](const Text &word) { return fs::exists(Paths::Root() + "content/" + word); }},
	};
}

void ReferenceChecker::CheckTables()
{
	for(const auto &entry : fs::directory_iterator(Paths::Root() + TABLES)) {
		if(Text name = entry.path().filename(); name.starts_with("ct_") && !name.starts_with("ct_language_key")) {
			const Config::RawTable table(name, Files::ReadBytes(entry.path()));
			const vector<Config::RowReader> rows = table.Rows();
			for(size_t i = 0; !rows.empty() && i < rows[0].ColumnNames().size(); ++i)
				CheckColumn(TABLES + name, rows, i);
			RowChecker(TABLES + name, rows, mistakes).Check();
		}
	}
}

void ReferenceChecker::CheckData()
{
	for(const auto &entry : fs::recursive_directory_iterator(Paths::Root() + DATA)) {
		if(entry.path().extension() == ".json" && entry.path().parent_path().filename() != "machines") {
			const Text file = entry.path().string().substr(Paths::Root().size());
			const Text text = Files::ReadBytes(entry.path());

			try {
				CheckMember(file, text, "", Json::Parse(text));
			}
			catch(const Error &) {
				// Others report files that cannot be read.
			}
		}
	}
}

void ReferenceChecker::CheckFields(const Text &file, Component &part)
{
	for(const Field *field : part.Kind().Fields()) {
		const Text word = field->kind->tag == ValueKind::TEXT ? field->Get(part).As<Text>() : "";
		if(word.empty())
			continue;
		const auto [known, isNew] = rulesOfFields.emplace(field, nullptr);
		if(isNew)
			known->second = Find(fields, part.Kind().Name() + "." + field->name);
		if(const Rule *rule = known->second)
			mistakes.Expect(rule->isThere(word), file, word, rule->lacking + word);
		else if(!dynamic_cast<LabelBase *>(&part))
			mistakes.Expect(!word.starts_with("string_") || names.HasTextKey(word), file, word, "there is no text " + word);
	}
}

const ReferenceChecker::Rule *ReferenceChecker::Find(const vector<Rule> &rules, const Text &name)
{
	auto it = ranges::find_if(rules, [&](const Rule &rule) { return regex_match(name, rule.pattern); });
	return it == rules.end() ? nullptr : &*it;
}

void ReferenceChecker::CheckColumn(const Text &file, span<const Config::RowReader> rows, size_t index)
{
	constexpr ptrdiff_t ENOUGH_ROWS = 5;
	const Text title(rows[0].ColumnNames()[index]);
	const Rule *rule = Find(columns, rows[0].TableName() + "." + title);
	// A single word among numbers is reported when the table is read.
	const auto words = ranges::count_if(rows, [&](const Config::RowReader &row) { return !IsNumber(Text(row.Cells()[index])); });
	if(!rule && words == 1 && ssize(rows) >= ENOUGH_ROWS)
		return;

	for(const Config::RowReader &row : rows) {
		for(string_view cells : Config::Split(row.Cells()[index], ';')) {
			for(string_view cell : Config::Split(cells, ',')) {
				const Text word(cell);
				if(!rule &&
					!mistakes.Expect(IsNumber(word), file, title,
						"tools/content/ReferenceChecker.cpp does not tell what " + title + " names"))
					return;
				if(rule && !IsNone(word)) {
					const Text column = rule->namesColumn ? ", in the column " + title : "";
					mistakes.Expect(rule->isThere(word), file, "\n" + Text(row.Cells()[0]) + "\t", rule->lacking + word + column);
				}
			}
		}
	}
}

void ReferenceChecker::CheckMember(const Text &file, const Text &text, const Text &name, const Json &value)
{
	if(value.IsObject()) {
		for(const auto &[member, inner] : value.Members()) {
			ExpectItems(file, member);
			// {"13901": 1767225600}: when each of them ends
			if(name == "ownedWings")
				CheckValue(file, text, "wingId", member);
			CheckMember(file, text, member, inner);
		}
	}
	else if(value.IsArray()) {
		for(const Json &item : value.Items())
			CheckMember(file, text, name, item);
	}
	else if(value)
		CheckValue(file, text, name, value.ToText());
}

void ReferenceChecker::CheckValue(const Text &file, const Text &text, const Text &name, const Text &word)
{
	static const regex NAME(R"([A-Za-z]\w*_\w*[A-Za-z0-9])"), PERIOD(R"(\$(?:if|open):(\w+))");
	smatch part;

	auto expect = [&](bool isGood, const Text &what) {
		// The value after its own name, which may stand there for other values, too.
		const regex place("\"" + name + "\": [^\"{}]*?\"?" + regex_replace(word, regex(R"([^\w ])"), "\\$&"));
		mistakes.Expect(isGood, file, !isGood && regex_search(text, part, place) ? part.str() : word, what);
	};

	// Some examples of messages have strange numbers on purpose.
	const bool isExample = file.starts_with("sandbox/messages/");
	if(!isExample)
		ExpectItems(file, word);
	if(regex_match(word, part, PERIOD))
		return expect(names.IsQuotedAnywhere(part[1]), "nobody knows " + part.str(1));
	if(word.starts_with('$') || IsNone(word))
		return;

	// The account counts things under their names, such as user:chip.
	const bool isNumber = names.IsNumberField(name) || (!isExample && name.find(':') != Text::npos);
	expect(!isNumber || IsNumber(word) || word == "true" || word == "false", name + " is a number, and " + word + " is none");
	if(const Rule *rule = isExample ? nullptr : Find(members, name))
		expect(rule->isThere(word), rule->lacking + word);
	else if(regex_match(word, NAME) && !ranges::count(array{"cmd", "action", "prodId"}, name))
		expect(names.IsKnown(word), "nobody knows " + word);
}

// The names of things in rewards and accounts: user:chip, item:13101.
void ReferenceChecker::ExpectItems(const Text &file, const Text &word)
{
	static const regex THING(R"(\b(?!if:|open:)[A-Za-z]+:\w+)");
	for(sregex_iterator thing(word.begin(), word.end(), THING), end; thing != end; ++thing)
		mistakes.Expect(bool(Config::GetItem(Config::GetItemId(thing->str()))), file, thing->str(), "there is no " + thing->str());
}
}
