namespace VkoUI;

/// <summary>Experience that counts up through levels, on the object of its gauge.</summary>
public sealed class XIUIExpGauge : XIUIGage, IPart<CountupGageDataComponent.Entity?>
{
    private CountupGageDataComponent Count => Get<CountupGageDataComponent>()!;

    public void Set(CountupGageDataComponent.Entity? entity) => Set(entity, cleanEntity: true);

    /// <param name="levelUp">Hears how many levels have been gained, whenever that has grown.</param>
    public Task CountAsync(Action<int> levelUp, CancellationToken skip)
    {
        var (count, told) = (Count, 0);
        count.Play();
        return Wait.Until(
            () =>
            {
                var gained = count.entity.maxList.Count(bound => bound > count.entity.from && bound <= count.Current);
                if (gained > told) levelUp(told = gained);
                return !count.animationModule.IsCounting;
            },
            skip);
    }

    public void ShowEnd() => Count.Last();
}
