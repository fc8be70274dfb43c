#include "ErrorTraces.h"

#include "client/ui/windows/UI.h"
#include "engine/system/Paths.h"
#include "engine/ui/Image.h"

#include <csignal>
#include <cxxabi.h>
#include <dlfcn.h>
#include <execinfo.h>
#include <regex>
#include <unistd.h>

using namespace std;

namespace Rivu {
namespace {
	const Text TRACE = "\nstacktrace: ";
	atomic<bool> isEnabled = false;
	thread::id gameThread;
	// The callers of the last throw on this thread.
	thread_local Text lastThrower;

	// The addresses of the callers, as the program's file counts them.
	Text CallerAddresses()
	{
		constexpr int MAX_CALLERS = 60;
		array<void *, MAX_CALLERS> callers;
		const int count = backtrace(callers.data(), MAX_CALLERS);
		Dl_info program{}, place{};
		dladdr(reinterpret_cast<void *>(&CallerAddresses), &program);

		ostringstream addresses;
		for(void *caller : span(callers).first(size_t(count))) {
			// The call stands before the place to which it returns.
			if(dladdr(caller, &place) && place.dli_fbase == program.dli_fbase)
				addresses << " 0x" << hex << static_cast<char *>(caller) - static_cast<char *>(program.dli_fbase) - 1;
		}

		return addresses.str();
	}

	// Pictures are looked up while they are drawn, when no caller tells what they are for.
	Ref<Node> NodeWithPicture(const Text &missingPicture)
	{
		for(Ref<Image> image : UI::canvas() ? UI::canvas()->FindAll<Image>() : SharedList<Ref<Image>>()) {
			if(image->sprite == missingPicture || image->overrideSprite == missingPicture)
				return image->node;
		}
		return nullptr;
	}

	// Tells who has asked for what is not there: the node that would show a picture, and the callers.
	Text DescribeAsker(const Text &warning)
	{
		static const Text MISSING_PICTURE = "there is no picture ";
		if(!ErrorTraces::IsMistake("warning: " + warning))
			return "";
		const bool isDrawing = warning.starts_with(MISSING_PICTURE) && this_thread::get_id() == gameThread;
		const Ref<Node> node = isDrawing ? NodeWithPicture(warning.substr(MISSING_PICTURE.size())) : nullptr;
		return (node ? ", for " + node->Path() : "") + TRACE + CallerAddresses();
	}

	// "client/store/Gift.cpp:12" for each caller of the game's own, from the innermost one outwards. If a line in a function comes from
	// the engine's headers, the last line of the function itself before it is taken.
	vector<Text> LinesAt(const Text &callers)
	{
		constexpr int STEPS_BACK = 60, STEP_BYTES = 4;
		istringstream addresses(callers);
		Text asked;
		for(uint64_t address = 0; addresses >> hex >> address;) {
			for(uint64_t back = 0; back < STEPS_BACK; ++back)
				asked += " " + to_string(address - back * STEP_BYTES);
		}
		const Text command = "printf '0x%x\\n'" + asked + " | addr2line -f -e /proc/" + to_string(getpid()) + "/exe 2> /dev/null";
		FILE *lines = popen(command.c_str(), "r");

		vector<Text> places;
		static const regex OWN("/((?:client|sandbox)/\\S+\\.cpp:\\d+)");
		array<char, 4096> function, line;
		Text caller;
		bool isFound = false;
		for(int i = 0; lines && fgets(function.data(), function.size(), lines) && fgets(line.data(), line.size(), lines); ++i) {
			if(i % STEPS_BACK == 0) {
				caller = function.data();
				isFound = false;
			}
			if(cmatch own; !isFound && caller == function.data() && regex_search(line.data(), own, OWN)) {
				places.push_back(own.str(1));
				isFound = true;
			}
		}

		if(lines)
			pclose(lines);
		return places;
	}

	// Of the callers the one that probably has the mistake; empty when none is of the game's own.
	Text LineToBlame(const Text &callers)
	{
		vector<Text> places = LinesAt(callers);
		// Files that call or serve all others.
		static const regex NEVER_TO_BLAME("client/(assets/|session/Game(Loop|Start)|rendering/FramePresenter).*");
		erase_if(places, [](const Text &line) { return regex_match(line, NEVER_TO_BLAME); });
		if(places.empty())
			return "";
		// Mistakes are seldom in code that all features use.
		static const regex SHARED("client/(core|net|tables|ui|script)/.*|sandbox/((account|calendar|shared)/)?\\w+\\.\\w+:.*");
		const auto own = ranges::find_if(places, [](const Text &line) { return !regex_match(line, SHARED); });
		return own == places.end() ? places.front() : *own;
	}

	// Tells the line of a crash, and lets it happen.
	void TellCrash(int signal)
	{
		constexpr unsigned MAX_SECONDS = 20;
		std::signal(signal, SIG_DFL);
		// What has crashed may hold a lock that is needed here.
		alarm(MAX_SECONDS);
		const Text line = LineToBlame(CallerAddresses());
		fflush(stdout);
		fprintf(stderr, "%serror: the game has crashed here: %s\n", line.empty() ? "" : (line + ": ").c_str(), strsignal(signal));
		raise(signal);
	}

