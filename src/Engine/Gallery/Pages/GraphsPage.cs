/*
 * Runs one state graph inside another, both driven by the _next button. Days goes from Day to Dusk
 * to Night, and each Night creates a graph from Nights, which goes from Watch to Round to Sleep.
 * Sleep has no next hour, so it makes the Night around it follow the link to Day. Containers hand
 * the page and that Night to the behaviours, and Shown writes each change to the journal.
 */
using Tarnel.Engine.Graphs;
using Tarnel.Engine.Injection;
using Tarnel.Engine.Ui;

namespace Tarnel.Engine.Gallery.Pages;

[Page("Structure", "State graphs",
    "States hold behaviours and follow links by name. Each gets what it needs from its graph's container.")]
public sealed class GraphsPage : GalleryPage
{
    private static readonly GraphTemplate Nights = new GraphTemplate("Nights")
        .State("Watch", () => new Hour("Round"))
        .State("Round", () => new Hour("Sleep"))
        .State("Sleep", () => new Hour(null));

    private static readonly GraphTemplate Days = new GraphTemplate("Days")
        .State("Day", () => new Hour("Dusk"))
        .State("Dusk", () => new Hour("Night"))
        .State("Night", () => new Night());

    private readonly Journal _journal = new(9);

    [Field] private readonly Button _next = null!;
    [Field] private readonly TextLabel _events = null!;
    private StateGraph _graph = null!;

    public override IEnumerable<PageStep> Steps =>
    [
        Step("Go on to the night", "click next", "click next", "contains events \"Watch begins\""),
        Step("Go through it", "click next", "click next", "click next", "contains events \"Night ends\""),
        Check("It is day again", () => _graph.Current?.Name == "Day"),
        Step("On to the second night's watch", "click next", "click next"),
    ];

    protected override void OnStart()
    {
        var container = new Container();
        // Every Shown gets its page from this binding, so it comes before the graph is created.
        container.BindInstance(this);
        _graph = Days.Create(container, Object);
    }

    private abstract class Shown : StateBehaviour
    {
        [Inject] private readonly GraphsPage _page = null!;

        protected Button Next => _page._next;

        protected internal override void OnStateAwake() => Note("is entered for the first time");
        protected internal override void OnStateBegin() => Show("begins", Color.FromBytes(196, 98, 47));
        protected internal override void OnStateEnd() => Show("ends", Color.FromBytes(17, 26, 43));

        private void Show(string what, Color color)
        {
            Note(what);
            // The box is found by the state's name; a state without one is only written down.
            if (_page.Object.FindDeep(Graph.Current!.Name) is { } box) box.Get<Graphic>()!.Color = color;
        }

        /// <summary>
        /// Takes the name from the graph, so while OnStateEnd runs Current must still be the state
        /// that ends.
        /// </summary>
        private void Note(string what) => _page._events.Text = _page._journal.Add($"{Graph.Current!.Name} {what}");
    }

    /// <param name="next">Without one it is the way out of its graph.</param>
    private sealed class Hour(string? next) : Shown
    {
        private Night? _around;

        protected internal override void OnStateBegin()
        {
            base.OnStateBegin();
            Next.Clicked += Leave;
        }

        protected internal override void OnStateEnd()
        {
            // The button outlives the state. A handler left on it would follow links from an hour
            // that is already over.
            Next.Clicked -= Leave;
            base.OnStateEnd();
        }

        /// <summary>
        /// The default lets the hours of Days be made as well: no Night is bound in their
        /// container, so they get null.
        /// </summary>
        [Inject]
        private void Take(Night? around = null) => _around = around;

        private void Leave()
        {
            // Only an hour inside a Night may go without next, since it is that Night which moves
            // on to Day.
            if (next is null) _around!.Follow(new StateLink("Day"));
            else Follow(new StateLink(next));
        }
    }

    private sealed class Night : Shown
    {
        [Inject] private readonly Container _container = null!;
        private StateGraph? _inner;

        protected internal override void OnStateBegin()
        {
            base.OnStateBegin();
            // A child container still gives out the page, but keeps this Night from the hours of
            // the outer graph.
            var own = _container.CreateChild();
            own.BindInstance(this);
            _inner = Nights.Create(own, Object);
        }

        protected internal override void OnStateEnd()
        {
            // The inner graph lasts only as long as its Night; the next Night creates a new one.
            _inner?.Object.DestroyNow();
            base.OnStateEnd();
        }
    }
}
