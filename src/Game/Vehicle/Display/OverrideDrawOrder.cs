using Engine;

namespace BobbleRally;

/// <summary>Gives the model beside it a place of its own in the order of drawing.</summary>
public sealed class OverrideDrawOrder : Component
{
    internal int m_drawOrder;

    protected override void OnStarted() => Owner.Require<ModelView>().DrawOrder = m_drawOrder;
}
