/*
 * Turns JSON text into one Json value. The library's parser calls the on_ methods as it reads:
 * names go onto one stack, while scalars and finished containers pass through Put onto another.
 * Begin marks where a container's values start; End takes them off, builds the container and puts
 * it back as a single value of the one around it. Parse turns a failure into a ParseError, and
 * ParseObject also checks the kind of the outermost value.
 */
#include "Json.h"

#include "JsonMistake.h"

#include <boost/json/basic_parser_impl.hpp>

using namespace std;

namespace Engine {
namespace {
	constexpr size_t MAX_DEPTH = 64;
	constexpr size_t MAX_COMPARED = 32;

	// Builds the document while the library reads the text.
	struct Builder {
		// The library requires these limits. Texts from outside are limited before they get here.
		static constexpr size_t max_object_size = size_t(-1);
		static constexpr size_t max_array_size = size_t(-1);
		static constexpr size_t max_key_size = size_t(-1);
		static constexpr size_t max_string_size = size_t(-1);
		using Code = boost::system::error_code;

		// The index of an unfinished object's or array's first value. Its values move into it when it is complete, so that it never has
		// to grow.
		struct OpenContainer {
			size_t from;
			bool isObject;
		};

		Json result;
		vector<OpenContainer> open;
		vector<Json> values;
		vector<Text> names;
		// The beginning of a name or text that comes in pieces.
		Text begun;

		Text Complete(string_view end)
		{
			if(begun.empty())
				return Text(end);
			// The last piece completes the text, and the exchange leaves `begun` empty for the
			// next name or string.
			begun += end;
			return exchange(begun, {});
		}

		bool Put(Json value)
		{
			// With no container open, this value is the whole document.
			if(open.empty())
				result = std::move(value);
			else
				values.push_back(std::move(value));
			return true;
		}

		bool Begin(bool isObject)
		{
			open.push_back({values.size(), isObject});
			return true;
		}

		bool End()
		{
			auto [from, isObject] = open.back();
			// The container must be closed before Put, or the outermost one would land in `values`
			// instead of `result`.
			open.pop_back();
			span<Json> inner = span(values).subspan(from);
			Json whole = isObject ? Json::Object(TakeMembers(inner)) : Json::Array(TakeItems(inner));
			// Drops the moved-from values first, so that the whole takes the place where its first
			// value stood.
			values.resize(from);
			return Put(std::move(whole));
		}

		static vector<Json> TakeItems(span<Json> inner) { return {move_iterator(inner.begin()), move_iterator(inner.end())}; }

		vector<Json::Member> TakeMembers(span<Json> inner)
		{
			vector<Json::Member> members;
			members.reserve(inner.size());
			// An object has as many names as values, and inner objects have already removed
			// theirs, so its names are the last ones. In {"a":1,"b":{"c":2}} the inner object ends
			// with the names a, b, c and one value of its own: it takes c.
			auto name = names.end() - ptrdiff_t(inner.size());
			// Where each name stands. Few names are compared sooner than they are noted.
			map<string_view, size_t> places;
			const bool areNoted = inner.size() > MAX_COMPARED;

			for(Json &value : inner) {
				// Either way yields the index of the member with this name, or members.size() if
				// there is none yet. The map's keys are views into `names`, so noted names are
				// copied below, not moved.
				const size_t place = areNoted ? places.try_emplace(*name, members.size()).first->second
											  : size_t(ranges::find(members, *name, &Json::Member::name) - members.begin());
				// A repeated name keeps its first place but gets the last value:
				// {"a":1,"b":2,"a":3} becomes a = 3, b = 2.
				if(place == members.size())
					members.push_back({areNoted ? *name : std::move(*name), std::move(value)});
				else
					members[place].value = std::move(value);
				++name;
			}

			names.resize(names.size() - inner.size());
			return members;
		}

		bool on_document_begin(Code &) { return true; }
		bool on_document_end(Code &) { return true; }
		bool on_object_begin(Code &) { return Begin(true); }
		bool on_object_end(size_t, Code &) { return End(); }
		bool on_array_begin(Code &) { return Begin(false); }
		bool on_array_end(size_t, Code &) { return End(); }

		bool on_key_part(string_view s, size_t, Code &)
		{
			begun += s;
			return true;
		}

		bool on_key(string_view s, size_t, Code &)
		{
			names.push_back(Complete(s));
			return true;
		}

		bool on_string_part(string_view s, size_t, Code &)
		{
			begun += s;
			return true;
		}

		bool on_string(string_view s, size_t, Code &) { return Put(Complete(s)); }
		bool on_number_part(string_view, Code &) { return true; }
		bool on_int64(int64_t n, string_view, Code &) { return Put(n); }
		// Only integers too large for int64_t arrive here; as a double they may lose their last
		// digits.
		bool on_uint64(uint64_t n, string_view, Code &) { return Put(double(n)); }
		bool on_double(double d, string_view, Code &) { return Put(d); }
		bool on_bool(bool b, Code &) { return Put(b); }
		bool on_null(Code &) { return Put(nullptr); }
		bool on_comment_part(string_view, Code &) { return true; }
		bool on_comment(string_view, Code &) { return true; }
	};
}

Json Json::Parse(string_view text)
{
	boost::json::parse_options options;
	options.max_depth = MAX_DEPTH;
	boost::json::basic_parser<Builder> parser(options);
	boost::system::error_code error;
	// `false` says that no more text follows, so a document that breaks off is an error. Text
	// after a complete document sets no error, but leaves `read` short of the size.
	const size_t read = parser.write_some(false, text.data(), text.size(), error);
	if(error || read < text.size())
		throw ParseError(DescribeJsonMistake(text, read, error ? error.message() : "text after the document's end"));
	return std::move(parser.handler().result);
}

Json Json::ParseObject(string_view text)
{
	Json document = Parse(text);
	if(!document.IsObject())
		throw ParseError("no object: " + Text(text.substr(0, 40)));
	return document;
}
}
