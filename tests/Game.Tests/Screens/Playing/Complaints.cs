namespace Tarnel.Tests.Screens;

/// <summary>
/// What somebody would complain of who only looks and taps: each must hold wherever the game stands, once the server
/// answers again and a moment has passed.
/// </summary>
sealed class Complaints(TestGame game, Player player, Random random)
{
    private const int FramesToUncover = 60 * 40, FramesToAnswer = 45, MostButtons = 20;

    private UIFade Cover => game.Root.uiFader;

    /// <summary>A dialog over the cover is a way on.</summary>
    private bool IsHeld =>
        (Cover.canvasGroup is { Alpha: > 0 } or { BlocksTouches: true } || game.Root.IsShowingLoading())
        && player.Touchable().Count == 0;

    public void Check()
    {
        AssertIsFree();
        AssertAnswers();
        AssertIsFree();
    }

    public void AssertTotalsAgree()
    {
        var differences = Totals.OfClient(game).DisagreementsWith(Totals.OfServer(game.Directory));
        var list = string.Join("; ", (object[])differences);
        Assert.True(differences is [], $"The game shows other totals than the server has: {list}");
    }

    private void AssertIsFree()
    {
        if (game.World.StepUntil(() => !IsHeld, FramesToUncover)) return;
        var what = Cover.canvasGroup.Alpha == 0 && !game.Root.IsShowingLoading() ? "takes no touches" : "stays covered";
        Assert.Fail($"{player.Sight} {what}");
    }

    /// <summary>One of the buttons in sight does something.</summary>
    private void AssertAnswers()
    {
        // A dialog that is still coming in lets touches through to the buttons that it will cover.
        player.Pause(FramesToAnswer);
        // A battle and its scenes go on by themselves.
        if (game.Screen == "Battle") return;
        var buttons = player.Touchable().Where(it => it.GetAbove<UIFrontView>() is null && IsOn(it)).ToArray();
        if (buttons.Length < 3) return;
        random.Shuffle(buttons);
        var before = player.Sight;
        foreach (var button in buttons.Take(MostButtons))
        {
            var look = Look();
            if (button.IsDestroyed) return;
            player.Tap(button);
            if (game.World.StepUntil(() => Look() != look, FramesToAnswer)) return;
        }
        Assert.Fail($"No button of {before} does anything");
    }

    private static bool IsOn(SceneObject button) => button.Get<XIUIButton>() is not { isLock: true };

    private string Look() => string.Concat([
        player.Sight, $"{IsHeld}", .. Seen<TextLabel>().Select(label => label.PlainText),
        .. Seen<UIControlsCheckBox>().Select(box => $"{box.isChecked}")]);

    private IEnumerable<T> Seen<T>() where T : Component => game.World.Scenes.All<T>().Where(one => one.Object.IsActive);
}
