/*
 * Sets the camera's zoom and framing from the battle settings for the unit's weapon. Only a
 * controlled unit has an effect, and without settings for the weapon the camera stays as it is.
 */
using static Tarnel.Battle.UnitController;

namespace Tarnel.Battle;

/// <summary>How the camera follows whom the player leads.</summary>
public static class CharacterCamera
{
    extension(CharacterUnitController unit)
    {
        // A weapon type in SeenAs goes before the unit's own, unless it is None.
        private WeaponType CameraWeapon => unit.SeenAs == WeaponType.None ? unit.WeaponType : unit.SeenAs;

        public void ApplyDefaultCameraSetting(bool tween)
        {
            if (!unit.IsControlled || Settings is not { } settings) return;
            if (settings.GetCameraSetting(unit.CameraWeapon) is not { } camera)
            {
                DefaultLogger.LogWarning($"WeaponType {unit.CameraWeapon} : バトルセッティングに武器種のカメラ設定が登録されていません");
                return;
            }
            VirtualCameraManager.Instance?.ApplyWeaponCameraSetting(
                camera.DefaultZoom, tween ? settings.ZoomDuration : 0, settings.ZoomEaseType);
        }

        public void ApplyFramingCameraSetting(bool enable)
        {
            if (!unit.IsControlled || Settings?.GetCameraSetting(unit.CameraWeapon) is not { } camera) return;
            // Framing needs both the caller's wish and the weapon's setting; passing false turns
            // it off for any weapon that has settings.
            VirtualCameraManager.Instance?.ApplyFramingCameraSetting(enable && camera.UseFramingCamera);
        }
    }
}
