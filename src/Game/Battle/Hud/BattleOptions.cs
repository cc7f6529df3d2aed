namespace Tarnel.Battle;

public static class BattleOptions
{
    /// <summary>Has camera, cut-ins and taps follow the player's options.</summary>
    public static void ApplyToBattle(this UserSettings settings)
    {
        if (BattleManager.Instance is not { } battle || VirtualCameraManager.Instance is not { } camera) return;
        var isFree = settings.IsBattleCameraPositionFree();
        camera.SetCameraMode(isFree ? VirtualCameraManager.CameraMode.Free : VirtualCameraManager.CameraMode.Dynamic);
        if (isFree) camera.SetUserZoom(float.Lerp(camera.MinZoom, camera.MaxZoom, 1 - settings.BattleCameraZoom));
        CutinManager.DisableMagicSpecial = !settings.BattleElementAttackCutIn;
        CutinManager.DisableSpecialAttack = !settings.BattleSpecialAttackCutIn;
        battle.AttackByTapScreen = settings.AttackByTapScreen;
    }
}
