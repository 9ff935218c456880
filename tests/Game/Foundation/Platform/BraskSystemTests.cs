namespace BobbleRally.Tests;

public sealed class BraskSystemTests
{
    [Theory]
    [InlineData(typeof(Prefs))]
    [InlineData(typeof(Dictionary<string, List<Prefs>>))]       // generic arguments have versions, too
    public void Types_are_found_whatever_version_they_were_written_with(Type type)
    {
        Assert.Equal(type, BraskSystem.FindType(type.FullName));
        Assert.Equal(type, BraskSystem.FindType(type.AssemblyQualifiedName!.Replace("Version=", "Version=9", StringComparison.Ordinal)));
        Assert.Throws<TypeLoadException>(() => BraskSystem.FindType("BobbleRally.Gone, BobbleRally.Foundation, Version=1.0.0.0"));
    }
}
