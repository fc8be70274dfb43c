/*
 * Keeps the variables and functions of a script and guards its execution. Run counts nested runs,
 * checks the time budget and turns exceptions into errors with file and line. Within it, Invoke
 * opens a scope for each call of a function; the names declared there lie on one stack, which
 * PopScope cuts back to where the scope began.
 */
#include "Script.h"

using namespace std;

namespace Engine::CS {
Value Function::Execute(Script &script) const
{
	for(const Obj<Code> &code : codes) {
		if(Value result; code->Execute(script, result) == Code::Return)
			return result;
	}
	return {};
}

Obj<Name> Script::NameOf(const Text &text)
{
	Obj<Name> &name = names[text];
	if(!name)
		name = New<Name>();
	return name;
}

Value Script::GetObject(const Text &name) const
{
	auto found = names.find(name);
	const Value *value = found == names.end() ? nullptr : found->second->Get();
	return value ? *value : Value();
}

void Script::AddFunction(const Text &name, Obj<Function> function)
{
	// Counted even when the name is taken, so a branch that holds the function is not cached.
	++definitionCount;
	funcs.try_emplace(name, std::move(function));
}

void Script::AddButton(const Text &path, const Text &function)
{
	++definitionCount;
	if(onButton)
		onButton(path, function);
}

const Function *Script::FindFunction(const Text &name) const
{
	auto found = funcs.find(name);
	return found == funcs.end() ? nullptr : found->second.Get();
}

Value Script::CallFunction(const Text &name, const Inputs &values)
{
	Value result;
	// Functions are never replaced, but the script may be destroyed during the call.
	if(Obj<Function> function = Obj<Function>(const_cast<Function *>(FindFunction(name))))
		Run([&] { result = Invoke(*function, [&]() -> const Inputs & { return values; }); });
	return result;
}

void Script::Run(FunctionRef step)
{
	struct RunGuard {
		explicit RunGuard(Script &script) : script(script), call(*script.budget)
		{
			if(totalRunDepth == 0)
				stackBase = uintptr_t(__builtin_frame_address(0));
			++script.runDepth;
			++totalRunDepth;
		}

		~RunGuard()
		{
			--script.runDepth;
			--totalRunDepth;
		}

		Script &script;
		CpuBudget::ScriptCall call;
	} guard(*this);

	try {
		CpuBudget::Check();
		step();
	}
	catch(const exception &e) {
		// Only the outermost run adds the file and the line.
		if(runDepth > 1)
			throw;
		// The line is still that of the failed statement, as Invoke restores the caller's line
		// only when a call returns.
		throw ScriptError(file, line, e.what());
	}
}

void Script::CheckDepth() const
{
	constexpr uintptr_t MAX_STACK_BYTES = 1 << 20;
	const auto stackTop = uintptr_t(__builtin_frame_address(0));
	if(totalRunDepth && stackBase > stackTop && stackBase - stackTop > MAX_STACK_BYTES)
		throw RangeError("expected an end of calls within calls");
}

void Script::ForgetNames()
{
	// A count of 1 is the map's own reference. Bound names have to stay, as declaredNames holds
	// plain pointers to them.
	erase_if(names, [](const auto &entry) { return entry.second->RefCount() == 1 && !entry.second->IsBound(); });
}

void Script::PopScope()
{
	for(; declaredNames.size() > scopeStarts.back(); declaredNames.pop_back())
		declaredNames.back()->Unbind();
	scopeStarts.pop_back();
}

void Script::Declare(Name &name, Value &&value)
{
	// A variable that holds nothing counts as not set but is still bound, so it is reused here
	// instead of being bound twice.
	if(name.IsBoundIn(scopeStarts.size()))
		name.Set(std::move(value));
	else {
		name.Bind(scopeStarts.size(), std::move(value));
		declaredNames.push_back(&name);
	}
}

void Script::SetParameters(const Function &function, const Inputs &values)
{
	// Spare values are ignored, and a parameter without a value is left as it is.
	for(size_t i = 0; i < min(function.parameters.size(), values.size()); ++i)
		SetObject(*function.parameters[i], Value(values[i]));
}
}
