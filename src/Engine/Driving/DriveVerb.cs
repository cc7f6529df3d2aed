namespace Tarnel.Engine.Driving;

/// <summary>A kind of step: how it is written and what it does.</summary>
internal sealed record DriveVerb(string Usage, int Fewest, int Most, Func<Driver, DriveStep, Task> Run)
{
    private static readonly Dictionary<string, DriveVerb> All = new()
    {
        ["wait"] = new("wait VIEW [SECONDS]", 1, 2, (d, s) => d.WaitForView(s.Words[0], Patience(s))),
        ["shown"] = new("shown VIEW", 1, 1, (d, s) => d.WaitForView(s.Words[0], Driver.Patience)),
        ["gone"] = new("gone VIEW [SECONDS]", 1, 2, (d, s) => d.WaitUntilGone(s.Words[0], Patience(s))),
        ["see"] = new("see ELEMENT [SECONDS]", 1, 2, (d, s) => d.See(s.Words[0], Patience(s))),
        ["expect"] = new("expect ELEMENT TEXT", 2, 2, (d, s) => d.Expect(s.Words[0], s.Words[1])),
        ["contains"] = new("contains ELEMENT TEXT", 2, 2, (d, s) => d.Expect(s.Words[0], t => t.Contains(s.Words[1]))),
        ["click"] = new("click ELEMENT", 1, 1, (d, s) => d.Click(s.Words[0])),
        ["tap"] = new("tap X Y", 2, 2, (d, s) => d.Tap(d.At(s))),
        ["tapuntil"] = new(
            "tapuntil X Y VIEW SECONDS", 4, 4, (d, s) => d.TapUntil(d.At(s), s.Words[2], s.Number(3))),
        ["press"] = new("press X Y", 2, 2, (d, s) => d.Press(d.At(s))),
        ["drag"] = new("drag X Y", 2, 2, (d, s) => d.Drag(d.At(s))),
        ["release"] = new("release", 0, 0, (d, _) => d.Release()),
        ["hold"] = new("hold X Y", 2, 2, (d, s) => d.Hold(d.At(s))),
        ["type"] = new("type TEXT", 1, 1, (d, s) => d.Type(s.Words[0])),
        ["key"] = new("key NAME", 1, 1, (d, s) => d.Key(KeyOf(s))),
        ["keydown"] = new("keydown NAME", 1, 1, (d, s) => d.SetKey(KeyOf(s), isDown: true)),
        ["keyup"] = new("keyup NAME", 1, 1, (d, s) => d.SetKey(KeyOf(s), isDown: false)),
        ["scrolldown"] = new("scrolldown ELEMENT NOTCHES", 2, 2, (d, s) => d.Scroll(s.Words[0], -s.Number(1))),
        ["scrollup"] = new("scrollup ELEMENT NOTCHES", 2, 2, (d, s) => d.Scroll(s.Words[0], s.Number(1))),
        ["resize"] = new("resize WIDTH HEIGHT", 2, 2, (d, s) => d.Resize((int)s.Number(0), (int)s.Number(1))),
        ["minimize"] = new("minimize", 0, 0, (d, _) => d.SetPaused(true)),
        ["restore"] = new("restore", 0, 0, (d, _) => d.SetPaused(false)),
        ["set"] = new("set NAME VALUE", 2, 2, (_, s) => DriveSwitches.Current.Set(s.Words[0], s.Words[1])),
        ["page"] = new("page NAME", 1, 1, (d, s) => d.Gallery.Show(s.Words[0])),
        ["steps"] = new("steps", 0, 0, (d, _) => d.Gallery.PlaySteps()),
        ["pause"] = new("pause SECONDS", 1, 1, (d, s) => d.Pause(s.Number(0))),
        ["shot"] = new("shot FILE", 1, 1, (d, s) => d.Shoot(s.Words[0])),
        ["texts"] = new("texts", 0, 0, (d, _) => d.ReadTexts()),
        ["follow"] = new("follow FILE", 1, 1, (d, s) => d.Follow(s.Words[0])),
        ["restart"] = new("restart", 0, 0, (_, s) => throw new DriveException($"{s.Place}: only the program restarts")),
        ["quit"] = new("quit", 0, 0, (_, _) => Task.CompletedTask),
    };

    public static DriveVerb Of(DriveStep step) => All[step.Verb];

    /// <summary>Finds what is wrong with a step before any is played.</summary>
    public static void Check(DriveStep step)
    {
        if (!All.TryGetValue(step.Verb, out var verb))
        {
            throw new DriveException(
                $"{step.Place}: there is no step \"{step.Verb}\"; there are {string.Join(", ", All.Keys)}");
        }
        if (step.Words.Count < verb.Fewest || step.Words.Count > verb.Most)
        {
            throw new DriveException($"{step.Place}: write \"{verb.Usage}\", not \"{step}\"");
        }
        var usage = verb.Usage.Split(' ');
        for (var i = 0; i < step.Words.Count; i++)
        {
            if (usage[i + 1].Trim('[', ']') is "X" or "Y" or "SECONDS" or "NOTCHES" or "WIDTH" or "HEIGHT")
            {
                step.Number(i);
            }
        }
        if (step.Verb is "key" or "keydown" or "keyup") KeyOf(step);
    }

    private static float Patience(DriveStep step) => step.Words.Count > 1 ? step.Number(1) : Driver.Patience;

    /// <summary>A digit is the key that it stands on.</summary>
    private static Input.Key KeyOf(DriveStep step) =>
        Enum.TryParse<Input.Key>(
            char.IsDigit(step.Words[0], 0) ? $"D{step.Words[0]}" : step.Words[0], ignoreCase: true, out var key)
        && Enum.IsDefined(key)
            ? key
            : throw new DriveException($"{step.Place}: there is no key \"{step.Words[0]}\"");
}
