using System.Reflection;
using System.Runtime.CompilerServices;

namespace Tarnel.Tests.Code;

public sealed class SpareMemberTests(ITestOutputHelper output)
{
    [Fact]
    public void What_nobody_calls_is_marked()
    {
        var game = typeof(GameHost).Assembly;
        Assembly[] program = [typeof(World).Assembly, typeof(Tarnel.Master.Masters).Assembly, game,
            typeof(Tarnel.Server.LocalServer).Assembly, typeof(DevToolsComposition).Assembly, typeof(DeviceKey).Assembly];
        var used = new HashSet<MemberInfo>();
        foreach (var assembly in program)
        foreach (var type in assembly.GetTypes())
        foreach (var method in CodeReferences.MembersOf(type).OfType<MethodBase>())
        {
            if (method.IsDefined(typeof(CompilerGeneratedAttribute)) && !method.Name.Contains('<')) continue;
            foreach (var member in CodeReferences.In(method)) used.Add(CodeReferences.Definition(member));
        }
        foreach (var assembly in (Assembly[])[game, typeof(World).Assembly, typeof(Tarnel.Master.Masters).Assembly, typeof(Tarnel.Server.LocalServer).Assembly])
        foreach (var type in assembly.GetTypes().Where(type => !type.IsEnum && !type.Name.Contains('<') && !typeof(Delegate).IsAssignableFrom(type)))
        foreach (var member in CodeReferences.MembersOf(type))
        {
            if (member.Name.Contains('<') || member.Name.Contains('.')) continue;
            var attributes = member.GetCustomAttributes().Where(one => one.GetType().Namespace != "System.Runtime.CompilerServices").ToList();
            if (attributes.Count > 0 || member.IsDefined(typeof(CompilerGeneratedAttribute))) continue;
            var accessors = member switch
            {
                PropertyInfo property => property.GetAccessors(true),
                EventInfo one => [one.AddMethod!, one.RemoveMethod!],
                MethodInfo { IsSpecialName: false } method => [method],
                _ => [],
            };
            if (member is FieldInfo { IsLiteral: true } || member is not FieldInfo && accessors is []) continue;
            if (accessors.Any(one => one.GetBaseDefinition() != one || (one.IsVirtual && IsOfInterface(type, one)))) continue;
            MemberInfo[] ways = [member, ..accessors];
            if (!ways.Any(used.Contains)) output.WriteLine($"{assembly.GetName().Name} {type.FullName} {member.Name} {member.MemberType}");
        }
    }

    private static bool IsOfInterface(Type type, MethodInfo method) => type.IsInterface ? false : type.GetInterfaces().Any(one => one.GetMethods().Any(other => other.Name == method.Name));
}
