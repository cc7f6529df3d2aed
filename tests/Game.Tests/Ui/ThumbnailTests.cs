using Tarnel.Master;
using static VkoUI.UIConstant;
using Icon = VkoUI.UIBattleConstant.EfficacyType;

namespace Tarnel.Tests.Ui;

public sealed class ThumbnailTests : IDisposable
{
    private readonly TestGame _game = new();

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(ThumbnailAssetType.CHARACTER, 7, 0, "back_6 frame_6 stars_6")]
    [InlineData(ThumbnailAssetType.CHARACTER, 7, 5, "back_5 frame_5 stars_5")]
    [InlineData(ThumbnailAssetType.EQUIPMENT, 0, 0, "back_0  stars_0")]
    [InlineData(ThumbnailAssetType.MEMORY_GEM, 5, 0, " gem_frame_4 stars_4")]
    [InlineData(ThumbnailAssetType.WEAPON, 6, 0, "item_back  stars_0")]
    public void ARecycledThumbnailIsDressedForItsKind(ThumbnailAssetType type, int rarity, int top, string layers)
    {
        var thumbnail = Make<XIUIThumbnail>();
        thumbnail.Set(new() { assetType = ThumbnailAssetType.CHARACTER, rarity = 4, parameterValue = 3 });
        thumbnail.Set(new() { assetType = type, rarity = rarity, maxRarity = top, parameterValue = 3 });

        var dress = thumbnail.ThumbnailBehaviour;
        XIUIImageChanger[] shown = [dress.background, dress.frame, dress.rarityImage];
        Assert.Equal(layers, string.Join(' ', shown.Select(layer => layer.baseImage.Sprite?.Name)));
        Assert.Equal(type == ThumbnailAssetType.CHARACTER, thumbnail.attributeIcon.Object.IsActive);
        Assert.Equal(type != ThumbnailAssetType.WEAPON, thumbnail.Object.FindDeep("parameter")!.IsActive);
    }

    [Fact]
    public void NoMemoryGemHasMoreStarsThanItsThumbnailShows()
    {
        var masters = _game.Get<Masters>();
        _game.Await(masters.Load());
        Assert.DoesNotContain(masters.MemoryGem.DataList, gem => (int)gem.Rarity > MEMORY_GEM_MAX_RARITY);
        Assert.NotEmpty(masters.MemoryGem.DataList);
    }

    [Fact]
    public void OverlaysLeaveNothingBehind()
    {
        var thumbnail = Make<XIUICharacterThumbnail>();
        string Shown(ThumbnailOverlay overlay, string? why = null)
        {
            thumbnail.Set(new() { overlay = overlay, disabledLabel = why });
            var labels = thumbnail.Object.FindDeep("overlay")!.GetBelow<TextLabel>();
            return string.Concat(labels.Where(label => label.Object.IsActive).Select(label => label.Text));
        }
        static string Word(string overlay) => LocalizeTranslator.Translate("Thumbnail." + overlay);

        Assert.Equal(Word("RemovePerson"), Shown(ThumbnailOverlay.REMOVE, "Ignored"));
        Assert.Equal("Too young", Shown(ThumbnailOverlay.DISABLED, "Too young"));
        Assert.Equal(Word("DISABLED"), Shown(ThumbnailOverlay.DISABLED));
        Assert.False(thumbnail.button.uiButton!.FeedBackAnimation);
        Assert.Equal("", Shown(ThumbnailOverlay.NONE));
        Assert.True(thumbnail.button.uiButton.FeedBackAnimation);
    }

    [Fact]
    public void TheCursorIsRightAfterAChangeOutOfSight()
    {
        var thumbnail = Make<XIUIEquipmentThumbnail>();
        foreach (var isSelected in new[] { true, false })
        {
            thumbnail.Object.ActiveSelf = false;
            thumbnail.SetSelected(isSelected);
            thumbnail.Object.ActiveSelf = true;
            _game.World.Step();
            Assert.Equal(isSelected ? 1 : 0, thumbnail.Object.FindDeep("cursor")!.Get<CanvasGroup>()!.Alpha);
        }
    }

    [Fact]
    public void StarsAndPipsCount()
    {
        var stars = Make<UIRarityStar>();
        stars.SetMasterRarity(MasterRarityType.MEMORY_GEM);
        (stars.num, stars.maxNum) = (3, 4);
        Assert.Equal("star_max star_max star_max star_empty", Pictures(stars.Object.GetBelow<Image>()));
        Assert.Equal(145, stars.Object.Rect.Size.X);

        var pips = Make<UIElementalMagicLevel>();
        (pips.MAXLevel, pips.Level, pips.LimitBreakCount, pips.IsSplitMode) = (4, 2, 1, true);
        pips.UpdateLevelIcon();
        Assert.Equal("pip_1 pip_1 pip_2 pip_0", Pictures(pips.Object.GetBelow<Image>()));

        static string Pictures(IEnumerable<Image> images) => string.Join(' ',
            images.Where(image => image is { RendererAlpha: > 0, Object.IsActive: true }).Select(i => i.Sprite!.Name));
    }

    [Theory]
    [InlineData(EfficacyStatusType.MagicalDefence, Icon.MAGICAL_DEFENCE_DEBUFF, "MAGICAL_DEFENCE")]
    [InlineData(EfficacyStatusType.AllDamage, Icon.ALL_DAMAGE_BUFF, "NONE")]
    [InlineData(EfficacyStatusType.WindDamage, Icon.WIND_DAMAGE_UP, "WIND_DAMAGE_UP")]
    [InlineData(EfficacyStatusType.WoodSpecialDamage, Icon.WOOD_SPECIAL_DAMAGE, "WOOD_SPECIAL_DAMAGE")]
    [InlineData(EfficacyStatusType.FireMagicSpecialDamage, Icon.NONE, "NONE")]
    [InlineData(EfficacyStatusType.Hp, Icon.NONE, "HP")]
    public void StatusesFindTheirIcons(EfficacyStatusType type, Icon debuff, string option)
    {
        Assert.Equal(debuff, GameUIUtils.ConvertToAdditionalEffectType(type, EfficacyBufType.Debuf));
        Assert.Equal(option, GameUIUtils.ConvertToAdditionalEffectType(type).ToString());
    }

    private T Make<T>() where T : class =>
        _game.Await(_game.Get<AssetStore>().Load<Template>($"parts/{typeof(T).Name}").AsTask())
            .Create(CanvasContainer.GetDefaultUICanvas().Object).Get<T>()!;
}
