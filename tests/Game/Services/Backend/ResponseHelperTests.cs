/*
 * Checks how ResponseHelper turns loosely typed values from a service into numbers, texts, flags,
 * lists and times. Each value is asked for with a default, and the log shows whether the reader
 * complained: a missing or null entry passes silently, one of the wrong kind does not.
 */
namespace BobbleRally.Tests;

public sealed class ResponseHelperTests
{
    /// <summary>
    /// Null stands for "the default is expected". Halves go to the even neighbour, so 2.5 gives 2
    /// and 3.5 gives 4. 1e10 doesn't fit into an int, and " 42 " is read as a number despite its
    /// blanks.
    /// </summary>
    [Theory]
    [InlineData(2.5, 2, 2.5f, "2.5", true)]
    [InlineData(3.5, 4, 3.5f, "3.5", true)]
    [InlineData(0.0, 0, 0f, "0", false)]
    [InlineData(1e10, null, 1e10f, "10000000000", true)]
    [InlineData(true, 1, 1f, "True", true)]
    [InlineData(" 42 ", 42, 42f, " 42 ", null)]
    [InlineData("4.2", null, 4.2f, "4.2", null)]
    [InlineData("TRUE", null, null, "TRUE", true)]
    [InlineData(7, 7, 7f, "7", true)]
    public void A_value_becomes_what_is_asked_for_or_the_default(object value, int? whole, float? real, string text, bool? flag)
    {
        using var game = HeadlessGame.Open();
        var reader = new ResponseHelper(new Dictionary<string, object?> { ["it"] = value });
        Assert.Equal((whole ?? -1, real ?? -1, text), (reader.GetInt("it", -1), reader.GetFloat("it", -1), reader.GetString("it", "none")));
        // Asking with both defaults tells a real flag from a default: if nothing can be read, the
        // two results differ.
        Assert.Equal((flag ?? false, flag ?? true), (reader.GetBool("it", false), reader.GetBool("it", true)));
        Assert.Equal(whole == null, game.Log.Exists(line => line.Contains("'it' could not be converted into an int.", StringComparison.Ordinal)));
    }

    [Fact]
    public void Lists_and_times_are_read_and_what_is_missing_is_no_error()
    {
        using var game = HeadlessGame.Open();
        var reader = new ResponseHelper(new Dictionary<string, object?>
        {
            ["list"] = new List<object?> { 1.0, "two" }, ["none"] = null, ["time"] = "2026-03-04T05:06:07.000Z", ["deep"] = new Dictionary<string, object?>(),
        });
        Assert.Equal([1.0, "two"], reader.GetList<object>("list"));
        Assert.Equal(new DateTimeOffset(2026, 3, 4, 5, 6, 7, TimeSpan.Zero), reader.GetDateTime("time", default));
        int said = game.Log.Count;
        Assert.True(reader.ContainsKey("none") && reader.GetInt("none", 3) == 3 && reader.GetList<object>("missing").Count == 0);
        Assert.Equal((false, 5), (new ResponseHelper(null).ContainsKey("x"), new ResponseHelper(null).GetInt("x", 5)));
        Assert.Equal(said, game.Log.Count);
        // A dictionary is neither a list nor a text, so the defaults come back, but this time the
        // log must grow.
        Assert.Empty(reader.GetList<object>("deep"));
        Assert.Equal("none", reader.GetString("deep", "none"));
        Assert.NotEqual(said, game.Log.Count);
    }
}
