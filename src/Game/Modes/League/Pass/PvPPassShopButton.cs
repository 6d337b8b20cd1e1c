namespace Sproutmere;

/// <summary>Leads to the pass of the league.</summary>
public sealed class PvPPassShopButton() : PassShopButton("icons/pass/pvp")
{
    public void Construct(PvPPassManager pass) => Pass = pass;

    protected override void Open() => Scene.Popup<PvPPassPopup>().Show();
}
