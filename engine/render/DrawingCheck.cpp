#include "DrawingCheck.h"

using namespace std;

namespace Engine {
namespace {
	constexpr string_view ELEMENTS[]{"svg", "g", "defs", "title", "desc", "path", "circle", "ellipse", "rect", "line", "polyline",
		"polygon", "text", "tspan", "linearGradient", "radialGradient", "stop", "use", "clipPath", "mask", "pattern", "filter",
		"feGaussianBlur"};

	bool HasGreatNumbers(string_view drawing)
	{
		constexpr double MAX_NUMBER = 10'000;
		for(size_t i = 0; i < drawing.size(); ++i) {
			// A colour may hold any digits.
			if(drawing[i] == '#') {
				while(i + 1 < drawing.size() && isalnum(uint8_t(drawing[i + 1])))
					++i;
			}
			else if(isdigit(uint8_t(drawing[i]))) {
				double number = 0;
				auto [end, error] = from_chars(drawing.data() + i, drawing.data() + drawing.size(), number);
				if(error != errc() || number > MAX_NUMBER)
					return true;
				i = size_t(end - drawing.data()) - 1;
			}
		}

		return false;
	}

	// Along a line, the shortest dashes could be drawn for hours.
	bool HasTinyDashes(string_view drawing)
	{
		constexpr string_view DASHES = "dasharray", IN_LIST = "=:'\"., 0123456789";
		for(size_t at = 0; (at = drawing.find(DASHES, at)) != drawing.npos; ++at) {
			double sum = 0;
			const char *end = drawing.data() + drawing.size();
			for(const char *c = drawing.data() + at + DASHES.size(); c < end && IN_LIST.find(*c) != IN_LIST.npos;) {
				double dash = 0;
				auto [next, error] = from_chars(c, end, dash);
				sum += dash;
				c = max(next, c + 1);
			}

			if(sum < 1)
				return true;
		}
		return false;
	}

	// The renderer ends the program when letters grow beyond all measure.
	bool HasGreatLetters(string_view drawing)
	{
		auto has = [&](string_view word) { return drawing.find(word) != drawing.npos; };
		return has("<text") && ranges::any_of(array{"scale", "matrix", "viewBox", "em'", "em\"", "%"}, has);
	}

	size_t CountWord(string_view text, string_view word)
	{
		size_t count = 0;
		for(size_t at = 0; (at = text.find(word, at)) != text.npos; at += word.size())
			++count;
		return count;
	}

	// How many layers an element needs, whether its attributes or its style say so. The opacity of a colour needs none.
	size_t CountLayers(string_view tag)
	{
		size_t count = CountWord(tag, "opacity") - CountWord(tag, "-opacity");
		for(string_view word : {"mask", "filter", "blend", "isolation"})
			count += CountWord(tag, word);
		return count;
	}

	// The cost of an element, with everything that it contains or copies.
	struct DrawingCost {
		size_t bytes = 0;
		// Parts that are drawn apart and then laid over the others.
		size_t layers = 0;
		int blurs = 0;
		// How many elements refer to one another in a row. Each may need a picture of its own meanwhile.
		int links = 0;

		void Add(const DrawingCost &part)
		{
			bytes += part.bytes;
			layers += part.layers;
			blurs += part.blurs;
			links = max(links, part.links);
		}

		optional<Text> Excess() const
		{
			constexpr size_t MAX_BYTES = 600'000, MAX_LAYERS = 160;
			constexpr int MAX_BLURS = 20, MAX_LINKS = 6;
			if(bytes > MAX_BYTES)
				return "more than can be drawn in time, copies included";
			if(layers > MAX_LAYERS || blurs > MAX_BLURS)
				return "too many transparent, masked or blurred parts";
			return links > MAX_LINKS ? optional<Text>("too many references in a row") : nullopt;
		}
	};

	// Reads the elements in their order. An element can only refer to earlier ones, so that none contains itself.
	class CostCounter {
	public:
		explicit CostCounter(string_view drawing) : drawing(drawing) {}

