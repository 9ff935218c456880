// Graphics say what they show; this finds or paints it in the atlas and lays the pieces exactly on the window's pixels.
using System.Numerics;

namespace Engine;

/// <summary>
/// Turns what a graphic shows into textured quads for its mesh. Build points the two fields at one
/// mesh and one scale, then hands itself to the graphic, whose own Build calls back the Add
/// methods; these mean nothing outside such a call, and only one build can run at a time. Most of
/// them look up a picture in the atlas under a key made of whole pixel sizes and name the painter
/// that supplies it. Positions are worked out in pixels where they must lie on them, and divided by
/// the scale before AddQuad stores them in canvas units.
/// </summary>
internal sealed class MeshBuilder(Atlas atlas)
{
    // Larger pictures would fill the atlas, and gain nothing in it.
    private const int k_largestSprite = 600;

    private GraphicMesh m_mesh = new();
    private float m_scale;

    public void Build(Graphic graphic, float scale, bool isSharp)
    {
        m_mesh = graphic.Mesh;
        m_scale = scale;
        m_mesh.IsSharp = isSharp;
        int edition;
        do      // the atlas may have started anew on the way, and what was found before is gone
        {
            edition = atlas.Edition;
            m_mesh.Corners.Clear();
            // None stands for the atlas. A mesh has one texture for all its corners, so a graphic
            // can't mix atlas pictures with a texture of its own.
            m_mesh.Texture = null;
            graphic.Build(this);
        }
        while (edition != atlas.Edition);
        m_mesh.IsBuilt = true;
        m_mesh.BuiltFor = graphic.Box.Size;
        m_mesh.Scale = scale;
        // The edition in which every piece was found. The renderer builds the mesh again once the
        // atlas has moved on from it.
        m_mesh.Edition = edition;
        // Corners that rest are placed in the window only once, so new ones must be marked as not
        // yet placed.
        graphic.Trail.PlacedIn = default;
        // Only after the loop, so that effects see the finished corners and not those of an
        // abandoned round.
        for (int i = 0; i < graphic.Owner.Components.Count; i++)
            if (graphic.Owner.Components[i] is IMeshEffect effect && graphic.Owner.Components[i].IsRunning) effect.ModifyMesh(m_mesh.Corners);
    }

    /// <param name="until">The share of the width that is drawn.</param>
    public void AddPanel(Rect area, PanelStyle style, float until)
    {
        int width = (int)MathF.Round(area.Width * m_scale), height = (int)MathF.Round(area.Height * m_scale);
        if (width <= 0 || height <= 0 || until <= 0) return;
        var key = PanelKey.For(style, width, height, m_scale);
        var place = atlas.Find(key, PanelPainter.Paint);
        // The picture holds a left end and a narrow middle; the right end is the left one
        // mirrored. With a margin of 4, an end of 10 and a width of 200, the slices are -4 to 10,
        // 10 to 190 and 190 to 204.
        int end = key.End, margin = key.Side;
        // A partial panel is cut without the right margin: half of 200 pixels ends at 100.
        float left = -margin, right = width + margin, last = until >= 1 ? right : width * until;
        // The middle slice reads this one column across its whole width, so stretching doesn't
        // show.
        float top = area.Max.Y * m_scale + key.Above, seam = margin + end + PanelPainter.Middle / 2f;
        var origin = new Vector2(area.Min.X * m_scale, top);
        AddSlice(origin, place, left, end, 0, margin + end, last);
        AddSlice(origin, place, end, width - end, seam, seam, last);
        AddSlice(origin, place, width - end, right, margin + end, 0, last);
    }

    /// <summary>Whole, with its shadow: what it is made of can't be stretched.</summary>
    public void AddRelief(Rect area, Relief relief)
    {
        var key = relief.KeyAt(m_scale);
        if (key.Width <= 0 || key.Height <= 0) return;
        var place = atlas.Find(key, static key => ReliefPainter.Paint(key).Trim());
        float width = key.Width + 2 * key.Margin, height = key.Height + 2 * key.Margin;
        // Hung from the top left corner of the area, with the margin outside it.
        var whole = new Rect(area.Min.X * m_scale - key.Margin, area.Max.Y * m_scale + key.Margin - height, width, height);
        AddPicture(place, whole, whole, Color.White, Color.White);
    }

