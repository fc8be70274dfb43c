/*
 * Replaces Lua's pattern functions with ones that the CPU budget can stop. Search is a
 * backtracking matcher: Match walks along the pattern and calls itself through the helpers for
 * repeats and captures, each of which tries the whole rest of the pattern and takes its change
 * back when that fails. Find runs it from one start after another and is the only function that
 * Lua sees from C++. match, gmatch and gsub are Lua code on top of it and use its extra arguments.
 * Errors in a pattern are thrown, so Find needs LuaValues::Protected around it.
 */
#include "LuaPatterns.h"

#include "LuaValues.h"
#include "engine/core/CpuBudget.h"
#include "engine/core/DepthGuard.h"

#include <lua.hpp>

using namespace std;

namespace Engine {
namespace {
	constexpr char ESCAPE = '%';

	// Lua's errors skip destructors, so this class holds nothing that has to be freed.
	class Search {
	public:
		// Keeps pointers into both texts, which have to outlive the search. Of the pattern just
		// the end is kept, since each call is given its own place in it.
		Search(string_view text, string_view pattern)
			: begin(text.data()), end(begin + text.size()), patternEnd(pattern.data() + pattern.size())
		{}

		// Returns the end of the match that begins at `at`, or nullptr.
		const char *Match(const char *at, const char *pattern);
		// A match that Find refuses leaves its captures behind, and the next start must not see
		// them. The steps count on, so many short attempts add up.
		void Restart() { count = 0; }
		int PushCaptures(lua_State *L) const;

	private:
		static constexpr int MAX_CAPTURES = 32, MAX_DEPTH = 200;
		static constexpr int STEPS_PER_CHECK = 10'000;
		// The beginning of `text` is valid for all kinds. Its length has a meaning for TEXT alone.
		struct Capture {
			// OPEN: it has not ended yet. POSITION: "()", which has no text.
			enum Kind { OPEN, POSITION, TEXT };
			Kind kind;
			string_view text;
		};

		void Step()
		{
			// Asking for the budget at every step would cost more than the step, so it is asked at
			// each 10000th.
			if(++steps % STEPS_PER_CHECK == 0)
				CpuBudget::Check();
		}

		const char *EndOfItem(const char *pattern) const;
		// The end of the text is checked first, so no item, not even a dot, fits behind it.
		bool FitsAt(const char *at, const char *item, const char *next) const { return at < end && Fits(*at, item, next); }
		// Whether a character fits an item of the pattern, which ends at `next`.
		static bool Fits(char c, const char *item, const char *next);
		static bool IsOfKind(char c, char kind);
		static bool IsInSet(char c, const char *set, const char *close);

		const char *Longest(const char *at, const char *item, const char *next);
		const char *Shortest(const char *at, const char *item, const char *next);
		const char *Balanced(const char *at, const char *pair);
		const char *BeginCapture(const char *at, const char *pattern, Capture::Kind kind);
		const char *CloseCapture(const char *at, const char *pattern);
		const char *BackReference(const char *at, char number) const;

		const char *const begin;
		const char *const end;
		const char *const patternEnd;
		Capture captures[MAX_CAPTURES];
		int count = 0;
		int depth = 0;
		unsigned steps = 0;
	};

