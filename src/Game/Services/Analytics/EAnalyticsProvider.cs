namespace BobbleRally;

/// <summary>Services that may receive data about players, and the one that has the remote attributes. Most have no client here.</summary>
[Flags]
public enum EAnalyticsProvider
{
    /// <summary>As an argument, this means the usual providers for the event.</summary>
    k_eNone = 0,
    k_eFlurry = 1,
    k_eSwrve = 2,
    k_eFuse = 4,

    /// <summary>Product analytics.</summary>
    k_eAmplitude = 8,

    /// <summary>Web analytics.</summary>
    k_eGoogle = 16,
    k_eHelpshift = 32,
    k_eTinyLoot = 64,

    /// <summary>The social network.</summary>
    k_eFacebook = 128,
    k_eMAT = 256,
    k_eTune = 256,
    k_eSingular = 512,

    /// <summary>Attribution: finds out which advertisement has brought the player.</summary>
    k_eAppsFlyer = 1024,
    k_eSoomla = 2048,

    /// <summary>The online service.</summary>
    k_eGameSparks = 4096,
    k_eFirebase = 8192,
    k_eAll = 268435455,
}

public enum EAnalyticsGender { k_eUnknown, k_eMale, k_eFemale }
