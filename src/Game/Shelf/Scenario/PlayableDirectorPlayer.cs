/*
 * Finds the heroes and the timelines below its object when it is created, and from then on
 * addresses a timeline by its index in _directors, or by currentIndex where none is given. Play
 * without an index first lets CheckGender trade the heroes' places and track bindings, which
 * concerns the current timeline only. Call CollectPlayableDirector again after changing the
 * children, or the list will be out of date.
 */
using Tarnel.Fadv;

namespace Tarnel;

/// <summary>
/// Plays one of several timelines of both heroes, each on a child. They are written with the man in the lead: for a
/// player who has chosen the woman, the two trade places and motions.
/// </summary>
public sealed class PlayableDirectorPlayer : Component
{
    private const string Man = "主人公男", Woman = "主人公女";

    private List<TimelinePlayer> _directors = [];

    [Field] public int currentIndex { get; private set; }
    [Field] public FadvCharacterHolder? character01 { get; set; }
    [Field] public FadvCharacterHolder? character02 { get; set; }

    public void CollectPlayableDirector()
    {
        // Children without a timeline are left out and take no index: if the second of three has
        // none, index 1 means the third child.
        _directors = [.. Object.Children.Select(child => child.Get<TimelinePlayer>()).OfType<TimelinePlayer>()];
        _directors.ForEach(director => director.PlaysAtOnce = false);
        SwitchActive(currentIndex);
    }

    public void AddPlayableDirector()
    {
        new SceneObject($"Pattern_{_directors.Count + 1}", Object).Add<TimelinePlayer>();
        CollectPlayableDirector();
    }

    public void SwitchActive(int index)
    {
        currentIndex = index;
        // An index outside the list, such as -1, hides them all.
        foreach (var (place, director) in _directors.Index()) director.Object.ActiveSelf = place == index;
    }

    /// <summary>Without an index it arranges the heroes first.</summary>
    public void Play(int? index = null)
    {
        if (index is null) CheckGender();
        // Fetched before currentIndex changes, so that an index outside the list throws and leaves
        // the old one in place.
        var director = Director(index);
        currentIndex = index ?? currentIndex;
        director.Play();
        director.Evaluate();
    }

    public void Pause(int? index = null) => Director(index).Pause();
    public void Resume(int? index = null) => Director(index).Play();
    public float GetTime(int? index = null) => (float)Director(index).Time;

    /// <summary>It goes no further than this.</summary>
    public void Hold(float seconds, int? index = null) => Director(index).Duration = seconds;

    public void SetTime(float seconds, int? index = null)
    {
        Director(index).Time = seconds;
        Director(index).Evaluate();
    }

    public void CheckGender()
    {
        if (LuaScriptManager.Instance.IsSelectMan()) return;
        SwitchCharacterPosition();
        SwitchCharacterAnimationTrack();
    }

    public void FindCharacter()
    {
        // With just one of them set, both are searched for, and a hero found by name replaces the
        // one that was set.
        if (character01 is not null && character02 is not null) return;
        var holders = Object.GetBelow<FadvCharacterHolder>().ToList();
        (character01, character02) = (Named(Man) ?? character01, Named(Woman) ?? character02);

        // The last match wins, and a name may go on after the prefix.
        FadvCharacterHolder? Named(string name) =>
            holders.FindLast(holder => holder.Object.Name.StartsWith(name, StringComparison.Ordinal));
    }

    /// <summary>
    /// Calling it a second time trades the parents back.
    /// </summary>
    public void SwitchCharacterPosition()
    {
        if (character01?.Transform is not { } one || character02?.Transform is not { } other) return;
        // World rotations are read before the parents change, as a new parent can turn its child.
        // Each hero ends up facing the way the other did.
        var (parent, rotations) = (one.Object.Parent, (other.Rotation, one.Rotation));
        one.Object.SetParent(other.Object.Parent);
        other.Object.SetParent(parent);
        // Both stand exactly on their new parent, whatever offset they had before.
        one.LocalPosition = other.LocalPosition = Vector3.Zero;
        (one.Rotation, other.Rotation) = rotations;
        (one.LocalScale, other.LocalScale) = (other.LocalScale, one.LocalScale);
    }

    public void SwitchCharacterAnimationTrack()
    {
        if (character01 is null || character02 is null) return;
        if (_directors.ElementAtOrDefault(currentIndex) is not { Timeline: { } timeline } director) return;
        foreach (var track in timeline.Tracks.OfType<FadvAnimationTrack>())
        {
            // Read once per track, so that a track just given to the second hero isn't handed back
            // by the next test. Tracks bound to neither hero stay as they are.
            var bound = director.BoundTo<FadvCharacterHolder>(track.Name);
            if (bound == character01) director.Bind(track.Name, character02);
            else if (bound == character02) director.Bind(track.Name, character01);
        }
        // Once, after all bindings are changed.
        director.Rebuild();
    }

    protected override void OnCreate()
    {
        FindCharacter();
        CollectPlayableDirector();
    }

    private TimelinePlayer Director(int? index) => _directors[index ?? currentIndex];
}
