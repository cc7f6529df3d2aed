using Tarnel.Engine.Content;
using Tarnel.Models;
using VkoUI;

namespace Tarnel.Bench;

/// <summary>
/// An hour without a window: every screen, a scene, quests with their results, and now and then the title. Caches take
/// their time to fill, so the memory is compared from the second part on.
/// </summary>
internal static class HourOfPlay
{
    private const int Parts = 6, FramesAPart = 60 * 60 * 10;
    private const long Story = 210010001101;

    private static readonly long[] Quests = [210010001102, 210010001103, 210010001102, 210010002101];

    private static readonly UIIndex[] Screens =
    [
        UIIndex.QuestEpisodeSelect, UIIndex.MultiTop, UIIndex.PartyFormation, UIIndex.SupportFormation,
        UIIndex.CharacterCollection, UIIndex.CharacterSell, UIIndex.Lottery, UIIndex.PresentBox, UIIndex.ItemCollection,
        UIIndex.Friend, UIIndex.Profile, UIIndex.FormationTop, UIIndex.RefineTop, UIIndex.BlacksmithTop,
        UIIndex.ShopTop, UIIndex.ExchangeShop, UIIndex.Mission, UIIndex.ChatSetting, UIIndex.MemoryGemCollection,
        UIIndex.IdentityList, UIIndex.EquipmentRefine, UIIndex.EquipmentSell,
    ];

    public static IEnumerable<(string Name, double Value, double Bound)> Run()
    {
        using var data = new TemporaryFolder();
        // So many quests take more than anybody has.
        VeteranGame.Prepare(data.Path, player => player.status.stamina!.quantity = 2000);
        using var game = new VeteranGame(data.Path);
        var (heaps, round) = (new List<double>(), 0);
        for (var part = 1; part <= Parts; part++)
        {
            // Each ends at the same point, for the last battle's content is kept.
            do PlayRound(game, ++round);
            while (game.World.Frame < part * FramesAPart || round % Quests.Length != 0);
            heaps.Add(SettledHeap());
        }
        yield return ("growth of the heap in the last 40 minutes of an hour of play, KiB", heaps[^1] - heaps[1], 1024);
    }

    /// <summary>In KiB. One collection frees what the finalizers of the one before have let go.</summary>
    private static double SettledHeap()
    {
        for (var i = 0; i < 3; i++)
        {
            GC.Collect();
            GC.WaitForPendingFinalizers();
        }
        return GC.GetTotalMemory(forceFullCollection: false) / 1024.0;
    }

    private static void PlayRound(VeteranGame game, int round)
    {
        foreach (var screen in Screens)
        {
            game.World.Messages.Publish(new OutGameTransition(screen));
            game.Drive("pause 4");
        }
        GoHome(game);

        game.Await(game.Container.Create<QuickBattle>().StartAsync(Story, asksServer: false, withScenes: true));
        game.Drive("wait UIAdvMenuView 90", "pause 5");
        // In a scene that was seen since the last title, the menu is open, and nobody asks.
        game.Drive(round % Quests.Length == 1
            ? ["click UIAdvMenuView/menuButton", "click UIAdvMenuView/skipButton", "click UIAdvSkipDialog/skipButton"]
            : ["click UIAdvMenuView/skipButton"]);
        game.Drive("gone UIAdvMenuView 30", "wait UIQuestSelectionView 60");
        GoHome(game);

        game.Await(game.Container.Create<QuickBattle>().StartAsync(Quests[round % Quests.Length]));
        game.Drive("set Auto AUTO", "wait UIBattleCockpitView 60", "pause 15");
        while (game.Find<UIQuestResultView>() is not { HasEntity: true })
        {
            BattleSwitches.Do(BattleSwitches.Deed.DefeatEnemies);
            game.Drive("pause 2");
        }
        game.Drive("pause 8");
        GoHome(game);

        if (round % Quests.Length != 0) return;
        game.World.Messages.Publish(new OutGameTransition(UIIndex.Title));
        game.Drive("see UISplashView 60", "click UISplashView/button", "click UITitleNoticeView/button",
            "wait UITitleView 60", "click UITitleView/touchArea", "wait UIHomeView 60", "pause 1");
    }

    private static void GoHome(VeteranGame game)
    {
        game.World.Messages.Publish(new OutGameTransition(UIIndex.Home));
        game.Drive("pause 1", "wait UIHomeView 60", "pause 1");
    }
}
