/*
 * Checks that what timelines name really exists, and hands each fault to the callback instead of
 * throwing. Check looks at one timeline set alone and covers ids, cues and names of timelines.
 * CheckUnitsAsync goes from the tables to each unit's template and covers what depends on the
 * unit: labels, skills and the parts that tracks act on. Both get their references from
 * ReferencesOf, which pairs a value with the node it was written in, so that a fault points at its
 * source.
 */
using System.Collections;
using Tarnel.Engine.Sound;

namespace Tarnel;

/// <summary>
/// Follows what the markers and clips of battle timelines refer to: ids and cues once, labels for each character, enemy
/// and bullet that plays them.
/// </summary>
/// <param name="fail">Gets each fault, at the line of the field that has it.</param>
public sealed class TimelineCheck(AssetStore assets, Masters tables, SoundKeyTable cues, Action<DocumentException> fail)
{
    /// <summary>With the tables and the sounds of the running game.</summary>
    public static async Task<TimelineCheck> CreateAsync(AssetStore assets, Action<DocumentException> fail)
    {
        using var cues = GameServices.Get<AssetStore>().Load<SoundKeyTable>(SoundKeyTable.Address);
        return new TimelineCheck(assets, Masters.OpenedOnDemand(GameServices.Get<TableReader>()), await cues, fail);
    }

    public void Check(TimelineSet set)
    {
        // Only a plain false is a fault. Null means that the reference can't be judged here, as
        // with labels, which CheckUnitAsync judges.
        foreach (var (to, value, node) in ReferencesOf(set))
        {
            if (Exists(to, value, set) == false) fail(node.Error($"there is no {to} \"{value}\""));
        }
    }

    /// <param name="isShipped">Whether the content has a file, so that a part of it can be checked alone.</param>
    public async Task CheckUnitsAsync(Func<string, bool> isShipped)
    {
        // Characters without a weapon type are left out, so they need no template.
        IEnumerable<(string Table, long Id, string? Template)> units =
        [
            .. tables.Character.DataList.Where(row => row.WeaponType != WeaponType.None)
                .Select(row => ("Character", row.MasterCharacterId, row.AssetPath)),
            .. tables.Enemy.DataList.Select(row => ("Enemy", row.MasterEnemyId, row.AssetPath)),
            .. tables.Bullet.DataList.Select(row => ("Bullet", row.MasterBulletId, row.Template)),
        ];
        foreach (var (kind, id, address) in units)
        {
            var rows = $"master/Master{kind}.json";
            // A unit whose template is there is checked through it. Otherwise the fault belongs to
            // the table, and is told only if the table's file is among the content under check; a
            // part checked alone thus doesn't complain of templates outside it.
            if (isShipped(address + ".xml")) await CheckUnitAsync(kind, id, address!);
            else if (isShipped(rows))
                fail(new(rows, await LineOfAsync(rows, id), $"there is no template \"{address}\""));
        }
        const string images = "master/MasterCharacterImage.json";
        foreach (var row in tables.CharacterImage.DataList.Where(row => !isShipped(row.CardPath + ".xml")))
        {
            if (isShipped(images))
                fail(new(images, await LineOfAsync(images, row.MasterCharacterImageId), $"there is no {row.CardPath}.xml"));
        }
    }

    private async Task CheckUnitAsync(string kind, long id, string address)
    {
        using var template = assets.Load<Template>(address);
        try
        {
            await template;
        }
        catch (DocumentException)
        {
            // The check of all documents reports it.
            return;
        }
        if (template.Value!.Root.Get<TimelineAnimator>()?.Source is not { } set)
        {
            fail(new DocumentException(address + ".xml", 1, "it has no TimelineAnimator with a source"));
            return;
        }
        foreach (var (to, value, node) in ReferencesOf(set))
        {
            // This relies on the order of Referent: from AttackLabel on, a member that holds text
            // is taken for a label. A new member that isn't one has to stand before it. A null
            // from HasLabel is passed over.
            if (value is string label && to >= Referent.AttackLabel && HasLabel(to, kind, id, label) == false)
                fail(node.Error($"Master{to}{kind} has no \"{label}\" for {id}"));
        }
        if (kind == "Character") await CheckSkillsAsync(id, set);
        foreach (var track in set.Timelines.SelectMany(timeline => timeline.Tracks))
        {
            // The track's fault is placed at its first clip, or else its first marker. A track
            // with neither has no place to point at and is skipped, as is one that names no part.
            var written = track.Clips.FirstOrDefault()?.Written ?? track.Markers.FirstOrDefault()?.Written;
            if (track.On != "" && written is not null && !HasPart(template.Value.Root, track.On))
                fail(written.Error($"{address} has no part \"{track.On}\""));
        }
    }

    /// <summary>A fighter whose skill has no timeline would pay for it and do nothing.</summary>
    private async Task CheckSkillsAsync(long id, TimelineSet set)
    {
        const string skills = "master/MasterSkill.json";
        var levels = tables.SkillLevel.MasterSkillLevelGroupIdIndexer[tables.Character.Require(id).MasterSkillLevelGroupId];
        // Levels of one group may share a skill, so Distinct reports it once. OfType drops the
        // levels whose skill isn't in the table.
        foreach (var skill in levels.Select(level => tables.Skill.Find(level.SkillId)).OfType<MasterSkill>().Distinct())
        {
            if (set.Find(skill.AnimationName ?? "") is null)
            {
                fail(new(skills, await LineOfAsync(skills, skill.MasterSkillId),
                    $"{set} has no timeline \"{skill.AnimationName}\""));
            }
        }
    }

