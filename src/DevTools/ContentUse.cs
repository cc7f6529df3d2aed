/*
 * Builds a usage report out of the master tables, the battle timelines and the stage templates.
 * For each topic, Open first lists the kinds that could occur, and Count then adds the names of
 * users to them, so that kinds left with no user are the unused ones. The constructor covers what
 * the tables tell; OfAllAsync adds signals and gimmicks, which need documents to be loaded.
 * UsedOf, UnusedOf and ToString only read the result.
 */
using System.Text;

namespace Tarnel;

/// <summary>
/// Counts what the content uses of all that battles can do: each kind, and by what. A kind that nobody uses is one that
/// no player has seen.
/// </summary>
public sealed class ContentUse
{
    /// <summary>
    /// Topic, then kind, then the names of its users. A kind with an empty set is known but unused.
    /// Users are a set, so one that has a kind several times is listed once.
    /// </summary>
    private readonly Dictionary<string, SortedDictionary<string, SortedSet<string>>> _topics = [];
    private readonly Masters _tables = Masters.OpenedOnDemand(GameServices.Get<TableReader>());
    private readonly AssetStore _assets = GameServices.Get<AssetStore>();

    /// <summary>What gives each group of efficacies.</summary>
    private readonly ILookup<long, string> _givers;

    private ContentUse()
    {
        // Made a list because it is gone through twice, for the givers and for the conditions.
        var passives = PassiveSkills().ToList();
        // Has to be filled before CountEfficacies, which looks up there who gives a group.
        _givers = Givers(passives).ToLookup(giver => giver.Group, giver => giver.Name);
        CountConditions(passives);
        CountEfficacies();
        CountQuests();
    }

    /// <summary>With the timelines and the fields of a content folder.</summary>
    public static async Task<ContentUse> OfAllAsync(ContentFolder content)
    {
        // The constructor has already counted the tables; the two steps after it only add topics
        // of their own.
        var use = new ContentUse();
        await use.CountSignalsAsync(content);
        await use.CountGimmicksAsync(content);
        return use;
    }

    public IReadOnlyList<string> UsedOf(string topic) => NamesOf(topic, isUsed: true);
    public IReadOnlyList<string> UnusedOf(string topic) => NamesOf(topic, isUsed: false);

    public override string ToString()
    {
        var text = new StringBuilder();
        foreach (var (topic, kinds) in _topics)
        {
            // For a topic with ten kinds, three of them with users, this gives "3 of 10", followed
            // by a line for each of the three and one line that joins the other seven.
            text.AppendLine($"{topic}: {UsedOf(topic).Count} of {kinds.Count}");
            foreach (var (kind, users) in kinds.Where(kind => kind.Value.Count > 0))
                text.AppendLine($"  {kind,-32} {string.Join(", ", users)}");
            if (UnusedOf(topic) is { Count: > 0 } unused) text.AppendLine($"  unused: {string.Join(", ", unused)}");
        }
        return text.ToString();
    }

    /// <summary>
    /// The comparison with zero binds first, so this reads as (Count &gt; 0) == isUsed. A topic
    /// that was never opened throws.
    /// </summary>
    private string[] NamesOf(string topic, bool isUsed) =>
        [.. _topics[topic].Where(kind => kind.Value.Count > 0 == isUsed).Select(kind => kind.Key)];

    /// <summary>
    /// Kinds are keyed by their text, and two with the same text throw, so callers have to pass
    /// distinct ones. Opening a topic again would drop its counts.
    /// </summary>
    private void Open<T>(string topic, IEnumerable<T> kinds) =>
        _topics[topic] = new(kinds.ToDictionary(kind => $"{kind}", _ => new SortedSet<string>()));

    private void Count(string topic, object kind, string user)
    {
        // Kinds that Open didn't list are passed over silently. Callers rely on this: they count
        // whatever they meet, and excluded or unrelated kinds fall out here. The topic itself must
        // have been opened.
        if (_topics[topic].TryGetValue($"{kind}", out var users)) users.Add(user);
    }

    /// <summary>Those that somebody or some place has.</summary>
    private IEnumerable<MasterPassiveSkill> PassiveSkills()
    {
        // Ids are gathered from characters, weapons, memory gems, titles, quest chapters and
        // efficacies that refer to a passive skill. A source left out here would make its skills,
        // and the conditions and efficacies they bring, look unused.
        long[] ids =
        [
            .. _tables.Character.DataList.SelectMany(row => new[]
                { row.MasterPassiveSkillId1, row.MasterPassiveSkillId2, row.MasterPassiveSkillId3 }),
            .. _tables.Weapon.DataList.Select(row => row.MasterPassiveSkillId),
            .. _tables.MemoryGemPassiveSkill.DataList.Select(row => row.MasterPassiveSkillId),
            .. _tables.Title.DataList.Select(row => row.MasterPassiveSkillId),
            .. _tables.QuestChapter.DataList.SelectMany(RulesOf),
            .. _tables.EfficacyCommon.DataList.Where(row => row.EfficacyCommonType == EfficacyCommonType.PassiveSkill)
                .Select(row => row.LongValue1),
        ];
        // Many owners share a skill, so each id is looked up once; ids without a row give null,
        // which OfType drops.
        return ids.Distinct().Select(_tables.PassiveSkill.Find).OfType<MasterPassiveSkill>();
    }

