#include "CodeChecker.h"

#include "ProjectFiles.h"
#include "WordSearch.h"
#include "client/tables/FishTables.h"
#include "client/tables/Products.h"
#include "client/ui/docks/Dock.h"
#include "client/ui/windows/WindowBase.h"
#include "engine/system/Files.h"
#include "engine/system/Paths.h"

#include <regex>

using namespace std;

namespace Rivu {
namespace {
	const set<Text> DOCK_PLACES{"lobby", "game", "slots_hall", "slots_game"};
}

void CodeChecker::Check()
{
	const bool isScript = code.file.extension() == ".lua", isClient = code.file.string().starts_with(Paths::Root() + "client/");
	// Texts for other servers and the platform have hyphens, too.
	const bool showsPictures = isScript || (isClient && code.file.parent_path().filename() != "platform");
	for(size_t i = 0; i < code.tokens.size(); ++i) {
		if(code.tokens[i].kind != SourceCode::Token::LITERAL)
			continue;
		CheckTextKey(i);
		CheckWindow(i);
		if(showsPictures)
			CheckPicture(i);
		CheckPlayedSound(i);
		if(isScript)
			CheckScriptLiteral(i);
		else {
			CheckView(i);
			CheckProduct(i);
			CheckTableWord(i);
			CheckGivenMember(i);
			CheckAtlasPicture(i);
			CheckAsset(i);
			CheckMachineView(i);
		}
	}
}

// Str("string_day"), ShowText("string_" + name)
void CodeChecker::CheckTextKey(size_t index)
{
	const Text &key = code.At(index).text;
	const Text function = code.IsSign(index - 1, "(") ? code.At(index - 2).text : Text();
	if(!function.ends_with("Str") && !key.starts_with("string_"))
		return;

	// In Text("string_") + name, the rest of the key follows after the bracket.
	const size_t next = function.ends_with("Text") && code.IsSign(index + 1, ")") ? index + 2 : index + 1;
	const bool isBeginning = code.IsSign(next, "+") || code.IsSign(next, ".") || key.ends_with('_');
	if(!(isBeginning ? names.HasTextKeyWith(key) : names.HasTextKey(key)))
		mistakes.Report(code, index, "there is no text " + key);
	else if(function.ends_with("Str") && code.CallAround(index - 2).function == "Format")
		CheckGivenValues(index);
	else if(!isBeginning && IsShownAsItIs(index) && Texts::Contains(Config::Str(key), "{0")) {
		const bool isScript = code.file.extension() == ".lua";
		mistakes.Report(code, index,
			"players would read {0}: " +
				(isScript ? "Str(\"" + key + "\"):gsub(\"{0}\", \"3\")" : "Texts::Format(Config::Str(\"" + key + "\"), {3})") +
				" fills it in");
	}
}

// label->text = Config::Str("string_day"), and not Str("string_day"):gsub(..)
bool CodeChecker::IsShownAsItIs(size_t index) const
{
	const size_t begin = code.IsSign(index - 3, "::") ? index - 4 : index - 2;
	const bool isWhole = code.IsSign(index + 1, ")") && !code.IsSign(index + 2, ":");
	return isWhole && code.IsSign(begin - 1, "=") && code.At(begin - 2).text == "text";
}

// Texts::Format(Config::Str("string_day"), {day}): a value for each place of the text. Other servers' texts may have more places, so more
// are no mistake.
void CodeChecker::CheckGivenValues(size_t index)
{
	static const regex PLACE(R"(\{(\d+))");
	static const set<Text> OPENING{"(", "{", "["}, CLOSING{")", "}", "]"};
	if(!code.IsSign(index + 1, ")") || !code.IsSign(index + 2, ",") || !code.IsSign(index + 3, "{"))
		return;
	size_t end = index + 4;
	int given = code.IsSign(end, "}") ? 0 : 1;
	for(int depth = 1; depth && end < code.tokens.size(); ++end) {
		const Text &sign = code.At(end).kind == SourceCode::Token::SIGN ? code.At(end).text : "";
		depth += int(OPENING.contains(sign)) - int(CLOSING.contains(sign));
		given += depth == 1 && sign == ",";
	}

	int asked = 0;
	const Text &key = code.At(index).text, words = Config::Str(key);
	EachMatch(words, PLACE, [&](const smatch &place) { asked = max(asked, stoi(place[1]) + 1); });
	// Texts that count from {1} are told in their table.
	if(asked > given && FindMissingPlace(words).empty()) {
		mistakes.Report(code, index,
			key + " needs " + to_string(asked) + (asked == 1 ? " value" : " values") + ", and gets " + to_string(given) + ": \"" + words +
				"\"");
	}
}

// Popup::Show("ui_shop", "shop"), Popup::Show<Shop>(..), Dock("ui_shop", "btnShop", ..)
void CodeChecker::CheckWindow(size_t index)
{
	if(!code.IsSign(index - 1, "(") || !IsWholeArgument(code, index) || !IsWholeArgument(code, index + 2))
		return;
	const auto [scope, function] = code.CallAround(index);
	const bool opensWindow = (function == "Show" && (scope == "Popup" || scope == "Middle")) || function == "Dock";
	const Text &bundle = code.At(index).text;
	const Text &name = code.At(index + 2).text;
	if(!opensWindow || bundle.empty())
		return;
	if(!names.IsTemplate(bundle, name))
		return mistakes.Report(code, index, "there is no window " + bundle + "/" + name);
	const Obj<Bundle> views = Bundle::ByName(bundle);
	const Obj<Template> made = views ? views->Load<Template>(name) : nullptr;
	if(function == "Dock" && made && made->root->Get<WindowBase>())
		mistakes.Report(code, index, bundle + "/" + name + " is a window, and no side button: docs/recipes.md shows one");
}

// "QX28SLOT00001" is one of ct_store; "QX28TEXGIFTSTORE" + id begins so.
void CodeChecker::CheckProduct(size_t index)
{
	static const regex PRODUCT("QX28\\w{4,}");
	// Products that are free, or sold by the game that they belong to.
	static const set<Text> NOT_IN_STORE{"QX28PG000010001", "QX28TEXPINBALL0060"};
	const Text &id = code.At(index).text;
	if(regex_match(id, PRODUCT) && !code.IsSign(index + 1, "+") && !Config::GetProduct(id) && !NOT_IN_STORE.contains(id))
		mistakes.Report(code, index, "content/config/ct_store has no " + id);
}

// .family = "golden", DeliveryOf(id) == "pack", ON_DELIVERY(delivery, "pack"): a column of a table has the word.
void CodeChecker::CheckTableWord(size_t index)
{
	const Text &word = code.At(index).text;
	size_t place = index - 1;
	while(code.IsSign(place, "="))
		--place;
	const bool isGiven = place != index - 1;
	if(isGiven && code.IsSign(place, ")"))
		place = code.At(place - 2).text == "(" ? place - 3 : place;
	const Text asked = isGiven ? code.At(place).text : code.CallAround(index).function;

	if(asked == "family" || asked == "Family") {
		if(!Config::fishes.FindIf([&](const Config::Fish &fish) { return fish.family == word; }))
			mistakes.Report(code, index, "no fish in content/config/ct_fish is of the family " + word);
	}
	else if(asked == "DeliveryOf" || asked == "GetProductBy" || asked == "ON_DELIVERY") {
		// "_card_" is a part of ids.
		if(!word.starts_with('_') && !Config::products.FindIf([&](const Config::ProductConf &goods) { return goods.delivery == word; }))
			mistakes.Report(code, index, "no product in content/config/ct_store has the delivery " + word);
	}
	else if(isGiven && asked == "track" && !Files::Exists(Paths::Root() + "content/config/" + word + "_1"))
		mistakes.Report(code, index, "no track is called " + word + "_1: tools/tracks.py writes them");
}

// {.name = "使用锁定", .icon = "newbie_task_golden"}: a text by a Chinese key, and a picture, of an atlas or by itself.
void CodeChecker::CheckGivenMember(size_t index)
{
	static const set<Text> IN_ATLASES = [] {
		set<Text> pictures;
		EachFile(Paths::Root() + "content", {".atlas"},
			[&](const filesystem::path &atlas) { EachRow(atlas, [&](const Text &name, const Text &) { pictures.insert(name); }); });
		return pictures;
	}();

	if(!code.IsSign(index - 1, "=") || !code.IsSign(index - 3, "."))
		return;
	const Text &member = code.At(index - 2).text;
	const Text &word = code.At(index).text;
	const bool isChinese = ranges::any_of(word, [](char c) { return uint8_t(c) >= 0x80; });
	if(member == "name" && isChinese && !names.HasTextKey(word))
		mistakes.Report(code, index, "there is no text " + word);
	if((member == "icon" || member == "picture") && !word.empty() && !IN_ATLASES.contains(word) && !Sprites::Has(word) &&
		!names.templateWords.contains(word) && !names.files.contains(word))
		mistakes.Report(code, index, "there is no picture " + word);
}

// A bundle of views stands before one of its templates: Add(.., "ui_gift", "gift_coming"), {.bundle = "ui_race", .name = RACE_TITLE}
void CodeChecker::CheckView(size_t index)
{
	static const regex VIEWS("(ui|slots)_.*");
	const Text &bundle = code.At(index).text;
	const bool isMember = code.IsSign(index - 1, "=") && code.At(index - 2).text == "bundle" && code.IsSign(index - 3, ".");
	if(isMember && !names.bundles.contains(bundle))
		return mistakes.Report(code, index, "there is no bundle " + bundle);
	if(!regex_match(bundle, VIEWS) || !names.bundles.contains(bundle) || !code.IsSign(index + 1, ","))
		return;

	size_t name = index + (isMember ? 5 : 2);
	// The name may be a constant of the same file.
	for(size_t i = 0; isMember && code.At(name).kind == SourceCode::Token::WORD && i < code.tokens.size(); ++i) {
		if(code.tokens[i].text == code.At(name).text && code.IsSign(i + 1, "="))
			name = i + 2;
	}
	const bool isWhole = isMember || (IsWholeArgument(code, index) && IsWholeArgument(code, name));
	const SourceCode::Token &view = code.At(name);
	if(isWhole && view.kind == SourceCode::Token::LITERAL && !names.bundles.contains(view.text) && !names.IsTemplate(bundle, view.text))
		mistakes.Report(code, name, "there is no template " + bundle + "/" + view.text);
}

// LoadPrefab(node, "slots_dice", "die"), FindTemplate("slots_dice", "die"), DOCK(DockShop, "lobby")
void CodeChecker::CheckAsset(size_t index)
{
	if(!IsWholeArgument(code, index) || code.At(index).text.empty())
		return;

	const Text function = code.CallAround(index).function;
	const Text &bundle = code.At(index).text;
	const Text &name = code.At(index + 2).text;
	if(function == "DOCK" && !DOCK_PLACES.contains(bundle))
		mistakes.Report(code, index, "no docks stand on " + bundle);
	if((function != "LoadPrefab" && function != "FindTemplate") || code.At(index + 2).kind != SourceCode::Token::LITERAL)
		return;
	if(names.bundles.contains(bundle)) {
		if(IsWholeArgument(code, index + 2) && !names.IsTemplate(bundle, name))
			mistakes.Report(code, index, "there is no template " + bundle + "/" + name);
	}
	else if(function == "LoadPrefab")
		mistakes.Report(code, index, "there is no bundle " + bundle);
}

// LoadPrefab(node, Slots::Bundle("prefab"), "GoldFrame"), {.bundle = Slots::Bundle("spine"), .name = "long_x"}: some machine has it.
void CodeChecker::CheckMachineView(size_t index)
{
	if(code.CallAround(index).function != "Bundle" || !code.IsSign(index + 1, ")") || !code.IsSign(index + 2, ","))
		return;
	const size_t name = code.IsSign(index + 3, ".") ? index + 6 : index + 3;
	const Text ending = "_" + code.At(index).text;
	const Text &view = code.At(name).text;
	const bool isWhole = code.At(name).kind == SourceCode::Token::LITERAL && !code.IsSign(name + 1, "+");
	if(isWhole &&
		ranges::none_of(names.bundles, [&](const Text &bundle) { return bundle.ends_with(ending) && names.IsTemplate(bundle, view); }))
		mistakes.Report(code, name, "no machine has a template " + view + " in its bundle .." + ending);
}

// Only pictures have names with hyphens; and whatever is given to a sprite is one.
void CodeChecker::CheckPicture(size_t index)
{
	static const regex HYPHENS("[a-z][a-z0-9]*(-[a-z0-9]+)+");
	const Text &name = code.At(index).text;
	const bool hasHyphen = regex_match(name, HYPHENS) && code.CallAround(index).function != "Report";
	if(name.empty() || (!hasHyphen && !IsGivenToSprite(index) && !IsAmongPictures(index)))
		return;
	// "die-" + to_string(eyes)
	const bool isBeginning = name.ends_with('-') || code.IsSign(index + 1, "+");
	const auto picture = names.pictures.lower_bound(name);
	if(isBeginning ? picture == names.pictures.end() || !picture->starts_with(name) : !Sprites::Has(name))
		mistakes.Report(code, index, "there is no picture " + name);
}

// icon->sprite = isRead ? "letter-open" : "letter-closed";
bool CodeChecker::IsGivenToSprite(size_t index) const
{
	const bool isCompared = code.IsSign(index - 1, "=") && code.IsSign(index - 2, "=");
	if(code.file.extension() == ".lua" || isCompared || !code.CallAround(index).function.empty())
		return false;
	for(size_t i = index; i-- > 0 && !code.IsSign(i, ";") && !code.IsSign(i, "{") && !code.IsSign(i, "}");) {
		const Text &variable = code.At(i - 1).text;
		const bool isSprite = variable == "sprite" || variable.ends_with("Sprite");
		if(isSprite && code.IsSign(i, "=") && !code.IsSign(i + 1, "="))
			return true;
	}
	return false;
}

// Whether all other names in a list are pictures: {"fox", "owl", "bear", "coin"}
bool CodeChecker::IsAmongPictures(size_t index) const
{
	constexpr int ENOUGH_PICTURES = 3;
	int count = 0;
	size_t i = index;
	while(code.At(i).kind == SourceCode::Token::LITERAL || code.IsSign(i, ","))
		--i;
	if(!code.IsSign(i, "{"))
		return false;

	for(++i; code.At(i).kind == SourceCode::Token::LITERAL || code.IsSign(i, ","); ++i) {
		if(i == index || code.IsSign(i, ","))
			continue;
		if(!Sprites::Has(code.At(i).text))
			return false;
		++count;
	}
	return code.IsSign(i, "}") && count >= ENOUGH_PICTURES;
}

// Asset::LoadSprite("atlas_gun", isUnlocked ? "gun_icon_select" : "gun_icon_locked")
void CodeChecker::CheckAtlasPicture(size_t index)
{
	if(!code.IsSign(index - 1, "(") || !code.IsSign(index + 1, ",") || code.At(index - 2).text != "LoadSprite")
		return;

	const Text &atlas = code.At(index).text;
	const Obj<Bundle> bundle = Bundle::ByName(atlas);
	if(!bundle)
		return mistakes.Report(code, index, "there is no atlas " + atlas);

	for(size_t i = index + 1; i < code.tokens.size() && code.CallAround(i).function == "LoadSprite"; ++i) {
		const Text &name = code.At(i).text;
		const bool isWhole = code.At(i).kind == SourceCode::Token::LITERAL && (code.IsSign(i + 1, ")") || code.IsSign(i + 1, ":"));
		if(isWhole && !name.empty() && !bundle->Load<SpriteAsset>(name))
			mistakes.Report(code, i, "there is no picture " + atlas + "/" + name);
	}
}

// PlayEffect("coin"), PlayEffect(isGreat ? "great_reward" : "reward"), PlayMusic("waltz", "ui_game"); names that are put together are
// left out.
void CodeChecker::CheckPlayedSound(size_t index)
{
	static const set<Text> PLAYERS{"PlayEffect", "PlayMusic", "PlayExMusic"};
	const Text &sound = code.At(index).text;
	if(code.CallAround(index).function == "PlayBossSound" && code.IsSign(index - 1, "(") && !sound.starts_with('_')) {
		return mistakes.Report(code, index,
			"no boss has a sound of that name, so that each would only roar: it begins with a line, \"_" + sound + "\"");
	}
	const bool isChoice = (code.IsSign(index - 1, "?") && code.IsSign(index + 1, ":")) ||
		(code.IsSign(index - 1, ":") && code.IsSign(index + 1, ")"));
	if((!isChoice && !IsWholeArgument(code, index)) || sound.empty() || !PLAYERS.contains(code.CallAround(index).function))
		return;
	if((isChoice || code.IsSign(index - 1, "(")) && !names.IsSound(sound))
		mistakes.Report(code, index, "there is no sound " + sound);
	if(const SourceCode::Token &bundle = code.At(index + 2);
		!isChoice && bundle.kind == SourceCode::Token::LITERAL && !names.bundles.contains(bundle.text))
		mistakes.Report(code, index + 2, "there is no bundle " + bundle.text);
}

// Where the list of lists is named in which it stands: lobby = { { "ui_regatta", .. }, .. }. 0 when it has no name.
size_t CodeChecker::ListAround(size_t index) const
{
	for(int depth = 0; depth < 2 && index > 0;) {
		--index;
		depth += int(code.IsSign(index, "{")) - int(code.IsSign(index, "}"));
	}
	const bool isNamed = code.IsSign(index - 1, "=") && code.At(index - 2).kind == SourceCode::Token::WORD;
	return isNamed ? index - 2 : 0;
}

void CodeChecker::CheckScriptLiteral(size_t index)
{
	const Text &word = code.At(index).text;
	if(word.starts_with("app/") && !names.IsScript(word))
		mistakes.Report(code, index, "there is no script " + word);
	const SourceCode::Token &next = code.At(index + 2);
	const bool isInFindPart = code.CallAround(index).function == "FindPart";
	// FindPart(page, "anchor/btnTake", "Button")
	if(isInFindPart && code.IsSign(index - 1, ",") && code.At(index - 2).kind == SourceCode::Token::LITERAL && !Class::ByName(word))
		mistakes.Report(code, index, "there is no class " + word);
	const bool isPair = !isInFindPart && code.IsSign(index + 1, ",") && next.kind == SourceCode::Token::LITERAL;
	if(isPair && names.bundles.contains(word) && !names.IsTemplate(word, next.text))
		mistakes.Report(code, index, "there is no template " + word + "/" + next.text);

	// { "ui_regatta", "btnRegatta", "Right", 90, "app/RegattaDock" }
	const SourceCode::Token &column = code.At(index + 4);
	const Text columns = NamesOf(Dock::Left);
	const bool isDock = isPair && names.bundles.contains(word) && code.IsSign(index + 3, ",") && column.kind == SourceCode::Token::LITERAL;
	const size_t place = isDock ? ListAround(index) : 0;
	const Text &screen = code.At(place).text;
	if(place && !DOCK_PLACES.contains(screen))
		mistakes.Report(code, place, "no docks stand on " + screen + ", but on these: lobby game slots_hall slots_game");
	if(isDock && (" " + columns + " ").find(" " + column.text + " ") == Text::npos)
		mistakes.Report(code, index + 4, "there is no column " + column.text + ", but these: " + columns);
}
}
