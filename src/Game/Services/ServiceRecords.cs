using System.Text.Json.Serialization;
using Engine;

[assembly: Records<BobbleRally.ServiceRecords>]

namespace BobbleRally;

[JsonSerializable(typeof(AnalyticsSettings))]
[JsonSerializable(typeof(BraskAds.AdZone[]))]
[JsonSerializable(typeof(SocialSettings))]
[JsonSourceGenerationOptions(GenerationMode = JsonSourceGenerationMode.Metadata)]
internal sealed partial class ServiceRecords : JsonSerializerContext;
