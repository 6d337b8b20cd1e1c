namespace TobHelper;

/// <summary>The pass of the league.</summary>
public sealed class PvPPassPopup : SeasonPassPopup, IOnDemand
{
    protected override Color Ground => Color.Parse("#2A82D8");
    protected override string[] Characters => ["watermelon", "carrot", "eggplant", "corn"];

    public static SceneObject Template() => Template<PvPPassPopup>();

    public void Construct(PvPPassManager pass) => Pass = pass;
}
