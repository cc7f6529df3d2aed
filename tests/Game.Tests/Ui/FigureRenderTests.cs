/*
 * Shows character figures in a render view and checks loading, clips, weapons, fitting and the
 * camera. The fixture's base gets a small weapon table, and most tests set up the shared Render,
 * call Show to load the hero and then step the world frame by frame. Tests about overlapping
 * requests first replace the asset store by a slow one, since loads must still be running when the
 * next request arrives. Where several requests overlap, the last one decides, even if it fails.
 */
using System.Numerics;
using Tarnel.Engine.Clips;
using Tarnel.Engine.Figures;
using Tarnel.Master;
using Tarnel.Tests.Data;

namespace Tarnel.Tests.Ui;

/// <summary>
/// Weapons 1 and 2 lead to the same model, once with and once without an extension, and the path of
/// weapon 3 leads to nothing that can be loaded.
/// </summary>
public sealed class FigureRenderTests() : DataFixture(
    """
    { "MasterWeapon": [
      { "MasterWeaponId": 1, "WeaponType": 10, "EquipmentPath": "QvxManSword.xml" },
      { "MasterWeaponId": 2, "WeaponType": 10, "EquipmentPath": "QvxManSword" },
      { "MasterWeaponId": 3, "WeaponType": 10, "EquipmentPath": "Lost" } ] }
    """)
{
    private const string Hero = "Character/QvxMan/QvxManDefault/Field/QvxManDefaultSword_UI/QvxManDefaultSword_UI";

    /// <summary>
    /// Made on first use and then kept, so a test that needs no view creates none, and settings
    /// made before Show reach the same object.
    /// </summary>
    private XIUILoadSceneObjectRender Render => field ??=
        SceneObject.CreateRect("render", CanvasContainer.GetDefaultUICanvas().Object).Add<XIUILoadSceneObjectRender>();

    /// <summary>
    /// Endings, backslashes, the extension and an address that is already complete have to meet in
    /// one key, or the same model would count as several.
    /// </summary>
    [Theory]
    [InlineData("a/b/Foo.asset")]
    [InlineData("a/b_UI/Foo_UI")]
    [InlineData(@"a/b_Home\Foo_Home")]
    [InlineData("figures/a/b/Foo")]
    public void AllVariantsOfAModelAreOneFigure(string path) => Assert.Equal("figures/a/b/Foo", FigureAddress.Of(path));

    [Fact]
    public void OnlyTheLastRequestIsShownAndAFailedOneEnds()
    {
        SlowLoadsDown();
        var (shown, failed) = (0, 0);
        (Render.onComplete, Render.onFailed) = (() => shown++, () => failed++);
        Render.Set("Equipment/Sword/QvxManSword/QvxManSword");
        Show();
        // Asks again for what is already shown. Together with the overtaken sword that makes three
        // requests, but just one completion.
        Render.Set(Hero);
        Assert.Equal((1, 0), (shown, failed));

        Render.Set("Nobody");
        Game.Await(Wait.Until(() => failed == 1));
        Assert.Null(Render.displayObject);
        Assert.False(Render.IsLoaded("Nobody"));
        // A missing figure is reported through onFailed and must not be logged as an error as
        // well.
        Assert.Empty(Errors);
    }

    /// <summary>
    /// A missing clip is skipped. A sequence runs once and stays on its last clip, or goes to Idle
    /// if that one is missing, while a plain list starts again from the front.
    /// </summary>
    [Theory]
    [InlineData("Attack1 Missing Run", true, "Attack1 Run")]
    [InlineData("Attack1 Missing", true, "Attack1 Idle")]
    [InlineData("Run Attack1", false, "Run Attack1 Run")]
    [InlineData("Attack1 Normal_QtrFront_Idle", false, "Attack1 Idle Attack1")]
    public void ClipsPlayInTurnAndAnewAfterTheViewWasHidden(string names, bool isSequence, string expected)
    {
        (Render.animationNameList, Render.sequentialAnimation) = ([.. names.Split(' ')], isSequence);
        var layer = Show().Get<ClipPlayer>()!.Layer();
        var played = new List<string>();
        // Notes a clip when its name changes and stops after three. A sequence that stays on its
        // second clip ends the loop by the limit of 600 frames.
        for (var frame = 0; frame < 600 && played.Count < 3; frame++, Game.World.Step())
        {
            if (played.LastOrDefault() != layer.Clip!.Name) played.Add(layer.Clip.Name);
        }
        Assert.Equal(expected, string.Join(' ', played));

        var group = Render.Object.Add<CanvasGroup>(made => made.Alpha = 0);
        Game.World.Step();
        Assert.False(Render.Get<SceneView>()!.Camera.Enabled);
        group.Alpha = 1;
        Game.World.Step();
        // Becoming visible again restarts the list, so the first clip plays and not the one that
        // was interrupted.
        Assert.Equal(played[0], layer.Clip!.Name);
    }

    [Fact]
    public void OverlappingChangesLeaveOneWeaponAndAFailedOneCanBeTriedAgain()
    {
        SlowLoadsDown();
        var hero = Show();
        Game.Await(Get<Masters>().Load());
        Task Attach(long id) => WeaponUtils.AttachCharacterWeaponLocal(Get<Masters>().Weapon.Require(id), hero);

        Game.Await(Attach(3));
        Game.Await(Attach(3));
        // Two errors for two tries show that the failure was not remembered: the second call
        // really loaded again.
        Assert.Equal(2, Errors.Count());
        Assert.Empty(hero.Object.GetBelow<Gear>());

        Game.Await(Task.WhenAll(Attach(1), Attach(3)));
        // Weapon 1 can be loaded, but the later request for 3 replaced it, so the hero ends with
        // empty hands.
        Assert.Empty(hero.Object.GetBelow<Gear>());

        Game.Await(Task.WhenAll(Attach(3), Attach(1), Attach(2)));
        Assert.Equal(2, hero.Get<WeaponHolder>()!.AttachmentWeaponId);
        // Cleaning up hides the weapon and keeps it on the figure, which lets EquipWeapon show the
        // same object again.
        var sword = Assert.Single(WeaponUtils.CleanUpWeapon(hero)).Object;
        Assert.False(sword.ActiveSelf);
        Assert.Same(sword, Game.Await(WeaponUtils.EquipWeapon("sword", "x/QvxManSword", hero)));
        Assert.True(sword.ActiveSelf);
    }

    [Fact]
    public void AFigureIsShrunkToFitAndRestsOutsideItsViewPort()
    {
        Render.viewPort = SceneObject.CreateRect("port", Render.Object.Parent).Rect;
        Render.viewPort.Size = Render.Object.Rect.Size = new(200, 200);
        (Render.fitsModel, Render.orthographicSize) = (true, 0.5f);
        var hero = Show();
        Assert.InRange(hero.Extent.Max.Y * hero.Transform.LocalScale.Y, 0.7f, 1);

        // View and port are both 200 wide, so they part at a distance of 200. At 250 the figure
        // rests, at 150 they still overlap by 50.
        foreach (var (x, isSeen) in new[] { (250, false), (150, true) })
        {
            Render.Object.Rect.AnchoredPosition = new(x, 0);
            Game.World.Step();
            Assert.Equal(isSeen, hero.Object.IsActive);
        }
    }

    [Theory]
    [InlineData("Hilda/HildaDefault/Field/HildaDefaultFlail", "HildaFlail/Anvil", 0.3f)]
    [InlineData("Suvi/SuviDefault/Field/SuviDefaultLance", "SuviLance", 1.5f)]
    [InlineData("Rowan/RowanDefault/Field/RowanDefaultWhip", "Face", 0.55f)]
    public void ACelebrationShowsAllThatSomebodyHoldsAndWears(string figure, string node, float length)
    {
        var stage = Game.Await(PrimitiveAssetLoader<Template>.Instantiate("parts/Characters/ResultStage").UseAsync())
            .Create(CanvasContainer.GetDefaultUICanvas().Object);
        var render = stage.GetBelow<XIUILoadSceneObjectRender>().Single();
        render.Set($"Character/{figure}/{figure.Split('/')[^1]}");
        Game.Await(Wait.Until(() => render.figure is not null));
        // Each name is searched below the node found before it, so Anvil means the one inside
        // HildaFlail.
        var part = node.Split('/').Aggregate(render.displayObject!, (above, name) => above.FindDeep(name)!).Transform;
        for (var frame = 0; frame < 300; frame++)
        {
            Game.World.Step();
            // The point lies length units along the part's own Y axis, which covers the far end of
            // a weapon and not just its grip. It must stay in the picture in every frame of the
            // animation.
            var end = render.Get<SceneView>()!.Camera.WorldToViewport(part.ToWorld(Vector3.UnitY * length));
            Assert.True(end is { X: > 0 and < 1, Y: > 0 and < 1 }, $"{end} in frame {frame}");
        }
    }

    [Fact]
    public void TheCameraStaysWithAFigureThatItsClipCarriesOff()
    {
        (Render.useRootMotion, Render.animationName) = (true, "Attack1");
        // Turned by 90 degrees, the figure is carried along X, the axis on which figure and camera
        // are compared.
        Render.SetObjectTransform(default, new(0, 90, 0), new(1));
        var root = Show().FindNode(Clip.RootNode)!.Transform;
        for (var frame = 0; frame < 15; frame++) Game.World.Step();

        Assert.NotEqual(0, root.Position.X, 0.05f);
        Assert.Equal(root.Position.X, Render.Get<SceneView>()!.Camera.Transform.Position.X, 0.001f);
    }

    private Figure Show()
    {
        Render.Set(Hero);
        Game.Await(Wait.Until(() => Render.figure is not null));
        return Render.figure!;
    }

    /// <summary>Else a load ends inside its call, and none can overlap.</summary>
    private void SlowLoadsDown()
    {
        // The old binding has to go before the new one is made. The content source stays bound and
        // is wrapped, so the same files are read, only later.
        Game.Container.Unbind<AssetStore>();
        Game.Container.BindInstance(AssetsInstaller.CreateStore(new SlowSource(Get<IContentSource>())));
    }

    private sealed class SlowSource(IContentSource source) : IContentSource
    {
        public async Task<byte[]> ReadAsync(string address, CancellationToken cancellation = default)
        {
            // Two frames pass before the read begins, which leaves time for another request. The
            // token is handed to both waits, so a cancelled load can end in either.
            await Wait.Frames(2, cancellation);
            return await source.ReadAsync(address, cancellation);
        }
    }
}
