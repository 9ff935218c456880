using Engine;

namespace BobbleRally;

/// <summary>Gives a part of a vehicle the vehicle's own colour instead of the one that its model has.</summary>
internal sealed class VehiclePaint : Component
{
    private const string k_color = "_Paint";

    private bool m_isSupercharged;
    private Color? m_metal;

    /// <summary>A colour of the palette.</summary>
    public string ModelledIn { get; set; } = "";
    public Color Normal { get; set; }
    public Color Supercharged { get; set; }

    /// <param name="metal">That of the vehicle's prestige. It covers all of it, unless it is supercharged.</param>
    public void Wear(bool isSupercharged, Color? metal)
    {
        m_isSupercharged = isSupercharged;
        m_metal = metal;
        var view = Owner.Require<ModelView>();
        if (metal != null && !isSupercharged) view.SetMetal(k_color, metal);
        else view.SetColor(k_color, isSupercharged ? Supercharged : Normal);
    }

    /// <summary>Another coat for a whole vehicle. What it has earned covers that.</summary>
    public static void Renew(SceneObject vehicle, Color color)
    {
        foreach (var paint in vehicle.FindAllBelow<VehiclePaint>(withInactive: true))
        {
            paint.Normal = color;
            paint.Wear(paint.m_isSupercharged, paint.m_metal);
        }
    }

    protected override void OnCreated()
    {
        Owner.Require<ModelView>().NameColor(k_color, ModelledIn);
        Wear(m_isSupercharged, m_metal);
    }
}
