using Sproutmere.Farm;

namespace Sproutmere;

public sealed class PassCheats(BattlePassManager battlePass, PvPPassManager leaguePass, FarmPassManager farmPass, IStorage storage) : ICheats
{
    private const int LongerThanAnyPass = 400; // days

    public (string Icon, string Name) Title => ("icons/pass/battle", "Passes");

    public string AddPassPoints(Pass pass, int points = 100)
    {
        if (!Find(pass).IsActive())
            return "The player doesn't have this pass yet.";

        Find(pass).AddPoints(points);
        return null;
    }

    public void NextBattlePassStep() => battlePass.NextStep();

    public string AddBattlePassPointsByEvent(BattlePassPointEventType reason)
    {
        if (!battlePass.IsActive())
            return "The player doesn't have this pass yet.";

        battlePass.AddPoints(reason);
        return null;
    }

    /// <summary>The season ends now, and the player gets what he has left.</summary>
    public void ResetPassCycle(Pass pass)
    {
        Find(pass).RefreshCycleRemainingTime();
        SavedOf(pass).cycleStartDate -= TimeSpan.FromDays(LongerThanAnyPass);
        Find(pass).RefreshCycleRemainingTime();
    }

    /// <summary>As if the player had never seen it.</summary>
    public void ResetPass(Pass pass) => SavedOf(pass) = new();

    private PassManager Find(Pass pass) => pass switch
    {
        Pass.Battle => battlePass,
        Pass.League => leaguePass,
        _ => farmPass,
    };

    private ref BattlePassStorage SavedOf(Pass pass)
    {
        var data = storage.Data;
        switch (pass)
        {
            case Pass.Battle: return ref data.battlePass;
            case Pass.League: return ref data.pvpPass;
            default: return ref data.farmPass;
        }
    }

    public enum Pass
    {
        Battle,
        League,
        Farm,
    }
}
