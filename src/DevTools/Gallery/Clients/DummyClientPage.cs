using Tarnel.Engine.Driving;
using static Tarnel.TarnelInput;

namespace Tarnel;

[Page("In space", "A test model",
    "Drag on the left half to walk, tap on the right half to play an effect, hold there to be told of a long press.",
    Frame = PageFrame.Window)]
public sealed class DummyClientPage : InputClientPage<DummyInputClient>
{
    [Field] private readonly Toggle _active = null!;
    [Field] private readonly Toggle _keepsToFloor = null!;
    [Field] private readonly TextLabel _status = null!;
    private int _longPresses;

    public override IEnumerable<PageStep> Steps =>
    [
        Check("Its first effect plays", () => IsPlaying(DummyInputClient.StartEffect)),
        new("Walk to the left", driver => Walk(driver, -0.1f, 0, seconds: 0.5f)),
        Check("It looks that way", () => Client.Position.X < -0.5f && Client.ModelObject!.Transform.LocalScale.X < 0),
        new("Tap on the right", driver => driver.Tap(InHalf(InputSide.RIGHT))),
        Check("An effect plays", () => IsPlaying(DummyInputClient.TapEffect)),
        new("Hold there", driver => driver.Hold(InHalf(InputSide.RIGHT))),
        Check("That was a long press", () => _longPresses > 0),
        new("Walk off the lane", driver => Walk(driver, 0, 0.1f, seconds: 1.5f)),
        Check("It is kept on it", () => Client.Position.Z is > 1 and < 3),
        Step("Let it go anywhere", "click keepsToFloor"),
        new("Walk on", driver => Walk(driver, 0, 0.1f, seconds: 0.5f)),
        Check("It has left the lane", () => Client.Position.Z > 3.5f),
        Step("Call it back", "click keepsToFloor"),
        Check("It comes", () => Client.Position.Z < 3),
        Step("Take the pointer away", "click active"),
        new("Nothing moves it", async driver =>
        {
            var place = Client.Position;
            await Walk(driver, 0.1f, 0, seconds: 0.2f);
            await driver.WaitFor(() => Client.Position == place, 0.1f);
        }),
        Step("Give it back", "click active"),
    ];

    protected override async Task OnLoadAsync()
    {
        await OpenAsync(DummyInputClient.StartEffect, DummyInputClient.TapEffect);
        Client.LongPressCallback = _ => _status.Text = $"Long press: {++_longPresses} frames";
        _active.Changed += isOn => Client.activeInput = isOn;
        _keepsToFloor.Changed += isOn => Client.UseNavMesh = isOn;
    }

    private async Task Walk(Driver driver, float x, float y, float seconds)
    {
        await driver.Press(InHalf(InputSide.LEFT));
        await driver.Drag(InHalf(InputSide.LEFT, x, y));
        await driver.Pause(seconds);
        await driver.Release();
    }
}
