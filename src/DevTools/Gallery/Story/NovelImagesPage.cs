/*
 * Lays pictures out in a grid so that their effects can be compared side by side. OnLoadAsync
 * fills the cells and keeps the components in fields, and the steps then start effects on them.
 * The checks tell by the material whether an effect is on, and look only at the pictures in
 * _images, not at the blur, the wipe or the line grid.
 */
namespace Tarnel;

[Page("Interface", "Effects on pictures", "Rim light, gradient, grey, sepia, two blurs, a wipe and a grid.")]
public sealed class NovelImagesPage : GamePage
{
    private const float Time = 0.3f;

    /// <summary>
    /// Apply picks each effect by index, so the loop in OnLoadAsync must add at least five.
    /// </summary>
    private readonly List<NovelCharacterImage> _images = [];
    private NovelFadeImage _wipe = null!;
    private ImageGaussianBlur _blur = null!;

    public override IEnumerable<PageStep> Steps =>
    [
        Step("Apply", Apply),
        Check("Each has its material", () => _images.TrueForAll(image => image.Get<RawImage>()!.Material is not null)),
        Step("Reset", () => _images.ForEach(image => image.ResetImageEffect(Time))),
        Check("All are plain", () => _images.TrueForAll(image => image.Get<RawImage>()!.Material is null)),
        Step("Apply again", Apply),
        Step("Wipe", () => _wipe.SlideFadeOut(2, null)),
    ];

    protected override async Task OnLoadAsync()
    {
        var sprite = await LoadAsync<Sprite>("Icon/Menu/quest");
        for (var i = 0; i < 5; i++)
        {
            var picture = Cell(i).Add(new RawImage { Texture = sprite.Texture, Area = sprite.Uv });
            _images.Add(picture.Object.Add<NovelCharacterImage>());
        }
        _blur = ImageGaussianBlur.CreateImageGaussianBlur(Cell(5).Add(new Image { Sprite = sprite }).Object)!;
        _wipe = Cell(6).Add(new Image { Sprite = sprite }).Object.Add<NovelFadeImage>();
        Cell(7).Add(new LineGrid { size = new Vector2(4, 3), lineSize = 0.05f }).Transform.LocalScale = new Vector3(32);
    }

    private SceneObject Cell(int index)
    {
        var cell = SceneObject.CreateRect($"cell{index}", Object);
        cell.Rect.Size = new Vector2(220);
        // Four to a row, centred on the parent: index 0 lands at (-375, 125), and index 5, through
        // integer division, at (-125, -125).
        cell.Rect.AnchoredPosition = new Vector2(index % 4 - 1.5f, 0.5f - index / 4) * 250;
        return cell;
    }

    private void Apply()
    {
        _images[0].SetRimLight(Color.White, 2, 1, Time);
        _images[1].SetGradient(
            new Color(1, 0.3f, 0.3f), new Color(0.3f, 0.3f, 1), Vector2.Zero, Vector2.One, false, Time);
        _images[2].SetGrayscale(Time);
        _images[3].SetSepia(Time);
        _images[4].SetBlur(Time);
        _blur.StartBlur(1, Time);
    }
}
