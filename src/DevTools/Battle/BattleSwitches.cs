/*
 * Gives developers ways to start, clear and steer quests, as buttons on an overlay page and as
 * named switches that take a value. Offer registers both, and both end in the same methods, such
 * as Do for a running battle and Start for a new one. The fields keep settings between calls:
 * Leader has to be set before Party, which reads it at once, while the stage is read at the end of
 * StartAsync. Tasks are not awaited by the switches but handed to Forget with a label.
 */
using Tarnel.Engine.Driving;

namespace Tarnel;

/// <summary>Lets the overlay and drives start a quest and lean on its battle.</summary>
public sealed class BattleSwitches(Container container)
{
    public enum Deed { DefeatEnemies, DefeatParty, WeakenEnemies, WeakenParty, Charge, FillElements, Retry }

    /// <summary>
    /// Kept as typed and parsed only when Start is pressed; text that is no number then starts
    /// nothing.
    /// </summary>
    private string _chapter = "210010001102";

    /// <summary>Of parties that are lent.</summary>
    private long _leader;

    /// <summary>
    /// Counted from 1, unlike the index that GoToStage takes.
    /// </summary>
    private int _stage = 1;

    public static void Do(Deed deed)
    {
        // Outside a running quest a deed is ignored.
        if (BattleManager.Instance is not { InQuest: true } battle) return;
        // Both queries are lazy, so only the side that the deed asks for is gone through.
        var enemies = battle.Enemies.Where(enemy => enemy.CurrentHp > 0).Select(UnitController (enemy) => enemy.Ctrl!);
        var members = battle.Members.Where(member => !member.IsDead).Select(UnitController (member) => member.Ctrl!);
        switch (deed)
        {
            case Deed.DefeatEnemies: Wound(enemies, leaving: 0); break;
            case Deed.DefeatParty: Wound(members, leaving: 0); break;
            case Deed.WeakenEnemies: Wound(enemies, leaving: 1); break;
            case Deed.WeakenParty: Wound(members, leaving: 1); break;
            case Deed.Charge:
                foreach (var unit in members) battle.SetChargePoint(unit.Object, float.MaxValue);
                break;
            case Deed.FillElements:
                for (var i = 0; i < 3; i++) battle.ChargeElementAttack(slotId: 1, level: 1);
                break;
            case Deed.Retry: EventDispatcher.I.RaiseEvent(new BattleDebugRetryEvent()); break;
        }
    }

    public void Offer()
    {
        World.Current.Overlay.AddPage("Battle", Draw);
        var switches = DriveSwitches.Current;
        switches.Add("Quest", Start);
        switches.Add("Stage", number => _stage = (int)number);
        switches.Add("Cleared", chapterId => ClearAsync(chapterId).Forget("Clearing a quest"));
        switches.Add("ClearedUpTo", chapterId => ClearStoryAsync(container, chapterId).Forget("Clearing the story"));
        switches.Add("Seed", seed => BattleRandom.FixedSeed = (int)seed);
        // The quest's setting is written even when no battle runs, and a battle that does run is
        // told as well.
        switches.Add<BattleAutoMode>("Auto", mode =>
        {
            container.Resolve<UserInfo>().currentQuestInfo.AutoMode = mode;
            BattleManager.Instance?.AutoMode = mode;
        });
        switches.Add("Party", level =>
        {
            var quick = container.Create<QuickBattle>();
            // True sorts after false, so descending order puts the leader first, and the stable
            // sort keeps the others in table order. Six fill the three main places and the three
            // sub places. If no id matches the leader, the first six of the table go.
            quick.LendPartyAsync(quick.Fighters.OrderByDescending(id => id == _leader).Take(6), (int)level)
                .Forget("Lending a party");
        });
        switches.Add("Leader", characterId => _leader = characterId);
        switches.Add<Deed>("Battle", Do);
        // As with other on/off switches here, any number but zero means on.
        switches.Add("UnitState", isOn => DebugUnitState.ShowAll(isOn != 0));
        BattleVolumes.Offer(switches);
        DebugEnemyActionGui.Offer(switches);
        Rehearsal.Offer(container);
    }

