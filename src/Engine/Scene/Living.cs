using System.Diagnostics.CodeAnalysis;

namespace Engine;

/// <summary>The base of whatever has a lifetime and can be destroyed while others still hold it: a scene object or a component.</summary>
public abstract class Living
{
    internal bool IsDestroyed { get; private protected set; }
}

public static class LivingExtensions
{
    /// <summary>False for null and for the destroyed. "?." and "??" see only null, so they don't replace this.</summary>
    public static bool IsAlive([NotNullWhen(true)] this Living? it) => it is { IsDestroyed: false };
}
