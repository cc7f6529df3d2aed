namespace VkoUI;

/// <summary>Frames that are pictures of one image. Without a picture the image is switched off.</summary>
public class XIUIImageChanger : XIUIFrameBase
{
    [Field] public Sprite?[] spriteList { get; set; } = [];

    public Image baseImage => field ??= Object.GetOrAdd<Image>();

    protected override int Count => spriteList.Length;

    protected override string NameOf(int index) => spriteList[index]?.Name ?? "";

    protected override void OnChanged()
    {
        var sprite = Num >= 0 && Num < Count ? spriteList[Num] : null;
        baseImage.Sprite = sprite;
        baseImage.Enabled = sprite is not null;
    }
}
