using Sproutmere.Farm;

namespace Sproutmere;

public sealed class PassCheats(BattlePassManager battlePass, PvPPassManager leaguePass, FarmPassManager farmPass) : ICheats
{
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
    public void ResetPassCycle(Pass pass) => Find(pass).ResetCycle();

    /// <summary>The same, and the tickets are gone.</summary>
    public void ResetPassAll(Pass pass) => Find(pass).ResetAll();

    private PassManager Find(Pass pass) => pass switch
    {
        Pass.Battle => battlePass,
        Pass.League => leaguePass,
        _ => farmPass,
    };

    public enum Pass
    {
        Battle,
        League,
        Farm,
    }
}
