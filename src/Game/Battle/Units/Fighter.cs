namespace Tarnel.Battle;

/// <summary>What characters and enemies share: trees, reactions, sounds, and a body that takes up room.</summary>
public abstract class Fighter : UnitController
{
    private const float SidestepSpeed = 0.012f;

    /// <summary>Its voices first, then its sounds.</summary>
    protected abstract string?[] CueSheets { get; }

    public List<string> GetCueSheets() => [.. CueSheets.OfType<string>().Where(static sheet => sheet.Length > 0)];
    [Spare] public Task LoadCueSheets() => SoundManager.Instance.PreLoadAsync(GetCueSheets());
    [Spare] public void UnloadCueSheets() => SoundManager.Instance.UnloadPreloadSound(GetCueSheets());

    public override ISoundHandler? PlayVoice(string cueName, bool ignoreVolumeOffset) =>
        PlayInPlace(cueName, GetSoundVolume(ignoreVolumeOffset));

    /// <summary>Only a boss is heard while the units stand still: it makes its entrance then.</summary>
    public override ISoundHandler? PlaySe(string cueName, bool ignoreVolumeOffset) =>
        PlayInPlace(cueName, IsPaused && !this.IsBoss ? 0 : PartVolume * GetSoundVolume(ignoreVolumeOffset));

    protected override void OnPostUpdate()
    {
        ForgetFrame();
        this.QueueReactions();
    }

    protected override void OnLateUpdate()
    {
        UpdatePrevPosition();
        CollisionCollection.Clear();
        this.ClearAttackCollection();
    }

    protected override void OnDisable()
    {
        this.ClearHitDamageCollection();
        this.ExitForceAction();
        HitStopTime = 0;
    }

    /// <summary>
    /// Those of one side never block each other; who isn't busy drifts into the depth until both are seen.
    /// </summary>
    protected void MakeRoomFor(UnitController friend)
    {
        if (UnitState is not (UnitState.Wait or UnitState.Move) || DisableParametersUpdate || friend.IsDead) return;
        var away = Position.Z != friend.Position.Z
            ? Position.Z - friend.Position.Z
            : Object.SiblingIndex - friend.Object.SiblingIndex;
        this.MoveInternal(Vector3.UnitZ * MathF.CopySign(SidestepSpeed, away));
    }
}
