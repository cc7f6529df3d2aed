/*
 * Plays at random through a Player, which sends the input and keeps the diary. Act does one thing
 * at a time, in battle or out of it, and then pauses; Wander leaves home for somewhere else;
 * Relent takes back the troubles with server, line and phone so that a way home can be expected.
 * Choices are drawn from the one Random handed in, the first when the object is made, so an added
 * or removed draw changes whatever follows for the same seed. MayHaveGained stays set once it is
 * true and tells the caller that fixed totals no longer hold.
 */
using System.Numerics;
using Tarnel.Battle;
using Tarnel.Engine.Driving;
using Tarnel.Engine.Input;
using Tarnel.Master;
using Tarnel.StandIns;

namespace Tarnel.Tests.Screens;

/// <summary>Does to a game whatever a hand, a bad line and the calendar can do; a seed always does the same.</summary>
sealed class Monkey(TestGame game, Player player, Random random)
{
    /// <summary>
    /// Entries are drawn evenly, so a repeated one weighs more: Stopped comes up in two of four
    /// draws.
    /// </summary>
    private static readonly ServerCondition[] Troubles =
        [ServerCondition.Stopped, ServerCondition.Stopped, ServerCondition.Maintenance, ServerCondition.Outdated];

    private static readonly PhoneService[] Services =
        [PhoneService.Authorization, PhoneService.UserId, PhoneService.WordFilter, PhoneService.Store];

    /// <summary>The doors to what chance alone seldom finds.</summary>
    private static readonly string[] MenuEntries = ["cell15", "cell15", "cell21", "cell23", "cell20", "cell19"];

    /// <summary>
    /// The named screens are followed by each index above Init; one that is in both parts is drawn
    /// twice as often.
    /// </summary>
    private static readonly UIIndex[] Screens =
    [
        UIIndex.QuestEpisodeSelect, UIIndex.MultiTop, UIIndex.PartyFormation, UIIndex.SupportFormation,
        UIIndex.CharacterCollection, UIIndex.CharacterSell, UIIndex.Lottery, UIIndex.PresentBox, UIIndex.ItemCollection,
        UIIndex.Friend, UIIndex.Profile, UIIndex.Expedition, UIIndex.FormationTop, UIIndex.RefineTop,
        UIIndex.BlacksmithTop, UIIndex.ShopTop, UIIndex.ExchangeShop, UIIndex.Mission, UIIndex.ChatSetting,
        UIIndex.MemoryGemCollection, UIIndex.MemoryGemSell, UIIndex.IdentityList, UIIndex.EquipmentRefine,
        UIIndex.EquipmentSell, UIIndex.Tower, UIIndex.Abyss,
        .. Enum.GetValues<UIIndex>().Where(index => index > UIIndex.Init),
    ];

    /// <summary>
    /// J fills three of the fourteen places and is pressed that much more often.
    /// </summary>
    private static readonly Key[] BattleKeys =
        [Key.J, Key.J, Key.J, Key.K, Key.L, Key.Space, Key.I, Key.O, Key.D1, Key.D2, Key.D3, Key.Tab, Key.Q, Key.E];

    /// <summary>
    /// Wide, narrow and very wide shapes: 16:9, 4:3, 12:5, and 4:3 again in small.
    /// </summary>
    private static readonly Vector2[] Sizes = [new(1920, 1080), new(1280, 960), new(2400, 1000), new(800, 600)];

    /// <summary>The longest of its usual pauses, in frames: some monkeys never let a movement end.</summary>
    private readonly int _patience = random.GetItems([6, 16, 40], 1)[0];

    /// <summary>Whether a new day or an errand may have brought something.</summary>
    public bool MayHaveGained { get; private set; }

    /// <summary>
    /// Each reading draws a new point, so a drag from Anywhere to Anywhere has two different ends.
    /// Keep it in a variable where the same point is needed twice.
    /// </summary>
    private Vector2 Anywhere => new Vector2(random.NextSingle(), random.NextSingle()) * game.World.Screen.Size;

    private bool IsFighting => game.Screen == "Battle" && BattleManager.Instance is { InQuest: true };

