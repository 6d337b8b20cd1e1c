namespace Sproutmere;

/// <summary>Leads to the pass of the whole game.</summary>
public sealed class BattlePassShopButton() : PassShopButton("icons/pass/battle")
{
    public void Construct(BattlePassManager pass) => Pass = pass;

    protected override void Open() => Scene.Popup<BattlePassPopup>().Show();
}
