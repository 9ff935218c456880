/*
 * Checks that BraskGiftCodes redeems a code received through BraskAnalytics only once, only in its
 * exact spelling and only while it is active.
 */
namespace BobbleRally.Tests;

public sealed class GiftCodeTests
{
    [Fact]
    public void A_code_gives_its_gift_once_and_only_while_it_is_on()
    {
        using var game = HeadlessGame.Open();
        var given = new List<string>();
        BraskGiftCodes.Get.GiftCodeRedeemed += (code, gift) => given.Add($"{code} {gift}");
        Receive("true");
        // The calls run from left to right: lower case is refused, the first HELLO succeeds and
        // the second is already used.
        Assert.Equal((false, true, false), (Redeem("hello"), Redeem("HELLO"), Redeem("HELLO")));
        Receive("false");
        Assert.False(Redeem("OTHER"));
        Receive("true");
        // The refused try has not used the code up.
        Assert.True(Redeem("OTHER"));
        Assert.Equal(["HELLO gems", "OTHER coins"], given);
        Assert.Equal("eb61eead90e3b899c6bcbe27ac581660", BraskGiftCodes.CalculateMD5Hash("HELLO"));

        static bool Redeem(string code) => BraskGiftCodes.Get.RedeemGiftCode(code);

        // GiftCode0 has no Active entry and still counts as on.
        static void Receive(string isActive) => BraskAnalytics.Get.Receive(new Dictionary<string, string>
        {
            ["GiftCode0_Code"] = "HELLO", ["GiftCode0_Gift"] = "gems", ["GiftCode3_Code"] = "OTHER", ["GiftCode3_Gift"] = "coins",
            ["GiftCode3_Active"] = isActive,
            ["GiftCode5_Code"] = "NOTHING",
        });
    }
}