	const char *Search::Match(const char *at, const char *pattern)
	{
		// Plain characters stay in the loop below. Captures and repeats take a further level each,
		// so a pattern with too many of them in a row is refused before the C++ stack runs out.
		const DepthGuard level(depth);
		if(depth > MAX_DEPTH)
			throw RangeError("pattern too complex");

		while(pattern != patternEnd) {
			Step();
			// Stands for "nothing follows", so the comparisons below need no check for the end of
			// the pattern.
			char following = pattern + 1 == patternEnd ? '\0' : pattern[1];
			if(*pattern == '(')
				return following == ')' ? BeginCapture(at, pattern + 2, Capture::POSITION) : BeginCapture(at, pattern + 1, Capture::OPEN);
			if(*pattern == ')')
				return CloseCapture(at, pattern + 1);
			// Anywhere but at the end of the pattern, "$" is a plain character and goes on to
			// EndOfItem.
			if(*pattern == '$' && pattern + 1 == patternEnd)
				return at == end ? at : nullptr;

			if(*pattern == ESCAPE && (following == 'b' || isdigit(uint8_t(following)))) {
				at = following == 'b' ? Balanced(at, pattern + 2) : BackReference(at, following);
				if(!at)
					return nullptr;
				// "%b()" has four characters and "%1" has two.
				pattern += following == 'b' ? 4 : 2;
				continue;
			}
			if(*pattern == ESCAPE && following == 'f') {
				pattern += 2;
				if(pattern == patternEnd || *pattern != '[')
					throw ParseError("missing '[' after '%f' in pattern");

				// The place fits when the character before it is outside of the set and the one
				// after it inside, and no text is used up. "%f[%w]" fits before the c of " cat".
				// Both ends of the text count as '\0', so "%f[%W]" fits at the end of a word that
				// ends the text.
				const char *next = EndOfItem(pattern);
				const char before = at == begin ? '\0' : at[-1];
				const char after = at == end ? '\0' : *at;
				if(Fits(before, pattern, next) || !Fits(after, pattern, next))
					return nullptr;
				pattern = next;
				continue;
			}

			// An item is one character, an escape or a set. The character behind it tells whether
			// it repeats.
			const char *next = EndOfItem(pattern);
			const char repeat = next == patternEnd ? '\0' : *next;
			if(repeat == '*')
				return Longest(at, pattern, next);
			if(repeat == '-')
				return Shortest(at, pattern, next);

			const bool isMatch = FitsAt(at, pattern, next);
			// The first one is needed, and the rest is the same as for "*".
			if(repeat == '+')
				return isMatch ? Longest(at + 1, pattern, next) : nullptr;
			if(repeat == '?') {
				// Tries with the character first, then without it: for "a?ab" and the text "ab",
				// taking the a leaves "b", which does not fit "ab", so the item is skipped and the
				// whole text matches.
				if(const char *found = isMatch ? Match(at + 1, next + 1) : nullptr)
					return found;
				pattern = next + 1;
				continue;
			}

			if(!isMatch)
				return nullptr;
			++at;
			pattern = next;
		}
		return at;
	}

	// Returns the place behind the item, without a repeat sign. It also checks the form of the
	// item, so Fits can read an escape or a set without checks of its own.
	const char *Search::EndOfItem(const char *pattern) const
	{
		char first = *pattern++;
		if(first == ESCAPE) {
			if(pattern == patternEnd)
				throw ParseError("malformed pattern (ends with '%')");
			return pattern + 1;
		}
		if(first != '[')
			return pattern;

		if(pattern != patternEnd && *pattern == '^')
			++pattern;
		// A "]" at the beginning belongs to the set.
		do {
			// The condition of the loop also leads back here at the end of the pattern, so a set
			// that is not closed is reported and nothing behind it is read. In "[%]" the escape
			// takes the bracket along and this throws, while "[]]" is a set with one bracket.
			if(pattern == patternEnd)
				throw ParseError("malformed pattern (missing ']')");
			if(*pattern++ == ESCAPE && pattern != patternEnd)
				++pattern;
		} while(pattern == patternEnd || *pattern != ']');
		return pattern + 1;
	}

	bool Search::Fits(char c, const char *item, const char *next)
	{
		switch(*item) {
			case '.': return true;
			case ESCAPE: return IsOfKind(c, item[1]);
			// EndOfItem has set `next` behind the closing bracket, so next - 1 is the bracket
			// itself.
			case '[': return IsInSet(c, item + 1, next - 1);
			default: return *item == c;
		}
	}

