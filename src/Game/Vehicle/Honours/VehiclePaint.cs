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

    /// <summary>Another coat for a whole vehicle. Supercharged, it keeps the colour of that.</summary>
    public static void Renew(SceneObject vehicle, Color color)
    {
        foreach (var paint in vehicle.FindAllBelow<VehiclePaint>(withInactive: true))
        {
            paint.Normal = color;
            paint.IsSupercharged = paint.m_isSupercharged;
        }
    }

    protected override void OnCreated()
    {
        Owner.Require<ModelView>().NameColor(k_color, ModelledIn);
        IsSupercharged = m_isSupercharged;
    }
}
