/*
 * Describes made-up gamepads in the text form in which Linux lists its input devices, lets
 * LinuxPads read them and asks PadLayouts for a line that fits. The cases differ in bus, ids,
 * version and number of buttons and axes, and compare just three entries of the line found.
 */
namespace Engine.Tests;

public sealed class GamepadTests
{
    private static readonly string s_list = File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "content", "gamepads", "linux.txt"));

    /// <summary>Where the first button, gas and brake are found.</summary>
    [Theory]
    [InlineData("Xbox Series by Bluetooth, as it is today", "0005", "045e", "0b13", "0522", 15, 6, "a:b0 a4 a5")]
    [InlineData("with firmware that nobody has seen yet", "0005", "045e", "0b13", "0999", 15, 6, "a:b0 a4 a5")]
    [InlineData("PlayStation by cable, with a driver of its own", "0003", "054c", "0ce6", "8999", 13, 6, "a:b0 a5 a2")]
    [InlineData("the same without", "0003", "054c", "0ce6", "0999", 13, 6, "a:b1 a4 a3")]
    [InlineData("Switch Pro by Bluetooth", "0005", "057e", "2009", "8999", 14, 4, "a:b0 b8 b7")]
    [InlineData("a pad that nobody knows, built like an Xbox 360's", "0003", "1234", "5678", "0100", 11, 6, "a:b0 a5 a2")]
    [InlineData("one with buttons for triggers", "0003", "1234", "5678", "0100", 12, 4, "a:b1 b7 b6")]
    [InlineData("a keyboard with a wheel", "0003", "1234", "5678", "0100", 0, 1, "none")]
    public void Any_pad_has_a_layout(string what, string bus, string maker, string product, string version, int buttons, int axes, string layout)
    {
        // Four words of 64 bits follow the first, so its bit 48 is key 4 * 64 + 48 = 0x130, where
        // Linux begins its gamepad buttons. Eleven buttons give 7ff000000000000. Six axes give 3f,
        // and bits 16 and 17 add the cross: 3003f.
        string keys = $"{(1UL << buttons) - 1 << 48:x} 0 0 0 0", abs = $"{(1 << axes) - 1 | (axes > 1 ? 0x30000 : 0):x}";
        var pad = Assert.Single(LinuxPads.Read($"""
            I: Bus={bus} Vendor={maker} Product={product} Version={version}
            N: Name="{what}"
            B: KEY={keys}
            B: ABS={abs}
            """));
        // The two axes of the cross are counted as one cross and not among the axes.
        Assert.Equal((what, buttons, axes, axes > 1 ? 1 : 0), (pad.Name, pad.Buttons, pad.Axes, pad.Crosses));
        string? line = new PadLayouts(s_list).Find(pad);
        // Without a line this check passes by itself, and the next one then expects "none".
        Assert.StartsWith(pad.Id + ",", line ?? pad.Id + ",", StringComparison.Ordinal);
        Assert.Equal(layout, line == null ? "none" : $"a:{PartOf(line, "a")} {PartOf(line, "righttrigger")} {PartOf(line, "lefttrigger")}");
    }

    /// <summary>
    /// The colon belongs to the search, so that "a" doesn't match longer names. Single throws if
    /// the part is missing or there twice.
    /// </summary>
    private static string PartOf(string line, string part) => line.Split(',').Single(entry => entry.StartsWith(part + ":", StringComparison.Ordinal)).Split(':')[1];
}
