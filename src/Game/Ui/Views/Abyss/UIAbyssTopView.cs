namespace VkoUI;

public sealed partial class UIAbyssTopView : UIClassBase
{
    [Part] public readonly XIUIButtonExtends exchangeButton, rewardInfoButton, detailButton, helpButton;
    [Part] public readonly XIUIText title, period;
    [Part] public readonly XIUIAbyssQuestEnemyInfo enemyInfo;
    [Part] public readonly XIUIAbyssQuestCollection collection;
    [Field] private readonly SceneObject _mouth;

    public override void OnSet()
    {
        (enemyInfo.Object.ActiveSelf, _mouth.ActiveSelf) = (collection.IsChoosing, !collection.IsChoosing);
        if (collection.IsChoosing) collection.SlideIn();
    }

    protected override void OnFirstSet() => collection.ScrollStarted += enemyInfo.enemy.HideEnemyInfo;
}
