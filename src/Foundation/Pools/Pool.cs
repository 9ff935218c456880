using Engine;

namespace BobbleRally;

/// <summary>Its children are the items, and they sleep. The first is the model: never handed out, and copied when the others are gone.</summary>
public sealed class Pool : Component
{
    protected override void OnCreated() => Owner.SetActive(false);
}
