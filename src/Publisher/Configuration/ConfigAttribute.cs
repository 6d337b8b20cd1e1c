namespace Pelico.Sdk.Configuration;

/// <summary>Marks a record as a section of the configuration and names its place there.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class ConfigAttribute(string id) : Attribute
{
    public string Id { get; } = id;
}

/// <summary>The live-ops variable that feeds a field of a section.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class LiveOpsValueAttribute(string parameter) : Attribute
{
    public string Parameter { get; } = parameter;
}
