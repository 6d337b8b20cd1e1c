using Sproutmere.Farm;

namespace TobHelper;

partial class Data
{
    public FarmStorage farm = new();
    public BattlePassStorage farmPass = new();
}
