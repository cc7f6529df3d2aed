using Tarnel.Engine.Driving;
using Tarnel.Engine.Ui;

namespace Tarnel.Engine.Gallery;

/// <summary>A step of a page in the gallery: a click plays it, and it shows how that went.</summary>
public sealed class StepRow : Button
{
    private static readonly Color Waiting = Color.FromBytes(75, 87, 114);
    private static readonly Color Playing = Color.FromBytes(242, 196, 109);
    private static readonly Color Held = Color.FromBytes(104, 190, 160);
    private static readonly Color Failed = Color.FromBytes(232, 96, 72);

    [Field] private readonly Graphic _mark = null!;
    [Field] private readonly TextLabel _label = null!;

    public PageStep Step
    {
        get;
        set
        {
            field = value;
            Show(Waiting, value.Name);
        }
    } = null!;

    /// <summary>Answers what went wrong, or nothing where the step held.</summary>
    public async Task<string?> Play(Driver driver)
    {
        Show(Playing, Step.Name);
        var failure = await Step.Try(driver);
        if (!this.Exists()) return failure;
        if (failure is null) Show(Held, Step.Name);
        else Show(Failed, $"{Step.Name}\n<size=80%>{failure}</size>");
        return failure;
    }

    private void Show(Color color, string text)
    {
        _mark.Color = color;
        _label.Text = text;
    }
}