    /// <summary>
    /// A group may appear several times with different names, and the lookup made from this keeps
    /// them all. A skill level whose skill has no row is named by its id, as in "special attack
    /// 12". Labels are treated as group ids.
    /// </summary>
    private IEnumerable<(long Group, string Name)> Givers(IEnumerable<MasterPassiveSkill> passives) =>
    [
        .. passives.Select(row => (row.MasterEfficacyGroupId, row.Name)),
        .. _tables.BattleItem.DataList.Select(row => (row.MasterEfficacyGroupId, row.Name)),
        .. _tables.SkillLevel.DataList.Select(row =>
            (row.EfficacyGroupId, _tables.Skill.Find(row.SkillId)?.Name ?? $"special attack {row.SkillId}")),
        .. _tables.Attack.DataList.Select(row => (row.MasterEfficacyGroupId, $"attack {row.MasterAttackId}")),
        .. _tables.EfficacyLabelCharacter.DataList.Select(row => ((long)row.EfficacyLabel1, "a character's label")),
        .. _tables.EfficacyLabelEnemy.DataList.Select(row => ((long)row.EfficacyLabel1, "an enemy's label")),
    ];

    private void CountConditions(IEnumerable<MasterPassiveSkill> passives)
    {
        const string Topic = "Conditions";
        // The three types taken out never show up as unused, and rows that have them aren't
        // counted either.
        Open(Topic, Enum.GetValues<PassiveSkillConditionType>().Except(
            [PassiveSkillConditionType.Invalid, PassiveSkillConditionType.LimitedEvent, PassiveSkillConditionType.Timer]));
        foreach (var skill in passives)
        {
            // A skill has up to three conditions; ids that lead to no row are dropped below.
            long[] conditions =
            [
                skill.MasterPassiveSkillConditionId1, skill.MasterPassiveSkillConditionId2,
                skill.MasterPassiveSkillConditionId3,
            ];
            foreach (var row in conditions.Select(_tables.PassiveSkillCondition.Find).OfType<MasterPassiveSkillCondition>())
                Count(Topic, row.PassiveSkillConditionType, skill.Name);
        }
    }

    private void CountEfficacies()
    {
        // A type belongs to the topic only if Create makes an efficacy for it. An enum value that
        // yields null is therefore not reported as unused.
        Open("Common efficacies", Enum.GetValues<EfficacyCommonType>()
            .Where(type => CommonEfficacy.Create(new CommonEfficacyData { Type = type }, null) is not null));
        // Shared by two topics and the loop over items below, hence a list.
        var ailments = Enum.GetValues<EfficacyAilmentType>()
            .Where(type => AilmentEfficacy.Create(new AilmentEfficacyData { Type = type }, null) is not null).ToList();
        Open("Ailments", ailments);
        Open("Ailments that an item ends", ailments);
        foreach (var group in _tables.EfficacyGroup.DataList)
        {
            foreach (var (category, _, id) in group.Slots())
            {
                // A group that no giver names yields an empty sequence, so its efficacies gain no
                // user from it.
                foreach (var giver in _givers[group.MasterEfficacyGroupId]) Count(category, id, giver);
            }
        }
        foreach (var item in _tables.BattleItem.DataList)
        {
            // What the item's own group does in the common category. An item without a group gives
            // an empty list, and a slot without a row gives a null that matches nothing below.
            var cures = _tables.EfficacyGroup.Find(item.MasterEfficacyGroupId)?.Slots()
                .Where(slot => slot.Category == EfficacyCategory.Common)
                .Select(slot => _tables.EfficacyCommon.Find(slot.Id)?.EfficacyCommonType).ToList() ?? [];
            // Cures and ailments are matched by the names of their enum values: ailment X is ended
            // by a cure called RecoveryX, or by RecoveryAilmentAll. Renaming a value in just one
            // of the enums would quietly lose the match.
            foreach (var ailment in ailments.Where(ailment => cures.Contains(EfficacyCommonType.RecoveryAilmentAll)
                || cures.Exists(cure => $"{cure}" == $"Recovery{ailment}")))
            {
                Count("Ailments that an item ends", ailment, item.Name);
            }
        }
    }

    private void Count(EfficacyCategory category, long id, string giver)
    {
        // Turns a slot's id into the type of its row. Slots of other categories, and ids without a
        // row, count for nothing.
        if (category == EfficacyCategory.Common && _tables.EfficacyCommon.Find(id) is { } common)
            Count("Common efficacies", common.EfficacyCommonType, giver);
        if (category == EfficacyCategory.Ailment && _tables.EfficacyAilment.Find(id) is { } ailment)
            Count("Ailments", ailment.EfficacyAilmentType, giver);
    }

