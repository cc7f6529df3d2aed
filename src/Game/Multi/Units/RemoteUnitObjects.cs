/*
 * Registers a builder for each of the two unit controllers, under the Template name that its
 * Instantiate passes to the room. A builder puts a view and the controller on the root object, and
 * AddPart hangs the synchronizers below it.
 */
namespace Tarnel;

/// <summary>How the objects of a battle's units are built on every machine of a room.</summary>
public static class RemoteUnitObjects
{
    public static void Register(RoomObjects objects)
    {
        objects.Register(RemoteCharacterUnitController.Template, static unit =>
        {
            unit.Add<RoomView>();
            unit.Add<RemoteCharacterUnitController>();
            AddPart<CharacterParameterSynchronizer>(unit);
            AddPart<CharacterPositionSynchronizer>(unit);
            AddPart<CharacterMoveParameterSynchronizer>(unit);
        });
        objects.Register(RemoteEnemyUnitController.Template, static unit =>
        {
            unit.Add<RoomView>();
            unit.Add<RemoteEnemyUnitController>();
            AddPart<UnitParameterSynchronizer>(unit);
            AddPart<EnemyUnitParameterSynchronizer>(unit);
            AddPart<EnemyPositionSynchronizer>(unit);
            AddPart<EnemyMoveParameterSynchronizer>(unit);
        });
    }

    /// <summary>
    /// Each part is a direct child with a view of its own, because Bind collects the children's
    /// views, whose ownership is then requested along with the root's.
    /// </summary>
    private static void AddPart<T>(SceneObject unit) where T : UnitSynchronizer, new()
    {
        var part = new SceneObject(typeof(T).Name, unit);
        part.Add<RoomView>();
        part.Add<T>();
    }
}
