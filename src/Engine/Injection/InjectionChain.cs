using System.Reflection;

namespace Tarnel.Engine.Injection;

/// <summary>The fields and arguments being served right now, outermost first: what an error names.</summary>
internal sealed class InjectionChain
{
    // Far beyond any real depth, and well before the stack ends: objects made afresh that need each other for ever.
    private const int DeepestChain = 400;
    private const int LongestMessage = 12;

    private readonly List<ICustomAttributeProvider> _sites = [];

    public void Enter(ICustomAttributeProvider site)
    {
        if (_sites.Count >= DeepestChain)
            throw Error("Objects made afresh for each request need each other without end");
        _sites.Add(site);
    }

    public void Leave() => _sites.RemoveAt(_sites.Count - 1);

    public InjectionException Error(string what)
    {
        var sites = Enumerable.Reverse(_sites).Take(LongestMessage).Select(Describe).Prepend(what);
        return new InjectionException(string.Join("\n  wanted by ", sites));
    }

    private static string Describe(ICustomAttributeProvider site) => site switch
    {
        FieldInfo field => $"the field {field.DeclaringType!.Readable()}.{field.Name}",
        ParameterInfo { Member: ConstructorInfo constructor } parameter =>
            $"the argument \"{parameter.Name}\" of {constructor.DeclaringType!.Readable()}",
        ParameterInfo parameter =>
            $"the argument \"{parameter.Name}\" of "
            + $"{parameter.Member.DeclaringType!.Readable()}.{parameter.Member.Name}",
        _ => site.ToString()!,
    };
}
