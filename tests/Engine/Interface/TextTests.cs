/*
 * Checks text from the measuring of single letters to the painted picture. The tests build a world
 * without a window, take fonts from its resources and read the result from the font, from a
 * label's arranged layout, from a bare layout or from the pixels of a painter. Those that make
 * interface elements enter the world first and keep it entered until they end. Sizes within a
 * stack are only read after a frame, which is when the stack arranges its children.
 */
using System.Numerics;

namespace Engine.Tests;

public sealed class TextTests
{
    [Fact]
    public void A_font_measures_kerns_and_finds_foreign_letters_without_a_window()
    {
        using var world = new World(new WorldSetup());
        var font = world.Resources.Find<Font>("fonts/LilitaOne")!;
        // Widths grow in proportion to the size: two digits at size 100 are as wide as one at size
        // 1 times 200, as this pair isn't kerned.
        Assert.Equal(font.Measure("8", 1) * 200, font.Measure("88", 100), 3);
        // Kerning has to pull the pair together by more than one unit at this size.
        Assert.True(font.Measure("AV", 100) < font.Measure("A", 100) + font.Measure("V", 100) - 1);
        float missing = font.Measure("さ", 100);
        font.Fallback = new Lazy<Font?>(() => world.Resources.Find<Font>("fonts/MPlusRounded"));
        Assert.Equal(missing, font.Measure("さ", 100));      // what has been measured stays
        // This needs a letter that hasn't been measured yet, as the first one keeps the width it
        // got without the fallback.
        Assert.NotEqual(missing, font.Measure("く", 100));
        Assert.Equal(font.Measure("1 PM", 100), font.Measure("1\u202fPM", 100));
    }

    // Players may have any name.
    [Theory]
    [InlineData("Juno 민수", "Juno 민수")]
    [InlineData("สมชาย & შოთა", "Smchay & Shota")]
    [InlineData("שרה", "Srh")]                           // the typeface has these letters, but no line runs from right to left
    [InlineData("مرحبا بك", "Mrhba Bk")]
    [InlineData("علي & אבי", "Aly & Avy")]
    [InlineData("ອານຸ ကျား", "Oanou Kya")]                  // the last sign has no sound
    [InlineData("🚀 민수 👍🏽 2❤️🇩🇪", "민수 2")]
    [InlineData("🚀🔥", ":rocket::fire:")]
    [InlineData("\ue001\u200d", "E001")]                 // no script at all
    public void Words_in_unknown_letters_are_shown_as_they_are_read(string name, string shown)
    {
        using var world = new World(new WorldSetup());
        using var visit = world.Enter();
        var label = Interface.New<Label>("Name").Size(600, 40);
        label.Font = world.Resources.Find<Font>("fonts/Fredoka")!;
        // The fallback is lazy, so its font is only looked up when a letter asks for it.
        label.Font.Fallback = new Lazy<Font?>(() => world.Resources.Find<Font>("fonts/NanumSquareRound"));
        label.Text = name;
        Assert.Equal(shown, label.Arranged.Text);
        // Carets are counted in the given text, not in the shown one: the rocket and the fire are
        // 4 chars long but are shown as 14, and the caret after the fourth still has to stand at
        // the end of the line.
        Assert.Equal(label.Width, label.CaretAt(name.Length) - label.CaretAt(0), 3);
    }

    [Theory]
    [InlineData(400, 100, false, 1, 30)]        // fits
    [InlineData(150, 100, false, 1, 22)]        // gets smaller
    [InlineData(60, 100, false, 1, 18)]         // can't get small enough, so it is cut
    [InlineData(150, 100, true, 2, 30)]         // wraps to a second line
    [InlineData(150, 30, true, 1, 22)]          // has no room for a second line
    public void A_text_never_leaves_its_box(float width, float height, bool wraps, int lines, float size)
    {
        using var world = new World(new WorldSetup());
        using var visit = world.Enter();
        var label = Interface.New<Label>("Label").Size(width, height);
        label.Font = world.Resources.Find<Font>("fonts/LilitaOne");
        // This is the size the text would like to have; the layout tells the one it got. The
        // smallest expected, 18, is 0.6 of it.
        label.Size = 30;
        label.Wraps = wraps;
        label.Text = "Upgrade the tyres";
        var layout = label.Arranged;
        Assert.Equal(lines, layout.Lines.Count);
        Assert.InRange(layout.Size, size - 1.5f, size + 1.5f);
        // The lower bound of 1 makes sure that a text that is shrunk or cut doesn't vanish
        // altogether.
        Assert.InRange(layout.Extent.X, 1, width + 0.1f);
        Assert.InRange(layout.Extent.Y, 1, height);
    }

