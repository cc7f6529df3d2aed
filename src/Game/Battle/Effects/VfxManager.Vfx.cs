/*
 * Ties one instance rented from a pool to the controllers that play it. The instance is rented on
 * construction, started by Play and handed back by Finish, which also clears the reference, so
 * that a finished effect no longer matches Is. A Unique effect can have several controllers and
 * stops when the last one leaves. Advance counts the time and tells the manager when to drop the
 * effect from its list.
 */
namespace Tarnel.Battle;

public sealed partial class VfxManager
{
    /// <summary>One playing effect, and those who play it.</summary>
    public sealed class Vfx(MasterEffect row, KVFXInstancePool pool, bool isTimelineEffect)
    {
        private readonly List<EffectController> _references = new(1);
        private float _destroyTime;

        public MasterEffect VfxData => row;

        /// <summary>None once it has finished.</summary>
        public KVFXInstance? VfxInstance { get; private set; } = pool.Rent();

        public bool IsTimelineEffect => isTimelineEffect;
        public IReadOnlyList<EffectController> References => _references;
        public float Elapsed { get; private set; }
        public float DestroyTime => _destroyTime > 0 ? _destroyTime : row.DestoryTime;

        /// <summary>Whether a stop also gives its instance back.</summary>
        public bool Destroy { get; set; }

        public void Play(EffectController controller)
        {
            if (!VfxInstance.Exists()) return;
            // A Unique effect that already plays for someone isn't placed or started again; the
            // controller joins it and its time restarts.
            if (!row.Unique || _references.Count == 0 || !VfxInstance.IsPlaying)
            {
                if (row.BindTarget) SetBindTarget(controller);
                else VfxInstance.Transform.Position = (controller.FindBinder("Center") ?? controller.Transform)
                    .Position;
                VfxInstance.DrawLayer = row.DrawLayer;
                VfxInstance.Play();
                Trigger(row.KickTrigger);
            }
            if (!_references.Contains(controller)) _references.Add(controller);
            (Elapsed, _destroyTime) = (0, 0);
        }

        /// <summary>Whether it has finished by that.</summary>
        public bool Stop(EffectController controller)
        {
            while (_references.Remove(controller)) { }
            if (row.Unique && _references.Count > 0) return false;
            if (Destroy) ForceDestroy();
            else VfxInstance?.Stop();
            // False keeps an effect that was merely stopped in the manager's list, where ReplayVfx
            // can find it.
            return Destroy;
        }

        public void Trigger(string? name) => VfxInstance?.KickTrigger(name);
        public void Trigger(int number) => VfxInstance?.KickTrigger(number);

        public void ForceDestroy()
        {
            if (VfxInstance.Exists()) VfxInstance.Stop();
            Finish();
        }

        /// <summary>
        /// Holds until the next Play, which zeroes it. With 0.2 against a row's 5, the effect ends
        /// after 0.2 seconds; with 0, the row's own time counts again from the start.
        /// </summary>
        public void ReserveDestroy(float seconds) => (_destroyTime, Elapsed) = (seconds, 0);

        public void Finish()
        {
            if (VfxInstance is { } instance) pool.Return(instance);
            VfxInstance = null;
        }

        public void SetBindTarget(EffectController controller)
        {
            // Without an instance the comparison with null is false, so the loop doesn't run.
            for (var i = 0; i < VfxInstance?.BindPoints.Count; i++)
            {
                var point = VfxInstance.BindPoints[i];
                point.Target = controller.FindBinder(point.Object.Name) ?? controller.Transform;
            }
        }

        internal bool Is(long effectMasterId) => row.MasterEffectId == effectMasterId && VfxInstance is not null;
        internal bool BelongsTo(EffectController controller) => row.World || _references.Contains(controller);

        /// <summary>False once it has finished.</summary>
        internal bool Advance(float seconds)
        {
            // A time of 0 never runs out: Elapsed isn't even counted then.
            if (DestroyTime > 0 && (Elapsed += seconds) >= DestroyTime) ForceDestroy();
            return VfxInstance.Exists();
        }
    }
}
