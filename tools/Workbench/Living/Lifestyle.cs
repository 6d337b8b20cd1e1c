namespace Sproutmere.Workbench;

/// <summary>How somebody lives with the game.</summary>
/// <param name="Minutes">A day.</param>
/// <param name="SideMinutes">Further ones a day, for the side modes.</param>
/// <param name="Spending">Of play money.</param>
/// <param name="Use">Of all that is free beside the campaign and its packs.</param>
public sealed record Lifestyle(float Minutes = 30, float SideMinutes = 0, Spending Spending = Spending.None, FreeUse Use = FreeUse.All);

public enum Spending
{
    None,

    /// <summary>Now and then, what is worth its price.</summary>
    Some,

    /// <summary>The whole purse, as it comes in.</summary>
    All,
}

public enum FreeUse
{
    None,

    /// <summary>Every other day.</summary>
    Half,
    All,
}