	bool Search::IsOfKind(char c, char kind)
	{
		// The functions for characters need values from 0 up, but a char may be negative.
		auto letter = uint8_t(c);
		bool is = false;
		switch(tolower(uint8_t(kind))) {
			case 'a': is = isalpha(letter); break;
			case 'c': is = iscntrl(letter); break;
			case 'd': is = isdigit(letter); break;
			case 'g': is = isgraph(letter); break;
			case 'l': is = islower(letter); break;
			case 'p': is = ispunct(letter); break;
			case 's': is = isspace(letter); break;
			case 'u': is = isupper(letter); break;
			case 'w': is = isalnum(letter); break;
			case 'x': is = isxdigit(letter); break;
			default: return kind == c;
		}

		// A capital letter asks for the opposite. For 'D' and '7' isdigit is true, which equals
		// isupper, so the result is false; for 'D' and 'x' it is true.
		return is != bool(isupper(uint8_t(kind)));
	}

	// `set` begins behind the opening bracket and `close` is the closing one. The first part that
	// fits decides, and "^" turns the answer around.
	bool Search::IsInSet(char c, const char *set, const char *close)
	{
		const bool isPositive = *set != '^';
		for(set += isPositive ? 0 : 1; set < close; ++set) {
			if(*set == ESCAPE) {
				if(IsOfKind(c, *++set))
					return isPositive;
			}
			else if(set[1] == '-' && set + 2 < close) {
				// A "-" right before the closing bracket is no range, so "[a-]" holds both
				// characters. The comparison is unsigned, which keeps bytes from 128 up behind the
				// ASCII ones.
				if(uint8_t(*set) <= uint8_t(c) && uint8_t(c) <= uint8_t(set[2]))
					return isPositive;
				// The loop adds one more, which passes all three characters of the range.
				set += 2;
			}
			else if(*set == c)
				return isPositive;
		}

		return !isPositive;
	}

	// Takes as many as fit and gives them back one at a time until the rest of the pattern
	// matches. For "a*ab" and "aaab" it takes three, fails there, gives one back and matches to
	// the end.
	const char *Search::Longest(const char *at, const char *item, const char *next)
	{
		const char *to = at;
		for(; FitsAt(to, item, next); ++to)
			Step();
		for(; to >= at; --to) {
			if(const char *found = Match(to, next + 1))
				return found;
		}
		return nullptr;
	}

	// Tries the rest of the pattern before it takes another character, so "<.->" finds "<a>" in
	// "<a><b>".
	const char *Search::Shortest(const char *at, const char *item, const char *next)
	{
		for(;; ++at) {
			if(const char *found = Match(at, next + 1))
				return found;
			if(!FitsAt(at, item, next))
				return nullptr;
		}
	}

	const char *Search::Balanced(const char *at, const char *pair)
	{
		if(patternEnd - pair < 2)
			throw ParseError("malformed pattern (missing arguments to '%b')");
		if(at == end || *at != pair[0])
			return nullptr;

		int open = 1;
		// The closing character is compared first, so a pair of two equal characters ends at the
		// second one. For "%b()" and "(a(b)c)d" the count goes 1, 2, 1, 0 and the match has seven
		// characters.
		while(++at < end) {
			Step();
			if(*at == pair[1]) {
				if(--open == 0)
					return at + 1;
			}
			else if(*at == pair[0])
				++open;
		}
		return nullptr;
	}

	const char *Search::BeginCapture(const char *at, const char *pattern, Capture::Kind kind)
	{
		if(count == MAX_CAPTURES)
			throw RangeError("too many captures");
		// The length stays 0 until CloseCapture knows the end.
		captures[count++] = {kind, {at, 0}};
		// This matches all of the remaining pattern, not just the inside of the capture, so a
		// failure means that the capture has to go again.
		const char *found = Match(at, pattern);
		if(!found)
			--count;
		return found;
	}

	const char *Search::CloseCapture(const char *at, const char *pattern)
	{
		// The last open capture is the innermost. In "(a(b)c)" the first ")" closes the second
		// capture, and the next ")" passes over that one to the first.
		int i = count - 1;
		while(i >= 0 && captures[i].kind != Capture::OPEN)
			--i;
		if(i < 0)
			throw ParseError("invalid pattern capture");
		const char *from = captures[i].text.data();
		captures[i] = {Capture::TEXT, {from, size_t(at - from)}};
		const char *found = Match(at, pattern);
		// Opened again, since an earlier repeat may now try another length and come back to close
		// it elsewhere. Its beginning is still in `text`.
		if(!found)
			captures[i].kind = Capture::OPEN;
		return found;
	}

