/*
 * Checks which version texts count as too old a graphics driver.
 */
using Tarnel.Engine.Raylib;

namespace Tarnel.Engine.Tests.Raylib;

public class GraphicsDriverTests
{
    /// <summary>
    /// Only the leading number decides: 3.1 is too old and 3.3 is not, whatever build number
    /// follows. Text without a version, or none at all, lets the start go on.
    /// </summary>
    [Theory]
    [InlineData("1.1.0", true)]
    [InlineData("3.1.0 - Build 9.17.10.4229", true)]
    [InlineData("3.3", false)]
    [InlineData("3.3.0 - Build 10.18.10.5161", false)]
    [InlineData("4.6.0 NVIDIA 551.23", false)]
    [InlineData("4.0.10243 Compatibility Profile Context", false)]
    [InlineData("unknown", false)]
    [InlineData("", false)]
    [InlineData(null, false)]
    public void Only_a_driver_that_names_a_lower_version_refuses_a_start(string? version, bool isTooOld) =>
        Assert.Equal(isTooOld, GraphicsDriver.IsTooOld(version));
}
