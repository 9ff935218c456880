using System.Text.Json.Serialization;
using Engine;

[assembly: Records<BobbleRally.EconomyRecords>]

namespace BobbleRally;

[JsonSerializable(typeof(Currency.CurrencyData))]
[JsonSerializable(typeof(ProductData.Catalogue))]
[JsonSourceGenerationOptions(GenerationMode = JsonSourceGenerationMode.Metadata)]
internal sealed partial class EconomyRecords : JsonSerializerContext;
