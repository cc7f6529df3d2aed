/*
 * Plays a paged talk and popping digits character by character, and tries the tap prompt, the band
 * and the touch cover. CreateEntity cuts Story into _pages, shows the first and binds the buttons.
 * ShowPage and Strike both go through Reveal, which sets the text, hides it and runs a tween that
 * tells each character how far it has come. _page remembers the page shown so that the next button
 * can go on from it.
 */
using System.Text.RegularExpressions;

namespace VkoUI;

public sealed partial class UISampleTalk : UIClassBase
{
    [Part] public readonly XIUITouchCover cover;
    [Part] public readonly XIUIButton next, hit, fullScreenButton;
    [Field] public readonly TextMeshVertexMotion talk, digits;
    [Field] public readonly TextLabel pageNumber;
    [Field] public readonly UITapScreenLabel prompt;
    [Field] public readonly UITapScreenObiAnimation band;
}

public sealed class UISampleTalkTestController : ControlPreview<UISampleTalk, UISampleTalk.Entity>
{
    private const string Story =
        "@exp Fenna.calm.nod: The marsh has been too quiet since the lamps went out along the causeway. The herons "
        + "left first, then the frogs, and last night even the {reeds:whisperers} stopped talking among themselves. "
        + "@exp Fenna.worried.look: If you mean to walk <color=#B5462C>the old road to the ferry, past the sunken mill "
        + "and the three leaning willows,</color> take two lanterns and trust neither beyond your own feet.";

    private static readonly Color Ember = Color.FromBytes(232, 110, 48);

    private readonly List<string> _pages = [];
    private int _page;

    protected override string About => "A talk in pages, digits that pop, the prompts for a tap and the touch cover.";

    protected override IEnumerable<PageStep> Operations =>
    [
        Check("The talk has several pages", () => _pages.Count > 1),
        Step("Turn the page", "click next", "contains pageNumber \"2 /\""),
        Step("Strike", "click hit"),
        Check("The last digit comes to rest", () => view.digits.TextComponent.GetMotion(4).Scale == Vector2.One),
        Step("Cover all", view.cover.In),
        Drag("A drag is no tap", () => view.cover.rectTransform, new Vector2(200, 0)),
        Step("Wait", "pause 0.3"),
        Check("It is still there", () => view.cover.IsShow),
        Step("Tap it", "click cover"),
        CheckLogged("cover.onOutCallback"),
        Step("Bring the band in", view.band.In),
        Step("Tap anywhere", "click fullScreenButton"),
        Check("It has gone", () => view.band.state == UIScriptInOutBase.State.OUT_LOOP),
    ];

    protected override UISampleTalk.Entity CreateEntity()
    {
        // The pages must exist before ShowPage, which indexes them and prints their count.
        TextWindowPagingHelper.AppendPage(view.talk.TextComponent, null, Story, _pages);
        ShowPage(0);
        view.prompt.ShowTapScreenText();
        return new()
        {
            next = { onClick = () => ShowPage((_page + 1) % _pages.Count) },
            hit = { onClick = Strike },
            cover = { onClick = view.cover.Out },
            fullScreenButton = { onClick = view.band.Out },
        };
    }

    private void ShowPage(int page)
    {
        _page = page;
        view.pageNumber.Text = $"{page + 1} / {_pages.Count}";
        // Operation tags are removed and ruby tags reduced to their text group, so that neither is
        // revealed as part of the talk.
        var text = OperationTagRegex.Replace(_pages[page], "");
        text = Regex.Replace(text, TextWindowPagingHelper.MatchTagInfo.RubyTagFormatText, "${text}");
        Reveal(view.talk, text, seconds: 1.2f, (i, share) => view.talk.OnChangeAlphaByIndex(share, i));
    }

    /// <summary>
    /// The number lies between 10000 and 99998, as Next excludes its upper bound, so there are
    /// always five digits and index 4 is the last. Each digit shrinks from twice its size to 1
    /// while its offset climbs to 48 at share 0.5 and returns to about 0.
    /// </summary>
    private void Strike() => Reveal(view.digits, $"{Random.Next(10_000, 99_999)}", seconds: 0.5f, (i, share) =>
    {
        view.digits.OnChangeAlphaByIndex(share, i);
        view.digits.OnChangeScaleByIndex(new Vector3(2 - share), i);
        view.digits.OnChangePositionByIndex(new Vector3(0, 48 * MathF.Sin(share * MathF.PI), 0), i);
        // Clamp returns exactly 1 once a character is done, so the equality holds and the colours
        // come only at the end.
        if (share == 1) view.digits.OnChangeColorByIndex([Ember, Color.White, Color.White, Ember], i);
    });

    /// <summary>Takes the characters from 0 to 1, one after the other and three at a time.</summary>
    private void Reveal(TextMeshVertexMotion label, string text, float seconds, Action<int, float> show)
    {
        label.TextComponent.Text = text;
        label.OnUpdateCharacter();
        label.OnChangeAlpha(0);
        var count = label.GetCharacterCount();
        // An earlier reveal on this label is ended first, so that it does not go on writing to
        // characters of the new text.
        World.Tweens.EndOf(label);
        // The front runs 3 past the count to let the last characters finish. With the front at 5,
        // character 2 is at 1, character 3 at 2/3, character 4 at 1/3 and character 5 still at 0.
        World.Tweens.Run(label, 0, count + 3, seconds, (_, front) =>
        {
            for (var i = 0; i < count; i++) show(i, Math.Clamp((front - i) / 3, 0, 1));
        }).With(Ease.Linear);
    }
}
