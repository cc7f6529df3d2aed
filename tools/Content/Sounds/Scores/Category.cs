using Tarnel.Engine.Documents;

namespace Tarnel.Content.Sounds;

/// <summary>A category of sound and how loud its cues are, in LUFS. Ten more are heard as twice as loud.</summary>
/// <param name="BitRate">Of what is long, in both channels.</param>
/// <param name="IsHard">Its sounds begin so sharply that their peaks are rounded off.</param>
internal sealed record Category(
    string Name, float Usual, float Least, float Most, int BitRate = 96_000, bool IsHard = false)
{
    private static readonly Category[] All =
    [
        // One goes over into the next: within these 2.5 nobody reaches for the volume.
        new("BGM", Usual: -19, Least: -21.4f, Most: -18.9f),
        new("Jingle", Usual: -15, Least: -19, Most: -13),
        new("Voice", Usual: -16, Least: -22, Most: -13),
        new("SYSTEM_SE", Usual: -18, Least: -28, Most: -14),
        new("BATTLE_SE", Usual: -18, Least: -30, Most: -14, IsHard: true),
        // Mostly wind and leaves, which nobody listens to.
        new("EVENT_SE", Usual: -20, Least: -32, Most: -14, BitRate: 64_000),
    ];

    public static Category Read(Token name) =>
        Array.Find(All, category => category.Name == name.Text)
        ?? throw name.Error($"\"{name.Text}\" is no category{NearMiss.Hint(name.Text, All.Select(c => c.Name))}");
}
