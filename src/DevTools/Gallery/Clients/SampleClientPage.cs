using Tarnel.Battle;
using VkoUI;
using static Tarnel.TarnelInput;

namespace Tarnel;

[Page("In space", "Numbers of blows",
    "Drag on the left half to move. Tap on the right half for a blow that is resisted, hold there for a critical one.",
    Frame = PageFrame.Window)]
public sealed class SampleClientPage : InputClientPage<SampleInputClient>
{
    public override IEnumerable<PageStep> Steps =>
    [
        new("Drag to the right", async driver =>
        {
            await driver.Press(InHalf(InputSide.LEFT));
            await driver.Drag(InHalf(InputSide.LEFT, x: 0.1f));
            await driver.Pause(0.3f);
            await driver.Release();
        }),
        Check("It moves", () => Client.Transform.Position.X > 0.5f),
        new("Tap on the right", driver => driver.Tap(InHalf(InputSide.RIGHT))),
        Check("A small number", () => Shows(1) && IsPlaying(SampleInputClient.TapEffect)),
        new("Hold there", driver => driver.Hold(InHalf(InputSide.RIGHT))),
        Check("A great one", () => Shows(4649) && IsPlaying(SampleInputClient.LongPressEffect)),
    ];

    protected override async Task OnLoadAsync()
    {
        await OpenAsync(SampleInputClient.TapEffect, SampleInputClient.LongPressEffect);
        var numbers = (await CreateAsync("battle/WorldUi")).Get<UIBattleController>()!;
        Object.Lifetime.Register(numbers.Object.DestroyNow);
        await numbers.LoadAsset();
        numbers.Initialize();
        // Numbers belong to units alone.
        Client.Object.Add<CharacterUnitController>();
        numbers.SetupStatus(Client.Object);
        Client.Controller = numbers;
    }

    /// <summary>Whether such a number is beside the client, who has moved to the right of the middle.</summary>
    private bool Shows(int value) => Client.Controller!.Object.GetBelow<UIBattleDamage>().Any(number =>
        number.Object.IsActive && number.entity.value == value && number.Object.Rect.AnchoredPosition.X > 0);
}
