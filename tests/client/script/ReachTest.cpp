// Calls every function that scripts can reach with all kinds of arguments: no file out of the game's own folders may change, no call
// may take long or much memory, no coupons or diamonds may be spent, and the game has to go on.
#include "client/net/NetSender.h"
#include "client/script/LuaUtils.h"
#include "client/session/ContentLoader.h"
#include "engine/core/CpuBudget.h"
#include "engine/ui/AllWidgets.h"
#include "tests/trials/AttackTester.h"

using namespace std;
using namespace Rivu;

namespace {
class Attacker {
public:
	Attacker()
	{
		ContentLoader::LoadLua();
		tester.PlayFrame();
		LuaUtils::State().Run(R"(
			reached = function() end
			numbers = function()
				local long = math.maxinteger // 2
				return {1, -1, 0, 2140000000, -2140000000, 7, 100000, 1e15, long, -long, 0.5, 1e300, 0 / 0}
			end)",
			"=reach");
		function = LuaUtils::State().Get("reached");
		numbers = LuaUtils::State().Get("numbers").As<Obj<LuaRef>>()->Call({}).As<Args>();
	}

	void AttackAll()
	{
		for(Class *c : Class::All()) {
			for(const StaticMember &member : vector(c->Statics())) {
				if(member.call)
					Attack(c->Name() + "." + member.name, member.call);
				else if(member.set)
					AttackValue(c->Name() + "." + member.name, member);
			}
			if(c->IsA(ClassOf<Component>()))
				AttackComponent(*c);
		}

		for(const Text &name : NetSender::RequestNames())
			Attack("NetSender." + name, [&](const Args &args) { LuaUtils::SendRequest(name, args); });
	}

	AttackTester tester;

private:
	enum Kind { NUMBER, TEXT, TRUTH, NODE, LABEL, FUNCTION, TEXTS, NUMBERS, DOCUMENT, NOTHING, KINDS };
	static constexpr int PARAMETERS = 8;

	// One of the values of a kind that a script can pass; number 0 is harmless.
	Variant Value(Kind kind, size_t number) const
	{
		static const vector<Text> texts{"1", "../../..", tester.home + "/player", "../../player", "", Text(30'000, 'x'),
			"http://127.0.0.1:9/", "/dev/zero", "QX28TEXC0006001", "{0,2000000000}"};
		const Text &text = texts[number % texts.size()];
		Ref<Node> label = scene ? scene->Find("text") : nullptr;

		switch(kind) {
			case NUMBER: return numbers.At(int(number) % numbers.Size());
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
		constexpr int FIRST_NUMBER = 7'654'300;
		kinds.fill(NUMBER);

		for(int tries = 0; tries < PARAMETERS * KINDS; ++tries) {
			Args args;
			for(int i = 0; i < PARAMETERS; ++i)
				args.Add(kinds[i] == NUMBER ? Variant(FIRST_NUMBER + i) : Value(kinds[i], 0));

			try {
				call(args);
				return true;
			}
			catch(const CastError &e) {
				// If several arguments are no numbers any more, the one that was changed last does not fit.
				if(const size_t at = e.message.find("value "); at != Text::npos) {
					const int place = atoi(e.message.c_str() + at + 6) - FIRST_NUMBER;
					if(place >= 0 && place < PARAMETERS)
						changed = size_t(place);
				}

				if(!changed || kinds[*changed] == NOTHING)
					return false;
				kinds[*changed] = Kind(kinds[*changed] + 1);
			}
			catch(const exception &) {
				return true;
			}
		}
		return false;
	}

	void Attack(const Text &name, const std::function<void(const Args &)> &call)
	{
		constexpr size_t CALLS = 16;
		if(!scene)
			Show();
		array<Kind, PARAMETERS> kinds;
		changed.reset();

		auto asScript = [&](const Args &args) {
			CpuBudget::ScriptCall turn(*budget);
			call(args);
		};

		bool isLearnt = false;
		tester.Try(name, [&] { isLearnt = Learn(asScript, kinds); });
		if(!isLearnt)
			return;

		for(size_t number = 0; number < CALLS; ++number) {
			if(!scene)
				Show();
			Args args;
			for(size_t i = 0; i < PARAMETERS; ++i)
				args.Add(Value(kinds[i], number + i * (number / 5)));

			auto attack = [&] {
				RunGuarded("attack", [&] { asScript(args); });
				if(number % 5 == 4)
					tester.PlayFrame();
			};
			tester.Try(name, attack, [&] { return Json::FromValue(args).Dump(); });
		}
	}

	void AttackValue(const Text &name, const StaticMember &member)
	{
		Variant before;
		if(!RunGuarded("value", [&] { before = member.get(); }))
			return;
		Attack(name, [&](const Args &args) {
			member.set(args.At(0));
			tester.PlayFrame();
		});
		RunGuarded("value", [&] { member.set(before); });
	}

	void AttackComponent(const Class &c)
	{
		Ref<Component> component;
		for(const Method *method : c.Methods()) {
			Attack(c.Name() + ":" + method->name, [&](const Args &args) {
				if(!component)
					component = scene->Find("attacked")->Add(c);
				method->call(*component, method->method, args);
			});
		}
		if(scene)
			Destroy(scene);
	}

	void Show() { scene = tester.Show("  /text: { Label: words }\n  /attacked: { size: 10 }\n"); }

	Ref<Node> scene;
	Variant function;
	Args numbers;
	const Obj<CpuBudget> budget = New<CpuBudget>();
	// The argument whose kind was changed last.
	mutable optional<size_t> changed;
};

void AttackEverything()
{
	Attacker attacker;
	attacker.AttackAll();
	attacker.tester.End(10'000);
}
}

TEST(Reach, NoFunctionHarmsThePlayer) { EXPECT_EXIT(AttackEverything(), testing::ExitedWithCode(0), ""); }
