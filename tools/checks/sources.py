"""The project's C++ for the checks beside this file, without its comments, and what they share to read it."""
import collections
import functools
import os
import pathlib
import re

root = pathlib.Path(__file__).resolve().parents[2]
texts = {
    file: re.sub(r"(?<!:)//.*", "", file.read_text())
    for folder in ("engine", "client", "sandbox") for file in sorted((root / folder).rglob("*.*")) if file.suffix in (".cpp", ".h")
}
everything = "\n".join(texts.values())
client, sandbox = ({file: text for file, text in texts.items() if file.is_relative_to(root / folder)} for folder in ("client", "sandbox"))
# What was reported.
found = []


def read(pattern):
    """Lets the checks read further files."""
    more = {file: re.sub(r"//.*|(?<!\S)--.*", "", file.read_text()) for file in sorted(root.glob(pattern))}
    texts.update(more)
    return more


def report(file, place, what):
    """Tells a mistake at a place of the file's text."""
    mistake = f"{file.relative_to(root)}:{texts[file].count(chr(10), 0, place) + 1}: error: {what}"
    if mistake not in found:
        found.append(mistake)
        print(mistake)


def each(pattern, some=texts):
    """Goes through all matches in some of the sources."""
    form = re.compile(pattern, re.M)
    for file, text in some.items():
        for match in form.finditer(text):
            yield file, text, match


def indent_at(text, place):
    """The tabs before the line of a place."""
    return re.compile(r"\t*").match(text, text.rfind("\n", 0, place) + 1)[0]


def rest_of_block(text, place):
    """What follows in the braces around a place. The indents show where they end."""
    end = text.find(f"\n{indent_at(text, place)[1:]}}}", place)
    return text[place:end if end >= 0 else len(text)]


def body_of(text, place):
    """What the function, struct or loop does whose head begins at a place."""
    line = text.find("\n", place)
    if "{" in text[place:line] and text[line - 1] in "};":
        return text[text.index("{", place):line]
    return text[line:text.find(f"\n{indent_at(text, place)}}}", line)]


@functools.cache
def functions_of(text):
    """What the functions of a source do, by their names. Those of one name count as one."""
    bodies = collections.defaultdict(str)
    for match in re.finditer(r"^\t?(?:[\w:<>&*]+ )+[&*]?(?:\w+::)*(\w+)\([^;]*\)(?: const)?(?: override)?(?: \{.*\}$| \{$|$)", text, re.M):
        bodies[match[1]] += body_of(text, match.start())
    return bodies


def all_done_by(body, text):
    """The code of a function, with that of all functions of the same source that it calls or names."""
    functions, reached, left = functions_of(text), set(), [body]
    while left:
        for name in set(re.findall(r"\w+", left.pop())) & functions.keys() - reached:
            reached.add(name)
            left.append(functions[name])
            body += functions[name]
    return body


@functools.cache
def answers():
    """Where the sandbox answers each request, and what it does then: the braces of its ANSWER."""
    return {match[1]: (file, body_of(text, match.start())) for file, text, match in each(r'^ANSWER\("(\w+)"\).*', sandbox)}


def is_newer(file, other):
    """Whether a file was edited after another one, and so probably has the mistake."""
    return file.stat().st_mtime >= other.stat().st_mtime


def last_word(expression):
    """The name that a value has in its owner: day for news.day, Size for list.Size()"""
    return (re.findall(r"\w+", expression) or [""])[-1]


PARAMETER = re.compile(r"(?:const )?[\w:]+[ &*]+(\w+)(?: = .*)?")


def parameters_in(some):
    forms = collections.defaultdict(set)
    for _, _, match in each(r"\b[\w:>]+[ &*]+(?:\w+::)*(\w+)\(((?:[^()]|\(\))*)\)(?: const)?(?: override)?(?: = 0)?(?:;| \{|$)", some):
        names = [PARAMETER.fullmatch(words.strip()) for words in re.sub(r"<[^<>]*>", "", match[2]).split(",")]
        if all(names):
            forms[match[1]].add(tuple(name[1] for name in names))
    return forms


@functools.cache
def parameters():
    """The names of the parameters that each function has, once for each of its forms."""
    return parameters_in(texts)


def forms_near(method, file, place):
    """The forms of a method that is called at a place, if the class of its object is clear: left->Start(9)"""
    owner = re.search(r"(\w+)(?:->|\.)$", texts[file][max(place - 60, 0):place])
    near = texts[file] + texts.get(file.with_suffix(".h"), "")
    kind = re.search(rf"\b([A-Z]\w+)>? [&*]?(?:\w+, )*{owner[1]}\b", near) if owner else None
    return parameters_in({file: class_near(kind[1], file)})[method] if kind else ()


