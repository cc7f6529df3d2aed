namespace VkoUI;

/// <summary>A value out of a maximum. Several images share the maximum and fill one after the other.</summary>
public sealed class DefaultGageDataComponent : GageDataComponentBase
{
    public Entity entity { get; private set; } = new();

    public override float par => entity.par;

    public override float GetPar(int index, int length) => Math.Clamp(entity.par * length - index, 0, 1);

    public void SetEntity(Entity given)
    {
        entity = given;
        given.gageUpdateCallBack = gageUpdateCallBack;
    }

    /// <summary>A change shows at once in the gauge that it was set to.</summary>
    public sealed class Entity
    {
        public Action? gageUpdateCallBack;

        public float value { get; set => Change(ref field, value); } = 1;
        public float max { get; set => Change(ref field, value); } = 1;

        public float par
        {
            get => max == 0 ? 0 : value / max;
            set => this.value = max * value;
        }

        private void Change(ref float number, float to)
        {
            number = to;
            gageUpdateCallBack?.Invoke();
        }
    }
}
