using Sproutmere.LuckyRoll;

namespace TobHelper;

partial class Data
{
    public LuckyRollStorage luckyRoll = new();
}