	// "content/lua_app/Regatta.lua:24" for the innermost call that the trace of a script names as app/Regatta:24.
	Text LineOfScript(const Text &trace)
	{
		static const regex CALL("\\n\\t(\\w+)/(\\S+?):(\\d+):");
		smatch call;
		return regex_search(trace, call, CALL) ? "content/lua_" + call.str(1) + "/" + call.str(2) + ".lua:" + call.str(3) : "";
	}

	// What an exception of the standard library means, which only names the function that has thrown it, and how a call of it looks.
	struct Meaning {
		const char *thrown, *call, *meaning;
	};
	constexpr Meaning MEANINGS[] = {
		{"map::at", ".at(", "there is no such key"},
		{"vector::_M_range_check", ".at(", "the list is shorter"},
		{"array::at", ".at(", "the list is shorter"},
		{"exception: sto", "sto", "this text is no number"},
		{"bad optional access", ".value()", "there is no value"},
	};

	// Quotes the line that has called the standard library. It is the one at `place`, or stands soon after it: "client/store/Gift.cpp:12".
	Text ExplainStandardError(const Text &message, Text &place)
	{
		constexpr int MAX_DISTANCE = 15;
		const auto found = ranges::find_if(MEANINGS, [&](const Meaning &m) { return Texts::Contains(message, m.thrown); });
		const size_t colon = place.find(':');
		if(found == end(MEANINGS) || colon == Text::npos)
			return message;

		const Text file = place.substr(0, colon);
		const int first = stoi(place.substr(colon + 1));
		ifstream source(Paths::Root() + file);
		Text line;
		for(int number = 1; getline(source, line) && number < first + MAX_DISTANCE; ++number) {
			if(number < first || !Texts::Contains(line, found->call))
				continue;
			place = file + ":" + to_string(number);
			return message + ": " + found->meaning + ": " + line.substr(line.find_first_not_of('\t'));
		}
		return message + ": " + found->meaning;
	}

	[[maybe_unused]] void WatchCrashes()
	{
		// A function that calls itself without end leaves no room on the usual stack.
		static vector<char> stack(1 << 20);
		const stack_t own{.ss_sp = stack.data(), .ss_flags = 0, .ss_size = stack.size()};
		sigaltstack(&own, nullptr);

		struct sigaction told{};
		told.sa_handler = TellCrash;
		told.sa_flags = SA_ONSTACK | SA_NODEFER;
		for(int crash : {SIGSEGV, SIGBUS, SIGFPE, SIGILL, SIGABRT})
			sigaction(crash, &told, nullptr);
	}
}

bool ErrorTraces::IsMistake(const Text &logged)
{
	// Animators may lack a parameter that others of their kind have.
	static const regex MISSING("warning: (there is no |\\S+ has no (?!parameter)|\".*\" is no number)");
	return logged.starts_with("error") || regex_search(logged, MISSING, regex_constants::match_continuous);
}

void ErrorTraces::Enable()
{
	gameThread = this_thread::get_id();
	isEnabled = true;
	Log::findAsker = &DescribeAsker;
	Log::findThrower = [] { return lastThrower; };
#if !__has_feature(address_sanitizer) && !__has_feature(thread_sanitizer)
	WatchCrashes();
#endif
}

Text ErrorTraces::Annotate(const Text &loggedError)
{
	static const regex ADDRESSES("(?: 0x[0-9a-f]+)+");
	const size_t trace = loggedError.find(TRACE);
	const Text addresses = trace == Text::npos ? "" : loggedError.substr(trace + TRACE.size());
	if(const Text line = LineOfScript(addresses); !line.empty())
		return line + ": " + loggedError.substr(0, trace);
	if(!regex_match(addresses, ADDRESSES))
		return loggedError;

	// An error may come again in each frame.
	static map<Text, Text> known;
	auto [place, isNew] = known.try_emplace(addresses);
	if(isNew)
		place->second = LineToBlame(addresses);
	Text line = place->second;
	const Text told = ExplainStandardError(loggedError.substr(0, trace), line);
	return line.empty() ? told : line + ": " + told;
}
}

#if !__has_feature(address_sanitizer) && !__has_feature(thread_sanitizer)
// The program calls this function for every throw.
extern "C" void __cxa_throw(void *thrown, std::type_info *type, void (*destroy)(void *))
{
	void *error = thrown;
	if(Rivu::isEnabled) {
		Rivu::lastThrower = Rivu::CallerAddresses();
		// A script's error has the trace of the script.
		if(typeid(Engine::Error).__do_catch(type, &error, 1) && static_cast<Engine::Error *>(error)->trace.empty())
			static_cast<Engine::Error *>(error)->trace = Rivu::lastThrower;
	}
	static const auto next = reinterpret_cast<decltype(&__cxa_throw)>(dlsym(RTLD_NEXT, "__cxa_throw"));
	next(thrown, type, destroy);
	__builtin_unreachable();
}
#endif
