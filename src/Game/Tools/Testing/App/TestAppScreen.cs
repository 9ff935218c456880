using Engine;

namespace BobbleRally.Testing;

/// <summary>A screen of the test app. What it is called, its button in the menu says.</summary>
internal abstract class TestAppScreen : Component
{
    /// <summary>From the top to the bottom.</summary>
    protected void Show(params ReadOnlySpan<Component?> rows) => TestParts.Rows(rows).In(this).Fill(24);
}