    public void Act()
    {
        // In battle two turns of three go to fighting. Outside it the second half of the condition
        // isn't evaluated and takes no draw.
        if (IsFighting && random.Next(3) > 0) Fight();
        else DoAnything();
        // One pause in three is shorter than 4 frames; the others stay below _patience, so 0 to 5
        // frames for a patience of 6.
        player.Pause(random.Next(random.Next(3) == 0 ? 4 : _patience));
    }

    private void Fight()
    {
        // Three rolls of twenty use the debug settings to end the fight or let it run by itself;
        // the other seventeen press a key.
        switch (random.Next(20))
        {
            case 0: game.Drive("set Battle DefeatEnemies"); break;
            case 1: game.Drive("set Battle DefeatParty"); break;
            case 2: game.Drive("set Auto AUTO"); break;
            default: player.Press(BattleKeys[random.Next(BattleKeys.Length)]); break;
        }
    }

    private void DoAnything()
    {
        // The bounds add up, so a case's chance is the distance from the bound before it: a roll
        // of 85 lies between 84 and 87 and troubles the server, three in a hundred. Opening it
        // again has eight, which keeps outages short. Inserting a case shifts the share of its
        // neighbour.
        switch (random.Next(100))
        {
            case < 38: TapSome(1); break;
            case < 52: TapSome(random.Next(2, 4)); break;
            case < 58: Hold(); break;
            case < 60: TapBoth(); break;
            case < 62: player.TurnWheel(Anywhere, random.Next(-3, 4)); break;
            case < 63: Resize(); break;
            case < 65: TapAnywhere(); break;
            case < 67: player.Drag(Anywhere, Anywhere, random.Next(2, 20)); break;
            case < 77: player.Escape(); break;
            case < 78: Minimize(); break;
            case < 79: TroubleThePhone(); break;
            case < 84: player.Pause(random.Next(240)); break;
            case < 87: Set(Troubles[random.Next(Troubles.Length)]); break;
            case < 95: Set(ServerCondition.Open); break;
            // The first factor is 0 half of the time and clears the lag; otherwise it is 0 to 24
            // frames.
            case < 99: Lag(random.Next(2) * random.Next(25)); break;
            default: ChangeTheDay(); break;
        }
    }

    /// <summary>From home to where the next round begins.</summary>
    public void Wander()
    {
        Lag(random.Next(2) * random.Next(12));
        // Of ten rolls one stays at home, two open the menu, one sets out for a quest, three run
        // an errand and three jump.
        switch (random.Next(10))
        {
            case 0: break;
            case 1 or 2: OpenTheMenu(); break;
            case 3: SetOut(); break;
            case 4 or 5 or 6: RunAnErrand(); break;
            default: Jump(); break;
        }
    }

    private void Jump()
    {
        var screen = Screens[random.Next(Screens.Length)];
        // No button leads past this lock, and the server keeps it too.
        if (screen == UIIndex.Abyss && game.Get<FeatureLockService>().IsAbyssLocked()) return;
        player.Note($"jump to {screen}");
        // The transition is published as a message and needs no button, so screens are reached
        // that no tap leads to from here.
        game.World.Messages.Publish(new OutGameTransition(screen));
        player.Pause(random.Next(240));
    }

    /// <summary>As far as it goes: what it needs may be sold or used up.</summary>
    private void RunAnErrand()
    {
        var errands = Stretch.All.Where(it => it is { Goal: null, After: not null, CountsFromStart: false }).ToArray();
        var errand = errands[random.Next(errands.Length)];
        player.Note(errand.Name);
        // Set before the steps, because an errand that breaks off halfway may have brought
        // something already.
        MayHaveGained = true;
        try
        {
            foreach (var step in errand.Steps) game.Drive(step);
        }
        catch (Exception e) when (e is DriveException or TimeoutException)
        {
            player.Note(e.Message);
        }
    }

    /// <summary>To any of the fights that are open, with their scenes.</summary>
    private void SetOut()
    {
        // Before the repository is initialized there is nothing to choose from, and the turn ends
        // without a quest.
        var open = game.Get<QuestChapterRepository>() is { Initialized: true } chapters
            ? chapters.GetsSync(it => it is
                {
                    IsUnlocked: true, IsBattleType: true,
                    masterEpisode.EpisodeType: QuestEpisodeType.Main or QuestEpisodeType.Training,
                } && it.Allows(PlayModeType.Solo)).ToArray()
            : [];
        if (open is []) return;
        var chapter = open[random.Next(open.Length)].MasterQuestChapterId;
        player.Note($"quest {chapter}");
        // The start isn't awaited, as trouble may keep it from finishing. The world is stepped for
        // at most 600 frames, until the battle or an error is there, and neither is demanded.
        game.Container.Create<QuickBattle>().StartAsync(chapter, withScenes: true).Forget("Setting out");
        game.World.StepUntil(() => game.Screen == "Battle" || ErrorManager.Instance.IsBusy, 600);
        player.Pause(random.Next(900));
    }

