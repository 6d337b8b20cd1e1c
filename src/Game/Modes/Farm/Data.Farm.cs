using Sproutmere.Farm;

namespace TobHelper;

partial class Data
{
    [ChangesWithTime] public FarmStorage farm = new();
    [ChangesWithTime] public BattlePassStorage farmPass = new();
}
