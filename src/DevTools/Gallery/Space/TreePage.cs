/*
 * Draws a behaviour tree as cards with links and colours them by what each node is doing. OnStart
 * places a card for every node below the root and keeps it in _cards; from then on Update passes
 * the toggles to the tree, steps it and recolours the cards, and DrawLinks redraws the curves. The
 * page drives the tree itself, so toggles, step and picture belong to the same frame. The steps
 * find nodes by name and look at their status.
 */
namespace Tarnel;

[Page("Frame", "A behaviour tree",
    "A lamplighter's round. Gold runs, green has succeeded, red has failed or was refused by its decorator.")]
public sealed class TreePage : GamePage, IUpdate
{
    private const float ColumnWidth = 388;
    private const float RowHeight = 54;

    [Field] private readonly BehaviourTree _lane = null!;
    [Field] private readonly Sketch _diagram = null!;
    [Field] private readonly RoundedBox _card = null!;
    [Field] private readonly Toggle _rain = null!;
    [Field] private readonly SceneObject _shower = null!;
    [Field] private readonly Toggle _pause = null!;
    [Field] private readonly Button _step = null!;
    [Field] private readonly TextLabel _oil = null!;

    /// <summary>For each status of a node, in their order.</summary>
    [Field] private readonly Color[] _colors = [];

    private readonly Dictionary<TreeNode, RoundedBox> _cards = [];
    /// <summary>
    /// The next free row, counted up by each leaf that Place comes to.
    /// </summary>
    private int _rows;

    /// <summary>
    /// While paused, Update still writes the rain to the tree's parameter, but the tree doesn't act
    /// on it. That is why it keeps sitting out the rain until the single step.
    /// </summary>
    public override IEnumerable<PageStep> Steps =>
    [
        Check("A lamp is lit", () => Oil < 3),
        Step("Let it rain", "click rain"),
        Check("The round is dropped", () => Runs("Sit out the rain") && !Runs("Light a lamp")),
        Step("Pause, then let it clear", "click pause", "click rain"),
        Check("The tree keeps its place", () => Runs("Sit out the rain")),
        Step("One step", "click step"),
        Check("Back to the lamps", () => Runs("Light a lamp")),
        Step("Go on", "click pause"),
        Check("The oil runs out", () => Runs("Fetch oil"), 20),
    ];

    private float Oil => _lane.FindParameter<float>("Oil")!.Value;

    public void Update()
    {
        // One toggle sets both the shower on screen and the tree's parameter, before the step, so
        // the tree reacts in the same frame.
        _lane.FindParameter<bool>("Rain")!.Value = _shower.ActiveSelf = _rain.IsOn;
        _lane.IsPaused = _pause.IsOn;
        _lane.Step();
        _oil.Text = $"Oil for {Oil} lamp{(Oil == 1 ? "" : "s")}";
        foreach (var (node, card) in _cards)
        {
            // The status serves as index, so _colors needs an entry for each value of NodeStatus,
            // in the order of the enum.
            card.BorderColor = _colors[(int)node.Status];
            card.Color = Color.Lerp(_card.Color, card.BorderColor, node.Status == NodeStatus.Running ? 0.3f : 0);
        }
        _diagram.MarkChanged();
    }

    protected override void OnStart()
    {
        Place(_lane.Root!, 0);
        _diagram.Drawing = DrawLinks;
        // Sets the toggle to pause but frees the tree for just this one step; the next Update
        // copies the toggle back into IsPaused and holds it again.
        _step.Clicked += () =>
        {
            (_pause.IsOn, _lane.IsPaused) = (true, false);
            _lane.Step();
        };
    }

    private bool Runs(string name) => _cards.Keys.Any(node => node.Name == name && node.Status == NodeStatus.Running);

    /// <summary>Each leaf has a row; a node with children stands in the middle of theirs.</summary>
    private float Place(TreeNode node, int depth)
    {
        // Children are placed first, because their rows decide that of the parent. Leaves in rows
        // 0 and 1 put their parent at 0.5; with another leaf in row 2 beside it, the node above
        // stands at 1.25.
        var row = node.Below.Count == 0
            ? _rows++
            : node.Below.Select(child => Place(child, depth + 1)).ToList().Average();
        var card = _card.Object.Copy(_diagram.Object, active: true);
        // Depth goes to the right; rows go down, hence the minus.
        card.Rect.AnchoredPosition = new Vector2(depth * ColumnWidth, -row * RowHeight);
        card.Find("title")!.Get<TextLabel>()!.Text = node.Name;
        card.Find("kind")!.Get<TextLabel>()!.Text = node.GetType().Name;
        card.Find("gate")!.ActiveSelf = node.Decorators.Count > 0;
        _cards[node] = card.Get<RoundedBox>()!;
        return row;
    }

    private void DrawLinks(UtilDraw2D pen)
    {
        foreach (var (node, card) in _cards)
        {
            // False sorts before true, so links to running nodes are drawn last and lie on top of
            // the others.
            foreach (var child in node.Below.OrderBy(child => child.Status == NodeStatus.Running))
            {
                var (start, end) = (SideOf(card, 1), SideOf(_cards[child], 0));
                var (middle, runs) = ((start.X + end.X) / 2, child.Status == NodeStatus.Running);
                pen.SetLineWidth(runs ? 4 : 2);
                // Both control points lie halfway across, each at the height of its own end, so
                // the curve leaves and meets the cards level.
                pen.DrawBezier([start, start with { X = middle }, end with { X = middle }, end], _colors[runs ? 1 : 0]);
            }
        }
    }

    /// <summary>
    /// A share of 0 is the left edge of the card and 1 the right, both at half its height, in the
    /// space of the diagram that the cards are children of.
    /// </summary>
    private static Vector2 SideOf(RoundedBox card, float share) =>
        card.Transform.LocalPosition.AsVector2() + card.Object.Rect.LocalRect.Min + card.Object.Rect.Size * new Vector2(
            share, 0.5f);
}
