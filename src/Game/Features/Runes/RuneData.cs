namespace TobHelper;

partial class Data
{
    public ItemStorage items = new();
    public RuneStorage runes = new();
    public RuneChestStorage runeChests = new();
}
