using Engine;

namespace BobbleRally;

/// <summary>A wheel that throws up dust leaves a mark where it slides.</summary>
[Order(ExhaustFlameController.k_order)]
internal sealed class SkidMark : Component
{
    private ParticleSystem m_dust = null!;

    public Trail Mark { get; set; } = null!;

    protected override void OnCreated() => m_dust = Owner.Require<ParticleSystem>();

    protected override void OnAfterFrame() => Mark.IsEmitting = m_dust.IsEmitting;
}