    private static bool HasPart(SceneObject root, string name) => root.FindDeep(name) is not null;

    /// <summary>Nothing is known of a label without its unit.</summary>
    private bool? Exists(Referent to, object value, TimelineSet set) => (to, value) switch
    {
        (Referent.Effect, long id) => tables.Effect.Find(id) is not null,
        (Referent.Bullet, long id) => tables.Bullet.Find(id) is not null,
        (Referent.Attack, long id) => tables.Attack.Find(id) is not null,
        (Referent.Damage, int id) => tables.Damage.Find(id) is not null,
        (Referent.EfficacyGroup, long id) => tables.EfficacyGroup.Find(id) is not null,
        (Referent.Message, long id) => tables.Message.Find(id) is not null,
        (Referent.DamageRate, long id) => tables.EnemyDamageRate.Find(id) is not null,
        (Referent.Cue, string cue) => cues.ExistsSoundKey(cue),
        (Referent.Timeline, string name) => set.Find(name) is not null,
        _ => null,
    };

    /// <summary>Nothing is known of the labels that a bullet takes from whoever fires it.</summary>
    private bool? HasLabel(Referent to, string kind, long id, string label)
    {
        // Null means unknown and an empty list means surely missing, so the order of the cases
        // matters. Attack labels come first because bullets have a table of their own for them;
        // any other label of a bullet is then unknown. What is left for a character, such as a
        // message label, falls to the empty list and counts as a fault.
        IEnumerable<object>? rows = (to, kind) switch
        {
            (Referent.AttackLabel, "Character") => tables.AttackLabelCharacter.DataList,
            (Referent.AttackLabel, "Enemy") => tables.AttackLabelEnemy.DataList,
            (Referent.AttackLabel, _) => tables.AttackLabelBullet.DataList,
            (_, "Bullet") => null,
            (Referent.BulletLabel, "Character") => tables.BulletLabelCharacter.DataList,
            (Referent.BulletLabel, _) => tables.BulletLabelEnemy.DataList,
            (Referent.EfficacyLabel, "Character") => tables.EfficacyLabelCharacter.DataList,
            (Referent.EfficacyLabel, _) => tables.EfficacyLabelEnemy.DataList,
            (Referent.VoiceLabel, "Character") => tables.VoiceLabelCharacter.DataList,
            (Referent.VoiceLabel, _) => tables.VoiceLabelEnemy.DataList,
            (_, "Enemy") => tables.MessageLabelEnemy.DataList,
            _ => [],
        };
        // A label is the name of a column. For the enemy 5 and the label "Slash", some row must
        // have a MasterEnemyId of 5 and a value set in its Slash property. Equals compares boxed
        // values, so the id column has to be a long as well.
        return rows?.Any(row => Equals(Column(row, $"Master{kind}Id"), id) && IsSet(Column(row, label)));

        // A column that doesn't exist reads as null, which IsSet counts as not set.
        static object? Column(object row, string name) => row.GetType().GetProperty(name)?.GetValue(row);
    }

    /// <summary>
    /// Zero is matched as int and as long, the two types that ids have here; a list counts as set.
    /// </summary>
    private static bool IsSet(object? value) => value is not (null or "" or 0 or 0L);

    /// <summary>
    /// A part that is neither a marker nor a clip has no written node, and so yields nothing.
    /// </summary>
    private static IEnumerable<(Referent To, object Value, DataNode Node)> ReferencesOf(TimelineSet set) =>
        set.Timelines.SelectMany(TimelineParts.Of)
            .SelectMany(part => ReferencesOf(part, (part as Marker)?.Written ?? (part as TrackClip)?.Written));

    /// <summary>
    /// Walks the marked fields of a part and goes down into lists. A field that isn't in the
    /// written node is skipped even if it holds a default, since there is no line to blame. Entries
    /// and written items are paired by index: the fields of the second entry are looked up in
    /// Items[1], so both lists must run in the same order.
    /// </summary>
    private static IEnumerable<(Referent, object, DataNode)> ReferencesOf(object part, DataNode? written)
    {
        foreach (var field in MarkedField.Of(part.GetType()))
        {
            if (written?.Find(field.Name) is not { } node || field.Get(part) is not { } value) continue;
            if (field.Mark is RefersAttribute refers && IsSet(value)) yield return (refers.To, value, node);
            if (value is not IList entries) continue;
            for (var i = 0; i < entries.Count; i++)
            {
                foreach (var inner in ReferencesOf(entries[i]!, node.Items[i])) yield return inner;
            }
        }
    }

    private async Task<int> LineOfAsync(string file, long id) => 1 + Math.Max(0, Array.FindIndex(
        System.Text.Encoding.UTF8.GetString(await assets.Source.ReadAsync(file)).Split('\n'),
        line => line.Contains($": {id}", StringComparison.Ordinal)));
}
