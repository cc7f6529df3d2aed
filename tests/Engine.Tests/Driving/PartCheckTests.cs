/*
 * Checks that PartCheck reports a plate that stands by a button without being tied to it. The test
 * builds a part with both, steps the world once and counts what Find returns.
 */
using Tarnel.Engine.Driving;
using Tarnel.Engine.Tests.Ui;
using Tarnel.Engine.Ui;

namespace Tarnel.Engine.Tests.Driving;

public sealed class PartCheckTests : IDisposable
{
    private readonly Stage _stage = new();

    public void Dispose() => _stage.Dispose();

    /// <summary>Also of a plate that only other records show.</summary>
    [Theory]
    [InlineData(true, false, 1)]
    [InlineData(false, false, 1)]
    [InlineData(true, true, 0)]
    [InlineData(false, true, 0)]
    public void APlateAboveAButtonMustPressIt(bool isShown, bool isNamed, int faults)
    {
        var part = _stage.Box("part", 100, 100, 300, 170);
        var button = _stage.Box("button", 0, 20, 300, 100, part);
        button.Add<Button>();
        var plate = _stage.Box("plate", 0, 126, 300, 40, part);
        plate.Get<Image>()!.Enabled = false;
        // The plate is drawn by its rounded box and takes no touches, so pressing it does nothing
        // by itself.
        plate.Add<RoundedBox>(box => box.TakesTouches = false);
        // Naming the button as what the plate controls settles the matter. Without it there is one
        // fault, whether the plate is shown or hidden.
        if (isNamed) plate.Add<PartOf>(beside => beside.Controls = [button]);
        plate.ActiveSelf = isShown;
        _stage.World.Step();

        Assert.Equal(faults, PartCheck.Find(part).Count);
    }
}