    private void CountQuests()
    {
        const string Ends = "Ends of stages", Rules = "Rules of quests";
        Open(Ends, Enum.GetValues<StageClearCondition>().Except([StageClearCondition.Invalid]));
        // Passive skills that chapters carry as rules stand beside four restrictions read from
        // other columns. Distinct is needed since chapters can share a rule and Open throws on a
        // repeated name.
        Open(Rules, _tables.QuestChapter.DataList.SelectMany(RulesOf).Select(NameOf)
            .Concat(["Leaders only", "No items", "Some items not", "No continue"]).Distinct());
        // Chapters without a stage group are skipped, though their rules were listed above; a rule
        // that only such chapters have is therefore shown as unused.
        foreach (var chapter in _tables.QuestChapter.DataList.Where(row => row.MasterQuestStageGroupId != 0))
        {
            var name = chapter.Name;
            foreach (var stage in _tables.QuestStage.DataList)
            {
                // Chapters that share a stage group each count as users of its stages' conditions.
                if (stage.MasterQuestStageGroupId == chapter.MasterQuestStageGroupId)
                    Count(Ends, stage.StageClearCondition, name);
            }
            foreach (var rule in RulesOf(chapter)) Count(Rules, NameOf(rule), name);
            if (chapter.PartyType == PartyConditionType.MainOnly) Count(Rules, "Leaders only", name);
            if (chapter.CanUseItem == 0) Count(Rules, "No items", name);
            if (chapter.MasterQuestUnuseItemGroupId != 0) Count(Rules, "Some items not", name);
            if (chapter.CanContinue == 0) Count(Rules, "No continue", name);
        }

        string NameOf(long rule) => _tables.PassiveSkill.Require(rule).Name;
    }

    /// <summary>
    /// Zero marks an empty slot, so a chapter yields between none and three ids.
    /// </summary>
    private static IEnumerable<long> RulesOf(MasterQuestChapter chapter) =>
        new[] { chapter.MasterPassiveSkillId, chapter.MasterPassiveSkillId2, chapter.MasterPassiveSkillId3 }
            .Where(id => id != 0);

    private async Task CountSignalsAsync(ContentFolder content)
    {
        const string Topic = "Signals";
        // Found by reflection, so a new signal class in that assembly joins the topic by itself.
        Open(Topic, typeof(BulletSignal).Assembly.GetTypes().Where(IsSignal).Select(type => type.Name));
        foreach (var address in Addresses(content, "timelines/Battle", "*.json"))
        {
            using var set = _assets.Load<TimelineSet>(address);
            // Takes every marker in the set; Count drops those whose type isn't a listed signal.
            foreach (var marker in (await set).Timelines.SelectMany(TimelineParts.Of).OfType<Marker>())
                Count(Topic, marker.GetType().Name, Path.GetFileName(address));
        }

        static bool IsSignal(Type type)
        {
            // Climbs the base types, because the generic base is open here and IsSubclassOf
            // wouldn't match a closed one. A class derived from FrameSignal<T> is found at the
            // first step, one derived from that class at the second. Abstract types start at null
            // and so are no signals.
            for (var at = type.IsAbstract ? null : type.BaseType; at is not null; at = at.BaseType)
            {
                if (at.IsGenericType && at.GetGenericTypeDefinition() == typeof(FrameSignal<>)) return true;
            }
            return false;
        }
    }

    private async Task CountGimmicksAsync(ContentFolder content)
    {
        const string Topic = "Gimmicks";
        // Gimmicks come from two base classes, and only classes that can be instantiated are
        // listed.
        Open(Topic, typeof(Gimmick).Assembly.GetTypes()
            .Where(type => !type.IsAbstract && (type.IsSubclassOf(typeof(Gimmick)) || type.IsSubclassOf(typeof(ObstacleGimmick))))
            .Select(type => type.Name));
        foreach (var address in Addresses(content, "stages", "*.xml").Where(address => !address.EndsWith("Samples")))
        {
            using var template = _assets.Load<Template>(address);
            // Goes through components of any type, leaving it to Count to ignore those that aren't
            // gimmicks.
            foreach (var part in (await template).Root.GetBelow<Component>())
                Count(Topic, part.GetType().Name, Path.GetFileName(address));
        }
    }

    /// <summary>
    /// Makes addresses as the store takes them: relative to the first content path, with forward
    /// slashes and no extension, so "stages/a/b.xml" becomes "stages/a/b". A missing folder throws.
    /// </summary>
    private static IEnumerable<string> Addresses(ContentFolder content, string folder, string pattern) =>
        Directory.EnumerateFiles(Path.Combine(content.Paths[0], folder), pattern, SearchOption.AllDirectories)
            .Select(file => Path.ChangeExtension(Path.GetRelativePath(content.Paths[0], file).Replace('\\', '/'), null));
}
