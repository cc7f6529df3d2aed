using Tarnel.Engine.Driving;
using Tarnel.Engine.Ui;

namespace Tarnel.Engine.Gallery;

/// <summary>A step of a page in the gallery: a click plays it, and it shows how that went.</summary>
public sealed class StepRow : Button
{
    private static readonly Color Waiting = Color.FromBytes(228, 216, 195);
    private static readonly Color Playing = Color.FromBytes(201, 155, 78);
    private static readonly Color Held = Color.FromBytes(124, 139, 104);
    private static readonly Color Failed = Color.FromBytes(180, 83, 42);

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

    public async Task<bool> Play(Driver driver)
    {
        Show(Playing, Step.Name);
        try
        {
            await Step.Play(driver);
        }
        catch (DriveException e)
        {
            if (this.Exists()) Show(Failed, $"{Step.Name}\n<size=80%>{e.Message}</size>");
            return false;
        }
        if (this.Exists()) Show(Held, Step.Name);
        return true;
    }

    private void Show(Color color, string text)
    {
        _mark.Color = color;
        _label.Text = text;
    }
}
