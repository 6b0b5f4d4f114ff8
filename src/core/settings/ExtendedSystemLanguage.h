/*
 * Numbers the languages and lists their names for the engine. The numbers follow from the order
 * alone, so a new language belongs at the end: one inserted earlier would shift all that come
 * after it, and existing save files would then mean other languages.
 */
#pragma once

#include "engine/data/Enum.h"

namespace Plotwright {

// The languages that a text can be in. Save files hold their numbers.
enum class ExtendedSystemLanguage {
    // Counting starts at 0 here, so Arabic is 1 and Basque 2.
    Afrikaans,
    Arabic,
    Basque,
    Belarusian,
    Bulgarian,
    Catalan,
    Chinese,
    Czech,
    Danish,
    Dutch,
    English,
    Estonian,
    Faroese,
    Finnish,
    French,
    German,
    Greek,
    Hebrew,
    Hungarian,
    Icelandic,
    Indonesian,
    Italian,
    Japanese,
    Korean,
    Latvian,
    Lithuanian,
    Norwegian,
    Polish,
    Portuguese,
    Romanian,
    Russian,
    SerboCroatian,
    Slovak,
    Slovenian,
    Spanish,
    Swedish,
    Thai,
    Turkish,
    Ukrainian,
    Vietnamese,
    ChineseSimplified,
    ChineseTraditional,
    // This is 42 and not the last value, so it can't serve as a count or upper bound.
    Unknown,
    SpanishLatinAmerica,
};
ENUM_NAMES(ExtendedSystemLanguage, Afrikaans, Arabic, Basque, Belarusian, Bulgarian, Catalan,
           Chinese, Czech, Danish, Dutch, English, Estonian, Faroese, Finnish, French, German,
           Greek, Hebrew, Hungarian, Icelandic, Indonesian, Italian, Japanese, Korean, Latvian,
           Lithuanian, Norwegian, Polish, Portuguese, Romanian, Russian, SerboCroatian, Slovak,
           Slovenian, Spanish, Swedish, Thai, Turkish, Ukrainian, Vietnamese, ChineseSimplified,
           ChineseTraditional, Unknown, SpanishLatinAmerica)

}  // namespace Plotwright
