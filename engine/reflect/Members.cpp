/*
 * Reads, writes and calls members by name, on an object or on a class. Reading or writing on an
 * object tries properties, then fields, then static members, so the first kind that accepts the
 * name wins. Access by class name goes through one lookup that throws for anything unknown, which
 * leaves only the question whether the member can be read, written or called.
 */
#include "Class.h"

using namespace std;

namespace Engine {
namespace {
	Shared &ObjectIn(const Variant &object)
	{
		if(object.Is<Handle>())
			return Object::Require(object.As<Handle>());
		Obj<Shared> shared = object.IsNone() ? nullptr : object.As<Obj<Shared>>();
		return *shared;
	}

	const StaticMember &RequireStatic(const Text &className, const Text &name)
	{
		Class *type = Class::ByName(className);
		const StaticMember *found = type ? type->FindStatic(name) : nullptr;
		if(!found)
			throw KeyError(className + " has no " + name);
		return *found;
	}
}

Variant GetMember(const Variant &object, const Text &name)
{
	Shared &target = ObjectIn(object);
	const Class &type = Class::Of(target);
	if(const Accessor *p = type.FindProperty(name))
		return p->get.call(target, p->get.method, {});
	if(const Field *f = type.FindField(name); f && f->kind->get)
		return f->Get(target);
	// A name that nothing has, or a member that cannot be read, ends in an empty Variant and not
	// in an error.
	const StaticMember *member = type.FindStatic(name);
	return member && member->get ? member->get() : Variant();
}

void SetMember(const Variant &object, const Text &name, const Variant &value)
{
	Shared &target = ObjectIn(object);
	const Class &type = Class::Of(target);

	if(const Accessor *p = type.FindProperty(name)) {
		// A property without a setter ignores the value, and no field or static member of the same
		// name is tried instead.
		if(p->set)
			p->set->call(target, p->set->method, Args{value});
	}
	else if(const Field *f = type.FindField(name); f && f->kind->set) {
		// The values of an enumeration are numbered from 0, one for each name.
		const Text names = f->kind->names ? f->kind->names : "";
		if(!names.empty()) {
			const int32_t number = value.As<int32_t>();
			// Single spaces part the names, so the count of spaces is the highest number: "A B C"
			// has two and allows 0 to 2.
			if(number < 0 || number > ranges::count(names, ' '))
				throw RangeError(type.Name() + "." + name + " has no value " + to_string(number));
		}
		f->Set(target, value);
	}
	else if(const StaticMember *member = type.FindStatic(name); member && member->set)
		member->set(value);
}

Variant CallMethod(const Variant &object, const Text &name, const Args &args)
{
	Shared &target = ObjectIn(object);
	const Class &type = Class::Of(target);
	// The arguments play no part in the choice, so a name with several methods is refused.
	if(int count = type.CountMethods(name); count > 1)
		throw KeyError(type.Name() + " has " + to_string(count) + " methods " + name);
	const Method *method = type.FindMethod(name);
	if(!method)
		throw KeyError(type.Name() + " has no method " + name);
	return method->call(target, method->method, args);
}

Variant GetStatic(const Text &className, const Text &name)
{
	const StaticMember &member = RequireStatic(className, name);
	return member.get ? member.get() : Variant();
}

void SetStatic(const Text &className, const Text &name, const Variant &value)
{
	const StaticMember &member = RequireStatic(className, name);
	if(!member.set)
		throw CastError(className + "." + name + " cannot be written");
	member.set(value);
}

Variant CallStatic(const Text &className, const Text &name, const Args &args)
{
	const StaticMember &member = RequireStatic(className, name);
	if(!member.call)
		throw CastError(className + "." + name + " cannot be called");
	return member.call(args);
}
}
