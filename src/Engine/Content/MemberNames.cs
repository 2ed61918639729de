using System.Collections.Concurrent;

namespace Tervik.Engine.Content;

/// <summary>The members of a class under the names that designers write: without leading "_" or "m_", in small or capital letters.</summary>
static class MemberNames
{
    static readonly ConcurrentDictionary<Type, Dictionary<string, DesignerMember>> known = [];

    public static IReadOnlyDictionary<string, DesignerMember> Of(Type type) => known.GetOrAdd(type, static type =>
    {
        var members = new Dictionary<string, DesignerMember>(StringComparer.OrdinalIgnoreCase);
        foreach (var member in DesignerMember.Of(type))
            members[Plain(member.Name)] = member;
        return members;
    });

    /// <summary>The name as a designer would write it.</summary>
    public static string Shown(string name)
    {
        var plain = Plain(name);
        return char.ToLowerInvariant(plain[0]) + plain[1..];
    }

    static string Plain(string name) => name.StartsWith("m_", StringComparison.Ordinal) ? name[2..] : name.TrimStart('_');
}
