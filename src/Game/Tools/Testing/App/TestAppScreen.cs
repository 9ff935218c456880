using Engine;

namespace BobbleRally.Testing;

/// <summary>A screen of the test app. Its title is the text of its button in the menu.</summary>
internal abstract class TestAppScreen : Component
{
    /// <summary>Fills the screen with these rows, from top to bottom.</summary>
    protected void Show(params ReadOnlySpan<Component?> rows) => TestParts.Rows(rows).In(this).Fill(24);
}
