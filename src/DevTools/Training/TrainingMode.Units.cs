namespace Tarnel;

// Changing who fights, and playing single animations.
public sealed partial class TrainingMode
{
    private readonly List<UnitController> _posed = [];
    private bool _isReplacing;
    private int _enemyLevel;

    public static string GetMasterWeaponString(MasterWeapon weapon) =>
        $"{weapon.MasterWeaponId}: {weapon.Name}({weapon.WeaponType})";

    public string GetMasterCharacterString(MasterCharacter row) =>
        $"{_masters.Identity.Find(row.MasterIdentityId)?.Name}:{row.WeaponType}:R{(int)row.Rarity}:{row.Attribute}"
        + $":{row.MasterCharacterId}";

    /// <summary>Where a fighter's template for his kind of weapon is, one folder below his own.</summary>
    public static string GetWeaponTypeTemplatePath(MasterIdentity identity, MasterCharacter character)
    {
        var unit = $"{identity.NameEn}{GetVariationName(identity, character)}{character.WeaponType}";
        return $"{GetOutputPath(identity, character)}/{unit}/{unit}";
    }

    public static string GetOutputPath(MasterIdentity identity, MasterCharacter character)
    {
        var (name, variation) = (identity.NameEn, GetVariationName(identity, character));
        return $"Character/{name}/{name}{variation}/Field/{name}{variation}{character.WeaponType}";
    }

    /// <summary>What he wears, such as "Default".</summary>
    public static string GetVariationName(MasterIdentity identity, MasterCharacter character) =>
        character.AssetPath!.Split('/') is [_, _, var folder, ..] ? folder.Replace(identity.NameEn!, "") : "";

    public static string GetMasterEnemyString(MasterEnemy row) => $"{row.MasterEnemyId}:{row.Name}";

    public Task ChangePlayer(int slotId, MasterCharacter character) => ReplaceAsync(async () =>
    {
        var team = _battle.FindBattleTeamData(slotId)!;
        if (team.IsSwitching) throw new InvalidOperationException("Only one who is on the field can be replaced");
        using var template = WeaponTemplateOf(character);
        await team.ReplaceCurrentMain(character, template is null ? null : await template);
        var (data, unit) = (team.ActiveMember.Data, team.ActiveMember.Ctrl!);
        ForgetTargets();
        team.ResetInput();
        _battle.SetPlayerControllable(true);
        _battle.ResetFollowTargetCam();
        _battle.SetupBattleUiForPlayer(team);
        AttributeType[] elements =
            [data.AttributeType, data.Skill1?.AttributeType ?? 0, data.Skill2?.AttributeType ?? 0];
        foreach (var element in elements.Distinct()) ElementManager.Instance?.Instantiate(element);
        EventDispatcher.I.RaiseEvent(new BattleChangePartyInfo());
        if (_masters.Weapon.Find(data.DefaultWeaponId) is { } weapon)
            await WeaponUtils.AttachCharacterWeaponLocal(weapon, unit);
        await BulletSpawner.Instance!.Load(unit.RegisteredBulletIds());
        BattleCache.Instance.SetupSound(data.VoiceCueSheet, data.SeCueSheet);
        await BattleCache.Instance.LoadSound();
    });

    private Asset<Template>? WeaponTemplateOf(MasterCharacter character) =>
        _config.weaponPrefab && _masters.Identity.Find(character.MasterIdentityId) is { } identity
            ? _assets.Load<Template>(GetWeaponTypeTemplatePath(identity, character))
            : null;

    public Task ChangeWeapon(int slotId, MasterWeapon weapon) => ReplaceAsync(
        () => WeaponUtils.AttachCharacterWeaponLocal(weapon, _battle.FindBattleTeamData(slotId)!.ActiveMember.Ctrl));

    /// <summary>The enemies' curves begin at level 1.</summary>
    public Task LoadEnemyAsync(long enemyId, int level) => ReplaceAsync(async () =>
    {
        await EnemyHolder.Instance!.ReplaceEnemy(_masters.Enemy.Require(enemyId), Math.Max(level, 1));
        _enemyLevel = level;
        ForgetTargets();
        _battle.SetUpVisibleEnemyStatus(true);
        await BulletSpawner.Instance!.Load(Enemy!.RegisteredBulletIds());
    });

    /// <summary>One at a time, while the battle stands still; it goes on however that ends.</summary>
    private async Task ReplaceAsync(Func<Task> replace)
    {
        if (_isReplacing || BattleClocks.Root.Paused) return;
        (_isReplacing, _notice) = (true, "");
        _battle.TimeControl(true);
        try
        {
            BulletSpawner.Instance?.ForceFinishAll();
            await replace().During(Object.Lifetime);
            ApplySettings();
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            Log.Warning(_notice = e.Message);
        }
        finally
        {
            _isReplacing = false;
            if (this.Exists()) _battle.TimeControl(false);
        }
    }

    private void ForgetTargets()
    {
        foreach (var member in _battle.Members) member.Ctrl!.ClearTargetObject();
        Enemy?.ClearTargetObject();
    }

    private void PlayAnimation(UnitController unit, string id)
    {
        if (!unit.Exists() || unit.IsDead) return;
        unit.ClearHit();
        unit.ClearAttackTriggers();
        unit.AiCommandActions?.IsPaused = true;
        unit.TimelineAnimator.Play(id);
        if (!_posed.Contains(unit)) _posed.Add(unit);
    }

    /// <summary>A unit is its own master again when the chosen animation has ended.</summary>
    private void ReleasePosed()
    {
        for (var i = _posed.Count - 1; i >= 0; i--)
        {
            var unit = _posed[i];
            if (unit.Exists())
            {
                if (unit.TimelineAnimator is { IsPaused: false, IsLooped: false }) continue;
                unit.AiCommandActions?.IsPaused = false;
                if (unit is { IsDead: false, TimelineAnimator.IsPaused: true }) unit.SetIdleState();
            }
            _posed.RemoveAt(i);
        }
    }
}