    /// <summary>Those on the field take it as a blow, and fall as from one.</summary>
    private static void Wound(IEnumerable<UnitController> units, int leaving)
    {
        // Copied first, because the query reads the battle's own lists, and a unit that falls
        // could change them during the loop.
        foreach (var unit in units.ToArray())
        {
            // With 500 HP and leaving 1 the damage is 499, and with leaving 0 it is 500.
            var damage = unit.Parameters.CurrentHp - leaving;
            // Weakening, and units that are not active, change the number directly. The others get
            // a real blow, which is marked to count even while they are invincible.
            if (leaving > 0 || !unit.Object.IsActive) unit.Parameters.OnDamage(damage);
            else unit.AddDamage(new InstantDamage(damage, unit.Position) { IgnoreInvincible = true });
        }
    }

    private void Start(long chapterId) => StartAsync(chapterId).Forget("Starting a quest");

    private async Task StartAsync(long chapterId)
    {
        // Home forgets on arrival what was chosen, so a jump that is under way must end first.
        var cover = container.Resolve<UIFade>().canvasGroup;
        await Wait.Until(() => !cover.BlocksTouches, cover.Object.Lifetime);
        await container.Create<QuickBattle>().StartAsync(chapterId);
        var quest = container.Resolve<UserInfo>().currentQuestInfo;
        // With three stages, a wish for 5 gives index 2 and a wish for 0 gives index 0. The upper
        // bound is at least 1, since Clamp throws if it lies below the lower one, as it would for
        // a quest without stages.
        quest.GoToStage(Math.Clamp(_stage, 1, Math.Max(quest.stages?.Length ?? 0, 1)) - 1);
    }

    private async Task ClearAsync(long chapterId)
    {
        await container.Create<QuickBattle>().ClearAsync(chapterId);
        var quest = container.Resolve<UserInfo>().currentQuestInfo;
        // Leads to the screen that fits the kind of quest just cleared: tower, abyss or the choice
        // of chapters.
        World.Current.Messages.Publish(new OutGameTransition(
            quest.IsQuestTower ? UIIndex.Tower : quest.IsAbyss ? UIIndex.Abyss : UIIndex.QuestChapterSelect));
    }

    private void Draw(Gui gui)
    {
        if (BattleManager.Instance is null)
        {
            _chapter = gui.TextField("Chapter", _chapter);
            if (gui.Button("Start") && long.TryParse(_chapter, out var chapterId)) Start(chapterId);
            return;
        }
        // The filter draws the buttons, so a deed is done right after its button is drawn and
        // before the next one is.
        foreach (var deed in Enum.GetValues<Deed>().Where(deed => gui.Button($"{deed}"))) Do(deed);
        if (gui.Button("Statuses over units")) DebugUnitState.ShowAll(!DebugUnitState.AreShown);
        if (gui.Button("Enemy Action")) DebugEnemyActionGui.CreateInstance();
        if (gui.Button("Damage numbers")) DebugUtiles.HideUIBattleDamage();
        if (gui.Button("Messages")) DebugUtiles.HideUIBattleCockpitMessageBar();
        BattleVolumes.Draw(gui);
    }

    /// <summary>All chapters of the main story up to this one, and then home.</summary>
    private static async Task ClearStoryAsync(Container container, long lastChapterId)
    {
        var (quick, chapters) = (container.Create<QuickBattle>(), container.Resolve<QuestChapterRepository>());
        var story = chapters.GetsSync(chapter => chapter is
        {
            Difficulty: QuestChapterDifficulty.Normal, QuestEpisode.EpisodeType: QuestEpisodeType.Main,
        });
        // Its last quest has a lower id than the one before.
        var inOrder = story.OrderBy(chapter => chapter.masterChapter.MasterQuestEpisodeId)
            .ThenBy(chapter => chapter.ChapterNumber).ToList();
        // FindIndex gives -1 for an unknown id, so the count becomes 0 and nothing is cleared. The
        // third chapter has index 2 and gives 3, itself included.
        var count = inOrder.FindIndex(chapter => chapter.MasterQuestChapterId == lastChapterId) + 1;
        foreach (var chapter in inOrder.Take(count))
        {
            // One after another, in story order. Chapters already cleared are left out, as
            // ClearAsync would pay for another run.
            if (!chapter.IsCleared) await quick.ClearAsync(chapter.MasterQuestChapterId);
        }
        World.Current.Messages.Publish(new OutGameTransition(UIIndex.Home));
    }
}
