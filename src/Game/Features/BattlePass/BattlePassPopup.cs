namespace TobHelper;

/// <summary>The pass of the whole game.</summary>
public sealed class BattlePassPopup : SeasonPassPopup, IOnDemand
{
    protected override Color Ground => Color.Parse("#863DC7");
    protected override string[] Characters => ["pineapple", "broccoli", "mushroom", "tomato"];

    public static SceneObject Template() => Template<BattlePassPopup>();

    public void Construct(BattlePassManager pass) => Pass = pass;
}
