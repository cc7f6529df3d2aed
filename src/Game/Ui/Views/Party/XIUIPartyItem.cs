namespace VkoUI;

/// <summary>The three battle items that a party takes along.</summary>
public sealed partial class XIUIPartyItem : XIUICustomBase
{
    [Part] public readonly XIUILoadAssetImage item1, item2, item3;
    [Part] public readonly XIUIButtonExtends detailsButton, editButton;

    [Field] private readonly SceneObject _bg1, _bg2, _bg3, _tutorialContainer;

    public override void OnSet()
    {
        editButton.isLock = entity.isLock;
        _bg1.ActiveSelf = !string.IsNullOrEmpty(entity.item1);
        _bg2.ActiveSelf = !string.IsNullOrEmpty(entity.item2);
        _bg3.ActiveSelf = !string.IsNullOrEmpty(entity.item3);
        _tutorialContainer.ActiveSelf = entity.isTutorial;
    }

    public partial class Entity
    {
        public bool isLock, isTutorial;
    }
}
