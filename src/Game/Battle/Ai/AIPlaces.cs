namespace Tarnel.Battle;

/// <summary>
/// The ground round an enemy is shared out among the party's members who are after it: on both sides of it, and in the
/// depth. Whoever the player leads stands where he likes, and so does the member before another in the party. In a room
/// each game runs its own player's, who share it too while they fight on auto.
/// </summary>
public sealed class AIPlaces(AIController mind)
{
    /// <summary>How far apart two can be told from each other, along the stage and into its depth.</summary>
    private const float Elbow = 0.7f, DepthOfElbow = 1.1f;

    /// <summary>
    /// Below this distance along the stage they push each other apart: in a fight, and where nobody is left to fight.
    /// </summary>
    private const float PushWidth = 0.55f, RestWidth = 0.85f;

    /// <summary>For how long one who could strike already looks for room, in seconds.</summary>
    private const float LongestSearch = 0.25f;

    private const float MostCrowd = 0.3f, BodyMargin = 0.35f;

    /// <summary>In metres of a way. The other side is one round the enemy.</summary>
    private const float CrowdPenalty = 4, OtherSidePenalty = 3, WetPenalty = 2;

    /// <summary>How much of an enemy's width nobody stands before for long.</summary>
    private const float CoveredShare = 0.7f;

    /// <summary>What strikes from just within its reach stays this far from its edge.</summary>
    private const float Gap = 0.1f;

    /// <summary>On its own side (1) or the other; at the end of its reach or nearer; where in the depth.</summary>
    private static readonly (int Side, int Nearer, int Depth)[] Choices =
        [.. from depth in new[] { 0, 1, -1 } from nearer in new[] { 0, 1 } from side in new[] { 1, -1 }
            select (side, nearer, depth)];

    private UnitController? _placedAt;

    /// <summary>From the target; none where all round it is no floor.</summary>
    private Vector3? _place;

    private float _searched;

    private bool ChoosesGround => mind.Character is { } own && (!own.IsActiveInput || Roomnet.InRoom || own.ShunsWater);

    /// <summary>Where it runs to while it follows the leader, as seen from him.</summary>
    public Vector3? PlaceByLeader { get; set; }

    /// <summary>To be told when a chase begins.</summary>
    public void BeginSearch() => _searched = 0;

    /// <summary>Whether it can be seen where it stands, or has looked for a better place for long enough.</summary>
    public bool HasRoom() => !ChoosesGround || mind.Unit.TargetController is not { IsEnemy: true } target
        || (CrowdAt(mind.Unit.Position) < MostCrowd && !IsBefore(target) && !mind.Character!.Shuns(mind.Unit.Position))
        || (_searched += BattleClocks.BattleDeltaTime) > LongestSearch;

    /// <summary>How far along the stage it has to give way to those who stand where it does.</summary>
    public float GiveWay()
    {
        var way = 0f;
        if (BattleManager.Instance is not { } battle) return way;
        var width = battle.HasOpponents ? PushWidth : RestWidth;
        foreach (var team in battle.Party)
        {
            if (team.ActiveMember.Ctrl is not { IsAlive: true, Object.IsActive: true } other) continue;
            if (other == mind.Unit || mind.Character?.GivesWayTo(other) == false) continue;
            var gap = mind.Unit.Position - other.Position;
            if (MathF.Abs(gap.X) > width || MathF.Abs(gap.Z) > DepthOfElbow) continue;
            var side = gap.X != 0 ? gap.X : mind.Character is { IsActiveInput: true, BattleTeamData: { } own }
                // Of those in one place every other one goes the other way.
                ? own.TeamId % 2 - 0.5f
                : mind.Unit.Object.SiblingIndex - other.Object.SiblingIndex;
            way += MathF.CopySign(width - MathF.Abs(gap.X), side);
        }
        if (mind.Unit.TargetController is not { IsEnemy: true } target
            || mind.Character is { IsActiveInput: true, UnitState: UnitState.Wait or UnitState.Move }) return way;
        // Neither into whom it strikes nor out of its reach.
        var isInto = (target.Position.X - mind.Unit.Position.X) * way > 0;
        var isKept = isInto
            ? IsBefore(target, margin: 3 * Gap)
            : mind.Unit.GetTargetDistanceVectorFromDamageCollider().X > mind.Targets.GetActionTriggerSize().X - Gap;
        return isKept ? 0 : way;
    }

