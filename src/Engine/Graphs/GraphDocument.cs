using System.Text.Json;
using Tarnel.Engine.Documents;

namespace Tarnel.Engine.Graphs;

/// <summary>
/// A graph as it is written: the names of its states, the first one first, each with the list of its behaviours. A
/// behaviour has its type's name under "is", then its fields; a link is the name of a state. Links and graphs that are
/// declared never to be null must be given.
/// </summary>
internal sealed class GraphDocument
{
    private const string TypeField = "is";

    private readonly DataNode _root;
    private readonly TypeIndex<StateBehaviour> _types;
    private readonly ValueReader _reader;

    public GraphDocument(DataNode root, TypeIndex<StateBehaviour> types, Func<DataNode, GraphTemplate> readReference)
    {
        _root = root.Kind == JsonValueKind.Object && root.Fields.Count > 0
            ? root
            : throw root.Error("a graph has states by name, in braces");
        _types = types;
        _reader = new ValueReader().With(ReadLink).With(readReference)
            .Demand<StateLink>().Demand<GraphTemplate>();
    }

    /// <summary>
    /// Adds the states to a template; what is wrong with a behaviour goes to the caller, then the rest follows.
    /// </summary>
    public void AddTo(GraphTemplate template, Action<DocumentException> fail)
    {
        foreach (var (name, behaviours) in _root.Fields)
        {
            if (behaviours.Kind != JsonValueKind.Array)
                fail(behaviours.Error($"the state {name} has its behaviours in brackets"));
            var makers = new List<Func<StateBehaviour>>();
            foreach (var behaviour in behaviours.Items)
            {
                try
                {
                    makers.Add(ReadBehaviour(behaviour));
                }
                catch (DocumentException fault)
                {
                    fail(fault);
                }
            }
            template.State(name, [.. makers]);
        }
    }

    private Func<StateBehaviour> ReadBehaviour(DataNode node)
    {
        var type =
            _types.Find(node.Find(TypeField) ?? throw node.Error($"a behaviour names its type under \"{TypeField}\""));
        _reader.Check(type, node, TypeField);
        return () =>
        {
            var behaviour = (StateBehaviour)Activator.CreateInstance(type)!;
            _reader.Fill(behaviour, node, TypeField);
            return behaviour;
        };
    }

    private StateLink ReadLink(DataNode node) =>
        _root.Find(node.Text) is not null
            ? new StateLink(node.Text)
            : throw node.Error($"there is no state \"{node.Text}\""
                + NearMiss.Hint(node.Text, _root.Fields.Select(state => state.Key)));
}