def heard_by(method, text, owner=r"\w+"):
    """The types of the values that the handler of an event takes, or nothing where it takes them all as Args."""
    match = re.search(rf"\bvoid (?:{owner}::)?{method}\(([^()]*)\)", text)
    kinds = re.findall(r"(?:const )?([\w:]+(?:<.*?>)?)[ &]+\w+(?:, |$)", match[1]) if match else []
    return [] if kinds == ["Args"] else kinds


@functools.cache
def event_structs():
    """The structs that carry an event's name."""
    return set(re.findall(r"struct (\w+)[^{};]*\{(?:\s*using [^;]*;)?\s*static constexpr const char \*EVENT", everything))


def hearing(method, kind):
    """What connects a method to its event, by the type of its first value."""
    return f"HEARS({kind}, {method})" if kind in event_structs() else f'ON_EVENT("evt_..", {method})'


def parts(text, signs=","):
    """What stands between some signs, up to the bracket that ends it all: the arguments of a call, with their places."""
    depth = begin = 0
    found = []
    for place, sign in enumerate(text):
        depth += (sign in "([{") - (sign in ")]}")
        if depth < 0 or (not depth and sign in signs):
            found.append((begin, text[begin:place].strip()))
            begin = place + 1
        if depth < 0:
            break
    else:
        found.append((begin, text[begin:].strip()))
    return found


@functools.cache
def declared_in(text):
    """The classes that the declarations of a source name, by the names of the values: PerPlayer<GiftNews, Gifts> news;"""
    kinds = collections.defaultdict(set)
    for kind, names in re.findall(r"\b([A-Z]\w*(?:::\w+)*(?:<[^;(){}=]*>)?) [&*]?((?:\w+, )*\w+)\b(?=[;,)({:\[]| [=:])", text):
        for name in names.split(", "):
            kinds[name].update(re.findall(r"\b[A-Z]\w*", kind))
    return kinds


def classes_of(name, file):
    """The classes that a value of a file may have, or none where that is not clear."""
    return declared_in(texts[file])[name] | declared_in(texts.get(file.with_suffix(".h"), ""))[name]


WHOLE = {"int", "int32_t", "int64_t", "size_t", "long", "uint8_t", "int16_t", "uint16_t", "uint32_t", "uint64_t"}
# What a type holds, in the words of reports.
KINDS = {
    **dict.fromkeys(WHOLE | {"float", "double", "Fraction"}, "a number"), **dict.fromkeys(("Text", "string", "const char *"), "a text"),
    "bool": "true or false", "Json": "a Json", "Vec2": "a place", "Vec3": "a place",
}


def declaring(types):
    """Finds declarations: int32_t a = 0, b;  PerPlayer<int64_t, Me> gold  double Share("""
    return re.compile(rf"(?<![\w<:])(?:(?:PerPlayer|Owned)<)?({'|'.join(map(re.escape, sorted(types)))})(?:, \w+>|>)?(?:(?<=\*)| &?)"
        r"((?:\w+(?: = [^,;(){}]*)?, )*\w+)(?=[;,)({ ])")


NUMBERS = declaring(WHOLE | {"float", "double", "Fraction"})
VALUES = declaring(KINDS)


@functools.cache
def numbers(code):
    """The types of all numbers in some code, and of all functions that return one, by their names."""
    types = collections.defaultdict(set)
    for kind, names in NUMBERS.findall(code):
        for name in names.split(", "):
            types[re.match(r"\w+", name)[0]].add(kind)
    return types


@functools.cache
def kinds_in(code):
    """The kinds of all values in some code, the last one of a name at the end."""
    kinds = collections.defaultdict(list)
    for kind, names in VALUES.findall(code):
        for name in names.split(", "):
            kinds[re.match(r"\w+", name)[0]].append(KINDS[kind])
    return kinds


@functools.cache
def classes():
    """Where each class stands, and what it has in its braces. Some classes have the same name."""
    bodies = collections.defaultdict(list)
    for file, text, match in each(r"^\t*(?:class|struct) (\w+)[^;{]*\{$"):
        bodies[match[1]].append((file, body_of(text, match.start())))
    return bodies


@functools.cache
def results():
    """The structs that lie in messages: using MsgGifts = Result<GiftList>"""
    return dict(re.findall(r"\busing (\w+) = (?:\w+::)?Result<(\w+)>", everything))


def struct_of(kind):
    """What a message's class reads: GiftList for MsgGifts"""
    return results().get(kind, kind)


def class_near(name, file):
    """What the class of this name has that a file means."""
    bodies = classes().get(name, ())
    own = [body for home, body in bodies if home in (file, file.with_suffix(".h"))]
    return "\n".join(own or [body for _, body in bodies])


