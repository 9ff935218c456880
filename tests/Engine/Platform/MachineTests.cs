/*
 * Reads a version as one number: in 10.0.26100 the digits after the second dot join the fraction,
 * which gives 10.0261, and a name without digits gives 0.
 */
namespace Engine.Tests;

public sealed class MachineTests
{
    [Theory]
    [InlineData("Debian GNU/Linux 12 (bookworm)", 12)]
    [InlineData("Android OS 8.1.0 / API-27", 8.1f)]
    [InlineData("Microsoft Windows 10.0.26100", 10.0261f)]
    [InlineData("Arch Linux", 0)]
    public void The_version_of_the_system_is_the_first_number_in_its_name(string name, float version) => Assert.Equal(version, Machine.VersionIn(name));
}
