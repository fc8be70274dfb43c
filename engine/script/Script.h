// A template script at run time: its variables, its functions, and its limits.
#pragma once

#include "Value.h"
#include "engine/core/CpuBudget.h"
#include "engine/core/FunctionRef.h"

namespace Engine::CS {
class Script;

// A statement. Its exit tells the enclosing block whether to go on.
class Code : public Shared {
public:
	enum Exit { None, Break, Return };
	explicit Code(int line) : line(line) {}
	virtual Exit Execute(Script &script, Value &result) const = 0;

	const int line;
};
using Codes = std::vector<Obj<Code>>;

// A variable's name, with its values in all scopes that declare it, the innermost last: finding the value takes no search.
class Name : public Shared {
public:
	// Null when the variable is not set.
	const Value *Get() const { return IsSet() ? &bound.back().value : nullptr; }
	bool IsSet() const { return !bound.empty() && !bound.back().value.IsNothing(); }
	bool IsBound() const { return !bound.empty(); }
	bool IsBoundIn(size_t scope) const { return !bound.empty() && bound.back().scope == scope; }
	void Bind(size_t scope, Value &&value) { bound.push_back({scope, std::move(value)}); }
	void Unbind() { bound.pop_back(); }
	// Changes the innermost value.
	void Set(Value &&value) { bound.back().value = std::move(value); }

private:
	struct Bound {
		size_t scope;
		Value value;
	};
	std::vector<Bound> bound;
};

struct Function : Shared {
	Value Execute(Script &script) const;

	std::vector<Obj<Name>> parameters;
	Codes codes;
};

// What has ended a run of a script, and where.
struct ScriptError : Error {
	ScriptError(const Text &file, int line, const Text &reason) : Error(file + ":" + std::to_string(line) + ": " + reason), reason(reason)
	{}

	Text reason;
};

// Functions see the variables of their callers. After an error the scopes of the run are removed;
// the error names the file and the line. Endless loops and endless recursion are errors, too.
class Script {
public:
	struct Note {
		int line;
		Text text;
	};

	// Collects mistakes and calls when a script is checked without running it.
	struct Notes {
		std::vector<Note> mistakes;
		std::vector<Note> calls;
	};

	explicit Script(Text file) : file(std::move(file)) {}
	Script(const Script &) = delete;
	Script &operator=(const Script &) = delete;

	Obj<Name> NameOf(const Text &text);
	// Nothing for a variable that is not set.
	Value GetObject(const Text &name) const;
	void SetObject(const Text &name, Value value) { SetObject(*NameOf(name), std::move(value)); }

	// Assigns the variable in the scope that has set it, or else declares it in the current one.
	void SetObject(Name &name, Value &&value)
	{
		if(name.IsSet())
			name.Set(std::move(value));
		else
			Declare(name, std::move(value));
	}

	// The first function of a name stays.
	void AddFunction(const Text &name, Obj<Function> function);
	// Binds the button at this path to a function.
	void AddButton(const Text &path, const Text &function);
	// The number of functions and buttons defined so far. Code that defines some has to be parsed each time.
	int DefinitionCount() const { return definitionCount; }
	const Function *FindFunction(const Text &name) const;
	// Returns nothing when there is no such function.
	Value CallFunction(const Text &name, const Inputs &values = {});

	// `values` is called in the function's own scope.
	template <class F> Value Invoke(const Function &function, F values)
	{
		CheckDepth();
		Scope scope(*this);
		SetParameters(function, values());
		const int callerLine = line;
		Value result = function.Execute(*this);
		line = callerLine;
		return result;
	}

	// Everything that the script executes runs in here.
	void Run(FunctionRef step);

	// Counts steps of the script, and ends it when it has used too much time.
	static void Count(size_t steps = 1)
	{
		constexpr size_t STEPS_PER_CHECK = 1000;
		uncheckedSteps += steps;
		if(uncheckedSteps >= STEPS_PER_CHECK) {
			uncheckedSteps = 0;
			CpuBudget::Check();
		}
	}

	// Throws when too many calls are nested.
	void CheckDepth() const;

	void AddMistake(const Text &mistake) const
	{
		if(notes)
			notes->mistakes.push_back({line, mistake});
	}

	// Notes a call of a function that the script may define further down.
	void AddCall(const Text &function) const
	{
		if(notes)
			notes->calls.push_back({line, function});
	}

	const Text file;
	// The line that is executed or parsed.
	int line = 1;
	// The object that scripts know as "this".
	Variant self;
	// Called for each button that the script binds.
	std::function<void(const Text &path, const Text &function)> onButton;
	// The findings of a check of the script; null while the script runs.
	Notes *notes = nullptr;

private:
	friend class Evaluator;

	struct Scope {
		explicit Scope(Script &script) : script(script) { script.scopeStarts.push_back(script.declaredNames.size()); }
		~Scope() { script.PopScope(); }
		Script &script;
	};

	// Forgets names without a value that no code uses any more.
	void ForgetNames();
	void PopScope();
	void Declare(Name &name, Value &&value);
	void SetParameters(const Function &function, const Inputs &values);

	std::unordered_map<Text, Obj<Name>> names;
	std::unordered_map<Text, Obj<Function>> funcs;
	int definitionCount = 0;
	// Expressions that the Evaluator has compiled.
	std::unordered_map<Text, Obj<Shared>> compiled;
	// The names that the open scopes have declared, one scope after the other.
	std::vector<Name *> declaredNames;
	// The first index in `declaredNames` of each scope but the outermost.
	std::vector<size_t> scopeStarts;
	// How many runs of this script lie within each other.
	int runDepth = 0;

	const Obj<CpuBudget> budget = New<CpuBudget>();
	static inline size_t uncheckedSteps = 0;
	// How many runs of any scripts lie within each other.
	static inline int totalRunDepth = 0;
	// The position of the stack at the start of the outermost run.
	static inline uintptr_t stackBase = 0;
};
}
