using Sproutmere.LuckyDefense;

namespace TobHelper;

partial class Data
{
    [ChangesWithTime] public LuckyDefenseStorage luckyDefense = new();
}
