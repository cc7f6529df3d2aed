/*
 * Fills a view with 200 image tiles and animates them through one animator, to show what such a
 * load costs. The first set makes the tiles from a single one in the document; the steps then only
 * switch the animator's clip.
 */
namespace VkoUI;

public sealed partial class UISamplePerformanceTest : UIClassBase
{
    private const int TileCount = 200;

    [Field] private readonly XIUIImageChanger _tile;

    public void PlayMove() => animator!.Play("StdAnim_Move");
    public void PlayScale() => animator!.Play("StdAnim_Scale");
    public void PlayCanvasAlpha() => animator!.Play("StdAnim_Alpha");
    public void Stop() => animator!.Play("Default");

    protected override void OnFirstSet()
    {
        _tile.Set(0);
        // Starts at 1 because the first tile is the one copied, so 199 copies make 200. Sprites
        // repeat in turn: with three of them, tile 7 gets sprite 1. An empty spriteList would make
        // the remainder throw.
        for (var i = 1; i < TileCount; i++)
        {
            _tile.Object.Copy(_tile.Object.Parent).Get<XIUIImageChanger>()!.Set(i % _tile.spriteList.Length);
        }
    }
}

public sealed class UISamplePerformanceTestTestController
    : SamplePreview<UISamplePerformanceTest, UISamplePerformanceTest.Entity>
{
    protected override string About => "Two hundred parts moved, scaled and faded as one. F1 shows what a frame costs.";

    protected override IEnumerable<PageStep> Operations =>
    [
        Step("Move", view.PlayMove),
        Step("Scale", view.PlayScale),
        Step("Fade", view.PlayCanvasAlpha),
        Step("Stop", view.Stop),
    ];

    protected override UISamplePerformanceTest.Entity CreateEntity() => new();
}
