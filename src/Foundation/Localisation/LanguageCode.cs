using System.Text.Json.Serialization;
using Engine;

namespace BobbleRally;

/// <summary>Languages, some with their region. N is none.</summary>
[JsonConverter(typeof(NameText<LanguageCode>))]
public enum LanguageCode { N, EN, DE, ES, FR, IT, JA, KO, NL, PL, PT, PT_BR, RU, TR, ZH_CN, ZH_TW }
