using Sproutmere.LuckyDefense;

namespace TobHelper;

partial class Data
{
    public LuckyDefenseStorage luckyDefense = new();
}