	const char *Search::BackReference(const char *at, char number) const
	{
		// "%1" is index 0, and "%0" becomes -1 and is refused.
		const int i = number - '1';
		if(i < 0 || i >= count || captures[i].kind == Capture::OPEN)
			throw ParseError("invalid capture index %" + to_string(i + 1));
		const string_view text = captures[i].text;
		// Compares with the captured text itself. A position capture has none and does not match.
		return captures[i].kind == Capture::TEXT && string_view(at, size_t(end - at)).starts_with(text) ? at + text.size() : nullptr;
	}

	int Search::PushCaptures(lua_State *L) const
	{
		luaL_checkstack(L, count, "too many captures");
		for(const Capture &capture : span(captures, size_t(count))) {
			// "(a" shows its mistake only here, once the rest has matched.
			if(capture.kind == Capture::OPEN)
				throw ParseError("unfinished capture");
			if(capture.kind == Capture::POSITION)
				lua_pushinteger(L, capture.text.data() - begin + 1);
			else
				lua_pushlstring(L, capture.text.data(), capture.text.size());
		}
		return count;
	}

	string_view Argument(lua_State *L, int i)
	{
		// A number is turned into a text on the stack. The view points into Lua's memory and is
		// valid as long as the argument stays there.
		size_t size;
		const char *text = luaL_checklstring(L, i, &size);
		return {text, size};
	}

	int PushNil(lua_State *L)
	{
		lua_pushnil(L);
		return 1;
	}

	int PushPlace(lua_State *L, size_t from, size_t to)
	{
		// Turns offsets from 0 with an open end into Lua's places from 1 with the last one
		// included: "ell" in "hello" is 1 to 4 here and 2, 4 for the script. An empty match at the
		// beginning gives 1, 0.
		lua_pushinteger(L, lua_Integer(from) + 1);
		lua_pushinteger(L, lua_Integer(to));
		return 2;
	}

	// find(text, pattern, from, isPlain, refused, isLiteral): the functions below refuse a match that ends at `refused`,
	// and may take "^" literally.
	int Find(lua_State *L)
	{
		string_view text = Argument(L, 1);
		string_view pattern = Argument(L, 2);
		auto size = lua_Integer(text.size());
		auto from = luaL_optinteger(L, 3, 1);
		// Lua's place of a last character equals the offset behind it, so `refused` can be
		// compared with an end directly. No end is -1.
		auto refused = luaL_optinteger(L, 5, -1);

		// Positions count from 1, and negative ones from the end.
		if(from > 0)
			--from;
		else if(from < 0)
			from = max<lua_Integer>(size + from, 0);
		// With five characters, -2 has become offset 3 and -10 has become 0. Offset 5 is allowed,
		// since an empty match may lie at the very end.
		if(from > size)
			return PushNil(L);

		// A pattern without special characters needs no matcher. Calls with five arguments may not
		// take this way unless they ask for it, as it ignores `refused` and returns no captures.
		if(lua_toboolean(L, 4) || (lua_gettop(L) < 5 && pattern.find_first_of("^$*+?.([%-") == string_view::npos)) {
			const void *found = memmem(text.data() + from, size_t(size - from), pattern.data(), pattern.size());
			if(!found)
				return PushNil(L);
			const size_t place = size_t(static_cast<const char *>(found) - text.data());
			return PushPlace(L, place, place + pattern.size());
		}

		const bool isAnchored = pattern.starts_with('^') && !lua_toboolean(L, 6);
		Search search(text, pattern);
		// Includes the end of the text for the sake of empty matches.
		for(const char *at = text.data() + from; at <= text.data() + size; ++at) {
			search.Restart();
			const char *end = search.Match(at, isAnchored ? pattern.data() + 1 : pattern.data());
			// After "%w*" has matched all of "abc", the next search begins at offset 3 and finds
			// an empty match that ends where the last one did. Refusing it keeps gsub from
			// replacing twice.
			if(end && end - text.data() != refused)
				return PushPlace(L, size_t(at - text.data()), size_t(end - text.data())) + search.PushCaptures(L);
			if(isAnchored)
				break;
		}
		return PushNil(L);
	}

