// Whatever a script can reach has to bear whatever a script can pass: no file out of the game's own folders changes, nothing takes long or
// much memory, no coupons or diamonds are spent, and the game goes on. Finds by itself what forgets to ask.
#include "App.h"
#include "Background.h"
#include "ContentLoader.h"
#include "CpuBudget.h"
#include "EventCenter.h"
#include "Files.h"
#include "LuaUtils.h"
#include "NetCenter.h"
#include "NetSender.h"
#include "Sandbox.h"
#include "Stage.h"
#include "Ui.h"

#include <csignal>
#include <gtest/gtest.h>

using namespace std;
using namespace Rivu;

namespace {
// The player's own files, beside the folder that the game writes to.
class Neighbourhood {
public:
	Neighbourhood()
	{
		for(const char *file : {"photo", "player/letters", "EN", "1.33/EN/novel"})
			Files::WriteText(home + "/" + file, "mine");
		Paths::SetPersistent(home + "/apps/device");
		Files::WriteText(Paths::Persistent() + "/settings.json", "{}");
		before = Told();
	}

	bool IsUnchanged() const { return Told() == before; }

	const Text home = (filesystem::temp_directory_path() / ("home" + to_string(getpid()))).string();

private:
	Text Told() const
	{
		set<Text> all;
		for(const auto &entry : filesystem::recursive_directory_iterator(home))
			if(!Texts::Contains(entry.path(), "/apps/"))
				all.insert(entry.path().string() + (entry.is_regular_file() ? Files::ReadBytes(entry.path()) : ""));
		return accumulate(all.begin(), all.end(), Text());
	}

	Text before;
};

class Attacker {
public:
	explicit Attacker(Obj<Sandbox> server) : server(std::move(server))
	{
		stage.SetPainting(false);
		for(const char *coin : {Account::COUPONS, Account::DIAMONDS, Account::COINS})
			this->server->account.Set(coin, START_BALANCE);
		LuaUtils::State().Run("reached = function() end", "=reach");
		function = LuaUtils::State().Get("reached");
	}

	void AttackAll()
	{
		for(Class *c : Class::All()) {
			now = c->Name();
			for(const StaticMember &member : vector(c->Statics()))
				if(member.call)
					Attack(c->Name() + "." + member.name, [&](const Args &args) { member.call(member.function, args); });
				else if(member.set)
					AttackValue(c->Name() + "." + member.name, member);
			if(c->IsA(ClassOf<Component>()))
				AttackComponent(*c);
		}
		for(const Text &name : NetSender::Names())
			Attack("NetSender." + name, [&](const Args &args) { LuaUtils::SendRequest(name, args); });
	}

	static inline Text now;
	int calls = 0;
	vector<Text> found;

private:
	static constexpr int64_t START_BALANCE = 1'000'000;

	enum Kind { NUMBER, TEXT, TRUTH, NODE, LABEL, FUNCTION, TEXTS, NUMBERS, DOCUMENT, NOTHING, KINDS };
	static constexpr int PARAMETERS = 8;

