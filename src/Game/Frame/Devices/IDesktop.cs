namespace Tarnel;

/// <summary>What the game asks of the system around its window. Where nothing answers, nothing happens.</summary>
public interface IDesktop
{
    void Notify(string title, string text);

    /// <summary>Whether the screen stays on although nobody touches anything.</summary>
    bool KeepsAwake { set; }
}

/// <summary>Shows nothing, and notes what it was asked for.</summary>
public sealed class NotingDesktop : IDesktop
{
    public List<string> Notices { get; } = [];
    public bool KeepsAwake { get; set; }

    public void Notify(string title, string text) => Notices.Add($"{title}: {text}");
}
