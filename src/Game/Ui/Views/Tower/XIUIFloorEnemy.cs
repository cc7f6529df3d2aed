namespace VkoUI;

/// <summary>Who waits on the floor in focus, before its scenery, and what he is weak to.</summary>
public sealed partial class XIUIFloorEnemy : XIUICustomBase
{
    [Part] public readonly XIUILoadAssetImage enemyBackground;
    [Part] public readonly XIUIEnemyAttributeType enemyAttributeType;
    [Field] private readonly XIUILoadSceneObjectRender _unitPreview;
    [Field] private readonly ClipPlayer _stand;
    [Field] private readonly SceneObject _noWeakness;

    /// <summary>Metres from the middle of the preview to its top.</summary>
    [Field] private readonly float _creatureSize = 1, _bossSize = 2;

    public override void OnSet()
    {
        _noWeakness.ActiveSelf = entity.enemyAttributeType.attributeNumList is [];
        // The camera is aimed when a figure arrives.
        _unitPreview.orthographicSize = (entity.isBoss ? _bossSize : _creatureSize) / entity.scaleFactor;
        _unitPreview.Set(entity.unitPreview);
        _stand.Play("In");
    }

    /// <summary>He steps back while the list moves.</summary>
    public void HideEnemyInfo() => _stand.Play("Out");

    public partial class Entity
    {
        public string? unitPreview;
        public float scaleFactor = 1;
        public bool isBoss;
    }
}