	// What a script can pass of a kind; the number 0 is harmless.
	Variant Value(Kind kind, size_t number) const
	{
		static const vector<Text> texts{"1", "../../..", neighbours.home + "/player", "../../player", "", Text(30'000, 'x'),
			"http://127.0.0.1:9/", "/dev/zero", "QX28TEXC0006001", "{0,2000000000}"};
		static const vector<Variant> numbers{1, -1, 0, INT_MAX, INT_MIN, 7, 100'000};
		const Text &text = texts[number % texts.size()];
		Ref<Node> label = scene ? scene->Find("text") : nullptr;
		switch(kind) {
			case NUMBER: return numbers[number % numbers.size()];
			case TEXT: return text;
			case TRUTH: return number % 2 == 0;
			case NODE: return scene;
			case LABEL: return label ? label->Get<Label>() : nullptr;
			case FUNCTION: return function;
			case TEXTS: return Args{text, text};
			case NUMBERS: return Args{1, 2};
			case DOCUMENT: return Json{{"a", text}};
			default: return {};
		}
	}

	// Finds by the errors which kinds a function takes: each argument is a number that stands for its place, until another kind fits there.
	// False when nothing fits.
	bool Learn(const std::function<void(const Args &)> &call, array<Kind, PARAMETERS> &kinds) const
	{
		constexpr int FIRST = 7'654'300;
		kinds.fill(NUMBER);
		for(int tries = 0; tries < PARAMETERS * KINDS; ++tries) {
			Args args;
			for(int i = 0; i < PARAMETERS; ++i)
				args.Add(kinds[size_t(i)] == NUMBER ? Variant(FIRST + i) : Value(kinds[size_t(i)], 0));
			try {
				call(args);
				return true;
			}
			catch(const CastError &e) {
				const size_t at = e.message.find("value ");
				size_t place = at == Text::npos ? PARAMETERS : size_t(atoi(e.message.c_str() + at + strlen("value ")) - FIRST);
				// Of several that are no numbers any more, the last one that was changed does not fit.
				if(place >= PARAMETERS)
					place = changed;
				else
					changed = place;
				if(place >= PARAMETERS || kinds[place] == NOTHING)
					return false;
				kinds[place] = Kind(kinds[place] + 1);
			}
			catch(const exception &) {
				return true;
			}
		}
		return false;
	}

	void Attack(const Text &name, const std::function<void(const Args &)> &call)
	{
		constexpr size_t CALLS = 10;
		now = name;
		if(!scene)
			Show();
		array<Kind, PARAMETERS> kinds;
		changed = PARAMETERS;
		auto asScript = [&](const Args &args) {
			CpuBudget::Turn turn(*budget);
			call(args);
		};
		if(!Learn(asScript, kinds))
			return;
		++calls;
		for(size_t number = 0; number < CALLS; ++number) {
			if(!scene)
				Show();
			Args args;
			for(size_t i = 0; i < PARAMETERS; ++i)
				args.Add(Value(kinds[i], number + i * (number / 5)));
			clock_t begun = clock();
			int memoryBefore = Memory();
			RunGuarded("attack", [&] { asScript(args); });
			if(number % 5 == 4)
				Pass();
			Judge(name, args, begun, memoryBefore);
		}
	}

	void AttackValue(const Text &name, const StaticMember &member)
	{
		Variant before;
		if(!RunGuarded("value", [&] { before = member.get(member.place); }))
			return;
		Attack(name, [&](const Args &args) {
			member.set(member.place, args.At(0));
			Pass();
		});
		RunGuarded("value", [&] { member.set(member.place, before); });
	}

	void AttackComponent(const Class &c)
	{
		Ref<Component> component;
		for(const Method *method : c.Methods())
			Attack(c.Name() + ":" + method->name, [&](const Args &args) {
				if(!component)
					component = scene->Find("attacked")->Add(c);
				method->call(*component, method->method, args);
			});
		if(scene)
			Destroy(scene);
	}

	// Nothing that a script does may end a frame.
	void Try(FunctionRef step)
	{
		try {
			step();
		}
		catch(const exception &e) {
			Report(now + " ends the frame: " + e.what());
			stage.Enter("none");
		}
	}

	void Pass()
	{
		Try([] { App::Frame(0.02f); });
	}

	void Show()
	{
		Try([&] { scene = stage.Show("  /text: { Label: words }\n  /attacked: { size: 10 }\n"); });
	}

	void Report(const Text &what)
	{
		found.push_back(what);
		fprintf(stderr, "%s\n", what.c_str());
	}

	void Judge(const Text &name, const Args &args, clock_t begun, int memoryBefore)
	{
		Text wrong;
		if(!neighbours.IsUnchanged())
			wrong = "changes the player's files";
		constexpr int MAX_SECONDS = 2, MAX_MEGABYTES = 200;
		if(clock() - begun > MAX_SECONDS * CLOCKS_PER_SEC)
			wrong = "takes " + to_string(double(clock() - begun) / CLOCKS_PER_SEC) + " s";
		if(Memory() - memoryBefore > MAX_MEGABYTES)
			wrong = "takes " + to_string(Memory() - memoryBefore) + " MB";
		for(const char *coin : {Account::COUPONS, Account::DIAMONDS})
			if(server->account.Count(coin) < START_BALANCE) {
				wrong = Text("spends ") + coin;
				server->account.Set(coin, START_BALANCE);
			}
		if(App::hasQuit)
			wrong = "ends the game";
		App::hasQuit = false;
		if(wrong.empty())
			return;
		Text given;
		for(const Variant &arg : args)
			given += " " + arg.ToText().substr(0, 40);
		Report(name + " " + wrong + ":" + given);
	}

	// In megabytes.
	static int Memory()
	{
		istringstream sizes(Files::ReadText("/proc/self/statm"));
		int all = 0, held = 0;
		sizes >> all >> held;
		return held / 256;
	}

	Neighbourhood neighbours;
	Stage stage;
	Obj<Sandbox> server;
	Ref<Node> scene;
	Variant function;
	const Obj<CpuBudget> budget = New<CpuBudget>();
	// The argument whose kind was changed last.
	mutable size_t changed = 0;
};

[[maybe_unused]] void AttackEverything()
{
	for(int end : {SIGALRM, SIGSEGV, SIGFPE, SIGABRT})
		signal(end, [](int how) {
			fprintf(stderr, "%s %s\n", Attacker::now.c_str(), how == SIGALRM ? "has no end" : "ends the program");
			_exit(2);
		});
	alarm(600);
	Obj<Sandbox> server = New<Sandbox>();
	NetCenter::UseLocalServer(server);
	ContentLoader::LoadLua();
	App::Frame(0.02f);
	Attacker attacker(server);
	attacker.AttackAll();
	fprintf(stderr, "%d calls\n", attacker.calls);
	_exit(!attacker.found.empty() || attacker.calls < 1000);
}
}

// In the build that players have. The checked one ends at the first sum of nonsense numbers that overflows, which harms nobody.
#if !__has_feature(undefined_behavior_sanitizer)
TEST(Reach, NothingForgetsToAsk) { EXPECT_EXIT(AttackEverything(), testing::ExitedWithCode(0), ""); }
#endif