		optional<Text> FindExcess()
		{
			size_t at = drawing.starts_with("<?xml") ? drawing.find("?>") : 0;
			while((at = drawing.find('<', at)) != drawing.npos) {
				if(drawing.substr(at).starts_with("<!--")) {
					at = drawing.find("-->", at);
					continue;
				}

				const string_view tag = TagAt(at);
				at += tag.size();
				if(const optional<Text> excess = tag.starts_with("</") ? Close() : Open(tag))
					return excess;
			}
			return nullopt;
		}

	private:
		struct Element {
			Text id;
			DrawingCost cost;
		};

		string_view TagAt(size_t begin) const
		{
			char quote = 0;
			for(size_t i = begin; i < drawing.size(); ++i) {
				if(quote)
					quote = drawing[i] == quote ? char(0) : quote;
				else if(drawing[i] == '"' || drawing[i] == '\'')
					quote = drawing[i];
				else if(drawing[i] == '>')
					return drawing.substr(begin, i + 1 - begin);
			}
			return drawing.substr(begin);
		}

		optional<Text> Open(string_view tag)
		{
			constexpr size_t MAX_TAG_BYTES = 20'000;
			const string_view name = tag.substr(1, tag.find_first_of(" \t\r\n/>") - 1);
			if(!ranges::count(ELEMENTS, name))
				return "an element that is not drawn here: " + Text(name);
			if(tag.size() > MAX_TAG_BYTES)
				return "an outline that is too long";

			Element element{IdOf(tag), {.bytes = tag.size(), .layers = CountLayers(tag), .blurs = name == "feGaussianBlur"}};
			if(!AddReferences(tag, element.cost))
				return "a reference to nothing before it";
			open.push_back(std::move(element));
			return tag.ends_with("/>") ? Close() : nullopt;
		}

		// An id that is written in an unusual way is none, and references to it lead to nothing.
		static Text IdOf(string_view tag)
		{
			constexpr string_view ID = " id=\"";
			const size_t at = tag.find(ID);
			return at == tag.npos ? "" : Text(tag.substr(at + ID.size(), tag.find('"', at + ID.size()) - at - ID.size()));
		}

		// Returns false when one leads to another file, or to nothing that stands before it.
		bool AddReferences(string_view tag, DrawingCost &cost) const
		{
			for(size_t at = 0; (at = tag.find('#', at)) != tag.npos; ++at) {
				if(!IsOneOf(tag[at - 1], "\"'(: "))
					return false;
				if(!IsReference(tag.substr(0, at)))
					continue;

				auto found = known.find(Text(tag.substr(at + 1, tag.find_first_of("\"') ", at) - at - 1)));
				if(found == known.end())
					return false;
				DrawingCost part = found->second;
				++part.links;
				cost.Add(part);
			}
			return true;
		}

		// Whether the name behind this is that of an element, and not a colour.
		static bool IsReference(string_view before)
		{
			auto skip = [&](string_view signs) { before = before.substr(0, before.find_last_not_of(signs) + 1); };
			skip("\"' \t\r\n");
			if(before.ends_with('('))
				return true;
			skip("= \t\r\n");
			return before.ends_with("href");
		}

		static bool IsOneOf(char c, string_view all) { return all.find(c) != all.npos; }

		optional<Text> Close()
		{
			if(open.empty())
				return "an end without a beginning";
			const Element done = std::move(open.back());
			open.pop_back();
			if(!done.id.empty() && !known.try_emplace(done.id, done.cost).second)
				return "two elements of one name";
			if(!open.empty())
				open.back().cost.Add(done.cost);
			return done.cost.Excess();
		}

		const string_view drawing;
		vector<Element> open;
		unordered_map<Text, DrawingCost> known;
	};
}

optional<Text> FindExcess(string_view drawing)
{
	// Entities, document types and escapes could hide elements from this check.
	if(CountWord(drawing, "<!") != CountWord(drawing, "<!--") || CountWord(drawing, "&#") || CountWord(drawing, "\\"))
		return "definitions, or signs in other words";
	if(HasGreatNumbers(drawing))
		return "a number beyond all reason";
	if(HasTinyDashes(drawing))
		return "dashes that are too short";
	if(HasGreatLetters(drawing))
		return "letters whose size is not known";
	return CostCounter(drawing).FindExcess();
}
}
