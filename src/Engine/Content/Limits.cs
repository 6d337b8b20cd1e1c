namespace Sproutmere.Engine;

/// <summary>The range that designers may use for a number, or for each number of a list.</summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Field)]
public class BetweenAttribute(double least, double most) : Attribute
{
    public override string ToString() => double.IsPositiveInfinity(most) ? $"at least {least}" : $"between {least} and {most}";

    public bool Allows(double number) => number >= least && number <= most;
}

public sealed class AtLeastAttribute(double least) : BetweenAttribute(least, double.PositiveInfinity);
