// A template script while it runs: its variables, its functions, and what it may take.
#pragma once

#include "CpuBudget.h"
#include "Value.h"

namespace Engine::CS {
class Script;

// Something to run. How it ended tells whoever runs it whether to go on.
class Code : public Shared {
public:
	enum Exit { None, Break, Return };
	explicit Code(int line) : line(line) {}
	virtual Exit Execute(Script &script, Value &result) const = 0;

	const int line;
};
using Codes = std::vector<Obj<Code>>;

// A name, and what it stands for in each scope that has it, the innermost last: finding a variable takes no search.
struct Name : Shared {
	struct Bound { size_t scope; Value value; };

	// None when it stands for nothing.
	const Value *Get() const { return value && !value->IsNothing() ? value : nullptr; }
	void Bind(size_t scope, Value to)
	{
		bound.push_back({scope, std::move(to)});
		value = &bound.back().value;
	}
	void Unbind()
	{
		bound.pop_back();
		value = bound.empty() ? nullptr : &bound.back().value;
	}

	std::vector<Bound> bound;
	// The last one's.
	Value *value = nullptr;
};

struct Function : Shared {
	Value Execute(Script &script) const;

	std::vector<Obj<Name>> parameters;
	Codes codes;
};

// Functions see the variables of those who call them. A run that fails leaves nothing behind but what it has done; its
// error names the file and the line. One that never ends, or calls itself for ever, is an error, too.
class Script {
public:
	explicit Script(Text file) : file(std::move(file)) {}
	Script(const Script &) = delete;
	Script &operator=(const Script &) = delete;

	Obj<Name> NameOf(const Text &text);
	// Nothing for a name that stands for nothing.
	Value GetObject(const Text &name) const;
	void SetObject(const Text &name, Value value) { SetObject(*NameOf(name), std::move(value)); }
	// A variable that an outer scope has is written there, unless it holds nothing.
	void SetObject(Name &name, Value &&value)
	{
		if(name.value && !name.value->IsNothing())
			*name.value = std::move(value);
		else
			Declare(name, std::move(value));
	}

	// The first one of a name stays.
	void AddFunction(const Text &name, Obj<Function> function);
	const Function *FindFunction(const Text &name) const;
	// Nothing when there is none of that name.
	Value CallFunction(const Text &name, const Inputs &values = {});
	// The values are reckoned in the function's own scope.
	template <class F> Value Invoke(const Function &function, F values)
	{
		Deeper();
		Scope scope(*this);
		Bind(function, values());
		int here = line;
		Value result = function.Execute(*this);
		line = here;
		return result;
	}

	// Whatever runs of it runs in here.
	void Run(FunctionRef step);
	// Each step counts, and so does each call in a call.
	static void Count(size_t steps = 1)
	{
		uncounted += steps;
		if(uncounted >= 1000) {
			uncounted = 0;
			CpuBudget::Look();
		}
	}
	void Deeper() const;

	const Text file;
	// Where it is at.
	int line = 1;
	// What scripts know as "this".
	Box self;
	// Joins a button below it to a function.
	std::function<void(const Text &path, const Text &function)> onButton;
	// How many functions and buttons it has named until now.
	int registered = 0;
	// How many blocks it is in while it is read.
	int depth = 0;
	// Texts that were reckoned while it ran, as the Evaluator keeps them.
	std::unordered_map<Text, Obj<Shared>> known;
	void ForgetNames();

	// What whoever looks it through before it runs wants to know.
	struct Notes {
		struct Line { int number; Text text; };
		std::vector<Line> mistakes, calls;
	};
	Notes *notes = nullptr;
	void Note(const Text &mistake) const { if(notes) notes->mistakes.push_back({line, mistake}); }

private:
	struct Scope {
		explicit Scope(Script &script) : script(script) { script.starts.push_back(script.members.size()); }
		~Scope() { script.PopScope(); }
		Script &script;
	};
	void PopScope();
	void Declare(Name &name, Value &&value);
	void Bind(const Function &function, const Inputs &values);

	std::unordered_map<Text, Obj<Name>> names;
	std::unordered_map<Text, Obj<Function>> funcs;
	// The names that scopes have, and where each but the outermost begins.
	std::vector<Name *> members;
	std::vector<size_t> starts;
	int runs = 0;

	const Obj<CpuBudget> budget = New<CpuBudget>();
	static inline size_t uncounted = 0;
	static inline int running = 0;
	static inline uintptr_t ground = 0;
};
}
