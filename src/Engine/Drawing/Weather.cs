using System.Text.Json.Serialization;

namespace Engine;

/// <summary>What the sky has left on the land.</summary>
[JsonConverter(typeof(NameText<Weather>))]
public enum Weather { Dry, Rain, Snow }