    /// <summary>Where to go in order to strike the target from a place of one's own.</summary>
    public Vector3 FindPlace(Vector3 reach)
    {
        var target = mind.Unit.TargetController!;
        if (!ChoosesGround || !target.IsEnemy || target.DamageTrigger?.Collider is not { } body)
            return mind.Unit.GetAttackTargetPosition(reach);
        var half = body.Bounds.Extents;
        if (target != _placedAt || (_place is { } old && !IsStillFit(target.Position + old, old, half, reach)))
            ChoosePlace(target, half, reach);
        var place = target.Position + _place;
        if (place is { } behind && IsBetween(target, half, behind)) place = FindWayRound(target, half, behind);
        return place ?? mind.Unit.GetAttackTargetPosition(reach);
    }

    /// <summary>It was chosen for another action, perhaps, and for where the enemy stood then.</summary>
    private bool IsStillFit(Vector3 there, Vector3 place, Vector3 half, Vector3 reach) =>
        CrowdAt(there) <= MostCrowd && IsFloor(there) && !mind.Character!.Shuns(there)
        && MathF.Abs(place.X) < half.X + reach.X && MathF.Abs(place.Z) < half.Z + reach.Z;

    private void ChoosePlace(UnitController target, Vector3 half, Vector3 reach)
    {
        (_placedAt, _place, var least) = (target, null, float.MaxValue);
        var ownSide = mind.Unit.Position.X < target.Position.X ? -1 : 1;
        var (farthest, deepest) = (Math.Max(Gap, reach.X - Gap), Math.Max(0, half.Z + reach.Z - Gap));
        foreach (var (side, nearer, depth) in Choices)
        {
            var place = new Vector3(
                ownSide * side * (half.X + Math.Max(Gap, farthest - nearer * Elbow)), 0, depth * deepest);
            var there = target.Position + place;
            if (!IsFloor(there)) continue;
            var cost = Vector3.Distance(there, mind.Unit.Position) + CrowdPenalty * CrowdAt(there)
                + (side < 0 ? OtherSidePenalty : 0) + (mind.Character!.Shuns(there) ? WetPenalty : 0);
            if (cost < least) (_place, least) = (place, cost);
        }
    }

    /// <summary>0 where nobody who goes before this one would cover it, and 1 where one would wholly.</summary>
    private float CrowdAt(Vector3 place)
    {
        var most = 0f;
        if (BattleManager.Instance is not { } battle) return most;
        var isBeforeMe = true;
        foreach (var team in battle.Party)
        {
            if (team.ActiveMember.Ctrl is not { } other) continue;
            if (other == mind.Unit) isBeforeMe = false;
            else if ((mind.Character!.IsActiveInput ? mind.Character.GivesWayTo(other) : isBeforeMe || other.IsActiveInput)
                && other is { IsAlive: true, Object.IsActive: true })
            {
                most = Math.Max(most, Cover(other.Position));
                // Nobody stands before the player where he is about to strike a large enemy.
                if (other.IsActiveInput && other.FindStand() is { } stand) most = Math.Max(most, Cover(stand));
            }
        }
        return most;

        float Cover(Vector3 where) =>
            MathF.Abs(place.Z - where.Z) < DepthOfElbow ? 1 - MathF.Abs(place.X - where.X) / Elbow : 0;
    }

    /// <summary>Whether it stands before or behind the enemy, as the player sees it.</summary>
    private bool IsBefore(UnitController target, float margin = 0) => target.DamageTrigger?.Collider is { } body
        && MathF.Abs(mind.Unit.Position.X - body.Bounds.Center.X) < body.Bounds.Extents.X * CoveredShare + margin;

    private bool IsBetween(UnitController target, Vector3 half, Vector3 place) =>
        (place.X - target.Position.X) * (mind.Unit.Position.X - target.Position.X) < 0
        && MathF.Abs(mind.Unit.Position.Z - target.Position.Z) < half.Z + BodyMargin;

    /// <summary>First past its nearer flank, or past the other; none where it fills the street.</summary>
    private Vector3? FindWayRound(UnitController target, Vector3 half, Vector3 place)
    {
        var aside = half.Z + BodyMargin + 0.05f;
        if (place.Z + mind.Unit.Position.Z < 2 * target.Position.Z) aside = -aside;
        var (near, far) = (mind.Unit.Position with { Z = target.Position.Z + aside },
            mind.Unit.Position with { Z = target.Position.Z - aside });
        return IsFloor(near) ? near : IsFloor(far) ? far : null;
    }

    private static bool IsFloor(Vector3 place) => StageManager.Instance?.CheckNavMeshCollider(place) != false;
}
