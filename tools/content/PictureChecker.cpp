#include "PictureChecker.h"

#include "ProjectFiles.h"
#include "WordSearch.h"
#include "client/tables/Table.h"
#include "engine/render/PictureReader.h"
#include "engine/system/Files.h"
#include "engine/system/Paths.h"

using namespace std;
namespace fs = std::filesystem;

namespace Rivu {
void PictureChecker::CheckFolder(const Text &folder)
{
	const Text list = folder + "parts.tsv";
	set<Text> listed{"name"};
	EachRow(Paths::Root() + list, [&](const Text &row, const Text &) {
		// The TableChecker reports rows with blanks in place of tabs.
		const Text name = row.substr(0, row.find(' '));
		const Text picture = folder + name + ".svg";
		if(listed.insert(name).second)
			mistakes.Expect(fs::exists(Paths::Root() + picture), list, RowOf(name), "there is no " + picture);
	});

	CheckSizes(folder);
	EachFile(Paths::Root() + folder, {".svg"}, [&](const fs::path &drawing) {
		mistakes.Expect(listed.contains(drawing.stem()), folder + drawing.filename().string(), "", list + " has no line for it");
		CheckDrawing(drawing);
	});
}

void PictureChecker::CheckSizes(const Text &folder)
{
	const Text list = folder + "parts.tsv";
	// The last cell tells what the picture's edge is like.
	static const set<Text> EDGES{"edge", "rim", "ground", "soft", "glow"};
	enum Cell { WIDTH = 1, HEIGHT, LEFT, RIGHT, TOP, BOTTOM };
	ifstream rows(Paths::Root() + list);
	for(Text row; getline(rows, row);) {
		const Text edge = row.substr(row.rfind('\t') + 1);
		const bool isWhole = ranges::count(row, '\t') == 12;
		mistakes.Expect(!isWhole || EDGES.contains(edge), list, "\n" + row,
			"there is no edge " + edge + ", but these: rim ground soft glow");
		const vector<string_view> cells = Config::Split(row, '\t');
		auto number = [&](Cell cell) { return isWhole ? atoi(Text(cells[cell]).c_str()) : 0; };
		mistakes.Expect(number(LEFT) + number(RIGHT) <= number(WIDTH) && number(TOP) + number(BOTTOM) <= number(HEIGHT), list, "\n" + row,
			"left and right, or top and bottom, are more than the whole picture: nothing is left to be stretched");

		CheckShape(folder + Text(cells[0]) + ".svg", number(WIDTH), number(HEIGHT),
			[&](const Text &what) { mistakes.Report(list, "\n" + row, what); });
	}
}

// A drawing may be larger than it is shown, but not stretched.
void PictureChecker::CheckShape(const Text &drawing, int width, int height, const function<void(const Text &)> &report)
{
	constexpr float TOLERANCE = 0.02f;
	static const regex VIEW(R"-(viewBox="\S+ \S+ ([\d.]+) ([\d.]+)")-");
	// CheckFolder reports a drawing that is not there.
	const Text text = Files::Exists(Paths::Root() + drawing) ? Files::ReadBytes(Paths::Root() + drawing) : "";
	smatch drawn;
	if(!height || !regex_search(text, drawn, VIEW))
		return;
	const float stretching = stof(drawn.str(1)) / stof(drawn.str(2)) * float(height) / float(width);
	if(abs(stretching - 1) > TOLERANCE)
		report("the drawing has another shape: it is " + drawn.str(1) + " wide and " + drawn.str(2) + " high");
}

void PictureChecker::CheckDrawing(const fs::path &drawing)
{
	CheckAttributes(drawing);
	try {
		PictureReader::Rasterize(drawing, 1, 1, 0);
	}
	catch(const Error &e) {
		if(!HasNoLostReference(drawing))
			return;
		static const regex LINE(" on line (\\d+) .* of data: (.+)");
		smatch where;
		const bool hasLine = regex_search(e.message, where, LINE);
		mistakes.Add({
			.file = drawing.string().substr(Paths::Root().size()),
			.line = hasLine ? stoll(where.str(1)) : 1,
			.what = hasLine ? where.str(2) : e.message,
		});
	}
}

// A misspelt attribute would be passed over in silence.
void PictureChecker::CheckAttributes(const fs::path &drawing)
{
	static const set<Text> KNOWN{"xmlns", "id", "class", "width", "height", "viewBox", "preserveAspectRatio", "version", "x", "y", "x1",
		"y1", "x2", "y2", "cx", "cy", "r", "rx", "ry", "fx", "fy", "d", "points", "pathLength", "dx", "dy", "rotate", "href", "offset",
		"transform", "gradientTransform", "gradientUnits", "spreadMethod", "patternUnits", "patternContentUnits", "patternTransform",
		"clipPathUnits", "maskUnits", "maskContentUnits", "filterUnits", "primitiveUnits", "in", "in2", "result", "type", "values", "mode",
		"operator", "style", "opacity", "visibility", "display", "color", "overflow", "filter", "mask", "clip-path", "clip-rule",
		"paint-order", "mix-blend-mode", "isolation", "letter-spacing", "text-anchor", "dominant-baseline", "stdDeviation", "baseFrequency",
		"numOctaves", "seed", "scale", "k1", "k2", "k3", "k4", "radius", "order", "kernelMatrix", "tableValues", "slope", "intercept",
		"amplitude", "exponent", "surfaceScale", "azimuth", "elevation", "z", "xChannelSelector", "yChannelSelector", "marker-start",
		"marker-mid", "marker-end", "orient", "refX", "refY", "markerWidth", "markerHeight", "markerUnits", "shape-rendering",
		"color-interpolation", "vector-effect"};
	static const regex COLOR(R"(#([\dA-Fa-f]{3}|[\dA-Fa-f]{6})|none|white|black|currentColor|url\(#[\w-]+\)|rgba?\(.*)");
	static const regex ATTRIBUTE(R"-(\s([A-Za-z][\w-]*)="([^"]*)")-"),
		FAMILY(
			"(fill|stroke|stop|flood|lighting|font|color-interpolation)(-(opacity|rule|color|width|linecap|linejoin|miterlimit|dasharray|"
			"dashoffset|size|family|weight|style|filters))?");

	const Text text = Files::ReadBytes(drawing);
	EachMatch(text, ATTRIBUTE, [&](const smatch &attribute) {
		const Text name = attribute.str(1);
		if(!KNOWN.contains(name) && !regex_match(name, FAMILY))
			mistakes.Report(drawing, text, size_t(attribute.position(1)), "drawings have no " + name);
		const Text value = attribute[2];
		if(const bool isColor = name == "fill" || name == "stroke" || name.ends_with("-color"); isColor && !regex_match(value, COLOR))
			mistakes.Report(drawing, text, size_t(attribute.position(1)), "there is no colour " + value + ": it is written as #FFCB30");
	});
}

bool PictureChecker::HasNoLostReference(const fs::path &drawing)
{
	static const regex REFERENCE(R"-((?:url\(|href=")#([\w-]+))-");
	const Text text = Files::ReadBytes(drawing);
	bool isGood = true;
	EachMatch(text, REFERENCE, [&](const smatch &reference) {
		const auto at = size_t(reference.position());
		if(text.rfind("id=\"" + reference.str(1) + "\"", at) == Text::npos) {
			isGood = false;
			mistakes.Report(drawing, text, at, "nothing above has the id " + reference.str(1));
		}
	});
	return isGood;
}
}
