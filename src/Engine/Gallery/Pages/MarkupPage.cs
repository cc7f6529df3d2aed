/*
 * Animates two labels from one time that starts over every five seconds: Update uncovers _typed
 * character by character and sends a wave of jumps through _damage. OnCreate adds the Gain style
 * to the world's texts.
 */
using Tarnel.Engine.Ui;

namespace Tarnel.Engine.Gallery.Pages;

[Page("Text", "Markup and looks",
    "Tags in a text, outlines and shadows, what becomes of a text that is too long, and single characters in motion.")]
public sealed class MarkupPage : GalleryPage, IUpdate
{
    private const float CharactersASecond = 40;

    [Field] private readonly TextLabel _typed = null!;
    [Field] private readonly TextLabel _damage = null!;
    private float _time;

    public override IEnumerable<PageStep> Steps =>
    [
        Step("Crossed tags leave no trace", "contains sample \"Tags may cross each other.\""),
        Step("What is no tag is shown", "contains sample <no>"),
        Step("Begin typing anew", () => _time = 0),
        Check("The sentence is finished", () => _typed.MaxVisibleCharacters >= _typed.Text.Length),
    ];

    public void Update()
    {
        _time = (_time + Object.Clock.Delta) % 5;
        // Shows 60 characters after 1.5 seconds and at most 199 before time starts over, so a
        // longer sentence would never be finished.
        _typed.MaxVisibleCharacters = (int)(_time * CharactersASecond);
        for (var i = 0; i < _damage.Text.Length; i++)
        {
            // At 0.8 waves a second, five seconds hold four whole waves, so starting over shows no
            // break. Each character trails the one before by 0.6 radians and rests for half of
            // each wave.
            var jump = Math.Max(0, MathF.Sin(_time * MathF.Tau * 0.8f - i * 0.6f));
            _damage.SetMotion(
                i, new CharacterMotion { Offset = new Vector2(0, jump * 24), Alpha = 0.6f + jump * 0.4f });
        }
    }

    protected override void OnCreate() => World.Texts.Styles.Add("Gain", "<color=#68BEA0><b>", "</b></color>");
}