    /// <summary>Otherwise, a single letter or a unit such as "m" would often stand alone on the last line.</summary>
    [Theory]
    [InlineData("Reach ", "435 m")]
    [InlineData("あと", "コイン20枚")]
    [InlineData("出足がよくなって、", "最高速も上がる。")]
    [InlineData("ささやきの森のマシンを", "全部そろえる。")]
    [InlineData("ゲームのフォルダーに", "書きこめません。")]
    [InlineData("宙返りや大ジャンプで", "ゲージが貯まる。")]
    [InlineData("集齊悄悄話森林的", "所有車輛。")]
    [InlineData("這則邀請通往", "race.example.org")]
    [InlineData("What do you think ", "of the game?")]
    [InlineData("Jedziemy ", "w dół")]
    [InlineData("Смотри ", "вниз —")]
    public void A_line_ends_between_the_parts_of_a_sentence(string first, string second)
    {
        using var world = new World(new WorldSetup());
        var font = world.Resources.Find<Font>("fonts/MPlusRounded")!;
        var layout = new TextLayout();
        // The line is 12 units too narrow for the whole sentence, which forces a break. The height
        // of 0 doesn't keep the layout from adding a second line.
        layout.Arrange(first + second, font, 10, new Vector2(font.Measure(first + second, 10) - 12, 0), wraps: true);
        // The space at the break belongs to neither line, hence the trimming. "Reach 435 m" has to
        // break before the number, although "Reach 435" would leave less for the second line.
        Assert.Equal([first.TrimEnd(), second], layout.Lines.Select(line => layout.Text.Substring(line.Start, line.Length)));
    }

    [Fact]
    public void A_label_in_a_stack_takes_its_texts_room_and_gives_way_first()
    {
        using var world = new World(new WorldSetup());
        using var visit = world.Enter();
        var stack = Interface.New<Stack>("Stack").Size(200, 50);
        stack.IsAcross = true;
        stack.Gap = 10;
        var icon = Interface.New<Box>("Icon").In(stack).Size(40, 40);
        var label = Interface.New<Label>("Label").In(stack).Size(0, 40);
        label.Font = world.Resources.Find<Font>("fonts/LilitaOne");
        label.Size = 30;
        // The label gets its width from its text, which is why it can start with a width of 0.
        label.FitsText = true;
        label.Text = "Race";
        world.Frame();
        Assert.Equal(label.Width, label.Box.Size.X, 2);
        label.Text = "Race against the others";
        world.Frame();
        // The icon keeps its 40 and the gap its 10, so 200 - 40 - 10 = 150 are left for the label,
        // which is less than the longer text needs at size 30.
        Assert.Equal((40, 150), (icon.Size.X, MathF.Round(label.Box.Size.X)));
        Assert.True(label.Arranged.Size < 30);
    }

    [Theory]
    [InlineData(0, 0, 0.3f, 0.6f)]
    [InlineData(3, 0, 0.5f, 0.95f)]
    public void A_letter_is_painted_with_smooth_edges_and_its_outline_around_it(float outline, float drop, float least, float most)
    {
        using var world = new World(new WorldSetup());
        var font = world.Resources.Find<Font>("fonts/LilitaOne")!;
        var picture = GlyphPainter.Paint(new GlyphKey(font.Find('A'), 60, outline, drop));
        float covered = 0;
        // The fourth byte of a pixel is its cover, so the sum counts fully covered pixels as 1 and
        // those on a smooth edge as a part of it.
        for (int i = 3; i < picture.Pixels.Length; i += 4) covered += picture.Pixels[i] / 255f;
        Assert.InRange(covered / (picture.Width * picture.Height), least, most);
        // The first pixel is in a corner, which has to stay empty even with an outline.
        Assert.Equal(0, picture.Pixels[3]);
        Assert.Contains(picture.Pixels, cover => cover is > 60 and < 200);
    }

    [Fact]
    public void A_panel_is_round_opaque_inside_and_casts_its_shadow_down()
    {
        var style = new PanelStyle(0xff0000, 0x0000ff, 0x00ff00, 20, Border: 4);
        var key = PanelKey.For(style, 200, 100, 1);
        var picture = PanelPainter.Paint(key);
        Vector4 At(int x, int y)
        {
            // Above and Side are the room that the picture leaves around the panel, so (0, 0)
            // means the panel's own corner, and rows below 0 or beyond 100 show the shadow.
            var pixel = picture.Pixels.AsSpan(((y + key.Above) * picture.Width + x + key.Side) * 4, 4);
            return new Vector4(pixel[0], pixel[1], pixel[2], pixel[3]);
        }

        Assert.Equal(new Vector4(0, 255, 0, 255), At(key.End, 1));
        // Row 8 is inside the border of 4 and near the top, so it is mostly red; row 92 is as near
        // to the bottom and mostly blue.
        Assert.True(At(key.End, 8).X > 200 && At(key.End, 92).Z > 200);
        // The corner is cut off by the radius of 20, so there is at most some shadow.
        Assert.True(At(0, 0).W < 90);
        Assert.True(At(key.End, 102).W > At(key.End, -3).W);
    }
}