    private void OpenTheMenu()
    {
        player.Tap("UIFrontView/menuButton");

        // What it asks the server for may bring word of a new day instead.
        var opens = game.World.StepUntil(() => player.Views.Any(view => view.EndsWith("Modal")));
        Assert.True(opens, "The menu doesn't open");
        // One time in three the menu is left open for the next acts.
        if (random.Next(3) == 0) return;
        player.Tap($"subFuncCells/{MenuEntries[random.Next(MenuEntries.Length)]}");
    }

    public void Relent()
    {
        // Window size and date stay as they are; they don't bar the way home.
        Set(ServerCondition.Open);
        Lag(0);
        foreach (var service in Enum.GetValues<PhoneService>()) game.Get<PhoneFaults>()[service] = ServiceMode.Works;
    }

    /// <summary>In quick succession, among what could be touched before the first tap.</summary>
    private void TapSome(int count)
    {
        // The list is made once, so later taps may hit what the first has covered or moved. A
        // destroyed element ends the series, and after each tap there is an even chance of
        // changing to another.
        var touchable = player.Touchable();
        if (touchable.Count == 0) return;
        var element = touchable[random.Next(touchable.Count)];
        for (var i = 0; i < count && !element.IsDestroyed; i++)
        {
            player.Tap(element);
            if (random.Next(2) == 0) element = touchable[random.Next(touchable.Count)];
        }
    }

    private void Hold()
    {
        if (player.Touchable() is not [_, ..] touchable) return;
        var element = touchable[random.Next(touchable.Count)];
        // Half of the rolls, 3 to 5, do nothing during the hold. The release happens at a random
        // place one time in three, otherwise where the press began.
        Action meanwhile = random.Next(6) switch
        {
            0 => player.Escape,
            1 => () => TapSome(1),
            2 => Minimize,
            _ => () => { },
        };
        player.Hold(element, random.Next(10, 100), meanwhile, random.Next(3) == 0 ? Anywhere : null);
    }

    private void TapBoth()
    {
        // Both draws may give the same element, which then gets two fingers.
        if (player.Touchable() is [_, ..] touchable)
            player.TapBoth(touchable[random.Next(touchable.Count)], touchable[random.Next(touchable.Count)]);
    }

    private void Resize()
    {
        var size = Sizes[random.Next(Sizes.Length)];
        player.Note($"window {size}");
        game.World.Screen.Set(size);
    }

    private void TapAnywhere()
    {
        var place = Anywhere;
        player.Note($"tap {place}");
        player.Tap(place);
    }

    private void Set(ServerCondition condition)
    {
        // The diary gets a line just for a change, since most calls set what is already there.
        if (game.Server!.Condition != condition) player.Note($"server {condition}");
        game.Server.Condition = condition;
    }

    private void TroubleThePhone()
    {
        // The fault lasts until Relent or until a later draw gives the same service another mode.
        var service = Services[random.Next(Services.Length)];
        var mode = random.Next(2) == 0 ? ServiceMode.Fails : ServiceMode.Late;
        player.Note($"{service} {mode}");
        game.Get<PhoneFaults>()[service] = mode;
    }

    private void Minimize()
    {
        player.Note("minimize");
        game.World.App.IsPaused = true;
        // Frames go on while the app is paused, 0 to 29 of them; with 0 it pauses and resumes
        // between two frames.
        player.Pause(random.Next(30));
        game.World.App.IsPaused = false;
    }

    private void Lag(int frames)
    {
        player.Note($"lag {frames}");
        game.World.Outside.Lag = frames;
    }

    private void ChangeTheDay()
    {
        player.Note("next day");
        game.Server!.MoveClock(TimeSpan.FromDays(1));
        MayHaveGained = true;
    }
}