    public void AddSprite(Rect area, Sprite sprite, Rect shown)
    {
        int width = (int)MathF.Round(area.Width * m_scale), height = (int)MathF.Round(area.Height * m_scale);
        if (width <= 0 || height <= 0 || shown.Width <= 0 || shown.Height <= 0) return;
        // Small still pictures are painted at their exact size into the atlas. A live one, or one
        // with a side of 601 pixels, is drawn from its own texture.
        if (width <= k_largestSprite && height <= k_largestSprite && !sprite.Texture.IsLive)
        {
            var whole = new Rect(area.Min * m_scale, new Vector2(width, height));
            var place = atlas.Find(new SpriteKey(sprite, width, height), static key => SpritePainter.Paint(key).Trim());
            AddPicture(place, whole, new Rect(whole.At(shown.Min), whole.Size * shown.Size), Color.White, Color.White);
            return;
        }
        m_mesh.Texture = sprite.Texture;
        sprite.Texture.IsMultiplied = !sprite.Texture.IsLive;
        var corner = sprite.Corner / sprite.Texture.Size;
        var size = sprite.Size / sprite.Texture.Size;
        // Back from whole pixels: a width of 10.3 at scale 1.5 rounds to 15 pixels, and so becomes
        // 10 units.
        var pixels = new Vector2(width, height) / m_scale;
        var min = area.Min + pixels * shown.Min;
        var max = area.Min + pixels * shown.Max;
        // The shown part has y up and the texture y down: the lower half, 0 to 0.5, reads 0.5 to
        // 1.
        AddQuad(min, max, corner + size * new Vector2(shown.Min.X, 1 - shown.Max.Y), corner + size * new Vector2(shown.Max.X, 1 - shown.Min.Y),
            Color.White, Color.White);
    }

    /// <param name="shown">In widths and heights of the texture, which repeats; y up.</param>
    public void AddTexture(Rect area, Texture texture, Rect shown)
    {
        m_mesh.Texture = texture;
        AddQuad(area.Min, area.Max, new Vector2(shown.Min.X, -shown.Max.Y), new Vector2(shown.Max.X, -shown.Min.Y), Color.White, Color.White);
    }

    public void AddFill(Rect area)
    {
        // Nine white pixels of four bytes. Fills read only the centre, so blending with neighbours
        // still finds white.
        var place = atlas.Find(new WhiteKey(), static _ => new AtlasPicture(3, 3, [.. Enumerable.Repeat((byte)255, 36)]));
        var middle = new Vector2(place.X + 1.5f, place.Y + 1.5f) / atlas.Size;
        AddQuad(area.Min, area.Max, middle, middle, Color.White, Color.White);
    }

    public void AddSign(Rect area, Sign sign)
    {
        // Signs are square and take the shorter side: 30 by 20 units at scale 2 give 40 pixels.
        var key = new SignKey(sign, (int)MathF.Round(MathF.Min(area.Width, area.Height) * m_scale));
        if (key.Size <= 0) return;
        var place = atlas.Find(key, static key => GlyphPainter.Paint(key).Trim());
        var side = new Vector2(key.Side);
        var whole = new Rect(area.Center * m_scale - side / 2, side);
        AddPicture(place, whole, whole, Color.White, Color.White);
    }

    public void AddText(Rect area, Label label)
    {
        if (label.Font is not { } font) return;
        var layout = label.Arranged;
        float size = layout.Size * m_scale;
        var style = label.Style;
        // Three lines with a pitch of 20 in a height of 100 leave 40; a share of 0.5 moves them
        // down by 20. Text that is too tall gives a negative rest and starts above the area.
        float top = area.Max.Y - Label.Share(label.AlignAlong) * (area.Height - layout.Lines.Count * layout.Pitch);
        // All outlines first, so that no letter is covered by its neighbour's.
        if (style.Outline > 0) AddLines(layout, font, label, area, top, size, style.Outline * size, style.Drop * size);
        AddLines(layout, font, label, area, top, size, 0, 0);
    }

    private void AddLines(TextLayout layout, Font font, Label label, Rect area, float top, float size, float outline, float drop)
    {
        for (int i = 0; i < layout.Lines.Count; i++)
        {
            var line = layout.Lines[i];
            float left = area.Min.X + Label.Share(label.Align) * (area.Width - line.Width);
            // The height is rounded once for the whole line, so its letters stand level. The pen
            // keeps its fraction across, or rounding errors would add up: advances of 7.4 reach
            // 14.8, drawn at 15, not 14.
            var pen = new Vector2(left * m_scale, MathF.Round((top - i * layout.Pitch - (layout.Pitch - layout.Size) / 2) * m_scale));
            Glyph? before = null;
            float last = 0;
            foreach (var letter in layout.Text.AsSpan(line.Start, line.Length).EnumerateRunes())
            {
                var glyph = font.Find(letter.Value);
                pen.X += font.Kern(before, glyph) * size;
                var key = new GlyphKey(glyph, size, outline, drop);
                // This outline's picture depends on the letter before it and their distance,
                // rounded as AddGlyph rounds their places: from 10.6 to 18.2 is 7 pixels.
                if (before != null && outline > 0 && label.Style.FadesAsOne)
                    key = key with { Before = (before, (int)(MathF.Round(pen.X) - MathF.Round(last))) };
                AddGlyph(key, pen, font.Baseline, label.Style);
                last = pen.X;
                pen.X += glyph.Advance * size;
                before = glyph;
            }
        }
    }