@functools.cache
def methods():
    """What the functions of each class do that stand outside of its braces."""
    bodies = collections.defaultdict(str)
    for _, text, match in each(r"^(?!\s)[^\n;(]*?\b(\w+)::~?\w+\(.*"):
        bodies[match[1]] += body_of(text, match.start())
    return bodies


def code_of(name, file):
    """What a class does, within its braces and outside."""
    return class_near(name, file) + methods()[name]


MEMBER = re.compile(r"^\s*(?!using|static|return|friend|enum|struct)((?:const )?[\w:]+(?:<[^;=]*>)?)[ &*]+"
    r"((?:\w+(?: = [^,;]*|\{[^{};]*\})?, )*\w+(?: = [^;]*|\{[^{};]*\})?);$", re.M)


def members_of(body):
    """The types and names of a struct's members, in their order."""
    return [(kind, re.match(r"\w+", name)[0]) for kind, names in MEMBER.findall(body) for _, name in parts(names)]


def types_of(value, file):
    """The types that a number in this file may have: those of a member of its class, if that is known, or of all that are called so."""
    if value[0].isdigit():
        return {"int" if value.isdigit() else "float"}
    *owners, name = re.findall(r"\w+", value)
    near = texts[file] + texts.get(file.with_suffix(".h"), "")
    if owners:
        kind = re.search(rf"\b([A-Z]\w+)>? [&*]?(?:\w+, )*{owners[-1]}\b", near)
        near = class_near(kind[1] if kind else owners[-1], file)
    return numbers(near).get(name) or numbers(everything).get(name, set())


def is_nearly(a, b):
    """Whether two words differ by one letter, or by two that have changed places."""
    start = len(os.path.commonprefix([a, b]))
    end = len(os.path.commonprefix([a[start:][::-1], b[start:][::-1]]))
    a, b = a[start:len(a) - end], b[start:len(b) - end]
    return max(len(a), len(b)) == 1 or (len(a) == 2 and a == b[::-1])


def near(word, known):
    """The known word that was probably meant, best one with the same letters, or with one more at its end."""
    def unlike(other):
        return sorted(other) != sorted(word), not other.startswith(word) and not word.startswith(other), other[0] != word[0]
    return min((other for other in sorted(known) if is_nearly(other, word)), key=unlike, default=None)


def guess(word, meant):
    """The end of a message. Short words have many neighbours: lap may be laps, but not map."""
    return f"; is {meant} meant?" if meant and (len(word) > 4 or meant[0] == word[0]) else ""


# What these return is clear without a look at them.
RETURNS = {
    "a text": r'"[^"]*"|.*\bConfig::Str\([^()]*\)|.*\bToText\(\)|(?:std::)?to_string\(.*\)|Numbers::Format\(.*\)',
    "a number": r"-?\d[\d'.]*f?|.*\.(?:Size|size)\(\)|(?:int|int64_t)\([^()]*\)",
    "an object": r"Wrap(?:<\w+>)?\(.*\)",
    "true or false": r"true|false|!\w[\w.>()-]*|bool\([^()]*\)|[\w.>()-]+ [=!<>]=? [\w.>:()-]+",
}


def kind_of_value(value, file, place):
    """What stands at a place of a file, "a text" or "a number", or nothing where that is not clear."""
    if choice := re.fullmatch(r"[^?]* \? (.*) : (.*)", value):
        first, second = (kind_of_value(way, file, place) for way in choice.groups())
        return first if first == second else None
    if read := re.search(r"\.As<([\w:]+)>\(\)$", value):
        return KINDS.get(read[1])
    if kind := next((kind for kind, form in RETURNS.items() if re.fullmatch(form, value)), None):
        return kind
    if not re.fullmatch(r"(?:\w+(?:\(\))?(?:\.|->|::))*\w+(?:\(\))?", value):
        return None
    *owners, name = re.findall(r"\w+", value)
    text, near = texts[file], texts[file] + texts.get(file.with_suffix(".h"), "")
    above = text[max(text.rfind("\n}", 0, place), 0):place]
    if owners:
        owner = rf"\b([A-Z]\w+)>? [&*]?(?:\w+, )*{owners[-1]}\b"
        kind = (re.findall(owner, above) or re.findall(owner, near) or owners)[-1]
        found = kinds_in(class_near(struct_of(kind), file))[name]
    elif re.search(rf"\b(?!Text\b|Json\b|Vec\d\b)(?:auto|[A-Z]\w*(?:<[^;]*>)?) [&*]?\[?(?:\w+, )*{name}\b", above):
        return None
    else:
        found = kinds_in(above)[name][-1:] or kinds_in(near)[name]
    found = set(found or kinds_in(everything)[name])
    return found.pop() if len(found) == 1 else None
