/*
 * Wraps a veteran's TestGame with shortcuts for finding characters, reading stocks and moving
 * between screens. The game and its server data live in one temporary folder, so Restart can shut
 * the game, change the stored player and open a new game on the same data. Game is replaced then,
 * and the other members read through it at each call; a view or model fetched earlier still
 * belongs to the old game.
 */
namespace Tarnel.Tests.Screens;

/// <summary>A veteran who finds his way about the screens of growth, and can start the game anew.</summary>
sealed class Grower : IDisposable
{
    public const long Corin = 600211101001, Fenna = 600210201001, Ysmay = 600210205001;

    private readonly TemporaryFolder _folder = new();

    public Grower() => Game = TestGame.Veteran(directory: _folder.Path);

    public TestGame Game { get; private set; }
    public CharacterRepository Characters => Game.Get<CharacterRepository>();
    public int Gold => Game.Get<PointRepository>().GetGoldSync()!.CurrentQuantity;
    public int Gems => Game.Get<PointRepository>().GetGemSync()!.CurrentQuantity;

    public ModelCharacter this[string id] => Characters.Require(id);

    /// <summary>
    /// Told from a Spare of the same master by level: above 1 here, exactly 1 there. First throws
    /// if there is none.
    /// </summary>
    public string Member(long masterId) =>
        Characters.GetsSync().First(it => it.MasterCharacterId == masterId && it.CurrentLevel > 1).CharacterId;
    public string Spare(long masterId) =>
        Characters.GetsSync().First(it => it.MasterCharacterId == masterId && it.CurrentLevel == 1).CharacterId;
    public int Held(long itemId) => Game.Get<ItemRepository>().GetSync(itemId)?.Quantity ?? 0;
    /// <summary>
    /// Throws unless exactly one such view exists, so wait for it first.
    /// </summary>
    public T View<T>() where T : UIClassBase => Game.World.Scenes.All<T>().Single();
    public void Drive(params string[] steps) => Game.Drive(steps);
    public void Back(string toView) =>
        Drive("pause 0.5", "click UIFrontView/backButton", $"wait {toView}", "pause 0.5");

    /// <summary>From wherever he is, by the list.</summary>
    public void OpenHub(string characterId)
    {
        Game.JumpTo(UIIndex.Home);
        Drive("click UIHomeView/character/button", "wait UICharacterCollectionView", "pause 0.3");
        // The cell is found by id and clicked through its handler, so its place in the list does
        // not matter.
        View<UICharacterCollectionView>().entity.characters!.Single(cell => cell.characterId == characterId)
            .button.onClick!();
        Drive("wait UICharacterDetailsView", "pause 0.5");
    }

    /// <param name="change">Is done to his account while the game is shut.</param>
    public void Restart(Action<Tarnel.Server.Players.Player>? change = null)
    {
        // Read while the game still runs, because the id is needed after it is gone.
        var userId = long.Parse(HTTPComm.SignatureProvider.Instance!.XUID());
        // The game is shut before its database is opened here, and that is closed again before the
        // new game starts.
        Game.Dispose();
        using (var database = new Tarnel.Server.Database(Path.Combine(_folder.Path, "server", "server.db")))
        {
            new Tarnel.Server.Players.PlayerStore(database).Change(userId, player =>
            {
                change?.Invoke(player);
                return player;
            });
        }
        Game = TestGame.Veteran(directory: _folder.Path);
        // Loads the repositories up front, so that the synchronous lookups find their data without
        // a screen being opened first.
        Game.Await(Task.WhenAll(
            Characters.LoadAsync(), Game.Get<ItemRepository>().LoadAsync(), Game.Get<EquipmentRepository>().LoadAsync(),
            Game.Get<MemoryGemRepository>().LoadAsync()));
    }

    public void Dispose()
    {
        // The game goes first, as it works in the folder.
        Game.Dispose();
        _folder.Dispose();
    }
}
