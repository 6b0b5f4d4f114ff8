/*
 * Reads entries that begin with a named kind, followed by what its form asks for: perhaps
 * something it is about, then numbers. The caller passes the kinds and their forms, and gets
 * nothing back when the entry doesn't fit.
 */
#include "database/records/CodedEntry.h"

#include <algorithm>
#include <string>

#include "engine/data/Fields.h"

namespace Plotwright {

using engine::Json;

int ReadNamedValue(const Json& from, std::span<const engine::EnumValue> values) {
    int value = 0;
    engine::References none;
    engine::EnumType(values).Read(from, &value, none);
    return value;
}

std::optional<CodedEntry> ReadCodedEntry(const Json& from, std::span<const engine::EnumValue> codes,
                                         std::span<const CodedForm> forms) {
    // A code that stands alone needs no list.
    bool isAlone = from.IsText();
    if (!isAlone && (!from.IsList() || from.begin() == from.end())) {
        from.ReportExpected("a list that begins with its kind, such as [\"" +
                            std::string(codes.front().name) + "\", ...]");
        return {};
    }
    Json codeName = isAlone ? from : *from.begin();
    CodedEntry entry;
    entry.code = ReadNamedValue(codeName, codes);
    auto form = std::ranges::find(forms, entry.code, &CodedForm::code);
    if (form == forms.end()) return {};  // and was reported

    int count = 0;
    bool isRight = true;
    // Stands for the first number if the entry leaves it out.
    entry.numbers[0] = form->otherwise;
    int place = 0;
    if (!isAlone)
        for (Json value : from) {
            // Place 0 is the kind. With a form that has readAbout, place 1 goes there and the
            // numbers start at place 2. The check against most comes before the write, so surplus
            // values are never stored.
            if (place == 1 && form->readAbout)
                entry.about = form->readAbout(value);
            else if (place > 0)
                isRight = isRight && count < form->most && value.ReadNumber(entry.numbers[count++]);
            ++place;
        }
    const bool isChance = form->otherwise > 0;  // only a chance may be left out
    // Only reported; the entry is still returned.
    if (isChance && entry.numbers[0] > 1)
        from.Report("a chance goes from 0 to 1: half of it is 0.5");
    // The place also counts the kind, so more than 1 means that the second element was there.
    if (isRight && count >= form->needed && (!form->readAbout || place > 1)) return entry;
    from.Report("behind \"" + std::string(codeName.Text()) + "\" stands " + form->form);
    return {};
}

}  // namespace Plotwright
