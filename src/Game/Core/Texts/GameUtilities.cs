namespace TobHelper;

public static partial class GameUtilities
{
    /// <summary>Writes an amount in a few characters: 9999, 12.3K, 123K, 12.3M.</summary>
    public static string ChangeMoneyFormat(float money)
    {
        var (amount, format) = money switch
        {
            >= 100_000_000 => (money / 1_000_000, "#,0M"),
            >= 10_000_000 => (money / 1_000_000, "0.#M"),
            >= 100_000 => (money / 1_000, "#,0K"),
            >= 10_000 => (money / 1_000, "0.#K"),
            _ => (money, money % 1 <= 0 ? "F0" : "F1"),
        };
        return amount.ToString(format);
    }
}
