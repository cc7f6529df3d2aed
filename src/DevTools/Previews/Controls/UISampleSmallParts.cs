/*
 * Shows picture changers, sliding and flying parts, a count-down, a clip probe and tutorial data.
 * The picture number in the entity is the shared state: Show writes it and calls Set, and OnSet
 * hands it to the sheet and the three changers. CreateEntity starts movements and registers
 * callbacks on the view, and the script follows them through states and log lines.
 */
namespace VkoUI;

public sealed partial class UISampleSmallParts : UIClassBase
{
    [Part] public readonly XIUILoadAssetImage sheet, raw;
    [Part] public readonly XIUISlideShow slideShow;
    [Part] public readonly XIUITutorialData tutorialData;
    [Part] public readonly XIUIButton next;
    [Field] public readonly UICanvasRendererChanger changer;
    [Field] public readonly UISpriteListChanger listed;
    [Field] public readonly UILocalizeImageChanger localized;
    [Field] public readonly UILoaderAnimationController loader;
    [Field] public readonly UIPartsSlideInOut sliding;
    [Field] public readonly UICountDownTimer timer;
    [Field] public readonly UILegacyAnimatorSample probe;
    [Field] public readonly SimpleTweenPosition flier;
    [Field] public readonly TarnelButton slide;

    public override void OnSet()
    {
        // The index goes in before the sheet is set, so that the sheet is shown with the picture
        // now wanted.
        sheet.indexSprite = entity.picture;
        sheet.Set(entity.sheet);
        changer.Show((UIConstant.TitleRank)entity.picture);
        localized.Localize((UIConstant.TitleRank)entity.picture);
        listed.SetSpriteAt(entity.picture);
    }

    public partial class Entity
    {
        /// <summary>Which of their three pictures the changers show.</summary>
        public int picture;
    }
}

public sealed class UISampleSmallPartsTestController : ControlPreview<UISampleSmallParts, UISampleSmallParts.Entity>
{
    private const int Pictures = 3;

    protected override string About => "Picture changers, small movements, a count-down and the plainer buttons.";

    /// <summary>
    /// Show(Pictures) asks for picture 3, one past the last, and the sheet is expected to fall back
    /// to the missing sprite. The next click then computes (3 + 1) % 3 = 1, hence the second
    /// picture.
    /// </summary>
    protected override IEnumerable<PageStep> Operations =>
    [
        Check("The sheet shows one of its pictures", () => view.sheet.image!.Sprite?.Size.X == 128),
        Check("The raw image has its texture", () => view.raw.rawImage is { Enabled: true, Texture: not null }),
        Step("Beyond the sheet", () => Show(Pictures)),
        Check("The placeholder stands in", () => view.sheet.image!.Sprite == World.Sprites.Missing),
        Step("The next picture", "click next"),
        Check("It is the second", () => view.sheet.image!.Sprite?.Size.X == 128 && entity.picture == 1),
        Step("Slide the plate out", "click slide"),
        Check("It has gone", () => view.sliding.state == UIScriptInOutBase.State.OUT_LOOP),
        Step("And in", "click slide"),
        Step("Count down from two", () => view.timer.StartCountDown(2, isCountDown: true)),
        CheckLogged("Time is up"),
        Check("The probe has timed its clip", () => view.probe is { isStart: false, elapseTime: > 0 }),
        Step("Begin a tutorial", () => view.tutorialData.SetTutorialMode(new() { useTutorialMode = true })),
        CheckLogged("The tutorial points at next"),
    ];

    protected override UISampleSmallParts.Entity CreateEntity()
    {
        view.loader.Play();
        view.sliding.In();
        // The script later starts a count of 2 on this same timer, and the callback set below logs
        // its end.
        view.timer.StartCountDown(99, isCountDown: true);
        view.timer.SetOnCompletedCallback(() => Log("Time is up"));
        view.slide.onClickCallback = Slide;
        // The name is looked up when the event fires, so focusDataList must then have a first
        // entry with a pointerArea.
        view.tutorialData.viewEvent += () =>
            Log($"The tutorial points at {view.tutorialData.focusDataList[0].pointerArea!.Object.Name}");
        return new()
        {
            sheet = "Common/lantern_sheet",
            raw = "Common/lantern",
            next = { onClick = () => Show((entity.picture + 1) % Pictures) },
        };
    }

    private void Show(int picture)
    {
        entity.picture = picture;
        Set();
    }

    private void Slide()
    {
        view.flier.Play(view.slide.Transform.Position, view.timer.Transform.Position, 0.5f);
        // In ran at the start, so the script's first click slides the plate out and its second
        // brings it back.
        if (view.sliding.isInType) view.sliding.Out();
        else view.sliding.In();
    }
}
