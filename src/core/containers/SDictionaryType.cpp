#include "core/containers/SDictionaryType.h"

namespace Plotwright {

using engine::Json;

void SDictionaryType::Write(engine::JsonWriter& out, const void* dictionary) const {
    Parts parts = PartsOf(const_cast<void*>(dictionary));
    out.BeginObject();
    out.Name("m_size");
    out.Integer(static_cast<long long>(m_keys.Size(parts.keys)));
    out.Name("m_keys");
    m_keys.Write(out, parts.keys);
    out.Name("m_values");
    m_values.Write(out, parts.values);
    out.Name("inspectorKeyMode");
    out.Integer(static_cast<int>(parts.keyMode));
    out.EndObject();
}

void SDictionaryType::Read(const Json& from, void* dictionary,
                           engine::References& references) const {
    if (from["m_size"] || from["m_keys"])
        ReadSaved(from, PartsOf(dictionary), references);
    else if (from.IsList() || from.IsObject())
        ReadAuthored(from, dictionary, references);
    else
        from.ReportExpected("a list of pairs");
}

void SDictionaryType::ReadAuthored(const Json& from, void* dictionary,
                                   engine::References& references) const {
    Parts parts = PartsOf(dictionary);
    size_t count = 0;
    auto resize = [&](size_t size) {
        m_keys.Resize(parts.keys, size);
        m_values.Resize(parts.values, size);
    };
    resize(0);
    for (Json entry : from) {
        Json key = entry.Name(), value = entry;
        if (from.IsList()) {
            if (!entry.IsList() || entry.Count() != 2) {
                entry.ReportExpected("a pair of a key and its value");
                continue;
            }
            key = *entry.begin();
            value = *++entry.begin();
        }
        resize(count + 1);
        m_keys.Element().Read(key, m_keys.At(parts.keys, count), references);
        m_values.Element().Read(value, m_values.At(parts.values, count), references);
        if (LastKeyIsNew(dictionary)) {
            ++count;
        } else {
            key.Report("this key is given twice");
            resize(count);
        }
    }
}

void SDictionaryType::ReadSaved(const Json& from, const Parts& parts,
                                engine::References& references) const {
    for (Json value : from) {
        if (value.key() == "m_keys")
            m_keys.Read(value, parts.keys, references);
        else if (value.key() == "m_values")
            m_values.Read(value, parts.values, references);
        else if (value.key() == "inspectorKeyMode")
            engine::TypeOf<InspectorKeyMode>().Read(value, &parts.keyMode, references);
        else if (value.key() != "m_size")
            value.Report("a dictionary has no field \"" + std::string(value.key()) + "\"");
    }
    // The stored size decides, unless it is damaged: no file was ever written with so many missing.
    constexpr int mostMissing = 1000;
    int count = static_cast<int>(m_keys.Size(parts.keys)), size = count;
    if (Json stored = from["m_size"]) {
        if (!stored.ReadNumber(size) || size < 0 || size - count > mostMissing) {
            stored.ReportExpected("the number of entries (" + std::to_string(count) + ")");
            size = count;
        }
    }
    m_keys.Resize(parts.keys, static_cast<size_t>(size));
    m_values.Resize(parts.values, static_cast<size_t>(size));
}

void SDictionaryType::Assign(void* to, const void* from) const {
    Parts target = PartsOf(to), source = PartsOf(const_cast<void*>(from));
    m_keys.Assign(target.keys, source.keys);
    m_values.Assign(target.values, source.values);
    target.keyMode = source.keyMode;
}

void SDictionaryType::VisitReferences(void* dictionary, const ReferenceVisitor& visit) const {
    Parts parts = PartsOf(dictionary);
    m_keys.VisitReferences(parts.keys, visit);
    m_values.VisitReferences(parts.values, visit);
}

}  // namespace Plotwright