	// The other functions are written in Lua: unlike a function in C++, a script can be stopped at any moment.
	constexpr const char *STRING_FUNCTIONS = R"lua(
		local find, sub = string.find, string.sub

		local function caught(text, from, to, ...)
			if not from then return nil end
			if select("#", ...) == 0 then return sub(text, from, to) end
			return ...
		end

		function string.match(text, pattern, from) return caught(text, find(text, pattern, from, false, nil)) end

		function string.gmatch(text, pattern, from)
			text = sub(text, 1)
			local at, last = from or 1, nil
			local function take(from, to, ...)
				at, last = from and to + 1 or #text + 2, to
				return caught(text, from, to, ...)
			end
			return function() return take(find(text, pattern, at, false, last, true)) end
		end

		local function fill(with, whole, ...)
			local parts, at = {}, 1
			for sign in string.gmatch(with, "()%%") do
				if sign >= at then
					local letter = sub(with, sign + 1, sign + 1)
					local number = tonumber(letter)
					if letter ~= "%" and not number then error("invalid use of '%' in replacement string", 4) end
					if number and number > math.max(select("#", ...), 1) then
						error("invalid capture index %" .. letter .. " in replacement string", 4)
					end
					parts[#parts + 1] = sub(with, at, sign - 1)
					parts[#parts + 1] = not number and "%" or (number == 0 or select("#", ...) == 0) and whole or (select(number, ...))
					at = sign + 2
				end
			end
			parts[#parts + 1] = sub(with, at)
			return table.concat(parts)
		end

		function string.gsub(text, pattern, with, most)
			text = sub(text, 1)
			local kind = type(with)
			if kind == "number" then with, kind = tostring(with), "string" end
			if kind ~= "string" and kind ~= "table" and kind ~= "function" then
				error("bad argument #3 to 'gsub' (string/function/table expected, got " .. kind .. ")", 2)
			end
			local parts, count, at, last = {}, 0, 1, nil
			local function put(from, to, ...)
				if not from then return false end
				local whole, value = sub(text, from, to), nil
				if kind == "string" then value = fill(with, whole, ...)
				elseif kind == "table" then value = with[(caught(text, from, to, ...))]
				else value = with(caught(text, from, to, ...)) end
				if value and type(value) ~= "string" and type(value) ~= "number" then
					error("invalid replacement value (a " .. type(value) .. ")", 3)
				end
				parts[#parts + 1] = sub(text, at, from - 1)
				parts[#parts + 1] = value or whole
				count, at, last = count + 1, to + 1, to
				return sub(pattern, 1, 1) ~= "^"
			end
			while count < (most or math.huge) and put(find(text, pattern, at, false, last)) do end
			parts[#parts + 1] = sub(text, at)
			return table.concat(parts), count
		end
	)lua";
}

void LuaPatterns::Open(lua_State *L)
{
	lua_getglobal(L, "string");
	// Has to be in place before the chunk below runs, which takes string.find into a local and
	// relies on its fifth and sixth arguments.
	lua_pushcfunction(L, LuaValues::Protected<&Find>);
	lua_setfield(L, -2, "find");
	lua_pop(L, 1);
	// In the chunk, gmatch and gsub pass the end of their last match as `refused` and begin the
	// next search right behind it. When gmatch finds nothing more, it sets its place to #text + 2,
	// which Find answers with nil from then on. gsub stops after one replacement when the pattern
	// begins with "^", while gmatch asks for a literal "^".
	if(luaL_loadbufferx(L, STRING_FUNCTIONS, strlen(STRING_FUNCTIONS), "=string", "t") || lua_pcall(L, 0, 0, 0))
		lua_error(L);
}
}
