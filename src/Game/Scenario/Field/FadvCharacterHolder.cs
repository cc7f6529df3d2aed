using Tarnel.Engine.Figures;

namespace Tarnel.Fadv;

/// <summary>
/// Somebody whom timelines or the player move. The labels "Qvx" and "AnotherQvx" become the chosen hero and the other
/// one, so a scene is written once for both.
/// </summary>
public sealed class FadvCharacterHolder : FadvPerson
{
    private int _weaponId;
    private Task<FadvUnit>? _unit;
    private string? _forced;

    /// <summary>Whether the player walks with them.</summary>
    [Field] public bool ActiveInput { get; private set; }

    public FieldWalker? Walker { get; private set; }

    /// <summary>The fighter in them, for whom a timeline needs it.</summary>
    public FadvUnit? Unit { get; private set; }

    /// <summary>Holds their motions, as a script asks.</summary>
    public bool PauseFuncUpdate { get; set; }

    public bool VisibleShadow
    {
        get;
        set => Actor?.Get<Figure>()?.CastsShadow = field = value;
    } = true;

    // The player goes on breathing behind a dialog.
    protected internal override bool IsHeld =>
        PauseFuncUpdate || (!ActiveInput && FadvHolder.Instance?.IsPauseFadvCharacterHolder == true);

    public override async Task OnInitialize()
    {
        await base.OnInitialize();
        Object.GetOrAdd<FadvEventReceiver>();
        if (ActiveInput) Walker = Object.Add<FieldWalker>();
    }

    public Task<FadvUnit> GetUnitAsync() => _unit ??= MakeUnitAsync();

    /// <summary>Takes them out of the player's hands.</summary>
    public void SetActiveInput() => Walker?.activeInput = ActiveInput = false;

    /// <summary>Puts them on the nearest ground, with the camera that follows them.</summary>
    public void SetPosition(Vector3 place)
    {
        const float Reach = 5;
        Transform.Position = WalkableFloor.Current?.FindNearest(place, Reach, out var ground) == true ? ground : place;
        FadvHolder.Instance?.VirtualCamera?.Cut();
    }

    /// <param name="masterWeaponId">The key of a weapon in the dictionary; 0 for empty hands.</param>
    public void Hold(int masterWeaponId)
    {
        if (masterWeaponId == _weaponId) return;
        _weaponId = masterWeaponId;
        WeaponUtils.CleanUpWeapon(Actor);
        var weapons = LuaScriptManager.Instance.LuaDictionary?.WeaponDatas;
        if (weapons?.Find(weapon => weapon.Key == $"{masterWeaponId}") is { } held)
            WeaponUtils.EquipWeapon(held.WeaponType, held.WeaponPath, Actor).Forget("Arming a figure");
    }

    /// <summary>What the figure lacks, the fighter in it may have.</summary>
    protected override void Force(string motion)
    {
        _forced = motion;
        ForceAsync(motion).Forget("A fighter's motion in a field");
    }

    protected override void EndForced()
    {
        base.EndForced();
        if (_forced is not null && Unit?.Motion == _forced) Unit.LetGo();
        _forced = null;
    }

    private async Task ForceAsync(string motion)
    {
        var unit = await GetUnitAsync();
        await FadvHolder.Instance!.LoadEffectsAsync(unit.EffectIds(motion));
        if (_forced != motion) return;
        if (unit.Motion == motion)
            DefaultLogger.LogError(
                $"[OnFadvMotionEvent] 現在進行中のモーションと同じID({motion})を要求しているのでキャンセル");
        else if (!unit.Play(new FadvAnimationClip { AnimationId = motion, evaluateSoundSignal = true })) base.Force(motion);
    }

    private async Task<FadvUnit> MakeUnitAsync()
    {
        var unit = Object.Add<FadvUnit>();
        await unit.InitializeAsync(LuaScriptManager.Instance.LuaDictionary?.FindCharacter(Label));
        return Unit = unit;
    }
}
