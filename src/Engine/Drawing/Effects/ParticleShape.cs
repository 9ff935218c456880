using System.Text.Json.Serialization;

namespace Engine;

/// <summary>What a soft particle looks like. All but puffs have a bright heart, and a side in the light.</summary>
[JsonConverter(typeof(NameText<ParticleShape>))]
public enum ParticleShape
{
    /// <summary>Round and even, for dust and light.</summary>
    Puff,

    /// <summary>Round lumps, as toy smoke has them.</summary>
    Cloud,

    /// <summary>Cut like a gem.</summary>
    Star,

    /// <summary>Four long points.</summary>
    Glint,

    /// <summary>A tongue that points to where it was thrown.</summary>
    Flame,

    /// <summary>Its tail is behind it wherever it flies, as is that of a spark.</summary>
    Drop,

    /// <summary>Thin and long.</summary>
    Spark,
}
