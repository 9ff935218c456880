namespace BobbleRally;

/// <summary>The platform core: logging channels, device questions, localisation and work from other threads.</summary>
public sealed partial class BraskCore : BraskSingleton<BraskCore>
{
    public static bool IsDeviceTV => false;

    public static bool IsDevelopmentBuild => false;
}
