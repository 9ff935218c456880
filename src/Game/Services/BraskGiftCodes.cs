using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using System.Security.Cryptography;
using System.Text;

namespace BobbleRally;

/// <summary>
/// Codes that players can redeem for a gift, each once in a saved game. The remote attributes define them; listeners of
/// <see cref="GiftCodeRedeemed"/> hand out the gift.
/// </summary>
public sealed class BraskGiftCodes : BraskSingleton<BraskGiftCodes>
{
    private const int m_nMaxGiftCodes = 10;
    private const string m_sCodeUsedKey = "GiftCodeUsed_";

    private readonly Dictionary<string, GiftCode> m_giftCodes = [];

    /// <summary>The code and the name of its gift.</summary>
    public event Action<string, string>? GiftCodeRedeemed;

    public sealed class GiftCode(string code)
    {
        [ForPhones] public string Code { get; } = code;
        public string Gift { get; internal set; } = "none";
        public bool IsActive { get; internal set; }
        public bool IsUsed { get; internal set; }
    }

    public void SetupGiftCodes()
    {
        for (int i = 0; i < m_nMaxGiftCodes; i++)
        {
            string slot = string.Create(CultureInfo.InvariantCulture, $"GiftCode{i}_");
            string code = BraskAnalytics.GetABTestAttributeString(slot + "Code", ""), gift = BraskAnalytics.GetABTestAttributeString(slot + "Gift", "");
            AddGiftCode(code, gift, BraskAnalytics.GetABTestAttributeBool(slot + "Active", true));
        }
    }

    /// <summary>Adds a code, or changes a known one. False if the code or the gift is empty.</summary>
    public bool AddGiftCode(string sCode, string sGift, bool bActive)
    {
        if (sCode == "" || sGift == "") return false;
        if (!m_giftCodes.TryGetValue(sCode, out var code)) m_giftCodes[sCode] = code = new GiftCode(sCode);
        code.Gift = sGift;
        code.IsActive = bActive;
        code.IsUsed |= BraskPlayerPrefs.GetInt(m_sCodeUsedKey + sCode, 0) == 1;
        BraskCore.DebugLog($"BraskGiftCodes: gift code added: {sCode} => {sGift} [{(bActive ? "active" : "inactive")}] [{(code.IsUsed ? "used" : "unused")}]");
        return true;
    }

    public GiftCode? GetGiftCode(string sCode) => m_giftCodes.GetValueOrDefault(sCode);

    public bool IsGiftCodeRedeemable(string sCode) => GetGiftCode(sCode) is { IsActive: true, IsUsed: false };

    /// <summary>False when the code is unknown, inactive or used.</summary>
    [ForPhones] public bool RedeemGiftCode(string sCode)
    {
        if (!IsGiftCodeRedeemable(sCode)) return false;
        var code = m_giftCodes[sCode];
        code.IsUsed = true;
        BraskPlayerPrefs.SetInt(m_sCodeUsedKey + sCode, 1);
        GiftCodeRedeemed?.Invoke(sCode, code.Gift);
        BraskCore.DebugLog($"BraskGiftCodes: gift code redeemed: {sCode} => {code.Gift}");
        return true;
    }

    /// <summary>The short form in which lists of codes name a code.</summary>
    [SuppressMessage("Security", "CA5351", Justification = "It tells codes apart and protects nothing.")]
    [ForPhones] public static string CalculateMD5Hash(string input) => Convert.ToHexStringLower(MD5.HashData(Encoding.ASCII.GetBytes(input)));

    protected override void OnCreated()
    {
        BraskAnalytics.Get.ABTestDataReceived += SetupGiftCodes;
        SetupGiftCodes();
    }
}
