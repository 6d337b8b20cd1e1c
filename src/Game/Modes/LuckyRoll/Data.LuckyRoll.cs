using Sproutmere.LuckyRoll;

namespace TobHelper;

partial class Data
{
    [ChangesWithTime] public LuckyRollStorage luckyRoll = new();
}
