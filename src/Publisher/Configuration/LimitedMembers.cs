using System.Reflection;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;
using Sproutmere.Engine;

namespace Pelico.Sdk.Configuration;

/// <summary>For what comes from afar. Refuses numbers outside the range that a member has: <c>[AtLeast(0)] public int hammerCost;</c></summary>
internal sealed class LimitedMembers : DefaultContractResolver
{
    protected override JsonProperty CreateProperty(MemberInfo member, MemberSerialization serialization)
    {
        var property = base.CreateProperty(member, serialization);
        if (member.GetCustomAttribute<BetweenAttribute>() is { } limit)
            property.Converter = new LimitedNumberReader(limit);
        return property;
    }
}
