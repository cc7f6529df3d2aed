/*
 * Loads the shipped master tables and builds the figure that each row names, to find paths without
 * a figure and figures that lack something. Table and Create do the loading, both by running the
 * game until the task is done.
 */
using MasterConverter;
using Tarnel.Content.Figures;
using Tarnel.Engine.Clips;
using Tarnel.Engine.Figures;
using Tarnel.Master;

namespace Tarnel.Tests.DevTools;

/// <summary>What the game relies on in the shipped figures.</summary>
public sealed class FigureContentTests : IDisposable
{
    private readonly TestGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Every_fighter_of_the_tables_has_a_figure_with_all_clips()
    {
        // Characters without a weapon id are left out, so they need no fighter's clips.
        var characters = Table<MasterCharacterContainer>().DataList.Where(row => row.MasterWeaponId != 0);
        var enemies = Table<MasterEnemyContainer>().DataList;

        // Union drops paths that occur twice. Except leaves the clips a figure lacks, while extra
        // ones do no harm.
        Assert.All(characters.Select(row => row.AssetPath).Union(enemies.Select(row => row.AssetPath)),
            path => Assert.Empty(FighterStep.Clips.Except(Create(path).Get<ClipPlayer>()!.Names)));
    }

    [Fact]
    public void Every_weapon_of_the_tables_can_be_held() =>
        Assert.All(
            Table<MasterWeaponContainer>().DataList, row => Assert.NotNull(Create(row.EquipmentPath).Get<Gear>()));

    private T Table<T>() where T : class, IMasterContainer<T>, new() =>
        _game.Await(_game.Get<MasterAssetLoader<T>>().LoadAsync());

    private SceneObject Create(string? path) =>
        _game.Await(_game.Get<AssetStore>().Load<Template>($"figures/{path}").AsTask()).Create();
}
