using System.Text.Json.Serialization;
using Engine;

[assembly: Records<BobbleRally.ScreenRecords>]

namespace BobbleRally;

[JsonSerializable(typeof(MapLandData))]
[JsonSerializable(typeof(UITimedOfferPopup.Offers))]
[JsonSourceGenerationOptions(GenerationMode = JsonSourceGenerationMode.Metadata)]
internal sealed partial class ScreenRecords : JsonSerializerContext;
