using Engine;

namespace BobbleRally;

/// <summary>Gives a part of a vehicle the vehicle's own colour instead of the one that its model has.</summary>
internal sealed class VehiclePaint : Component
{
    private const string k_color = "_Paint";

    private bool m_isSupercharged;

    /// <summary>A colour of the palette.</summary>
    public string ModelledIn { get; set; } = "";
    public Color Normal { get; set; }
    public Color Supercharged { get; set; }

    public bool IsSupercharged
    {
        get => m_isSupercharged;
        set
        {
            m_isSupercharged = value;
            Owner.Require<ModelView>().SetColor(k_color, value ? Supercharged : Normal);
        }
    }

    protected override void OnCreated()
    {
        Owner.Require<ModelView>().NameColor(k_color, ModelledIn);
        IsSupercharged = m_isSupercharged;
    }
}