    private void AddGlyph(GlyphKey key, Vector2 pen, float baseline, TextStyle style)
    {
        var frame = GlyphPainter.FindFrame(key);
        if (frame.Width == 0) return;
        var place = atlas.Find(key, static key => GlyphPainter.Paint(key).Trim());
        float below = MathF.Round(baseline * key.Size) + frame.Y;
        var whole = new Rect(MathF.Round(pen.X) + frame.X, pen.Y - below - frame.Height, frame.Width, frame.Height);
        // Outlines have one colour. Letters are shaded by depth in shares of their size: the top
        // colour down to 0.2, the bottom one from 0.85, and half of each at 0.525.
        var (top, bottom) = key.Outline > 0
            ? (Color.Rgb(style.Ink), Color.Rgb(style.Ink))
            : (Shade(style, below / key.Size), Shade(style, (below + frame.Height) / key.Size));
        AddPicture(place, whole, whole, top, bottom);
    }

    // From the top of a capital letter to its foot.
    private static Color Shade(TextStyle style, float down) =>
        Color.Blend(Color.Rgb(style.Top), Color.Rgb(style.Bottom), Math.Clamp((down - 0.2f) / 0.65f, 0, 1));

    private void AddSlice(Vector2 origin, AtlasPlace place, float left, float right, float textureLeft, float textureRight, float last)
    {
        if (left >= right || left >= last) return;
        if (last < right)
        {
            // The texture is cut in the same proportion, also where it runs backwards: a slice
            // from 190 to 204 that ends at 197 reads 14 to 7 instead of 14 to 0.
            textureRight = float.Lerp(textureLeft, textureRight, (last - left) / (right - left));
            right = last;
        }
        var min = new Vector2(origin.X + left, origin.Y - place.Height) / m_scale;
        var max = new Vector2(origin.X + right, origin.Y) / m_scale;
        var from = new Vector2(place.X + textureLeft, place.Y) / atlas.Size;
        var to = new Vector2(place.X + textureRight, place.Y + place.Height) / atlas.Size;
        AddQuad(min, max, from, to, Color.White, Color.White);
    }

    // What is clear around a picture was left out. Between two pixels it is blended with that, and takes one more on each side.
    private void AddPicture(AtlasPlace place, Rect whole, Rect shown, Color top, Color bottom)
    {
        if (place.Width == 0) return;
        int edge = m_mesh.IsSharp ? 0 : 1;
        var seen = new Rect(whole.Min.X + place.Left - edge, whole.Max.Y - place.Top - place.Height - edge, place.Width + 2 * edge, place.Height + 2 * edge);
        // Keeps the extra edge from reaching beyond the part to be shown.
        seen = seen.Intersect(shown);
        // Follows whatever was cut away, counting down from the top of the whole picture.
        var corner = new Vector2(place.X - place.Left + seen.Min.X - whole.Min.X, place.Y - place.Top + whole.Max.Y - seen.Max.Y);
        // Measured on the whole picture, so trimming doesn't shift the colours.
        Color At(float height) => Color.Blend(top, bottom, (whole.Max.Y - height) / whole.Height);
        AddQuad(seen.Min / m_scale, seen.Max / m_scale, corner / atlas.Size, (corner + seen.Size) / atlas.Size, At(seen.Max.Y), At(seen.Min.Y));
    }

    // Upper left, lower left, lower right, upper right; textures have y down.
    private void AddQuad(Vector2 min, Vector2 max, Vector2 from, Vector2 to, Color top, Color bottom)
    {
        // The order matters: the renderer aligns a resting graphic to the pixels by its first
        // corner.
        m_mesh.Corners.Add(new MeshCorner(new Vector2(min.X, max.Y), from, top));
        m_mesh.Corners.Add(new MeshCorner(min, new Vector2(from.X, to.Y), bottom));
        m_mesh.Corners.Add(new MeshCorner(new Vector2(max.X, min.Y), to, bottom));
        m_mesh.Corners.Add(new MeshCorner(max, new Vector2(to.X, from.Y), top));
    }

    /// <summary>
    /// Without fields all keys are equal, so all fills share one picture.
    /// </summary>
    private readonly record struct WhiteKey;
}
