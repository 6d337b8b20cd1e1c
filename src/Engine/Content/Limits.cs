namespace Sproutmere.Engine;

/// <summary>What designers may write into a field, or for each item of a list.</summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Field | AttributeTargets.Parameter)]
public abstract class LimitAttribute : Attribute
{
    /// <summary>Null if the value is right.</summary>
    internal abstract string FindFault(object value);
}

/// <summary>The range of a number.</summary>
public class BetweenAttribute(double least, double most) : LimitAttribute
{
    public override string ToString() => double.IsPositiveInfinity(most) ? $"at least {least}" : $"between {least} and {most}";

    public bool Allows(double number) => number >= least && number <= most;

    internal override string FindFault(object value) => Allows(Convert.ToDouble(value)) ? null : $"{value} is not {this}.";
}

public sealed class AtLeastAttribute(double least) : BetweenAttribute(least, double.PositiveInfinity);

/// <summary>A picture must have this name. {0} stands for what was written: "board/{0}".</summary>
public sealed class PictureNameAttribute(string name) : LimitAttribute
{
    internal override string FindFault(object value) => Art.Exists(string.Format(name, value)) ? null : Art.Explain(name, $"{value}");
}
