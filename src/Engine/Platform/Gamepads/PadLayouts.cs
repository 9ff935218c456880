namespace Engine;

/// <summary>
/// Which button of a gamepad is which, from the list in <c>content/gamepads</c>. It knows most models, but each only with the firmware that somebody has
/// tried it with.
/// </summary>
internal sealed class PadLayouts(string list)
{
    private readonly Known[] m_known = [.. list.Split('\n', StringSplitOptions.RemoveEmptyEntries).Select(static line => new Known(line))];

    /// <summary>The line for this pad, as the drawing library wants it. None when it is no gamepad, such as a keyboard with a wheel.</summary>
    public string? Find(Pad pad) =>
        pad.Buttons > 0 && (FindModel(pad.Id) ?? FindUsual(pad)) is { } known ? pad.Id + known.Line[Pad.k_idLength..] : null;

    /// <summary>Prefers the one with the nearest firmware.</summary>
    private Known? FindModel(string id) => Array.FindAll(m_known, known => Pad.AreOneModel(known.Id, id))
        .MinBy(known => Math.Abs(Pad.VersionOf(known.Id) - Pad.VersionOf(id)));

    /// <summary>What most pads have that are built like this one.</summary>
    private Known? FindUsual(Pad pad) => m_known.Where(known => known.Fits(pad)).GroupBy(static known => known.Layout)
        .OrderBy(alike => alike.First().CountUnused(pad)).ThenByDescending(static alike => alike.Count()).FirstOrDefault()?.First();

    private sealed class Known(string line)
    {
        private (int Buttons, int Axes, int Crosses)? m_parts;

        public string Line => line;

        public string Id { get; } = line[..Pad.k_idLength];

        /// <summary>Without id and name: "a:b0,leftx:a0,dpup:h0.1", for example, is the first button, the first axis and a direction of the cross.</summary>
        public string Layout => line[(line.IndexOf(',', Pad.k_idLength + 1) + 1)..];

        private (int Buttons, int Axes, int Crosses) Parts => m_parts ??= (Count('b'), Count('a'), Count('h'));

        public bool Fits(Pad pad) => Parts.Buttons <= pad.Buttons && Parts.Axes <= pad.Axes && Parts.Crosses <= pad.Crosses;

        public int CountUnused(Pad pad) => pad.Buttons - Parts.Buttons + pad.Axes - Parts.Axes + pad.Crosses - Parts.Crosses;

        // The highest number counts. An axis may have a sign before it or a tilde behind it, and a cross has a direction.
        private int Count(char kind) => Layout.Split(',').Select(static part => part[(part.IndexOf(':') + 1)..].Trim('+', '-', '~').Split('.')[0])
            .Where(source => source.Length > 1 && source[0] == kind).Select(static source => int.TryParse(source.AsSpan(1), out int number) ? number + 1 : 0)
            .DefaultIfEmpty().Max();
    }
}
